/*
 * Builds the template of one window design in a single walk over its node tree, handing objects
 * and component fields to one TemplateWriter, whose Save gives the bytes. The private constructor
 * does the whole walk, so Write merely constructs and saves. Node writes an object, then its kids,
 * and then calls Widgets and MobileKeys, which turn the node's type and source keys into
 * components. Two dictionaries carry the numbers of written objects between these steps, so
 * references depend on the order of the walk. One component of an object may be named in several
 * calls, with further fields in the later ones.
 */
using System.Numerics;
using System.Reflection;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Practice.Builder;

/// <summary>Turns a design of a window into the template of the engine's side.</summary>
internal sealed class LayoutTemplate
{
    private const int UiLayer = 5;
    private const int ListMargin = 4;

    /// <summary>The table of the engine's texts that holds those of windows.</summary>
    private const string TextTable = "UI";

    private static readonly Vector2 s_topLeft = new(0, 1);
    /// <summary>
    /// Alpha 0: an image in this colour shows nothing, yet gives touches a graphic to land on.
    /// </summary>
    private static readonly Color s_clear = default;

    /// <summary>
    /// Pairs a key of the source with the field of GuiText that it sets. MobileKeys treats "auto"
    /// apart, because that key fills three fields.
    /// </summary>
    private static readonly (string Key, string Field)[] s_textKeys = [("wrap", "wrap"), ("auto", "autoSize"), ("over", "overflow")];

    private readonly LayoutPictures _pictures;
    private readonly TouchMargins? _margins;
    private readonly TemplateWriter _writer;
    private readonly Vector2 _corner;
    /// <summary>
    /// The writer's number for a node. Node enters a node before its kids, and Widgets reads the
    /// numbers after them; a lookup made before the wanted node is written would throw.
    /// </summary>
    private readonly Dictionary<LayoutNode, int> _indices = [];
    /// <summary>
    /// The viewport and content objects of a list. They are made during or right after the walk
    /// over its kids and looked up later by Rows.
    /// </summary>
    private readonly Dictionary<LayoutNode, (int Viewport, int Content)> _rows = [];

    private LayoutTemplate(LayoutWindow window, LayoutDesign design, UiSet set, LayoutPictures pictures)
    {
        var root = design.Root;
        _pictures = pictures;
        // Not null exactly for the mobile set, so the other methods test this field to ask whether
        // they write for a small screen.
        _margins = set == UiSet.Mobil ? new TouchMargins(design) : null;
        _writer = new TemplateWriter(window.Id, UiLayer);
        _corner = new Vector2(root.Box.X, root.Box.Y);
        var size = new Vector2(root.Box.Width, root.Box.Height);
        // The design counts y downwards from the top, the engine upwards, hence the minus: a
        // window at (100, 50) stands at (100, -50) from the top left anchor.
        _writer.Component(0, NodeRef.Rect, ("anchorMin", s_topLeft), ("anchorMax", s_topLeft), ("pivot", s_topLeft), ("pos", new Vector2(_corner.X, -_corner.Y)), ("size", size));
        _writer.Component(0, nameof(UiWindowRoot),
            ("windowId", window.Id), ("set", set), ("family", design.Family), ("scope", design.Scope), ("style", root.Style), ("designSize", size), ("designPos", _corner),
            ("mobil", design.Rule), ("generatorVersion", design.Place == null ? 100 : UiWindowRoot.ReferenceDesign));
        // Goes through Add, so that a wrong field in the place is reported where it stands in the
        // source.
        if (design.Place != null)
            Add(0, root.Keys, nameof(MobilRefAnchor), design.Place, root.Box);
        if (design.Ground != null)
            _writer.Component(0, nameof(GuiImage), ("sprite", new AssetRef(design.Ground.Sprite, AssetKind.Sprite)), ("mode", GuiDraw.Sliced), ("hits", false));
        if (root.Keys.Flag("touch"))
            Touchable(0);
        // Kids' boxes are relative to the window, so its own box moves to the origin for them.
        // Meta adds the corner again: with a window at (100, 50), the root gets the region (100,
        // 50) and a kid at (10, 20) gets (110, 70).
        var box = root.Box with { X = 0, Y = 0 };
        Meta(0, root, box);
        foreach (var kid in root.Kids)
            Node(kid, 0, box, mirrored: true);
    }

    /// <exception cref="SourceFault">The source names a class, a field or an object that there isn't.</exception>
    public static byte[] Write(LayoutWindow window, LayoutDesign design, UiSet set, LayoutPictures pictures) =>
        new LayoutTemplate(window, design, set, pictures)._writer.Save();

    /// <summary>
    /// "above" is the number of the parent's object and "around" the parent's box. The root is
    /// written by the constructor and does not come through here, so a parent is there.
    /// </summary>
    private void Node(LayoutNode node, int above, RectI around, bool mirrored)
    {
        var parent = node.Parent!;
        // The engine's list scrolls its rows itself.
        var isListBar = parent.Type == UiNodeType.List && node.Type == UiNodeType.ScrollBar;
        // The rows are made just before the bar's own object, and the bar's width is taken off: a
        // list 200 wide with a bar of 16 leaves 184 for them.
        if (isListBar)
            AddRows(parent, above, around with { Width = around.Width - node.Box.Width });
        // From a list's bar downwards no UiNodeMeta is written. The value is handed to the kids
        // and can only turn false, so the whole branch stays without it.
        mirrored &= !isListBar;

        // Other looks are written too, but switched off, so that references to them still find an
        // object.
        var index = _writer.Node(node.Name, above, LayoutPlace.Of(node, around, _margins != null), !node.Hidden && !IsOtherLook(node, parent));
        _indices[node] = index;
        if (node.Type != null && mirrored)
            Meta(index, node, node.Box);
        foreach (var kid in node.Kids)
            Node(kid, index, node.Box, mirrored);
        // A list without a scroll bar has no rows yet and gets them here over its full width. This
        // has to happen before Widgets, where Rows looks them up.
        if (node.Type == UiNodeType.List && !_rows.ContainsKey(node))
            AddRows(node, index, node.Box);
        // Has to follow the kids: buttons, handles, captions and bars are referred to by the
        // numbers that the loop above has entered.
        Widgets(index, node, parent);
        if (_margins != null && TouchMargins.IsCell(node))
            Touchable(index);
        // The inset goes to the graphic that the node has. An inset of zero writes nothing, so no
        // image is named on a node for its sake.
        if (_margins?.Of(node) is { } inset && inset != default)
            _writer.Component(index, node.Text != null ? nameof(GuiText) : nameof(GuiImage), ("hitInset", inset));
        if (!node.IsPart)
            MobileKeys(index, node);
    }

    private void Meta(int index, LayoutNode node, RectI box)
    {
        _writer.Component(index, nameof(UiNodeMeta),
            ("type", node.Type), ("id", node.Id), ("style", node.Style), ("reserved", node.Reserved), ("areaType", node.AreaType), ("strip", node.Strip),
            ("region", box with { X = box.X + (int)_corner.X, Y = box.Y + (int)_corner.Y }), ("tooltip", node.ToolTip), ("visibleInUif", !node.Hidden),
            ("soundOn", node.Sounds.First), ("soundClick", node.Sounds.Second));
        if (node.Range is { } range)
            _writer.Component(index, nameof(UiRange), ("min", range.Minimum), ("max", range.Maximum), ("value", range.Position), ("line", range.Line), ("page", range.Page));
    }

    private void Widgets(int index, LayoutNode node, LayoutNode parent)
    {
        switch (node.Type)
        {
            case null or UiNodeType.Image or UiNodeType.Icon or UiNodeType.String:
                if (node.Picture != null)
                    Picture(index, node, parent);
                if (node.Text != null)
                    Text(index, node);
                // Comes after Picture because it names the same GuiImage again and makes the first
                // frame its sprite.
                if (node.FramesPerSecond > 0)
                    Frames(index, node);
                break;
            case UiNodeType.Button:
                // The button aims at this clear image. What the player sees are its image kids,
                // which are objects of their own.
                Touchable(index);
                _writer.Component(index, nameof(GuiButton), ("target", new NodeRef(index, nameof(GuiImage))), ("look", GuiLook.None));
                break;
            case UiNodeType.Progress:
                _writer.Component(index, nameof(UiProgressBar), ("background", Part(node, 0, nameof(GuiImage))), ("fill", Part(node, 1, nameof(GuiImage))));
                break;
            // A track bar inside a scroll bar gets no slider; Scroll reads its box and its thumb
            // instead.
            case UiNodeType.TrackBar when parent.Type != UiNodeType.ScrollBar:
                Touchable(index);
                _writer.Component(index, nameof(GuiSlider), ("value", LayoutPlace.Share(node.Range)), ("handle", Part(node, 1, NodeRef.Rect)),
                    ("direction", LayoutPlace.IsUpright(node.Box) ? GuiDirection.TopToBottom : GuiDirection.LeftToRight), ("look", GuiLook.None));
                break;
            case UiNodeType.ScrollBar:
                Scroll(index, node);
                break;
            case UiNodeType.Edit:
                Edit(index, node);
                break;
            case UiNodeType.List:
                Rows(index, node);
                break;
        }
    }

    private void Touchable(int index) => _writer.Component(index, nameof(GuiImage), ("color", s_clear));

    private void Picture(int index, LayoutNode node, LayoutNode parent)
    {
        // What a control lies on takes the touches that miss its parts; all other pictures let them through.
        var isGround = node.Type == UiNodeType.Image && node.IsPart && parent.Type is UiNodeType.Base or UiNodeType.Static;
        _writer.Component(index, nameof(GuiImage),
            ("sprite", new AssetRef(node.Picture!.Sprite, AssetKind.Sprite)), ("color", (Color)UiNodeMeta.ToColor(node.Tint)), ("hits", isGround),
            ("mode", node.Picture.Sliced ? GuiDraw.Sliced : GuiDraw.Simple));
        // In a progress bar the image with Reserved 1 is the fill. It is named again below, so
        // that its mode becomes Filled and its amount follows the range of the parent.
        if (parent.Type != UiNodeType.Progress || node.Reserved != 1)
            return;
        _writer.Component(index, nameof(GuiImage),
            ("mode", GuiDraw.Filled), ("fill", LayoutPlace.IsUpright(parent.Box) ? GuiFill.Bottom : GuiFill.Left), ("amount", LayoutPlace.Share(parent.Range)));
    }

    // The frames stand in the animation; their own objects, which the game's side knows, stay off.
    private void Frames(int index, LayoutNode node)
    {
        // The order of the kids is the order of the frames. At least one kid needs a picture, as
        // the first frame is also the sprite shown at the start.
        var frames = node.Kids.Where(kid => kid.Picture != null).Select(kid => new AssetRef(kid.Picture!.Sprite, AssetKind.Sprite)).ToArray();
        _writer.Component(index, nameof(GuiImage), ("sprite", frames[0]), ("hits", false));
        _writer.Component(index, nameof(UiSpriteAnimation), ("target", new NodeRef(index, nameof(GuiImage))), ("frames", frames), ("fps", node.FramesPerSecond));
    }

    private void Text(int index, LayoutNode node)
    {
        var (english, font) = node.Text!;
        var single = (node.Style & UISTYLE_STRING_SINGLELINE) != 0;
        _writer.Component(index, nameof(GuiText),
            ("text", UifTextMap.English(english)), ("font", font.Face), ("size", PixelsOf(font)), ("bits", (FontBits)font.Flags), ("color", (Color)UiNodeMeta.ToColor(font.Color)),
            ("align", Align(node.Style, single || node.Type == null)), ("wrap", !single), ("rich", false), ("controlCodes", false), ("hits", false));
        // What stands in an edit belongs to the player.
        if (english.Length > 0 && node.Parent!.Type != UiNodeType.Edit)
            _writer.Component(index, nameof(GuiLocalized), ("table", TextTable), ("key", english));
    }

    // Points are 1/72 inch, pixels 1/96; the game has whole ones.
    private static int PixelsOf(UifFont font) => font.Height * 96 / 72;

    // The game's texts of several lines begin at the top left, whatever their style.
    private static TextAlign Align(uint style, bool aligned)
    {
        // "aligned" is true for single lines and for nodes without a type; for others the style
        // bits are passed over.
        if (!aligned)
            return TextAlign.Left | TextAlign.Top;
        // Where both bits are set, right wins over centre and bottom over middle. With none set
        // the text stands at the top left.
        var column = (style & UISTYLE_STRING_ALIGNRIGHT) != 0 ? TextAlign.Right : (style & UISTYLE_STRING_ALIGNCENTER) != 0 ? TextAlign.Center : TextAlign.Left;
        return column | ((style & UISTYLE_STRING_ALIGNBOTTOM) != 0 ? TextAlign.Bottom : (style & UISTYLE_STRING_ALIGNVCENTER) != 0 ? TextAlign.Middle : TextAlign.Top);
    }

    private void Scroll(int index, LayoutNode node)
    {
        var bar = new NodeRef(index, nameof(GuiScrollBar));
        var upright = LayoutPlace.IsUpright(node.Box);
        var track = node.Kid(UiNodeType.TrackBar);
        var thumb = track?.Kid(UiNodeType.Image, 1);
        Touchable(index);
        // The knob's size is its share of the track: 20 of 100 pixels give 0.2. The cast keeps
        // whole division from making that 0. Without a thumb the size is 1, the full track.
        _writer.Component(index, nameof(GuiScrollBar),
            ("value", LayoutPlace.Share(node.Range)), ("direction", upright ? GuiDirection.TopToBottom : GuiDirection.LeftToRight), ("look", GuiLook.None),
            ("size", thumb == null ? 1 : LayoutPlace.Length(thumb.Box, upright) / (float)LayoutPlace.Length(track!.Box, upright)), ("knob", thumb == null ? null : Part(track!, 1, NodeRef.Rect)));
        // The steps follow in a second call, for a range that is not empty: 0 to 100 with a line
        // of 10 gives 10 steps, and a line longer than the range still gives 1.
        _writer.Component(index, nameof(UiScrollButtons), ("scrollbar", bar), ("up", Button(0)), ("down", Button(1)));
        // A list's bar has no range of its own.
        if (node.Range is { } range && range.Maximum > range.Minimum)
            _writer.Component(index, nameof(UiScrollButtons), ("steps", Math.Max(1, (range.Maximum - range.Minimum) / range.Line)));

        // A bar may lack a button; its reference is then null.
        object? Button(int reserved) => node.Kid(UiNodeType.Button, reserved) is { } kid ? new NodeRef(_indices[kid], nameof(GuiButton)) : null;
    }

    private void Edit(int index, LayoutNode node)
    {
        // An edit needs a String kid with a text, which becomes the part that the input writes
        // into. The edit's own object serves as the viewport and clips it.
        var text = node.Kid(UiNodeType.String)!;
        Touchable(index);
        _writer.Component(index, nameof(GuiRectMask));
        _writer.Component(index, nameof(GuiInput),
            ("textPart", new NodeRef(_indices[text], nameof(GuiText))), ("viewport", new NodeRef(index, NodeRef.Rect)), ("text", UifTextMap.English(text.Text!.English)), ("limit", node.MostCharacters),
            ("password", (node.Style & UISTYLE_EDIT_PASSWORD) != 0), ("singleLine", (text.Style & UISTYLE_STRING_SINGLELINE) != 0), ("look", GuiLook.None));
    }

    // Where the engine's side puts the rows of a list.
    private void AddRows(LayoutNode list, int above, RectI box)
    {
        // With the two pixels that each row leaves free they begin where the game's own rows do. The frame of the list stays free.
        box = new RectI(box.X + ListMargin, box.Y + 2, box.Width - ListMargin, box.Height - 4);
        // For a list at (10, 20) of 200 by 100 with a bar of 16, the viewport begins at (14, 22)
        // and measures 180 by 96.
        var viewport = _writer.Node("viewport", above, LayoutPlace.At(box, list.Box));
        _writer.Component(viewport, nameof(GuiRectMask));
        // Anchored along the top edge of the viewport, so it takes over the width, while its
        // height comes from the GuiFit below and grows with the stacked rows.
        var content = _writer.Node("content", viewport, new NodeRect(s_topLeft, Vector2.One, s_topLeft, default, default));
        _writer.Component(content, nameof(GuiStack), ("controlWidth", true), ("controlHeight", true), ("expandWidth", true));
        _writer.Component(content, nameof(GuiFit), ("height", true));
        _rows[list] = (viewport, content);
    }

    private void Rows(int index, LayoutNode node)
    {
        // Node has called AddRows for this list by now, whether it has a bar or not.
        var (viewport, content) = _rows[node];
        object? bar = node.Kid(UiNodeType.ScrollBar) is { } scroll ? new NodeRef(_indices[scroll], nameof(GuiScrollBar)) : null;
        var font = node.Text!.Font;
        Touchable(index);
        _writer.Component(index, nameof(GuiScrollView), ("viewport", new NodeRef(viewport, NodeRef.Rect)), ("content", new NodeRef(content, NodeRef.Rect)), ("bar", bar));
        _writer.Component(index, nameof(UiListStyle),
            ("fontSize", PixelsOf(font)), ("color", (Color)UiNodeMeta.ToColor(font.Color)), ("bold", (font.Flags & 1) != 0), ("italic", (font.Flags & 2) != 0),
            ("viewport", new NodeRef(viewport, NodeRef.Rect)), ("content", new NodeRef(content, NodeRef.Rect)), ("scrollbar", bar));
    }

    /// <summary>
    /// Gives null if there is no such image. Call it after the kids of the node are written, or the
    /// lookup of the number throws.
    /// </summary>
    private NodeRef? Part(LayoutNode node, int reserved, string type) =>
        node.Kid(UiNodeType.Image, reserved) is { } part ? new NodeRef(_indices[part], type) : null;

    /// <summary>
    /// Under a button the images with Reserved 1 to 3 start switched off, while 0 stays on. Under
    /// an animated node this holds for images with whatever Reserved.
    /// </summary>
    private static bool IsOtherLook(LayoutNode node, LayoutNode parent) =>
        node.Type == UiNodeType.Image && (parent.Type == UiNodeType.Button && node.Reserved is > 0 and <= 3 || parent.FramesPerSecond > 0);

    private void MobileKeys(int index, LayoutNode node)
    {
        var keys = node.Keys;
        var graphic = node.Text != null ? nameof(GuiText) : nameof(GuiImage);
        // The presence of the key counts, not its value: a "touch" of false still writes "hits" as
        // false. A node with neither text nor picture first gets the clear image, so that there is
        // a graphic to set it on.
        if (keys["touch"] != null)
        {
            if (node.Text == null && node.Picture == null)
                Touchable(index);
            _writer.Component(index, graphic, ("hits", keys.Flag("touch")));
        }
        // The node's own text comes first, then that of the first direct kid that has one. -1
        // means none, which is a fault once a text key is used.
        var text = node.Text != null ? index : node.Kids.FirstOrDefault(kid => kid.Text != null) is { } caption ? _indices[caption] : -1;
        foreach (var (key, field) in s_textKeys)
        {
            if (keys[key] is null)
                continue;
            if (text < 0)
                throw keys.Fault("there is no text", key);
            // "auto" takes two numbers: 10 and 18 switch autoSize on with autoMin 10 and autoMax
            // 18.
            if (key != "auto")
                _writer.Component(text, nameof(GuiText), (field, keys[key]));
            else if (keys.Numbers(key, 2) is [var least, var most])
                _writer.Component(text, nameof(GuiText), (field, true), ("autoMin", least), ("autoMax", most));
        }
        switch (keys.Text("mask"))
        {
            case "": break;
            case "box": _writer.Component(index, nameof(GuiRectMask)); break;
            case "round": _writer.Component(index, nameof(MobilRefDaire), ("material", new AssetRef("ui/daire", AssetKind.Material))); break;
            default: throw keys.Fault("a mask is \"box\" or \"round\"", "mask");
        }
        // Stands after "touch", so its "hits" of true is written last: a button has to receive
        // touches.
        if (keys["act"] != null)
        {
            if (node.Text == null && node.Picture == null)
                Touchable(index);
            _writer.Component(index, graphic, ("hits", true));
            _writer.Component(index, nameof(GuiButton), ("target", new NodeRef(index, graphic)));
            // The bridge presses the game's own buttons already.
            _writer.Component(index, nameof(MobilRefAction), ("act", keys.Text("act")), ("sentetik", !node.IsMirror));
        }
        // Comes last, so that fields from the source are written after those that the code sets
        // itself.
        foreach (var (type, fields) in keys["add"]?.Members ?? [])
            Add(index, keys, type, fields, node.Box);
    }

    // A plate among the fields is as large as the node.
    private void Add(int index, LayoutKeys keys, string type, SourceValue source, RectI box)
    {
        try
        {
            foreach (var (field, value) in source.Members ?? throw source.Fault($"{keys.Control}: the fields of a component are an object"))
                _writer.Component(index, type, (field, IsSprite(type, field) ? Sprites(keys, value, box) : value));
            // Names the component without fields, so that an empty object in the source adds it as
            // well.
            _writer.Component(index, type);
        }
        catch (InvalidDataException e)
        {
            // The writer's message does not know the source; here it gains the control's name and
            // the place of the value.
            throw source.Fault($"{keys.Control}: {e.Message.TrimEnd('.')}");
        }
    }

    /// <summary>
    /// Looks the member up by reflection, whatever its case and visibility, a field before a
    /// property. An unknown type or member gives false, and the value then goes to the writer
    /// unchanged.
    /// </summary>
    private static bool IsSprite(string type, string field)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.IgnoreCase;
        var found = ComponentTypes.Find(type);
        var holds = found?.GetField(field, any)?.FieldType ?? found?.GetProperty(field, any)?.PropertyType;
        return holds == typeof(Sprite) || holds == typeof(Sprite[]);
    }

    /// <summary>
    /// A list becomes an array of the same length, item by item through this method; null stays
    /// null.
    /// </summary>
    private object? Sprites(LayoutKeys keys, SourceValue value, RectI box)
    {
        if (value.Items is { } items)
            return items.Select(item => Sprites(keys, item, box)).ToArray();
        return value.IsNull ? null : new AssetRef(_pictures.Find(keys, value, box, null, false).Sprite, AssetKind.Sprite);
    }
}
