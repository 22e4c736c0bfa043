namespace Ombra;

/// <summary>A text that was laid out.</summary>
internal sealed class TextRun
{
    internal TextSpec Spec { get; set; }

    /// <summary>Width and height of the laid out text.</summary>
    internal Vector2 Size { get; set; }

    internal int Lines { get; set; }
}
