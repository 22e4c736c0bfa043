using System.Numerics;

namespace Velquor.View;

/// <summary>Builds the controls of the settings panel, which has no layout. Whoever needs one later finds it by the name of its node.</summary>
/// <remarks>Content with pictures for them gives them the look of the game's windows: see <see cref="SettingsLook"/>.</remarks>
public static partial class SettingsUi
{
    public static readonly Color Dim = new(0, 0, 0, 0.55f);
    public static readonly Color Box = new(0.1f, 0.1f, 0.12f, 0.97f);
    public static readonly Color RowBg = new(1, 1, 1, 0.04f);
    public static readonly Color Ctrl = new(0.24f, 0.24f, 0.28f);
    public static readonly Color Accent = new(0.86f, 0.66f, 0.22f);
    public static readonly Color TextCol = new(0.92f, 0.92f, 0.92f);
    public static readonly Color Warn = new(1, 0.55f, 0.35f);

    /// <summary>An empty node.</summary>
    public static Entity Node(Entity parent, string name, int layer) => new(name, parent, rect: true, layer);

    /// <summary>Lays a node between two corners of its parent, given as shares of it from the lower left, and moves its own from there.</summary>
    public static Entity Stretch(Entity node, float x0, float y0, float x1, float y1, float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        var rect = node.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(x0, y0), new Vector2(x1, y1));
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(left, bottom), new Vector2(right, top));
        return node;
    }

    /// <summary>A plain rectangle.</summary>
    /// <param name="raycast">Whether it takes the pointer.</param>
    public static GuiImage Panel(Entity parent, string name, Color color, int layer, bool raycast)
    {
        var panel = Node(parent, name, layer).Add<GuiImage>();
        (panel.Color, panel.Hits) = (color, raycast);
        return panel;
    }

    public static GuiLabel Label(Entity parent, string name, int size, GuiAlign align, int layer, bool bold = false)
    {
        var label = Node(parent, name, layer).Add<GuiLabel>();
        label.Font = UiFonts.Default;
        label.Size = size;
        label.Bold = bold;
        label.Align = align;
        label.Color = TextCol;
        label.Hits = false;
        label.Wrap = true;
        label.CutHeight = true;
        return label;
    }

    public static (GuiButton Button, GuiLabel Label) Button(Entity parent, string name, string text, int size, int layer, string look = "button")
    {
        var panel = Panel(parent, name, Ctrl, layer, true);
        var button = panel.Entity.Add<GuiButton>();
        button.Target = panel;
        (button.Normal, button.Highlighted) = (Color.White, new Color(1.25f, 1.25f, 1.25f));
        (button.PressedTint, button.DisabledTint) = (new Color(0.8f, 0.8f, 0.8f), new Color(1, 1, 1, 0.35f));
        var label = Label(panel.Entity, "text", size, GuiAlign.Center, layer);
        Stretch(label.Entity, 0, 0, 1, 1);
        label.Text = text;
        SettingsLook.Dress(button, look);
        button.Clicked.Add(SettingsLook.PlayClick);
        return (button, label);
    }

    public static GuiToggle Toggle(Entity parent, string name, int layer)
    {
        var panel = Panel(parent, name, Ctrl, layer, true);
        var mark = Panel(panel.Entity, "mark", Accent, layer, false);
        Stretch(mark.Entity, 0, 0, 1, 1, 7, 7, -7, -7);
        SettingsLook.Dress(panel, "field");
        SettingsLook.Dress(mark, "tick");
        var toggle = panel.Entity.Add<GuiToggle>();
        (toggle.Target, toggle.Mark) = (panel, mark);
        toggle.Changed.Add(static _ => SettingsLook.PlayClick());
        return toggle;
    }

    /// <summary>A slider from left to right. Who asks for it gives it its range and value.</summary>
    public static GuiSlider Slider(Entity parent, string name, int layer)
    {
        const float low = 0.35f, high = 0.65f;
        var node = Node(parent, name, layer);
        var track = Panel(node, "bg", Ctrl, layer, true);
        Stretch(track.Entity, 0, low, 1, high);
        var fillArea = Stretch(Node(node, "fill area", layer), 0, low, 1, high, 4, 0, -14);
        var fill = Panel(fillArea, "fill", Accent, layer, false);
        Stretch(fill.Entity, 0, 0, 0, 1, 0, 0, 10);
        var handleArea = Stretch(Node(node, "handle area", layer), 0, 0, 1, 1, 10, 0, -10);
        var handle = Panel(handleArea, "handle", TextCol, layer, true);
        Stretch(handle.Entity, 0, 0, 0, 1, -10, 0, 10);
        SettingsLook.Dress(track, "rail");
        SettingsLook.Dress(fill, "water");
        SettingsLook.Dress(handle, "thumb");
        var slider = node.Add<GuiSlider>();
        slider.Target = handle;
        slider.Fill = fill.Entity.Rect;
        slider.Handle = handle.Entity.Rect;
        return slider;
    }
}
