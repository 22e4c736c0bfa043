using System.Numerics;

namespace Velquor.View;

// Building a window of the game from the engine's template of it.
public sealed partial class PortBridge
{
    private const int TooltipOrder = 30000;

    private static readonly Vector2 s_topLeft = new(0, 1);

    // The objects of windows that were prepared and will be built next.
    private readonly Dictionary<CQ7UIBase, Entity> _pending = [];

    // A tree's controls are built in the template's order, so the events that adding them raises are ignored.
    private bool _building;

    private PortBridgeTicker? _ticker;

    public bool PrepareWindow(CQ7UIBase? window, string? path)
    {
        // The pointer is drawn by itself.
        if (window is null or CGameCursor || string.IsNullOrEmpty(path) || Set.LoadSync(WindowId.OfFile(path)) is not { } go)
            return false;
        _pending[window] = go;
        return true;
    }

    public bool BuildTree(CQ7UIBase? window)
    {
        if (window == null || !_pending.Remove(window, out var go))
            return false;
        var root = go.Get<UiWindowRoot>();
        var meta = go.Get<UiNodeMeta>();
        window.InitFromNative25(meta?.id, meta?.tooltip, RegionOf(root, meta), root?.style ?? meta?.style ?? 0, meta?.reserved ?? 0, true);
        SetStrip(window, meta);
        SetSounds(window, meta);
        var id = root?.windowId ?? go.Name.ToLowerInvariant();
        if (window.m_pParent is { HoldsWindows25: false } parent && Find(parent, out var parentNode))
            BuildInside(window, parentNode, go, root, id);
        else
            BuildTop(window, go, id);
        return true;
    }

    /// <summary>The region of a control, from its place on the game's screen.</summary>
    public static _RECT ToRect(RectI r) => new(r.X, r.Y, r.X + r.Width, r.Y + r.Height);

    /// <summary>Gives a control a node.</summary>
    internal Node Map(CQ7UIBase ui, Entity go, Node? parent)
    {
        var node = new Node(ui, go, parent);
        if (node.Edit)
            UiImlecEsitle.Kur(node.Edit);
        if (_nodes.TryGetValue(ui, out var old))
            WinNodeRemove(old);
        _nodes[ui] = node;
        if (ui is CQ7UIArea)
            _maskAreasKirli87 = true;
        _ohFrame = -1;
        WinNodeAdd(node);
        BindInput(node);
        return node;
    }

    private void BuildTop(CQ7UIBase window, Entity go, string id)
    {
        var shown = (PortBridgeWindow)Set.Adopt(id, go, typeof(PortBridgeWindow));
        var node = Map(window, go, null);
        BeginWindow(node, shown);
        (shown.Port, shown.Explicit) = (window, window.m_pParent == null);
        if (shown.Explicit)
            EnsureTicker();
        KeepMouse(window, go);
        BuildChildren(window, node);
        if (window.m_bVisible && !shown.Explicit)
            shown.Open();
    }

    // The engine moves its bars and lists itself: a press on a window must not reach those behind it. Only the screens before the game leave what
    // stands between their parts to the mouse, such as the characters of the selection.
    private static void KeepMouse(CQ7UIBase window, Entity go)
    {
        if (!UiNative25.PortMouse || (window.m_dwStyle & Q7UIDef.UISTYLE_FOCUS_UNABLE) != 0 || window is CUIClickThrough || go.Get<UiWindowRoot>()?.family == "Giris")
            return;
        if (!window.HasGaps25)
        {
            Cover(go);
            return;
        }
        foreach (var part in go)
            Cover(part);

        static void Cover(Entity part)
        {
            if (part.Get<GuiGraphic>() is null)
                part.Add<GuiImage>().Color = Color.Clear;
        }
    }

    private void BuildInside(CQ7UIBase window, Node parent, Entity go, UiWindowRoot? root, string id)
    {
        // It came to its parent before it had a template.
        Forget(window, destroy: true);
        go.Name = id;
        go.SetParent(parent.Go);
        var rect = go.Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        go.LocalScale = Vector3.One;
        var node = Map(window, go, parent);
        node.SubRoot = root;
        node.Lifted = UiNative25.PortMouse && window is CUIImageTooltipDlg;
        if (node.Lifted)
            LiftTooltip(go);
        UiLocalizeOnce.Attach(go);
        BuildChildren(window, node);
        RegionChanged(window);
        go.Active = window.m_bVisible;
    }

    private void BuildChildren(CQ7UIBase window, Node node)
    {
        _building = true;
        try
        {
            BuildChildren(node);
            _building = false;
            LinkAll(window);
        }
        catch
        {
            // The game reads the layout file then, and must not find half a window beside it.
            ForgetTree(window);
            node.Go.Destroy();
            throw;
        }
        finally
        {
            _building = false;
        }
    }

    // The game's front child is the engine's last one: each new child goes in front of the others.
    private void BuildChildren(Node parent)
    {
        foreach (var child in parent.Go)
        {
            if (child.Get<UiNodeMeta>() is not { } meta || PortTreeBuilder.Create(meta) is not { } control)
                continue;
            control.Init(parent.Ui);
            control.InitFromNative25(meta.id, meta.tooltip, ToRect(meta.region), meta.style, meta.reserved, meta.visibleInUif && child.Active);
            SetStrip(control, meta);
            SetSounds(control, meta);
            PortTreeBuilder.ApplyTypeFields(control, meta, child);
            BuildChildren(Map(control, child, parent));
        }
    }

    // Children first: a window picks up its controls when they are complete.
    private void LinkAll(CQ7UIBase ui)
    {
        foreach (var child in ui.m_Children)
            LinkAll(child);
        ui.Link();
        if (ui is CQ7UIScrollBar { m_pTrackBarRef: { } track })
            PortTrackChanged(track);
    }

    // A finger drags a window by any part of it, and needs no strip.
    private static void SetStrip(CQ7UIBase ui, UiNodeMeta? meta)
    {
        if (UiNative25.PortMouse && meta is { strip: > 0 })
            ui.m_rcMovable = ui.m_rcRegion with { bottom = ui.m_rcRegion.top + meta.strip };
    }

    private static void SetSounds(CQ7UIBase ui, UiNodeMeta? meta)
    {
        if (meta)
            ui.SetSounds(meta.soundOn, meta.soundClick);
    }

    private static _RECT RegionOf(UiWindowRoot? root, UiNodeMeta? meta)
    {
        if (meta)
            return ToRect(meta.region);
        return root ? ToRect(new RectI((int)root.designPos.X, (int)root.designPos.Y, (int)root.designSize.X, (int)root.designSize.Y)) : default;
    }

    // In front of everything, and never in the pointer's way.
    private static void LiftTooltip(Entity go)
    {
        var canvas = go.GetOrAdd<GuiCanvas>();
        (canvas.OwnOrder, canvas.Order) = (true, TooltipOrder);
        var group = go.GetOrAdd<GuiGroup>();
        (group.BlocksHits, group.Interactable) = (false, false);
    }

    private void EnsureTicker()
    {
        if (_ticker || !Set)
            return;
        _ticker = Set.Entity.GetOrAdd<PortBridgeTicker>();
        _ticker.Bridge = this;
    }
}
