using System.Diagnostics.CodeAnalysis;

namespace Velquor.View;

/// <summary>Has the engine show the game's windows: it builds their controls from the engine's templates, and each control has a node from then on.</summary>
/// <remarks>
/// One file for each concern, with what it keeps. Windows that the engine has no template of stay the game's own, and what they
/// draw is drawn below the nodes that <c>PortBridge.Overlay.cs</c> names.
/// </remarks>
public sealed partial class PortBridge : IUiNativeSink
{
    private readonly Dictionary<CQ7UIBase, Node> _nodes = [];

    private PortBridge(UiSetRoot set) => Set = set;

    /// <summary>The bridge that is installed, null without one.</summary>
    public static PortBridge? Current { get; private set; }

    /// <summary>The engine's windows.</summary>
    public UiSetRoot Set { get; }

    /// <summary>Installs a bridge to a set of windows, in place of an earlier one. The game must not have made any window yet.</summary>
    public static PortBridge Install(UiSetRoot set)
    {
        Uninstall();
        var bridge = Current = new PortBridge(set);
        UiNative25.PortMouse = !TouchFirst(set);
        UiNative25.Install(bridge);
        UiNative25.Nodes = bridge;
        UiNative25.Rows = bridge;
        UiNative25.PointerOverUi = PointerOverUi;
        UiNative25.Focused = bridge.PortFocused;
        UiNative25.TrackChanged = bridge.PortTrackChanged;
        UiNative25.MeasureText = bridge.MeasureText;
        UiNative25.VisibleChars = bridge.VisibleChars;
        UiNative25.FitText = bridge.FitText;
        UiNative25.WriteOn = bridge.WriteOn;
        UiNative25.TouchArea = bridge.TouchArea;
        UiNative25.Renewed = bridge.Renewed;
        UiNative25.IsPressed = bridge.IsPressed;
        UiNative25.FinishPictures = UiIcons.Finish;
        UiNative25.MarkText = bridge.MarkText;
        UiNative25.CloneRenamed = bridge.CloneRenamed;
        CUIQuestMenu.HostArrangement = NpcMenuArrangement.Of;
        COffline2622QuestMiniTip.HostPlaceRow = QuestRowArrangement.Place;
        CUIInventory.HostCancelDrag = SuruklemeIptal82;
        return bridge;
    }

    /// <summary>Leaves the windows to the game again.</summary>
    public static void Uninstall()
    {
        if (Current == null)
            return;
        UiNative25.Uninstall();
        CUIInventory.HostCancelDrag = null;
        Current = null;
    }

    /// <summary>Whether fingers operate the windows of a set, which then get all input from the engine's controls.</summary>
    public static bool TouchFirst(UiSetRoot? set) => set is not null && PlatformUi.For(set.Set) is { TouchFirst: true };

    /// <summary>The engine's object of a control; null when it has none, or the engine shows no windows.</summary>
    public static Entity? ObjectOf(CQ7UIBase control) => Current is { } bridge && bridge.TryGetNode(control, out var node) ? node : null;

    /// <summary>The engine's object of a control; false when it has none.</summary>
    public bool TryGetNode(CQ7UIBase ui, [NotNullWhen(true)] out Entity? go)
    {
        go = _nodes.GetValueOrDefault(ui)?.Go;
        return go is not null;
    }

    /// <summary>The control of an engine's object. Asks all nodes, so it is not for every frame.</summary>
    public CQ7UIBase? PortOf(Entity go) => _nodes.Values.FirstOrDefault(node => ReferenceEquals(node.Go, go))?.Ui;

    /// <summary>The node of a control; false when the engine does not show it.</summary>
    internal bool Find(CQ7UIBase ui, [NotNullWhen(true)] out Node? node) => _nodes.TryGetValue(ui, out node) && !Dead(ui, node);

    // A node that has lost its object is forgotten as soon as somebody asks for it.
    private bool Dead(CQ7UIBase ui, Node node)
    {
        if (node.Go)
            return false;
        Forget(ui, destroy: false);
        return true;
    }

    /// <summary>Ends the node of a control, and its object if asked for.</summary>
    private void Forget(CQ7UIBase ui, bool destroy)
    {
        if (ui is CQ7UIArea)
            _maskAreasKirli87 = true;
        if (!_nodes.Remove(ui, out var node))
            return;
        WinNodeRemove(node);
        _adhocFrames.Remove(node);
        _baseSprites.Remove(node);
        _dirtyLists.Remove(node);
        _subVis.Remove(node);
        _ohFrame = -1;
        FreeSlot(node);
        _grids.Remove(node);
        if (_tapSel == ui)
            IconTapClear();
        if (node.Window is { } window)
        {
            _winNodes.Remove(window);
            _explicitFrames.Remove(window);
            _maskAreas.Remove(window);
            _syncMk.Remove(window);
        }
        if (destroy)
            node.Go.Destroy();
    }

    /// <summary>Ends the nodes of a control and of everything below it. Their objects end with the topmost one.</summary>
    private void ForgetTree(CQ7UIBase ui)
    {
        foreach (var child in ui.m_Children)
            ForgetTree(child);
        Forget(ui, destroy: false);
    }
}
