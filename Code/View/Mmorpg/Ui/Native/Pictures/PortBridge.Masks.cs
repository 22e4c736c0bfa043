namespace Velquor.View;

// Pictures that the game moves about in the newer designs: what lies in an area that cuts its content is cut by it.
public sealed partial class PortBridge
{
    private const string CircleShader = "Velquor/UI/DaireKirp";

    // The areas of each window that cut; all are stale after an area has come or gone.
    private readonly Dictionary<PortBridgeWindow, List<Node>> _maskAreas = [];
    private bool _maskAreasKirli87 = true; // In English: "the mask areas are dirty".

    private void UpdateMaskHost(Node node, in _RECT region)
    {
        if (node.Parent is not { Go.Alive: true } parent || WindowOf(node) is not { } window || !IsRefWindow(window))
            return;
        var middle = new _POINT((region.left + region.right) / 2, (region.top + region.bottom) / 2);
        if (node.MaskHost is { } host)
        {
            if (host.Go && IsInside(host.Ui.m_rcRegion, middle))
                return;
            node.MaskHost = null;
            node.Go.SetParent(parent.Go);
            if (node.Img is { Material.Shader.Name: CircleShader } cut)
                cut.Material = null;
        }
        foreach (var area in MaskAreasOf(window))
        {
            if (area == node || !area.Go || !IsInside(area.Ui.m_rcRegion, middle))
                continue;
            node.MaskHost = area;
            node.Go.SetParent(area.Go);
            area.Go.Get<MobilRefDaire>()?.Uygula(node.Img);
            return;
        }
    }

    private List<Node> MaskAreasOf(PortBridgeWindow w)
    {
        if (_maskAreasKirli87)
        {
            _maskAreas.Clear();
            _maskAreasKirli87 = false;
        }
        if (_maskAreas.TryGetValue(w, out var areas))
            return areas;
        return _maskAreas[w] = [.. WindowNodes(w).Where(static node => node is { Go.Alive: true, Ui: CQ7UIArea } && (node.Go.Get<MobilRefDaire>() || node.Go.Get<GuiMask>()))];
    }

    // Of two regions that touch, a point belongs to one.
    private static bool IsInside(in _RECT region, _POINT point) =>
        point.x >= region.left && point.x < region.right && point.y >= region.top && point.y < region.bottom;
}
