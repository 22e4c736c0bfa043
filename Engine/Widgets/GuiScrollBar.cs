namespace Ombra;

/// <summary>Writes only the anchors of its knob along its axis.</summary>
public sealed class GuiScrollBar : GuiSelectable
{
    private float value;

    public Signal<float> Changed { get; } = new();

    /// <summary>0 to 1 along <see cref="Direction"/>.</summary>
    [Stored]
    public float Value
    {
        get => value;
        set
        {
            if (this.value.Equals(value)) return;
            this.value = value;
            Changed.Raise(value);
        }
    }

    /// <summary>The knob's share of the bar.</summary>
    [Stored] public float Size { get; set; } = 0.2f;

    /// <summary>How many values there are; 0 = any.</summary>
    [Stored] public int Steps { get; set; }

    [Stored] public GuiDirection Direction { get; set; } = GuiDirection.TopToBottom;
    [Stored] public RectNode? Knob { get; set; }

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuiet(float value) => this.value = value;
}
