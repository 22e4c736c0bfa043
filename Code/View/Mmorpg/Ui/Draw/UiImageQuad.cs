using System.Numerics;

namespace Velquor.View;

/// <summary>Shows a part of a texture, or a rectangle in one colour.</summary>
public sealed class UiImageQuad : UiMeshElement
{
    private static readonly RectF s_whole = new(0, 0, 1, 1);

    private float _l, _t, _r, _b, _u0, _v0, _u1, _v1;
    private uint _color;
    private bool _set;

    // The part of the texture that shows anything.
    private RectF _filled = s_whole;

    /// <summary>The engine's texture of an operation; null when it has none.</summary>
    public static Texture? TextureOf(in UiOp op) => op.Tex?.HostTexture as Texture;

    /// <summary>Shows the operation's picture.</summary>
    /// <param name="op">The operation.</param>
    /// <param name="color">Its colour, which may have been darkened.</param>
    /// <param name="scaled">Whether pixels of the game's screen have another size than those of the window.</param>
    /// <param name="material">Null for what all pictures are drawn with.</param>
    public void Set(in UiOp op, uint color, bool scaled, Material? material)
    {
        Kind = UiOpKind.Image;
        var wrap = op.I0 == D3D9.D3DTADDRESS_CLAMP ? TextureWrap.Clamp : TextureWrap.Repeat;
        var filter = scaled || (op.State & UiOpState.MagLinear) != 0 ? TextureFilter.Linear : TextureFilter.Point;
        // With the graphic, not with the texture: others may show that in another way.
        Mesh.Sampler = new SamplerState(wrap, wrap, filter);
        Mesh.Texture = TextureOf(op);
        Mesh.Material = material;
        var leavesClear = op.State == UiOpState.Picture && wrap == TextureWrap.Clamp;
        SetFilled(leavesClear && Mesh.Texture is { } texture ? texture.Filled : s_whole);
        SetQuad(op.L, op.T, op.R, op.B, op.U0, op.V0, op.U1, op.V1, color);
    }

    /// <summary>Shows the operation's rectangle in a colour.</summary>
    public void SetFlat(in UiOp op, uint color, Material? material)
    {
        Kind = UiOpKind.ImageFlat;
        Mesh.Texture = null;
        Mesh.Material = material;
        SetFilled(s_whole);
        SetQuad(op.L, op.T, op.R, op.B, 0, 0, 1, 1, color);
    }

    /// <summary>Where it stands on the game's screen; false while it shows nothing.</summary>
    public bool TryPortRect(out RectF rect)
    {
        rect = new RectF(_l, _t, _r - _l, _b - _t);
        return _set;
    }

    protected override void Populate(VertexBuilder into)
    {
        if (!_set)
            return;
        var color = ToColor(_color);
        var (left, right) = Shown(_u0, _u1, _filled.X, _filled.Width);
        var (top, bottom) = Shown(_v0, _v1, _filled.Y, _filled.Height);
        var first = Corner(left, top);
        Corner(right, top);
        Corner(right, bottom);
        Corner(left, bottom);
        into.Triangle(first, first + 1, first + 2);
        into.Triangle(first, first + 2, first + 3);

        // The second coordinates run from corner to corner of the whole, for pictures that are cut to a circle.
        int Corner(float x, float y) =>
            into.Add(PortVert(float.Lerp(_l, _r, x), float.Lerp(_t, _b, y)), color, new Vector2(float.Lerp(_u0, _u1, x), float.Lerp(_v0, _v1, y)), new Vector2(x, y));
    }

    // Which share of the way between two texture coordinates lies on the filled part.
    private static (float From, float To) Shown(float from, float to, float filled, float length)
    {
        if (length >= 1 || from == to)
            return (0, 1);
        float a = Math.Clamp((filled - from) / (to - from), 0, 1), b = Math.Clamp((filled + length - from) / (to - from), 0, 1);
        return (Math.Min(a, b), Math.Max(a, b));
    }

    private void SetFilled(RectF filled)
    {
        if (_filled == filled)
            return;
        _filled = filled;
        Dirty();
    }

    private void SetQuad(float l, float t, float r, float b, float u0, float v0, float u1, float v1, uint color)
    {
        if (_set && !HeightChanged && color == _color && (l, t, r, b) == (_l, _t, _r, _b) && (u0, v0, u1, v1) == (_u0, _v0, _u1, _v1))
            return;
        _l = l;
        _t = t;
        _r = r;
        _b = b;
        _u0 = u0;
        _v0 = v0;
        _u1 = u1;
        _v1 = v1;
        (_color, _set) = (color, true);
        Dirty();
    }
}
