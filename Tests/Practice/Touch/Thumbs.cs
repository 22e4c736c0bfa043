using System.Numerics;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A fighter on the meadow, played with two thumbs: skills on the ring, and the joystick.</summary>
internal sealed class Thumbs : IDisposable
{
    /// <summary>The fingers of <see cref="WholeClient"/>.</summary>
    public const int Right = 0, Left = 1, Other = 2;

    /// <param name="job">The fighter's class.</param>
    /// <param name="width">The screen's, which is 1080 high; a long one has a cut-out at the left.</param>
    /// <param name="skills">What lies in the first slots.</param>
    /// <param name="hasKeyboard">Whether letters come from the device's own keyboard, which shows once a box is tapped.</param>
    public Thumbs(ushort job, int width, uint[] skills, bool hasKeyboard = false)
    {
        Field = new Field(job, ClientSetup.Phone with
        {
            Size = (width, 1080), CutOut = (width > 1920 ? 100 : 0, 0), BeforeStart = () => MobileBoot.TouchPlatform = hasKeyboard,
        });
        Client.Until(() => Bar.m_bLoaded25);
        for (var slot = 0; slot < skills.Length; slot++)
            Bar.OfflineSetSkillAt(0, slot, skills[slot]);
        Client.Wait(1);
    }

    public static CUIHotKeyDlg Bar => CGameProcedure.s_pProcMain!.m_pUIHotKeyDlg;

    public Field Field { get; }

    public WholeClient Client => Field.Client;

    /// <summary>An object of the ring.</summary>
    public static Entity Part(string name) =>
        PortBridge.Current!.TryGetNode(Bar, out var ring) && ring.Child("Hotkey_vertical")!.Child(name) is { } part ? part : throw new InvalidOperationException($"The ring has no {name}.");

    /// <summary>The middle of an object in window pixels.</summary>
    public static Vector2 Middle(Entity node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Rect!.Corners(corners);
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    /// <summary>How wide an object is in window pixels.</summary>
    public static float Width(Entity node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Rect!.Corners(corners);
        return corners[2].X - corners[0].X;
    }

    /// <summary>Taps a slot, or another part of the ring.</summary>
    public void Tap(string part)
    {
        Put(Middle(Part(part)));
        Client.ClickAtOnce();
    }

    /// <summary>Puts a finger on a slot.</summary>
    public void PressSlot(int slot, int finger = Right) => Press(Middle(Part($"{slot}")), finger);

    /// <summary>Puts a finger to a place in window pixels.</summary>
    public void Press(Vector2 at, int finger)
    {
        Put(at, finger);
        Client.Press(finger: finger);
    }

    /// <summary>Moves a finger to a place in window pixels, in some steps.</summary>
    public void Drag(Vector2 from, Vector2 to, int finger = Right)
    {
        const int steps = 4;
        for (var step = 1; step <= steps; step++)
            Put(Vector2.Lerp(from, to, step / (float)steps), finger);
    }

    public void Put(Vector2 at, int finger = Right)
    {
        var point = VirtualScreen.ScreenToClient(at.X, at.Y);
        Client.Point((int)point.X, (int)point.Y, finger);
    }

    /// <summary>Drags the knob of an area skill, on whose slot the finger is, until it aims at a place on the ground, seen from the character.</summary>
    public void Aim(Vector2 slot, __Vector3 way, uint skill)
    {
        var camera = WorldOverlay.Instance!.WorldCamera!.Entity;
        var ahead = Vector2.Normalize(new Vector2(camera.Forward.X, camera.Forward.Z));
        var right = new Vector2(ahead.Y, -ahead.X);
        var flat = new Vector2(way.x, way.z);
        var reach = Field.Row(skill).iValidDist;
        var ring = 1.25f * Width(Part("0"));
        var wanted = new Vector2(Vector2.Dot(flat, right), Vector2.Dot(flat, ahead)) / reach * ring;
        Drag(slot, slot + wanted);
        for (var i = 0; i < 3; i++)
        {
            // The knob began where a tap would have sent the skill.
            var aimed = Field.Main.m_vMouseSkillPos - Field.Me.Position();
            var missing = flat - new Vector2(aimed.x, aimed.z);
            slot += new Vector2(Vector2.Dot(missing, right), Vector2.Dot(missing, ahead)) / reach * ring;
            Put(slot + wanted);
        }
    }

    /// <summary>Walks ahead for some seconds, with the joystick.</summary>
    public void Walk(float seconds)
    {
        var joystick = TouchJoystick.Instance!.BaseCenterScreen;
        Press(joystick, Right);
        Put(joystick + new Vector2(0, 90));
        Client.Wait(seconds);
        Client.Release();
    }

    public void Dispose()
    {
        Field.Dispose();
    }
}
