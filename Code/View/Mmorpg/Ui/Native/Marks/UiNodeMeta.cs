namespace Velquor.View;

/// <summary>Which control of the game an engine object stands for, with what the layout says of it.</summary>
public sealed class UiNodeMeta : Component
{
    public UiNodeType type;
    public string id = "";

    /// <summary>The UISTYLE_ bits.</summary>
    public uint style;

    public int reserved;

    /// <summary>Of an area: one of the UI_AREA_TYPE_ constants.</summary>
    public int areaType;

    /// <summary>On the virtual screen: x to the right, y down.</summary>
    public RectI region;

    /// <summary>The height of the strip at its top by which the mouse drags it; 0 for none.</summary>
    public int strip;

    public string tooltip = "";
    public bool visibleInUif = true;

    /// <summary>Sound files: of a button for the pointer over it and for a click, of a window for opening and closing.</summary>
    public string soundOn = "", soundClick = "";

    /// <summary>What is wrong with the picture.</summary>
    public string imageError = "";

    /// <summary>0xAARRGGBB.</summary>
    public static uint ToArgb(Color c)
    {
        var bytes = (Color32)c;
        return (uint)(bytes.A << 24 | bytes.R << 16 | bytes.G << 8 | bytes.B);
    }

    /// <summary>From 0xAARRGGBB.</summary>
    public static Color32 ToColor(uint argb) => new((byte)(argb >> 16), (byte)(argb >> 8), (byte)argb, (byte)(argb >> 24));

    /// <summary>The part of a texture between two corners.</summary>
    public static RectF UvRect(float l, float t, float r, float b) => new(l, b, r - l, t - b);
}
