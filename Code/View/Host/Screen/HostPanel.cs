/*
 * Builds simple screens from nested entities whose corners are shares of their parent, from 0 to
 * 1, with y counted upwards. Screen makes the canvas, the backdrop, the title and a framed box,
 * and returns the box for the caller to fill through Label and Button. Both of these, like Panel,
 * get their area from Place and then add what is to be seen or clicked.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Builds the plain screens that need no content: panels, texts and buttons, each placed by shares of what is around it.</summary>
internal static class HostPanel
{
    private const int UiLayer = 5;
    private const int InFrontOfAll = 32000;

    private static readonly Color s_button = new(0.3f, 0.3f, 0.34f);
    private static readonly Color s_box = new(0.12f, 0.12f, 0.14f);

    /// <summary>The colour of what is to be noticed.</summary>
    public static readonly Color Gold = new(0.85f, 0.65f, 0.2f);

    /// <summary>A canvas over everything, darkened, with an empty box in its middle; the box.</summary>
    public static Entity Screen(string name, Vector2 size, Entity? parent = null)
    {
        // Only a screen without a parent outlives a change of scene by itself.
        var screen = new Entity(name, parent, rect: true, UiLayer) { KeepAcrossScenes = parent == null };
        screen.Add<GuiCanvas>().Order = InFrontOfAll;
        screen.Add<VelquorCanvasScaler>();
        screen.Add<GuiHits>();
        VelquorEventSystem.Ensure(screen, UiLayer);
        var all = Panel(screen, "bg", default, Vector2.One, new Color(0, 0, 0, 0.85f));
        HostBackdrop.AddTo(Place(all, "backdrop", default, Vector2.One));
        Label(all, new Vector2(0, 0.76f), new Vector2(1, 0.9f), "V E L Q U O R", 72, bold: true).Color = Gold;
        // Both corners are the same point, the middle, so the box has no extent until its Size is
        // set.
        var box = Panel(all, "box", new Vector2(0.5f), new Vector2(0.5f), s_box);
        box.Rect!.Size = size;
        Frame(box, Gold);
        return box;
    }

    public static Entity Panel(Entity parent, string name, Vector2 from, Vector2 to, Color color)
    {
        var panel = Place(parent, name, from, to);
        panel.Add<GuiImage>().Color = color;
        return panel;
    }

    public static GuiLabel Label(Entity parent, Vector2 from, Vector2 to, string text, int size, bool bold = false)
    {
        var label = Place(parent, "text", from, to).Add<GuiLabel>();
        label.Text = text;
        label.Size = size;
        label.Bold = bold;
        label.Align = GuiAlign.Center;
        label.CutHeight = false;
        // A button's text covers the whole button, so it must not catch the clicks meant for the
        // panel beneath.
        label.Hits = false;
        return label;
    }

    public static Entity Button(Entity parent, Vector2 from, Vector2 to, string text, Action clicked)
    {
        var panel = Panel(parent, text, from, to, s_button);
        var button = panel.Add<GuiButton>();
        // The button tints the image that Panel has just added, so the panel must be made first.
        button.Target = panel.Get<GuiImage>();
        (button.Highlighted, button.SelectedTint) = (new Color(1.35f, 1.3f, 1.2f), Color.White);
        Frame(panel, new Color(0.5f, 0.45f, 0.35f));
        button.Clicked.Add(clicked);
        Label(panel, default, Vector2.One, text, 24, bold: true);
        return panel;
    }

    private static void Frame(Entity panel, Color color)
    {
        var frame = panel.Add<GuiOutline>();
        (frame.Color, frame.Distance) = (color, new Vector2(2));
    }

    /// <summary>
    /// With no size or offset of its own, the node fills just the area between its corners. In a
    /// box 820 wide, shares 0.35 to 0.65 give 246.
    /// </summary>
    public static Entity Place(Entity parent, string name, Vector2 from, Vector2 to)
    {
        var node = new Entity(name, parent, rect: true);
        node.Rect!.AnchorMin = from;
        node.Rect.AnchorMax = to;
        node.Rect.Size = default;
        node.Rect.Pos = default;
        return node;
    }
}
