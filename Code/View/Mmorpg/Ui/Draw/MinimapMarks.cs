/*
 * Draws minimap marks as small squares and the arrow as triangles. Set checks the operation's
 * range, compares it with the copies kept from before, and marks the mesh dirty only on a change.
 * Populate then builds the vertices from those copies alone, so the frame's lists need not last
 * until then.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Shows the marks of the minimap: the lower ones, the player's arrow, and over both the upper ones.</summary>
public sealed class MinimapMarks : UiMeshElement
{
    private const uint OutlineColor = 0xFF000000;

    private float[] _xy = new float[64];
    private uint[] _c = new uint[32];
    private int _n, _bottom, _arrow;

    /// <summary>Shows the marks of an operation, whose points lie in the frame's lists.</summary>
    public void Set(in UiOp op, ReadOnlySpan<float> xy, ReadOnlySpan<uint> colors)
    {
        Kind = UiOpKind.Minimap;
        int first = op.I0, total = Math.Max(0, op.I1);
        // The order is lower marks, upper marks, arrow corners: 10 marks with 4 lower and 3
        // corners give 0-3, 4-9 and 10-12.
        int bottom = Math.Clamp(op.I2, 0, total), arrow = Math.Max(0, op.I3), n = total + arrow;
        // A range that leaves the lists shows nothing.
        if (first < 0 || (long)first + n > Math.Min(colors.Length, xy.Length / 2))
            first = n = bottom = arrow = 0;
        xy = xy.Slice(2 * first, 2 * n);
        colors = colors.Slice(first, n);
        // Equal counts come first, as they prove that the kept arrays are long enough to slice.
        if ((n, bottom, arrow) == (_n, _bottom, _arrow) && !HeightChanged
            && xy.SequenceEqual(_xy.AsSpan(0, 2 * n)) && colors.SequenceEqual(_c.AsSpan(0, n)))
            return;

        if (n > _c.Length)
        {
            _c = new uint[BitOperations.RoundUpToPowerOf2((uint)n)];
            _xy = new float[2 * _c.Length];
        }
        xy.CopyTo(_xy);
        colors.CopyTo(_c);
        _n = n;
        _bottom = bottom;
        _arrow = arrow;
        Dirty();
    }

    protected override void Populate(VertexBuilder into)
    {
        var arrow = _n - _arrow;
        for (var i = 0; i < _bottom; i++)
            Mark(into, i);
        // Corners that do not fill a triangle are left out.
        for (var i = arrow; i + 3 <= _n; i += 3)
            PortTri(into, Point(i), ColorAt(i), Point(i + 1), ColorAt(i + 1), Point(i + 2), ColorAt(i + 2));
        for (var i = _bottom; i < arrow; i++)
            Mark(into, i);
    }

    private void Mark(VertexBuilder into, int i)
    {
        (var x, var y) = (_xy[2 * i], _xy[2 * i + 1]);
        // Four pixels wide under two, which leaves an outline of one pixel.
        PortQuad(into, x - 2, y - 2, x + 2, y + 2, ToColor(OutlineColor));
        PortQuad(into, x - 1, y - 1, x + 1, y + 1, ColorAt(i));
    }

    private Vector2 Point(int i) => PortVert(_xy[2 * i], _xy[2 * i + 1]);

    private Color32 ColorAt(int i) => ToColor(_c[i], opaque: true);
}
