namespace Ombra;

/// <summary>Values that all shaders see. They are read for each camera.</summary>
public static class Globals
{
    public static void Set(int id, float value) { }

    public static void Set(int id, Vector4 value) { }

    /// <summary>An array of up to eight.</summary>
    public static void Set(int id, ReadOnlySpan<Vector4> values) { }

    public static void Keyword(string name, bool on) { }
}
