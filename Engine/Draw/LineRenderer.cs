namespace Ombra;

/// <summary>Draws a line of some width that faces the view.</summary>
public sealed class LineRenderer : Renderer
{
    /// <summary>The last point is joined to the first.</summary>
    [Stored] public bool Closed { get; set; }

    /// <summary>The points count in the world, not from the entity.</summary>
    [Stored] public bool World { get; set; }

    [Stored] public float Width { get; set; } = 1;
    [Stored] public Color Start { get; set; } = Color.White;
    [Stored] public Color End { get; set; } = Color.White;

    public void SetPoints(ReadOnlySpan<Vector3> points) { }
}
