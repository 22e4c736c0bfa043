namespace Velquor.View;

/// <summary>Shows a share by how much of an image is filled.</summary>
public sealed class UiProgressBar : Component
{
    public GuiImage? fill, background;

    /// <summary>0 to 1; 0 without an image.</summary>
    public float Ratio => fill?.Amount ?? 0;

    /// <summary>Cut to 0 to 1.</summary>
    public void SetRatio(float ratio)
    {
        if (fill)
            fill.Amount = Math.Clamp(ratio, 0, 1);
    }
}
