namespace Velquor.View;

/// <summary>How a list writes its rows, and where they go.</summary>
public sealed class UiListStyle : Component
{
    public int fontSize = 10;
    public Color color = Color.White;
    public bool bold, italic;

    /// <summary>The rows stand in the content, of which the viewport shows a part.</summary>
    public RectNode? content, viewport;

    public GuiScrollBar? scrollbar;
}
