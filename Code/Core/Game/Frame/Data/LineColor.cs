namespace Velquor.Core;

/// <summary>The colours of the lines that tell the player what happened, as 0xAARRGGBB.</summary>
public static class LineColor
{
    public const uint White = 0xFFFFFFFF;
    public const uint Yellow = 0xFFFFFF00;
    public const uint Green = 0xFF00FF00;
    public const uint Cyan = 0xFF00FFFF;
    public const uint Success = 0xFF8FE08A;
    public const uint Refusal = 0xFFFF8080;
    public const uint Alarm = 0xFFFF0000;
    public const uint Loss = 0xFFFF3B3B;
    public const uint Gain = 0xFF6565FF;
    public const uint Item = 0xFF9B9BFF;
    public const uint Honour = 0xFFA2A0C8;
    public const uint Detail = 0xFFD0D0D0;
    public const uint Diagnosis = 0xFFFF00FF;
}
