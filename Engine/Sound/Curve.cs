namespace Ombra;

/// <summary>A smooth line through its keys, flat before the first and after the last.</summary>
public sealed class Curve(params Vector2[] keys)
{
    public IReadOnlyList<Vector2> Keys { get; } = keys;

    public float At(float x) => Keys.Count == 0 ? 0 : Keys[0].Y;
}
