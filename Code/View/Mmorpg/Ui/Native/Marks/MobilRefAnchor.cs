using System.Numerics;

namespace Velquor.View;

/// <summary>Where a window of a mobile layout stands on the screen.</summary>
public sealed class MobilRefAnchor : Component
{
    /// <summary>The window's rectangle in its design. In English: "scene".</summary>
    public RectF sahne;

    public MobilRefYatay yatay = MobilRefYatay.Orta; // In English: "horizontal".
    public MobilRefDikey dikey = MobilRefDikey.Orta; // In English: "vertical".

    /// <summary>From the edges that it is anchored to, in design pixels. In English: "distance".</summary>
    public Vector2 uzaklik;

    /// <summary>Keeps out of the parts of the screen that the device covers. In English: "safe area".</summary>
    public bool guvenliAlan = true;

    /// <summary>The layout that it comes from. In English: "source".</summary>
    public string kaynak = "";

    /// <summary>The window's own scale. In English: "scale".</summary>
    public float olcek = 1;

    /// <summary>The player moved the window, to here. In English: "user".</summary>
    public bool kullanici;
    public Vector2 kullaniciKonum; // In English: "the user's position".

    /// <summary>The window's top-left corner in design pixels, y down.</summary>
    /// <param name="DW">The design's width.</param>
    /// <param name="DH">The design's height.</param>
    /// <param name="w">The window's width.</param>
    /// <param name="h">The window's height.</param>
    /// <param name="insets">What the device covers: left, top, right, bottom.</param>
    /// <param name="k">Scales the distance.</param>
    /// <remarks>In English: "place".</remarks>
    public Vector2 Yerlestir(float DW, float DH, float w, float h, Vector4 insets, float k)
    {
        if (!guvenliAlan)
            insets = default;
        var away = uzaklik * k;
        var x = yatay switch
        {
            MobilRefYatay.Voz => insets.X + away.X,
            MobilRefYatay.Sag => DW - insets.Z - w - away.X,
            _ => (DW - w) / 2 + away.X,
        };
        var y = dikey switch
        {
            MobilRefDikey.Ust => insets.Y + away.Y,
            MobilRefDikey.Alt => DH - insets.W - h - away.Y,
            _ => (DH - h) / 2 + away.Y,
        };
        return new Vector2(MathF.Round(x), MathF.Round(y));
    }
}

/// <summary>Left, middle and right. In English: "mobile reference: horizontal".</summary>
public enum MobilRefYatay
{
    Voz,
    Orta,
    Sag,
}

/// <summary>Top, middle and bottom. In English: "mobile reference: vertical".</summary>
public enum MobilRefDikey
{
    Ust,
    Orta,
    Alt,
}
