/*
 * Builds a canvas and label of its own on the first late update, then moves the label to the
 * entity's projected screen position in each one.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>A text that stands above its entity's place in the world, as the main camera sees it.</summary>
public sealed class WorldLabel : Component
{
    private static readonly Vector2 s_room = new(400, 100);

    public string text = "";

    private GuiLabel? _label;

    protected override void OnLateUpdate()
    {
        // Holds again after OnDisable, so a re-enabled component builds a new label.
        if (!_label)
            _label = Build();
        var place = Camera.Main?.ToScreen(Entity.Position) ?? default;
        // Without a main camera Z is 0, which blanks the text as for a place behind the camera.
        _label.Text = place.Z > 0 ? text : "";
        _label.Entity.Rect!.Pos = new Vector2(place.X, place.Y);
    }

    /// <summary>
    /// The canvas is a root entity, so it must be destroyed explicitly.
    /// </summary>
    protected override void OnDisable() => _label?.Entity.Parent?.Destroy();

    private static GuiLabel Build()
    {
        var screen = new Entity("world label", null, rect: true, Layers.Gui);
        screen.Add<GuiCanvas>();
        var label = new Entity("text", screen, rect: true).Add<GuiLabel>();
        var rect = label.Entity.Rect!;
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = new Vector2(0.5f, 0);
        rect.Size = s_room;
        label.Align = GuiAlign.Bottom;
        return label;
    }
}
