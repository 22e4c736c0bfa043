using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The light of a scene, from which all its parts take their colours.</summary>
/// <param name="High">The sky overhead.</param>
/// <param name="Low">The sky above the horizon.</param>
/// <param name="Glow">Around the sun or moon.</param>
/// <param name="Far">What stands far away, in the haze.</param>
/// <param name="Near">What stands close.</param>
internal sealed record Tones(SKColor High, SKColor Low, SKColor Glow, SKColor Far, SKColor Near)
{
    public static readonly Tones Evening = new(0xFF2B3B42, 0xFFC79A63, 0xFFF5D79A, 0xFF7C7F6E, 0xFF171D1C);
    public static readonly Tones Morning = new(0xFF6F8A8C, 0xFFDCD3B4, 0xFFFBF0CF, 0xFF9BA79C, 0xFF232B27);
    public static readonly Tones Night = new(0xFF101A20, 0xFF3B5257, 0xFFDCE6DC, 0xFF2F4246, 0xFF0B1011);
    public static readonly Tones Peat = new(0xFF4A4740, 0xFFC0935A, 0xFFF2CE8E, 0xFF857258, 0xFF1D1712);

    /// <summary>The colour of something at a distance, from 0 for near to 1 for the horizon.</summary>
    public SKColor At(float distance) => Mix(Near, Far, distance);

    public static SKColor Mix(SKColor a, SKColor b, float share)
    {
        return new SKColor(Between(a.Red, b.Red), Between(a.Green, b.Green), Between(a.Blue, b.Blue), Between(a.Alpha, b.Alpha));

        byte Between(byte from, byte to) => (byte)MathF.Round(from + (to - from) * Math.Clamp(share, 0, 1));
    }
}
