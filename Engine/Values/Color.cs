namespace Ombra;

/// <summary>A colour of four floats. Parts above 1 are legal and stay as they are.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    /// <summary>All four parts 0.</summary>
    public static Color Clear => default;

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    /// <summary>Cut to 0..1 and rounded to bytes.</summary>
    public static explicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public Vector4 ToVector() => new(R, G, B, A);

    // A part that is not a number becomes 0.
    private static byte Byte(float part) => part > 0 ? (byte)MathF.Round(MathF.Min(part, 1) * 255) : (byte)0;
}
