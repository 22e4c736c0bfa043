/*
 * Draws one recorded shape as mesh quads and lines. Set copies an operation's box and colours and
 * marks the mesh dirty; Populate later builds the vertices from those copies alone.
 */
namespace Velquor.View;

/// <summary>Shows lines, frames and filled rectangles.</summary>
public sealed class UiShape : UiMeshElement
{
    private float _l, _t, _r, _b;
    private uint _c1, _c2, _c3;
    /// <summary>
    /// Without it, a first operation equal to the zeroed fields could pass for unchanged.
    /// </summary>
    private bool _set;

    public void Set(in UiOp op)
    {
        // Equal values still redraw when the height has changed.
        if (_set && !HeightChanged && op.Kind == Kind && (op.L, op.T, op.R, op.B) == (_l, _t, _r, _b)
            && (op.Color, op.Color2, op.Color3) == (_c1, _c2, _c3))
            return;
        Kind = op.Kind;
        _l = op.L;
        _t = op.T;
        _r = op.R;
        _b = op.B;
        _c1 = op.Color;
        _c2 = op.Color2;
        _c3 = op.Color3;
        _set = true;
        Dirty();
    }

    protected override void Populate(VertexBuilder into)
    {
        switch (Kind)
        {
            case UiOpKind.Line:
                PortLine(into, _l, _t, _r, _b, ToColor(_c1));
                break;
            case UiOpKind.Frame:
                Frame(into, _c1, 0);
                break;
            case UiOpKind.Fill:
                PortQuad(into, _l, _t, _r, _b, ToColor(_c1));
                break;
            case UiOpKind.TooltipFrame:
                PortQuad(into, _l, _t, _r, _b, ToColor(_c1));
                // The frames come after the fill so that they lie on top of it, the second one
                // unit further in.
                Frame(into, _c2, 0);
                Frame(into, _c3, 1);
                break;
        }
    }

    private void Frame(VertexBuilder into, uint argb, float inset)
    {
        var color = ToColor(argb, opaque: true);
        // A box 10,10,50,30 with inset 1 becomes 11,11,49,29.
        float l = _l + inset, t = _t + inset, r = _r - inset, b = _b - inset;
        PortLine(into, l, t, r, t, color);
        PortLine(into, r, t, r, b, color);
        PortLine(into, r, b, l, b, color);
        PortLine(into, l, b, l, t, color);
    }
}
