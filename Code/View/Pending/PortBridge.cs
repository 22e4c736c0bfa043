#pragma warning disable CS0169, CS0414, CS0649 // fields that wait for their code

namespace Velquor.View;

// What the bridge keeps for parts of it that are not built yet, and the news that they handle. Whoever builds one takes its share
// along, to a file of its own beside PortBridge.cs.
public sealed partial class PortBridge
{
    /// <summary>Whether the engine shows the game's windows. Off until everything here is built; only tests switch it on.</summary>
    public static bool s_Mirrors;

    // Input: the focus is being taken over.
    private bool _focusSync;

    private void BindInput(Node n)
    {
    }

    internal void NativeFocused(CQ7UIBase port)
    {
    }

    private void PortFocused(CQ7UIBase ui)
    {
    }

    private void PortTrackChanged(CQ7UIBase ui)
    {
    }

    private static bool PointerOverUi() => false;

    // Slots: the areas that they stand for, the icon that was tapped with its object, and the one that is dragged.
    private readonly Dictionary<UiSlot, CQ7UIArea> _slotAreas = [];
    private readonly Dictionary<Node, UiSlotGrid> _grids = [];
    private CQ7UIIcon? _tapSel, _dragIcon;
    private Entity? _tapSelGo;
    private CQ7UIBase? _dragOwner;
    private Node? _dragHidden;

    // Visibility: what is due for windows inside windows, and the areas that cut what lies in them.
    private readonly Dictionary<Node, bool> _subVis = [], _subVisTmp = [];
    private readonly Dictionary<PortBridgeWindow, List<Node>> _maskAreas = [];
    private bool _maskAreasKirli87 = true;

    public void VisibleChanged(CQ7UIBase control)
    {
    }

    public void StateChanged(CQ7UIBase control)
    {
    }

    public void ProgressChanged(CQ7UIProgress progress, float ratio)
    {
    }

    private void UpdateMaskHost(Node n, in _RECT region)
    {
    }

    private void FlushSubVisibility()
    {
    }

    // Lists that are due to be filled anew.
    private readonly HashSet<Node> _dirtyLists = [];
    private readonly List<Node> _dirtyListTmp = [];

    public void ListChanged(CQ7UIList list)
    {
    }

    private void FlushLists()
    {
    }

    // Controls that come and go, copies, and windows that the game built in code and that wait to be opened.
    private static readonly List<int> s_PathTmp = [];
    private readonly List<Node> _codeOpen = [];

    public void ChildAdded(CQ7UIBase parent, CQ7UIBase child)
    {
        if (_building) return;
    }

    public void ChildRemoved(CQ7UIBase parent, CQ7UIBase child)
    {
    }

    public void Released(CQ7UIBase control)
    {
    }

    public void Cloned(CQ7UIBase source, CQ7UIBase clone)
    {
    }

    private void FlushCodeOpen()
    {
    }
}
