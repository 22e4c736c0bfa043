namespace Velquor.Core;

/// <summary>A picture with a caption, or one of the two, that rises and fades.</summary>
public sealed class COffline2622Floater
{
    public const int CaptionWidth = 400, CaptionHeight = 20;

    public CQ7UIImage? pImage;
    public CQ7UIString? pText;

    /// <summary>In seconds.</summary>
    public float fAge, fLife;

    /// <summary>The middle of the picture's lower edge.</summary>
    public float fX, fY;

    /// <summary>In pixels a second.</summary>
    public float fSpeed;

    /// <summary>The share of its life after which it fades.</summary>
    public float fFadeFrom;

    public int iW, iH;
    public uint crText;

    public void Place()
    {
        const float ShortestFade = 0.01f;
        const int CaptionGap = 2;
        var lived = fLife > 0 ? fAge / fLife : 1;
        var opacity = lived <= fFadeFrom ? 1 : Math.Max(0, 1 - (lived - fFadeFrom) / Math.Max(ShortestFade, 1 - fFadeFrom));
        var alpha = (uint)(255 * opacity) << 24;
        var (x, y) = ((int)fX, (int)fY);
        pImage?.SetRegion(new _RECT(x - iW / 2, y - iH, x + iW / 2, y));
        pImage?.SetColor(alpha | 0xFFFFFF);
        var top = pImage != null ? y + CaptionGap : y - CaptionHeight / 2;
        pText?.SetRegion(new _RECT(x - CaptionWidth / 2, top, x + CaptionWidth / 2, top + CaptionHeight));
        pText?.SetColor(alpha | crText & 0xFFFFFF);
    }

    public void Remove()
    {
        pImage?.Dispose();
        pText?.Dispose();
    }
}
