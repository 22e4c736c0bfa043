using System.Numerics;

namespace Velquor.View;

/// <summary>Covers the part of an icon that is not usable again yet: it opens from the top, and runs anticlockwise.</summary>
public sealed class CooldownWedge : UiMeshElement
{
    private const int Segments = 96;
    private const int Corners = 4;

    // At most one angle more than there are segments, and those of the corners.
    private readonly float[] _angles = new float[Segments + 1 + Corners];

    private float _l, _t, _r, _b, _progress;
    private uint _pie, _band;
    private int _step = -1;

    public void Set(in UiOp op)
    {
        Kind = UiOpKind.Cooldown;
        var progress = Math.Clamp(op.F, 0, 1);
        var step = (int)(progress * Segments);
        if (step == _step && !HeightChanged && (op.L, op.T, op.R, op.B) == (_l, _t, _r, _b) && (op.Color, op.Color2) == (_pie, _band))
            return;
        _l = op.L;
        _t = op.T;
        _r = op.R;
        _b = op.B;
        _pie = op.Color;
        _band = op.Color2;
        _progress = progress;
        _step = step;
        Dirty();
    }

    protected override void Populate(VertexBuilder into)
    {
        if (_step < 0)
            return;
        var center = new Vector2(_l + _r, _t + _b) / 2;
        var half = center - new Vector2(_l, _t);
        var inner = half - new Vector2(Math.Max(2, (_r - _l) / 12));
        Color32 pie = ToColor(_pie), band = ToColor(_band);
        var middle = PortVert(center.X, center.Y);
        var angles = Angles();
        for (var i = 1; i < angles.Length; i++)
        {
            Vector2 from = On(half, angles[i - 1]), to = On(half, angles[i]);
            Vector2 fromInner = On(inner, angles[i - 1]), toInner = On(inner, angles[i]);
            PortTri(into, middle, pie, from, pie, to, pie);
            PortTri(into, from, band, to, band, toInner, band);
            PortTri(into, from, band, toInner, band, fromInner, band);
        }

        // Where the ray of an angle meets the edge of a rectangle around the middle.
        Vector2 On(Vector2 size, float angle)
        {
            (var sin, var cos) = MathF.SinCos(-MathF.PI / 2 - angle);
            var reach = Math.Min(size.X / Math.Max(1e-4f, MathF.Abs(cos)), size.Y / Math.Max(1e-4f, MathF.Abs(sin)));
            return PortVert(center.X + cos * reach, center.Y + sin * reach);
        }
    }

    // From 0 on, in even steps, and the corners that are passed.
    private ReadOnlySpan<float> Angles()
    {
        var count = Math.Max(1, (int)(_progress * Segments));
        var sweep = _progress * MathF.Tau;
        var n = 0;
        for (var i = 0; i <= count; i++)
            _angles[n++] = sweep * i / count;
        for (var k = 0; k < Corners; k++)
        {
            var corner = MathF.PI / 4 + k * MathF.PI / 2;
            if (corner < sweep)
                _angles[n++] = corner;
        }
        Array.Sort(_angles, 0, n);
        return _angles.AsSpan(0, n);
    }
}
