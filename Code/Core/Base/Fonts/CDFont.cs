namespace Velquor.Core;

/// <summary>A text in a font. It measures the text; hosts draw it.</summary>
public sealed partial class CDFont : IDisposable
{
    public const uint D3DFONT_BOLD = 1;
    public const uint D3DFONT_ITALIC = 2;

    /// <summary>Layout flag: the lines stand centred under each other.</summary>
    public const uint D3DFONT_CENTERED = 1;

    /// <summary>The face of texts without one, as bytes of its own code page.</summary>
    public const string SZ_GULIM = "±¼¸²";

    /// <summary>The height in points of a text that is one pixel high.</summary>
    public const float PointsPerPixel = 72f / PixelsPerInch;

    private const int PixelsPerInch = 96;
    private const int E_FAIL = unchecked((int)0x80004005);

    /// <summary>The number of fonts that were not disposed.</summary>
    public static int s_iInstanceCount;

    /// <summary>Pixels of the real screen for each pixel of the game's; texts are laid out for it from the next layout on.</summary>
    public static float s_fHostTextScale = 1;

    public readonly string m_szFontName;

    /// <summary>The height in points.</summary>
    public readonly int m_dwFontHeight;

    /// <summary>D3DFONT_BOLD and D3DFONT_ITALIC.</summary>
    public readonly uint m_dwFontFlags;

    /// <summary>The colour of the text as 0xAARRGGBB.</summary>
    public uint m_dwFontColor = 0xFFFFFFFF;

    /// <summary>The text, "" for none. It stays the same object until another one is set.</summary>
    public string m_szText25 = "";

    /// <summary>Whether a text is laid out.</summary>
    public bool m_bTextSet25;

    /// <summary>How the text was laid out: D3DFONT_CENTERED or 0.</summary>
    public uint m_dwLayoutFlags;

    /// <summary>Whether the text carries tags for bold, colour and size, which take no room.</summary>
    public bool m_bTags25;

    /// <summary>The size of the text in pixels of the game's screen.</summary>
    public _SIZE m_Size;

    /// <summary>The triangles that the visible characters take.</summary>
    public int m_iPrimitiveCount;

    /// <summary>The text scale of the last layout.</summary>
    public float m_fTextScale = 1;

    /// <summary>The font itself; null until it was restored.</summary>
    public __FontHandle? m_hFont;

    private bool _disposed;

    /// <summary>A font of a face, its height in points and its D3DFONT_ flags; it measures once its device objects are there.</summary>
    public CDFont(string? face, int height, uint flags = 0)
    {
        m_szFontName = face ?? "";
        m_dwFontHeight = height;
        m_dwFontFlags = flags;
        s_iInstanceCount++;
    }

    /// <summary>Whether the drawing context that all fonts share is there, as it is while there are fonts.</summary>
    public static bool s_hDC => s_iInstanceCount > 0;

    /// <summary>The width of the text in pixels of the game's screen.</summary>
    public int m_Size_cx => m_Size.cx;

    /// <summary>Whether there is anything to draw.</summary>
    public bool Drawable25 => m_bTextSet25 && m_iPrimitiveCount > 0;

    /// <summary>Makes the font.</summary>
    public int InitDeviceObjects(IDirect3DDevice9? device)
    {
        MakeHandle();
        return 0;
    }

    /// <summary>Lays the text out again after the device was reset.</summary>
    public int RestoreDeviceObjects()
    {
        MakeHandle();
        return m_bTextSet25 ? SetText(m_szText25, m_dwLayoutFlags) : 0;
    }

    public void SetFontColor(uint color) => m_dwFontColor = color;

    /// <summary>The height in pixels of the game's screen, negative because it is that of the characters without their leading.</summary>
    public int GetFontHeightInLogicalUnit() => -(m_dwFontHeight * PixelsPerInch / 72);

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        Clear();
        m_hFont = null;
        s_iInstanceCount--;
    }

    private void MakeHandle()
    {
        if (_disposed || m_hFont != null && m_fTextScale == s_fHostTextScale)
            return;
        m_fTextScale = s_fHostTextScale;
        var height = (int)MathF.Round(-GetFontHeightInLogicalUnit() * m_fTextScale);
        m_hFont = new __FontHandle(m_szFontName, Math.Max(1, height), m_dwFontFlags);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_fHostTextScale = 1;
}
