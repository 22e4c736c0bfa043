using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>The small sums that models and pictures are made with. Angles are degrees, colours run from 0 to 1.</summary>
internal static class KitMath
{
    public const float Degree = MathF.PI / 180;

    /// <summary>The direction of a vector; none for one without length.</summary>
    public static Vector3 Unit(Vector3 vector) => vector.LengthSquared() < 1e-20f ? Vector3.Zero : Vector3.Normalize(vector);

    public static Vector3 Rgb(uint color) => new Vector3(color >> 16 & 255, color >> 8 & 255, color & 255) / 255;

    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3.Lerp(from, to, Math.Clamp(share, 0, 1));

    /// <summary>Rises softly from 0 to 1 while the value goes from one bound to the other.</summary>
    public static float Ease(float from, float to, float value)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    public static float Between(this Random random, float low, float high) => low + (high - low) * random.NextSingle();

    /// <summary>Any place in the cube from -1 to 1.</summary>
    public static Vector3 InCube(this Random random) => new(random.Between(-1, 1), random.Between(-1, 1), random.Between(-1, 1));

    /// <summary>Turns about z, then x, then y.</summary>
    public static Matrix4x4 Turn(Vector3 angles) => Matrix4x4.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    /// <inheritdoc cref="Turn(Vector3)"/>
    public static Matrix4x4 Turn(float x, float y, float z) => Turn(new Vector3(x, y, z));

    public static Matrix4x4 Place(Vector3 at, float yaw = 0, float size = 1) =>
        Matrix4x4.CreateScale(size) * Turn(0, yaw, 0) * Matrix4x4.CreateTranslation(at);

    /// <summary>From -1 to 1, always the same for the same place.</summary>
    public static float Hash(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263);
        hash = (hash ^ hash >> 13) * 1274126177;
        return ((hash ^ hash >> 16) & 0xFFFF) / 32767.5f - 1;
    }

    /// <summary>Value noise from about -1 to 1 that repeats after <paramref name="round"/> cells, a power of two.</summary>
    public static float Noise(float x, float y, int octaves = 1, int round = 1 << 20)
    {
        var column = (int)MathF.Floor(x);
        var row = (int)MathF.Floor(y);
        var mask = round - 1;
        var across = Ease(0, 1, x - column);
        var noise = float.Lerp(Along(row), Along(row + 1), Ease(0, 1, y - row));
        return octaves > 1 ? noise * .7f + Noise(x * 2 + 7.3f, y * 2 + 3.7f, octaves - 1, round * 2) * .5f : noise;

        float Along(int line) => float.Lerp(Hash(column & mask, line & mask), Hash(column + 1 & mask, line & mask), across);
    }
}
