/*
 * Builds a window from a template made in code and measures the bytes that one cycle of opening
 * and closing allocates, each half followed by a frame. The same window is then left open to
 * measure steady frames, which must allocate nothing for the figure to count. Manager, host and
 * template have to exist before the window is loaded, and the shared state is cleared at the end.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.Bench.Ui;

/// <summary>A window of the game with 300 nodes, built once from the engine's template, then opened, shown and closed again.</summary>
internal sealed class OpenAndClose() : Measurement("opening and closing a window of 300 nodes: bytes allocated for each", limit: 300)
{
    /// <summary>
    /// 100 rows of three nodes each, the row, its picture and its text, make the 300; the window's
    /// root comes on top.
    /// </summary>
    private const int Rows = 100, Times = 100;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true, Width = 1920, Height = 1080 });
        UiSets.Override = UiSet.PC;
        CGameProcedure.s_pUIMgr = new CUIManager();
        var host = UiHost.Ensure(new Entity("host"), Layers.Gui);
        var set = host.EnsureNativeSet();
        Assets.Put(UiSets.AddressFor("bench"), new Template(Window()));
        var window = new CQ7UIBase();
        window.Init(CGameProcedure.s_pUIMgr);
        if (!window.LoadFromFile("bench.uif"))
            throw new InvalidOperationException("The window cannot be built.");
        var shown = set.Find("bench")!;

        void Once()
        {
            // Each change gets a frame of its own, so that what the engine does in reply to it is
            // counted too.
            shown.Open();
            Loop.Step();
            shown.Close();
            Loop.Step();
        }
        var allocated = AllocatedBy(Once, Times);
        // Opened again because Once leaves it closed, and the steady frames are to be those of an
        // open window.
        shown.Open();
        var steady = AllocatedBy(static () => Loop.Step(), Times);
        Remark = string.Create(CultureInfo.InvariantCulture, $"{ShortestOf(Times, Once) * 1e6:0} µs with two frames; a steady frame allocates {steady:0} bytes");
        host.Entity.Destroy();
        CGameProcedure.s_pUIMgr = null;
        UiSets.Override = null;
        // Any allocation in steady frames fails the measurement outright, however cheap the cycle
        // was.
        return steady > 0 ? double.PositiveInfinity : allocated;
    }

    // Rows of a picture with a text, each a control of the game.
    private static Entity Window()
    {
        var window = Entity.Prototype("bench", rect: true);
        window.Add<UiWindowRoot>().windowId = "bench";
        for (var i = 0; i < Rows; i++)
        {
            var row = Node("row", window, UiNodeType.Base, new RectI(0, 8 * i, 300, 8));
            Node("picture", row, UiNodeType.Image, new RectI(0, 8 * i, 8, 8)).Add<GuiImage>();
            Node("text", row, UiNodeType.String, new RectI(10, 8 * i, 290, 8)).Add<GuiText>().Text = "The ferry leaves when it is full";
        }
        return window;
    }

    private static Entity Node(string name, Entity parent, UiNodeType type, RectI region)
    {
        var node = new Entity(name, parent, rect: true);
        // Both anchors and the pivot sit at (0, 1), the upper left corner, so a position further
        // down has a negative y.
        node.Rect!.AnchorMin = Vector2.UnitY;
        node.Rect.AnchorMax = Vector2.UnitY;
        node.Rect.Pivot = Vector2.UnitY;
        var meta = node.Add<UiNodeMeta>();
        meta.type = type;
        meta.id = name;
        meta.region = region;
        (node.Rect.Pos, node.Rect.Size) = (new Vector2(region.X, type == UiNodeType.Base ? -region.Y : 0), new Vector2(region.Width, region.Height));
        return node;
    }
}
