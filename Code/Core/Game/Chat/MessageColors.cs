namespace Velquor.Core;

/// <summary>The colours of the game's own lines in the message window, as 0xAARRGGBB.</summary>
public static class MessageColors
{
    public const uint Yellow = 0xFFFFFF00;
    public const uint Cyan = 0xFF00FFFF;
    public const uint Red = 0xFFFF3B3B;
    public const uint LightRed = 0xFFFF8080;
}
