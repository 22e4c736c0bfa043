namespace Velquor.View;

/// <summary>Moves a scroll bar by even steps.</summary>
public sealed class UiScrollButtons : Component
{
    public GuiScrollBar? scrollbar;
    public GuiButton? up, down;

    /// <summary>How many clicks lead from one end to the other.</summary>
    public int steps = 10;

    protected override void OnCreate()
    {
        up?.Clicked.Add(() => Step(-1));
        down?.Clicked.Add(() => Step(1));
    }

    private void Step(int direction)
    {
        if (scrollbar)
            scrollbar.Value = Math.Clamp(scrollbar.Value + direction / (float)Math.Max(steps, 1), 0, 1);
    }
}
