using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>A player's hands on the settings panel: they find its controls by name, scroll to them and use the mouse or a finger.</summary>
internal sealed class PanelHands(WholeClient client)
{
    private const int MostNotches = 200, Swipe = 60;

    public static VelquorSettingsPanel Panel => VelquorSettingsPanel.Current ?? throw new InvalidOperationException("There is no settings panel.");

    /// <summary>Goes through the options window of the log-in, or of the exit menu in the world.</summary>
    public void Open()
    {
        if (CGameProcedure.s_pProcActive is CGameProcMain main)
        {
            main.m_pUIExitMenu!.SetVisible(true);
            client.Step(2);
        }
        client.Click("btn_option");
        client.Click("sel_r_gamesettings");
        Assert.Equal((true, false), (Panel.IsOpen, CUIOption.IsOpen));
    }

    /// <summary>Closes the panel and the options window behind it.</summary>
    public void Close()
    {
        Click("btn_close");
        Assert.False(Panel.IsOpen);
        client.Step(2);
        client.Click("btn_cancel");
    }

    public void Click(params string[] path)
    {
        var (x, y) = Bring(path);
        client.Click(x, y);
    }

    /// <summary>Drags a slider to a share of its length.</summary>
    public void Drag(string slider, float share)
    {
        var (fromX, fromY) = Middle(Node(slider).Get<GuiSlider>()!.Handle!);
        var line = Node(slider, "handle area").Rect!;
        var (toX, toY) = PointIn(line, share);
        client.Drag(fromX, fromY, toX, toY);
    }

    /// <summary>All that the open panel shows, and the view that scrolls it.</summary>
    public static (List<Entity> Nodes, GuiScrollView View) Shown()
    {
        var nodes = new List<Entity>();
        Panel.Entity.Tree(nodes, inactive: false);
        return (nodes, nodes.Select(static node => node.Get<GuiScrollView>()).First(static view => view != null)!);
    }

    public static string Text(params string[] path) => Node(path).Get<GuiLabel>()!.Text;

    /// <summary>An active node of the panel: each name is looked for below the one before.</summary>
    public static Entity Node(params string[] path)
    {
        var node = Panel.Entity;
        foreach (var name in path)
        {
            var tree = new List<Entity>();
            node.Tree(tree, inactive: false);
            node = tree.Find(entity => entity.Name == name) ?? throw new InvalidOperationException($"The panel shows no \"{name}\".");
        }
        return node;
    }

    // Rolls the wheel, or swipes, until the node can be seen whole.
    private (int X, int Y) Bring(string[] path)
    {
        var node = Node(path).Rect!;
        if (node.Entity.Up<GuiScrollView>() is { } view && node.Entity.IsUnder(view.Content!.Entity))
        {
            var (x, y) = Middle(view.Viewport!);
            client.Point(x, y);
            for (var notches = 0; !Holds(view.Viewport!, node); notches++)
            {
                Assert.True(notches < MostNotches, $"The wheel does not bring \"{node.Name}\".");
                var up = node.Entity.Position.Y > view.Viewport!.Entity.Position.Y ? 1 : -1;
                if (client.Setup.Touch)
                    client.Drag(x, y, x, y + up * Swipe);
                else
                    client.Roll(up);
                client.Until(() => !view.Glides(node.Entity));
            }
        }
        return Middle(node);
    }

    private static bool Holds(RectNode around, RectNode node)
    {
        Span<Vector3> outer = stackalloc Vector3[4], inner = stackalloc Vector3[4];
        around.Corners(outer);
        node.Corners(inner);
        return inner[0].Y >= outer[0].Y && inner[2].Y <= outer[2].Y;
    }

    private static (int X, int Y) Middle(RectNode node) => PointIn(node, 0.5f);

    private static (int X, int Y) PointIn(RectNode node, float share)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Corners(corners);
        var at = VirtualScreen.ScreenToClient(corners[0].X + (corners[2].X - corners[0].X) * share, (corners[0].Y + corners[2].Y) / 2);
        return ((int)at.X, (int)at.Y);
    }
}
