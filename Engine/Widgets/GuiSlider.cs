namespace Ombra;

/// <summary>Writes only the anchors of its fill and handle along its axis.</summary>
public sealed class GuiSlider : GuiSelectable
{
    private float value;

    public Signal<float> Changed { get; } = new();

    [Stored] public float Min { get; set; }
    [Stored] public float Max { get; set; } = 1;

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

    /// <summary>Whole numbers only.</summary>
    [Stored] public bool Whole { get; set; }

    [Stored] public GuiDirection Direction { get; set; }
    [Stored] public RectNode? Fill { get; set; }
    [Stored] public RectNode? Handle { get; set; }

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuiet(float value) => this.value = value;
}
