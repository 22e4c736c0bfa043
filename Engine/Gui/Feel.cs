namespace Ombra;

/// <summary>How the GUI feels: figures that are tuned by eye.</summary>
public static class Feel
{
    /// <summary>Seconds within which a second click belongs to the first.</summary>
    public const double ClickTime = 0.5;

    /// <summary>Seconds for which a press may still be for a window that has closed by itself.</summary>
    public const double CloseTime = 0.3;

    /// <summary>Pixels that a press may move before it becomes a drag.</summary>
    public const float DragPixels = 10;

    /// <summary>The same for a finger, which no hand holds still: 10 dp, of which an inch has 160.</summary>
    public static float FingerPixels => MathF.Max(6, AppWindow.Dpi * 10 / 160);

    /// <summary>How far from the first tap the second one of a double tap may be: 40 dp, for nobody hits the same spot again.</summary>
    public static float SecondTapPixels => 4 * FingerPixels;

    /// <summary>Seconds in which a control takes another colour.</summary>
    public const float Fade = 0.1f;

    /// <summary>What a width of 1 means for outlines and soft shadows, in font sizes.</summary>
    public const float OutlineScale = 0.1f;

    /// <summary>The steps in which a text that sizes itself grows and shrinks.</summary>
    public const float AutoSizeStep = 0.1f;

    /// <summary>The steps of glyph pictures, in pixels of font size.</summary>
    public const float GlyphSizeStep = 0.25f;

    /// <summary>The share of its speed that a released scroll view keeps after a second.</summary>
    public const float Inertia = 0.135f;

    /// <summary>
    /// Pixels a second at which a scroll view stands still: 30 dp. Who wants one of its rows by then aims at it already, and a press on a view that
    /// moves only stops it.
    /// </summary>
    public static float SlowestScroll => 3 * FingerPixels;

    /// <summary>How quickly a scroll view that is dragged takes over the speed of the pointer, and how quickly one beyond its ends returns.</summary>
    public const float ScrollLearning = 10, ScrollReturn = 10;

    /// <summary>Lines for one notch of the wheel.</summary>
    public const float WheelLines = 3;

    /// <summary>Seconds that the caret is shown, and then hidden.</summary>
    public const float CaretBlink = 0.5f;

    /// <summary>How many pixels wide the caret is.</summary>
    public const float CaretPixels = 1.5f;

    /// <summary>Lies behind the letters that are marked.</summary>
    public static readonly Color32 Marked = new(70, 130, 210, 160);
}
