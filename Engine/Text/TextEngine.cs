namespace Ombra;

/// <summary>The one text layout that everything uses.</summary>
internal static class TextEngine
{
    internal static ITextLayout Layout { get; set; } = new PlainTextLayout();
}
