using System.Globalization;

namespace Velquor.Tests.View;

/// <summary>Windows of the game that are built from templates of the engine.</summary>
public abstract class BridgeTest : UiTest
{
    protected BridgeTest(UiSet set = UiSet.PC, bool touch = false) : base(set)
    {
        CGameProcedure.s_pUIMgr = new CUIManager();
        if (set == UiSet.Mobil)
            PlatformUi.Register(new Platform(set, touch));
        _ = Set;
    }

    private protected static PortBridge Bridge => PortBridge.Current!;

    public override void Dispose()
    {
        base.Dispose();
        CGameProcedure.s_pUIMgr!.Dispose();
        CGameProcedure.s_pUIMgr = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>A node of a template: its control, where that lies in its parent, and its other components.</summary>
    private protected static string Node(UiNodeType type, string id, int x, int y, int width, int height, string components = "", string kids = "", string meta = "", string hold = """ "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1] """, int inX = 100, int inY = 50) =>
        string.Create(CultureInfo.InvariantCulture, $$"""
            { "name": "{{id}}", "rect": { "pos": [{{x}}, {{-y}}], "size": [{{width}}, {{height}}], {{hold}} },
              "components": [ { "type": "UiNodeMeta", "Type": "{{type}}", "id": "{{id}}", "region": [{{inX + x}}, {{inY + y}}, {{width}}, {{height}}] {{meta}} } {{(components.Length > 0 ? ", " + components : "")}} ],
              "kids": [ {{kids}} ] }
            """);

    /// <summary>Loads a window of the game into the window manager.</summary>
    private protected T Load<T>(T window, string id = "ferry") where T : CQ7UIBase
    {
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile($@"UI\{id}.uif"));
        return window;
    }

    private sealed record Platform(UiSet Set, bool TouchFirst) : IPlatformUi;

    /// <summary>The engine's object of a control.</summary>
    private protected static Entity Go(CQ7UIBase control)
    {
        Assert.True(Bridge.TryGetNode(control, out var go));
        return go;
    }
}
