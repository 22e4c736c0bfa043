using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

// On the set for fingers the player sees the engine's objects, which stand elsewhere than the game has its controls.
internal sealed partial class WholeClient
{
    /// <summary>Taps an object of the engine's windows by its name, the one in front when there are several. It needs no control.</summary>
    public void Tap(string name)
    {
        FinishClicks();
        Tap(Shown(name));
    }

    public void Tap(Entity shown)
    {
        FinishClicks();
        var (x, y) = Middle(shown);
        Click(x, y, LeftButton, shown);
    }

    /// <summary>A visible object of the engine's windows by its name.</summary>
    public Entity Shown(string name)
    {
        if (Visible(name) is { } shown)
            return shown;
        Fail($"No object \"{name}\" shows.");
        return null;
    }

    /// <summary>Whether an object of that name shows.</summary>
    public bool Shows(string name) => Visible(name) != null;

    private static Entity? Visible(string name)
    {
        var found = new List<Entity>();
        foreach (var window in UiHost.Instance!.NativeSet!.OpenWindows.Reverse())
        {
            window.Entity.Tree(found, inactive: false);
            if (found.Find(node => node.Name == name) is { } shown)
                return shown;
        }
        // Questions stand beside the windows.
        World.First<MobilSecimKutu>(inactive: false)?.Entity.Tree(found, inactive: false);
        return found.Find(node => node.Name == name);
    }

    /// <summary>The button over the world that talks to an NPC; it names him.</summary>
    public Entity TalkButton(CPlayerNPC npc)
    {
        var name = Q7Lang.Plain(npc.IDString());
        for (var button = 0; button < MobilRefNpcAc.EnCok; button++)
        {
            if (Visible($"npc_ac_{button}") is { } shown && name.EndsWith(shown.Down<GuiText>()!.Text.Split(" · ")[^1], StringComparison.Ordinal))
                return shown;
        }
        Fail($"No button talks to {name}.");
        return null;
    }

    /// <summary>A point of the world, with no window before it, at which the player sees somebody; for null nobody.</summary>
    /// <remarks>People aim at the middle of a figure: at its edge a breath or a late step of the camera is enough to miss it.</remarks>
    public (int X, int Y) PointOn(CPlayerNPC? character)
    {
        const int step = 10;
        List<(int X, int Y)> seen = [];
        for (var y = step; y < WindowSetUp.Screen.Height && (seen.Count == 0 || seen[^1].Y == y - step); y += step)
        {
            for (var x = step; x < WindowSetUp.Screen.Width; x += step)
            {
                var pixel = VirtualScreen.ClientToScreen(x, y);
                if (GuiEvents.Current!.Top(pixel) != null || TouchInput.Overlay?.Hit(pixel, out _) == true
                    || CGameProcedure.s_pOPMgr!.PickPrecisely(x, y, out _, out _) != character)
                    continue;
                if (character == null)
                    return (x, y);
                seen.Add((x, y));
            }
        }
        if (seen.Count == 0)
            Fail($"Nothing of {character?.IDString() ?? "the ground"} is in sight.");
        var middle = (X: seen.Average(static at => at.X), Y: seen.Average(static at => at.Y));
        return seen.MinBy(at => Math.Abs(at.X - middle.X) + Math.Abs(at.Y - middle.Y));
    }

    // A point of the game's screen.
    internal static (int X, int Y) Middle(Entity shown)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        shown.Rect!.Corners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        var at = VirtualScreen.ScreenToClient(middle.X, middle.Y);
        return ((int)at.X, (int)at.Y);
    }
}
