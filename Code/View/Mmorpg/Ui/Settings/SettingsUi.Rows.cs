using System.Numerics;

namespace Velquor.View;

// What the pages are made of: rows, and the controls that fill their right half.
public static partial class SettingsUi
{
    public const int RowHeight = 56;

    private const int TextSize = 24;

    /// <summary>A row of a page: the area for its control, and its label.</summary>
    public static (Entity Control, GuiLabel Label) Row(Entity page, string name, int layer, float height = RowHeight)
    {
        var row = Panel(page, name, RowBg, layer, false);
        var size = row.Entity.Add<GuiSize>();
        size.PreferredHeight = size.MinHeight = height;
        var label = Label(row.Entity, "label", TextSize, GuiAlign.Left, layer);
        Stretch(label.Entity, 0, 0, 0.48f, 1, 18);
        return (Stretch(Node(row.Entity, "ctrl", layer), 0.5f, 0, 1, 1, 0, 7, -18, -7), label);
    }

    /// <summary>A page, whose rows stand one below the other.</summary>
    public static Entity Page(Entity parent, string name, int layer)
    {
        var page = Stretch(Node(parent, name, layer), 0, 0, 1, 1);
        Stack(page, 6, new Vector4(0, 4, 0, 4));
        return page;
    }

    /// <summary>A value between two arrows.</summary>
    public static void Step(Entity control, string id, int layer)
    {
        const int arrowWidth = 52, arrowSize = 30;
        Stretch(Button(control, id + "_down", "‹", arrowSize, layer).Button.Entity, 0, 0, 0, 1, 0, 0, arrowWidth);
        Stretch(Button(control, id + "_up", "›", arrowSize, layer).Button.Entity, 1, 0, 1, 1, -arrowWidth);
        Stretch(Label(control, id + "_value", TextSize, GuiAlign.Center, layer).Entity, 0, 0, 1, 1, arrowWidth + 6, 0, -arrowWidth - 6);
    }

    /// <summary>A slider with its value.</summary>
    public static void Scroll(Entity control, string id, int layer)
    {
        Stretch(Slider(control, id, layer).Entity, 0, 0, 1, 1, 0, 0, -90);
        Stretch(Label(control, id + "_value", TextSize, GuiAlign.Right, layer).Entity, 1, 0, 1, 1, -84);
    }

    public static void Check(Entity control, string id, int layer)
    {
        var box = Toggle(control, id, layer).Entity.Rect!;
        box.AnchorMin = new Vector2(0, 0.5f);
        box.AnchorMax = new Vector2(0, 0.5f);
        box.Pivot = new Vector2(0, 0.5f);
        (box.Pos, box.Size) = (default, new Vector2(38));
    }

    public static (GuiButton Button, GuiLabel Label) WideButton(Entity control, string id, string text, int layer)
    {
        var made = Button(control, id, text, TextSize, layer);
        Stretch(made.Button.Entity, 0, 0, 1, 1);
        return made;
    }

    /// <summary>Lets a node's children stand in rows, and the player scroll them behind a viewport; the node that they go into.</summary>
    /// <param name="view">What scrolls.</param>
    /// <param name="viewport">What the rows are seen through.</param>
    /// <param name="name">The name of the node for the rows.</param>
    /// <param name="layer">Its layer.</param>
    /// <param name="sensitivity">How far the wheel goes.</param>
    /// <param name="spacing">Between two rows.</param>
    /// <param name="margin">Around all rows.</param>
    internal static Entity Scrolling(Entity view, Entity viewport, string name, int layer, float sensitivity, float spacing, float margin)
    {
        viewport.Add<GuiRectMask>();
        var content = Stretch(Node(viewport, name, layer), 0, 1, 1, 1);
        content.Rect!.Pivot = new Vector2(0.5f, 1);
        Stack(content, spacing, new Vector4(margin));
        content.Add<GuiFit>().Height = true;

        var scroll = view.Add<GuiScrollView>();
        scroll.Viewport = viewport.Rect;
        scroll.Content = content.Rect;
        scroll.Sensitivity = sensitivity;
        scroll.Bar = ScrollBar(view, layer);
        return content;
    }

    // Its handle is as long as its share of the bar, so it is no slider.
    private static GuiScrollBar ScrollBar(Entity view, int layer)
    {
        var rail = Panel(view, "scrollbar_v", Ctrl, layer, true);
        Stretch(rail.Entity, 1, 0, 1, 1, -10);
        var knob = Panel(rail.Entity, "handle", TextCol, layer, true);
        Stretch(knob.Entity, 0, 0, 1, 1);
        SettingsLook.Dress(rail, "rail");
        SettingsLook.Dress(knob, "thumb");
        var bar = rail.Entity.Add<GuiScrollBar>();
        bar.Target = knob;
        bar.Knob = knob.Entity.Rect;
        bar.Direction = GuiDirection.BottomToTop;
        bar.Value = 1;
        return bar;
    }

    private static void Stack(Entity node, float spacing, Vector4 padding)
    {
        var stack = node.Add<GuiStack>();
        stack.Spacing = spacing;
        stack.Padding = padding;
        stack.Align = GuiAlign.Top;
        stack.ControlWidth = stack.ControlHeight = stack.ExpandWidth = true;
    }
}
