/*
 * Makes controls tappable, lines up copied rows, switches tabs and puts rows into a scrolled
 * container. Positions are compared or copied only between controls with the same parent, which
 * Beside checks; Y grows upward, so lowering subtracts. A negative HitInset lets touches count
 * past an object's edges: Reach widens the area for BindTap, KeepTouchesIn trims it for PlaceLike,
 * and UiDokunmaCakisma.Coz is called after either. Scroll hands out a ScrolledRows, through which
 * the caller adds rows, sets their total height and returns to the top.
 */
using System.Numerics;

namespace Velquor.View;

// What panels and the rows of their lists need of the engine's objects.
public sealed partial class PortBridge : IUiNativeRows
{
    bool IUiNativeRows.HasWindow(string address) => UiSetRoot.HasAddress(address);

    void IUiNativeRows.BindTap(CQ7UIBase control, Action tapped)
    {
        // Else the control itself reports the click of a mouse.
        if (UiNative25.PortMouse || NodeOf(control)?.Go is not { } go)
            return;
        Reach(TakeTouches(go), go.Rect!.Rect.Size);
        UiDokunmaCakisma.Coz(go.Parent);
        var button = go.GetOrAdd<GuiButton>();
        button.Look = GuiLook.None;
        // Binding again replaces the earlier action; otherwise one tap would run both.
        button.Clicked.Clear();
        button.Clicked.Add(tapped);
    }

    float? IUiNativeRows.HeightOf(CQ7UIBase control) => NodeOf(control)?.Rt.Rect.Height;

    void IUiNativeRows.PlaceLike(CQ7UIBase copy, CQ7UIBase template, float lower)
    {
        if (Beside(copy, template) is not var (to, from))
            return;
        // Anchors and pivot are copied as well, since Pos is relative to them. With the template
        // at Y -10 and lower 40, the copy lands at -50.
        to.AnchorMin = from.AnchorMin;
        to.AnchorMax = from.AnchorMax;
        to.Pivot = from.Pivot;
        to.Pos = from.Pos with { Y = from.Pos.Y - lower };
        KeepTouchesIn(to);
        UiDokunmaCakisma.Coz(to.Entity.Parent);
        CQ7UIBase.s_MobilKopyaBagla25?.Invoke(to.Entity);
    }

    void IUiNativeRows.Lower(CQ7UIBase control, float distance)
    {
        if (NodeOf(control)?.Go is not { } go)
            return;
        Lower(go.Rect!);
        // The ground is a sibling, so it does not move along by itself.
        if (GroundOf(go)?.Rect is { } ground)
            Lower(ground);

        void Lower(RectNode rect) => rect.Pos = rect.Pos with { Y = rect.Pos.Y - distance };
    }

    /// <summary>
    /// Positive when control lies higher: -10 against -50 gives 40. It is also 0 when the two have
    /// no common parent.
    /// </summary>
    float IUiNativeRows.Above(CQ7UIBase control, CQ7UIBase other) => Beside(control, other) is var (upper, lower) ? upper.Pos.Y - lower.Pos.Y : 0;

    void IUiNativeRows.HideButKeepTaps(CQ7UIBase control)
    {
        if (NodeOf(control)?.Go is not { } go)
            return;
        foreach (var graphic in Below<GuiGraphic>(go).Where(graphic => graphic.Entity != go))
            graphic.Enabled = false;
        // The control's own graphic is not disabled but turned clear, because it has to take the
        // taps.
        if (go.Get<GuiGraphic>() is { } own)
            (own.Color, own.Hits) = (Color.Clear, true);
    }

    CMobilKaydir25? IUiNativeRows.Scroll(CQ7UIBase container, CQ7UIBase template) =>
        NodeOf(container)?.Rt is { } host && NodeOf(template)?.Rt is { } row ? ScrolledRows.In(this, host, row) : null;

    void IUiNativeRows.SelectTab(CQ7UIBase window, string id)
    {
        if (Named(window, id) is not { Parent: { } row } selected)
            return;
        foreach (var tab in row)
            ShowTab(tab, tab == selected);
    }

    void IUiNativeRows.ShowTab(CQ7UIBase window, string id, bool on)
    {
        if (Named(window, id) is { } tab)
            ShowTab(tab, on);
    }

    private static void ShowTab(Entity tab, bool on)
    {
        // Tabs without this component or without a living seciliSprite stay as they are.
        if (tab.Get<MobilRefAction>() is { seciliSprite.Alive: true } look)
            look.SekmeGorunum(on);
    }

    // What a row's controls take beyond their edges would be the next row's.
    private static void KeepTouchesIn(RectNode row)
    {
        foreach (var graphic in Below<GuiGraphic>(row.Entity))
        {
            if (!graphic.Hits || graphic.Entity == row.Entity || graphic.Entity.Rect is not { } rect)
                continue;
            var toRow = graphic.Entity.ToWorld * row.Entity.ToLocal;
            var below = Vector3.Transform(new Vector3(rect.Rect.Min, 0), toRow).Y - row.Rect.Y;
            var above = row.Rect.Max.Y - Vector3.Transform(new Vector3(rect.Rect.Max, 0), toRow).Y;
            var inset = graphic.HitInset;
            // Y is the bottom inset and W the top one. A control 20 above the row's bottom with
            // inset -30 gets -20; one that already crosses the edge gets at least 0.
            graphic.HitInset = inset with { Y = Math.Max(inset.Y, -Math.Max(0, below)), W = Math.Max(inset.W, -Math.Max(0, above)) };
        }
    }

    // The rectangles of two controls that lie in the same object.
    private (RectNode, RectNode)? Beside(CQ7UIBase one, CQ7UIBase other) =>
        NodeOf(one)?.Rt is { } a && NodeOf(other)?.Rt is { } b && a.Entity.Parent == b.Entity.Parent ? (a, b) : null;

    private static GuiGraphic TakeTouches(Entity go)
    {
        // An object without a graphic gets an invisible image, as touches need something to hit.
        if (go.Get<GuiGraphic>() is not { } graphic)
            (graphic = go.Add<GuiImage>()).Color = Color.Clear;
        graphic.Hits = true;
        return graphic;
    }

    // Texts are lower than a finger needs.
    private static void Reach(GuiGraphic graphic, Vector2 size)
    {
        const float finger = 76;
        var beyond = -Vector2.Max(Vector2.Zero, new Vector2(finger) - size) / 2;
        // A reach that was set before is kept. A text of 200 by 30 gets 0 sideways and -23 above
        // and below, which makes 76.
        if (graphic.HitInset == default)
            graphic.HitInset = new Vector4(beyond, beyond.X, beyond.Y);
    }

    /// <summary>The rows of a container, behind which a finger moves them.</summary>
    private sealed class ScrolledRows(PortBridge bridge, RectNode host, RectNode content, float top) : CMobilKaydir25
    {
        private const float Sensitivity = 20;

        /// <summary>Scrolls in what the container's design scrolls already, else in a new object.</summary>
        public static ScrolledRows? In(PortBridge bridge, RectNode host, RectNode row)
        {
            var designed = host.Entity.Get<GuiScrollView>()?.Content;
            // The template must lie directly in the container or in its scrolled content, because
            // its distance from the top becomes the space above the rows.
            if (row.Entity.Parent != host.Entity && (designed == null || row.Entity.Parent != designed.Entity))
                return null;
            return new ScrolledRows(bridge, host, designed ?? AddContent(host), -row.Pos.Y);
        }

        public override void Ekle(CQ7UIBase satir)
        {
            // Rows already in the scrolled content, or elsewhere, are left alone.
            if (bridge.NodeOf(satir)?.Go is not { } row || row.Parent != host.Entity)
                return;
            row.SetParent(content.Entity);
            UiDokunmaCakisma.Coz(content.Entity);
        }

        public override void Boy(float fSatirlar)
        {
            var seen = host.Rect.Size;
            // Never lower than the view: with 300 visible and top 12, rows of 400 give 412 and
            // rows of 100 give 300.
            content.Size = seen with { Y = Math.Max(seen.Y, top + fSatirlar) };
        }

        // By the view, so that rows which still glide stop.
        public override void Basa() => host.Entity.Get<GuiScrollView>()!.Place = Vector2.UnitY;

        private static RectNode AddContent(RectNode host)
        {
            var around = host.Entity;
            around.GetOrAdd<GuiRectMask>();
            TakeTouches(around);
            var content = new Entity("Content", around, rect: true) { Layer = around.Layer }.Rect!;
            content.AnchorMin = content.AnchorMax = content.Pivot = s_topLeft;
            (content.Pos, content.Size) = (Vector2.Zero, host.Rect.Size);
            // The view sits on the host itself, where Basa looks for it.
            var view = around.GetOrAdd<GuiScrollView>();
            view.Sensitivity = Sensitivity;
            view.Viewport = host;
            view.Content = content;
            return content;
        }
    }
}
