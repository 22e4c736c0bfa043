namespace Ombra;

/// <summary>A smooth line through its keys, flat before the first and after the last. Between two keys it never leaves their heights.</summary>
public sealed class Curve
{
    private readonly Vector2[] keys;
    private readonly float[] slopes;

    /// <param name="keys">From left to right.</param>
    public Curve(params Vector2[] keys)
    {
        this.keys = [.. keys];
        slopes = new float[keys.Length];
        for (var i = 1; i < keys.Length - 1; i++)
        {
            // The harmonic mean of the slopes on both sides; level at a peak.
            float before = Slope(i - 1), after = Slope(i);
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
    }

    public float At(float x)
    {
        if (keys.Length == 0)
            return 0;
        if (!(x > keys[0].X))
            return keys[0].Y;
        var next = 1;
        while (next < keys.Length && keys[next].X < x)
            next++;
        if (next == keys.Length)
            return keys[^1].Y;
        var (a, b) = (keys[next - 1], keys[next]);
        float width = b.X - a.X, t = (x - a.X) / width, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Y + (3 * t2 - 2 * t3) * b.Y
            + ((t3 - 2 * t2 + t) * slopes[next - 1] + (t3 - t2) * slopes[next]) * width;
    }

    private float Slope(int i) => (keys[i + 1].Y - keys[i].Y) / (keys[i + 1].X - keys[i].X);
}
