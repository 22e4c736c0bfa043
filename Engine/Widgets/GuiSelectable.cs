namespace Ombra;

/// <summary>Base of all controls. The look is the first that holds: disabled, pressed, highlighted, selected, normal.</summary>
public class GuiSelectable : Component
{
    [Stored] public bool Interactable { get; set; } = true;

    /// <summary>The graphic that shows the state.</summary>
    [Stored] public GuiGraphic? Target { get; set; }

    [Stored] public GuiLook Look { get; set; } = GuiLook.Tint;

    // Parts above 1 are legal and brighten.
    [Stored] public Color Normal { get; set; } = Color.White;
    [Stored] public Color Highlighted { get; set; } = new(0.96f, 0.96f, 0.96f);
    [Stored] public Color PressedTint { get; set; } = new(0.78f, 0.78f, 0.78f);
    [Stored] public Color SelectedTint { get; set; } = new(0.96f, 0.96f, 0.96f);
    [Stored] public Color DisabledTint { get; set; } = new(0.78f, 0.78f, 0.78f, 0.5f);

    // Shown as the target's override; its own sprite stays.
    [Stored] public Sprite? OnHighlighted { get; set; }
    [Stored] public Sprite? OnPressed { get; set; }
    [Stored] public Sprite? OnSelected { get; set; }
    [Stored] public Sprite? OnDisabled { get; set; }

    /// <summary>Seconds from one colour to the next.</summary>
    [Stored] public float Fade { get; set; } = Feel.Fade;
}
