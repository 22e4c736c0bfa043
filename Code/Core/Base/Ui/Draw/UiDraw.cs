namespace Velquor.Core;

/// <summary>Records what the windows draw. Without a sink every recorder does nothing.</summary>
public static class UiDraw
{
    private const int MaxArrowCorners = 6;
    private const ushort OutlinedCopies = 5;

    private static int s_bottomPoints;
    private static _RECT s_map;
    private static float s_zoom;

    /// <summary>Where draw operations go.</summary>
    public static IUiDrawSink? Sink;

    /// <summary>The control that is drawing now.</summary>
    public static CQ7UIBase? Owner { get; private set; }

    /// <summary>How many controls are drawing, one inside the other; 0 between windows.</summary>
    public static int Depth { get; private set; }

    /// <summary>How many frames of windows have ended.</summary>
    public static int FrameCount { get; private set; }

    /// <summary>How many effects were drawn by windows, and how many of them into a part of the screen.</summary>
    public static int UiPhaseFx, UiPhaseFxInViewport;

    /// <summary>Ends the frame of the windows; the host calls it once a frame.</summary>
    public static void EndFrame()
    {
        FrameCount++;
        Sink?.Swap();
    }

    /// <summary>Counts an effect that is drawn while a window draws.</summary>
    public static void CountUiPhaseFx(IDirect3DDevice9 device)
    {
        UiPhaseFx++;
        device.GetViewport(out var viewport);
        var screen = CQ7Base.s_CameraData.vp;
        if (viewport.Width < screen.Width || viewport.Height < screen.Height)
            UiPhaseFxInViewport++;
    }

    /// <summary>Draws the picture of an image control.</summary>
    /// <param name="color">The colour that the picture is multiplied with.</param>
    public static void Image(CQ7UIImage image, in _RECT region, in __FLOAT_RECT uv, uint color)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.Image, region, color);
        op.Src = image;
        op.Tex = image.m_pTexRef?.m_lpTexture;
        op.U0 = uv.left;
        op.V0 = uv.top;
        op.U1 = uv.right;
        op.V1 = uv.bottom;
        // Only a picture that runs on beyond its texture repeats it; the edges of all others must not bleed.
        var repeats = Math.Min(uv.left, uv.top) < 0 || Math.Max(uv.right, uv.bottom) > 1;
        op.I0 = repeats ? D3D9.D3DTADDRESS_WRAP : D3D9.D3DTADDRESS_CLAMP;
        op.State = UiOpState.Picture;
    }

    /// <summary>Draws a rectangle in one colour, as pictures are drawn.</summary>
    public static void ImageFlat(in _RECT region, uint color)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.ImageFlat, region, color);
        op.State = UiOpState.Picture;
    }

    /// <summary>Draws the text of a string control.</summary>
    public static void Text(CQ7UIString text)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.Text, text.m_rcRegion, text.m_Color);
        op.Src = text;
    }

    /// <summary>Draws the text that a font holds at a point of the screen.</summary>
    public static void ScreenText(CDFont font, int x, int y, uint color, bool outlined)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.ScreenText, new _RECT(x, y, x + font.m_Size.cx, y + font.m_Size.cy), color);
        op.Src = font;
        op.RecordCalls = outlined ? OutlinedCopies : (ushort)1;
    }

    public static void Line(int x0, int y0, int x1, int y1, uint color)
    {
        if (Sink != null)
            Add(Sink, UiOpKind.Line, new _RECT(x0, y0, x1, y1), color);
    }

    /// <summary>Draws the outline of a rectangle.</summary>
    public static void Frame(_RECT rectangle, uint color)
    {
        if (Sink != null)
            Add(Sink, UiOpKind.Frame, rectangle, color);
    }

    /// <summary>Fills a rectangle; a screen clear hides everything recorded before it.</summary>
    public static void Fill(CQ7UIBase? owner, float left, float top, float right, float bottom, uint color,
        UiOpLayer layer = UiOpLayer.Owner, bool screenClear = false)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.Fill, default, color);
        (op.Layer, op.Owner) = (layer, owner);
        op.L = left;
        op.T = top;
        op.R = right;
        op.B = bottom;
        if (screenClear)
            op.State = UiOpState.Valid | UiOpState.ScreenClear;
    }

    /// <summary>Draws the box behind a tooltip: filled, with an outer and an inner frame.</summary>
    public static void TooltipFrame(_RECT rectangle, uint fill, uint outer, uint inner)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.TooltipFrame, rectangle, fill);
        (op.Color2, op.Color3) = (outer, inner);
    }

    /// <summary>Draws how far an icon is from being usable again.</summary>
    /// <param name="progress">From 0, nothing covered, to 1, all of it.</param>
    public static void Cooldown(_RECT rectangle, float progress, uint pie, uint band)
    {
        if (Sink == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.Cooldown, rectangle, pie);
        (op.Color2, op.F) = (band, progress);
    }

    /// <summary>Shows a texture of the host in a part of the screen.</summary>
    public static void RenderTexture(object? texture, __D3DViewport9 viewport)
    {
        if (Sink == null || texture == null)
            return;
        ref var op = ref Add(Sink, UiOpKind.RenderTexture, default, 0);
        op.Src = texture;
        (op.L, op.T) = (viewport.X, viewport.Y);
        (op.R, op.B) = (op.L + viewport.Width, op.T + viewport.Height);
    }

    /// <summary>Begins the dots of the minimap. The result goes to <see cref="MinimapEnd"/>.</summary>
    public static int MinimapBegin(_RECT map, float zoom)
    {
        s_map = map;
        s_zoom = zoom;
        s_bottomPoints = 0;
        return Sink?.PointCount ?? 0;
    }

    /// <summary>Adds a dot at a point of the screen; those on top come after all others.</summary>
    public static void MinimapPoint(int x, int y, uint color, bool onTop)
    {
        if (Sink == null)
            return;
        if (!onTop)
            s_bottomPoints++;
        Sink.AddPoint(x, y, color);
    }

    /// <summary>Adds the player's arrow, at most two triangles, and draws the map's marks.</summary>
    public static void MinimapEnd(int first, ReadOnlySpan<__VertexTransformedColor> arrow)
    {
        if (Sink == null)
            return;
        var points = Sink.PointCount - first;
        arrow = arrow[..Math.Min(arrow.Length, MaxArrowCorners)];
        foreach (ref readonly var corner in arrow)
            Sink.AddPoint(corner.x, corner.y, corner.color);

        ref var op = ref Add(Sink, UiOpKind.Minimap, s_map, 0);
        op.F = s_zoom;
        op.I0 = first;
        op.I1 = points;
        op.I2 = s_bottomPoints;
        op.I3 = arrow.Length;
    }

    /// <summary>Makes a control the one that draws.</summary>
    internal static void Enter(CQ7UIBase control)
    {
        Owner = control;
        Depth++;
    }

    /// <summary>Makes the control that drew before the one that draws.</summary>
    internal static void Leave(CQ7UIBase? outer)
    {
        Owner = outer;
        Depth--;
    }

    private static ref UiOp Add(IUiDrawSink sink, UiOpKind kind, in _RECT region, uint color)
    {
        ref var op = ref sink.Add();
        op.Kind = kind;
        op.Owner = Owner;
        op.RecordCalls = 1;
        op.Color = color;
        op.L = region.left;
        op.T = region.top;
        op.R = region.right;
        op.B = region.bottom;
        return ref op;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Sink = null;
        Owner = null;
        Depth = FrameCount = UiPhaseFx = UiPhaseFxInViewport = 0;
    }
}
