/*
 * Draws small trees of graphics and compares what the window shows with a picture written in
 * letters. A test places its nodes on a grid of ten pixels, so that each block of the grid has one
 * plain colour, and reads one pixel from the middle of each block. The same tree is then changed
 * and read again, which also checks that a change reaches the screen. Two tests double the canvas
 * scale, so there a unit covers two pixels.
 */
namespace Velquor.Tests.Engine.Gui;

/// <summary>What canvases show, on the pixels of a real window.</summary>
public class GuiPictureTests : Drawing.DrawingTest
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    private readonly Entity canvas;

    public GuiPictureTests() => canvas = new Entity("canvas", null, rect: true).Add<GuiCanvas>().Entity;

    // Places count from the lower left corner of the parent.
    private static T Add<T>(Entity parent, float x, float y, float width, float height, Color color) where T : GuiGraphic, new()
    {
        var rect = new Entity("node", parent, rect: true).Rect!;
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = default;
        rect.Pos = new(x, y);
        rect.Size = new(width, height);
        var graphic = rect.Entity.Add<T>();
        graphic.Color = color;
        return graphic;
    }

    private static GuiImage Box(Entity parent, float x, float y, float width, float height, Color color) => Add<GuiImage>(parent, x, y, width, height, color);

    // Four by four pixels: red corners, green edges, a blue middle, and the upper left pixel clear.
    private static Sprite Frame(bool topFirst = false)
    {
        // The bottom row stands first, so the last group holds the upper left pixel, the clear
        // one. A texture with its top row first needs the same rows in reverse to show the same
        // picture.
        const string Rows = "RGGR GBBG GBBG .GGR";
        var texture = new Texture(4, 4) { Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp, TopFirst = topFirst };
        var rows = Rows.Split(' ');
        if (topFirst)
            Array.Reverse(rows);
        texture.Set([.. string.Concat(rows).SelectMany(static c => new byte[]
        {
            c == 'R' ? (byte)255 : (byte)0, c == 'G' ? (byte)255 : (byte)0, c == 'B' ? (byte)255 : (byte)0, c == '.' ? (byte)0 : (byte)255,
        })]);
        // The last argument is a border of one pixel on each side, which a sliced image keeps as
        // its corners and edges.
        return new Sprite(texture, new RectF(0, 0, 4, 4), new Vector2(0.5f), 100, new Vector4(1));
    }

    // A letter for every tenth pixel, from the one in the middle of the first ten on, the top row first.
    private static string Seen(int columns, int rows)
    {
        // The shot counts its rows from the bottom, the text from the top: with 3 rows, the first
        // group is read at y = (3 - 1) * 10 + 5 = 25.
        var shot = Shot();
        return string.Join(' ', Enumerable.Range(1, rows).Select(row => string.Concat(Enumerable.Range(0, columns)
            .Select(column => Letter(shot[column * 10 + 5, (rows - row) * 10 + 5])))));

        // Each channel counts as on above 127 and adds 4, 2 or 1, so a very faint colour reads as
        // a dot and a mixed one, such as yellow with 6, as a question mark.
        static char Letter(Color32 c) => ((c.R > 127 ? 4 : 0) + (c.G > 127 ? 2 : 0) + (c.B > 127 ? 1 : 0)) switch
        {
            0 => '.', 1 => 'B', 2 => 'G', 4 => 'R', 7 => 'W', _ => '?',
        };
    }

    [Fact]
    public void Later_siblings_lie_in_front_and_children_in_front_of_their_parent()
    {
        var back = Box(canvas, 0, 0, 40, 30, Red);
        Box(back.Entity, 10, 10, 10, 10, Green);
        Box(canvas, 30, 10, 20, 10, Blue);
        Assert.Equal("RRRR. RGRBB RRRR.", Seen(5, 3));
        // Red moves behind blue in the list of siblings and so in front of it on the screen; only
        // the block at column 3, where both lie, changes.
        back.Entity.SiblingIndex = 1;
        Assert.Equal("RRRR. RGRRB RRRR.", Seen(5, 3));
        back.Entity.Active = false;
        Assert.Equal("..... ...BB .....", Seen(5, 3));
    }

    [Fact]
    public void A_sliced_sprite_keeps_its_corners_and_any_sprite_stands_upright()
    {
        var image = Box(canvas, 0, 0, 60, 40, Color.White);
        image.Sprite = Frame();
        image.Mode = GuiDraw.Sliced;
        // At this scale a border pixel of the sprite covers ten units, one block of the grid. The
        // corners stay that size while edges and middle stretch to 60 by 40.
        image.PixelScale = 0.1f;
        Assert.Equal(".GGGGR GBBBBG GBBBBG RGGGGR", Seen(6, 4));
        (image.Sprite, image.FillCenter) = (Frame(topFirst: true), false);
        Assert.Equal(".GGGGR G....G G....G RGGGGR", Seen(6, 4));
        (image.Mode, image.KeepAspect) = (GuiDraw.Simple, true);
        (image.Entity.Rect!.Pivot, image.Entity.Rect.Pos) = (new(1, 0), new(60, 0));
        // Keeping its aspect, the square sprite gets 40 of the 60 units of width. The pivot at the
        // right edge decides where the spare 20 go, here to the left.
        Assert.Equal("...GGR ..GBBG ..GBBG ..RGGR", Seen(6, 4));
    }

    [Fact]
    public void A_sprite_shows_the_columns_that_its_texture_lacks()
    {
        // The whole picture is "RGGGGGB".
        var texture = new Texture(4, 1) { Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };
        texture.Set([255, 0, 0, 255, 0, 255, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255]);
        // The texture holds only "RGGB". The seam says that from column 2 on 3 columns are left
        // out, so texture columns 2 and 3 stand for columns 5 and 6 of the whole.
        var whole = new Sprite(texture, new RectF(0, 0, 4, 1), new(0.5f), border: new(1, 0, 1, 0)) { Seam = new Seam(2, 3) };
        var image = Box(canvas, 0, 0, 70, 10, Color.White);
        Assert.Equal("RGGGGGB.", Shown(whole, GuiDraw.Simple, 70));
        Assert.Equal("RGGGGG..", Shown(whole, GuiDraw.Filled, 70));
        Assert.Equal("RGGB....", Shown(whole, GuiDraw.Sliced, 40));
        // A crop is given in shares of the whole picture, seam included: it starts at column 4 of
        // 7 and takes 3, the last two green ones and the blue one.
        image.Crop = new RectF(4 / 7f, 0, 3 / 7f, 1);
        Assert.Equal("GGB.....", Shown(whole, GuiDraw.Simple, 30));
        // The crop stays on the image between calls, so it must be undone before the sprites that
        // are cut themselves are shown.
        image.Crop = new RectF(0, 0, 1, 1);
        Assert.Equal("GGB.....", Shown(whole.Cut(new RectF(4, 0, 3, 1)), GuiDraw.Simple, 30));
        // Columns 3 and 4 both lie in the seam, so this sprite shows green although the texture
        // has neither of them.
        Assert.Equal("GG......", Shown(whole.Cut(new RectF(3, 0, 2, 1)), GuiDraw.Simple, 20));

        string Shown(Sprite sprite, GuiDraw mode, float width)
        {
            image.Sprite = sprite;
            image.Mode = mode;
            image.Amount = 6 / 7f;
            image.PixelScale = 0.1f;
            image.Entity.Rect!.Size = new(width, 10);
            return Seen(8, 1);
        }
    }

    /// <summary>
    /// Radial fills sweep around the middle, starting at the side where the origin lies. From the
    /// top centre a quarter covers the upper right clockwise and the upper left otherwise; from the
    /// left centre, half a turn clockwise covers the upper half.
    /// </summary>
    [Theory]
    [InlineData(GuiFill.Left, 0.5f, "RR.. RR.. RR.. RR..")]
    [InlineData(GuiFill.Right, 0.25f, "...R ...R ...R ...R")]
    [InlineData(GuiFill.Bottom, 0.75f, ".... RRRR RRRR RRRR")]
    [InlineData(GuiFill.Top, 0.25f, "RRRR .... .... ....")]
    [InlineData(GuiFill.Radial, 0.25f, "..RR ..RR .... ....")]
    [InlineData(GuiFill.Radial, 0.75f, "..RR ..RR RRRR RRRR")]
    [InlineData(GuiFill.Radial, 0.25f, "RR.. RR.. .... ....", false)]
    [InlineData(GuiFill.Radial, 0.5f, "RRRR RRRR .... ....", true, 0, 0.5f)]
    public void An_image_fills_from_its_side(GuiFill fill, float amount, string seen, bool clockwise = true, float originX = 0.5f, float originY = 1)
    {
        var image = Box(canvas, 0, 0, 40, 40, Red);
        image.Mode = GuiDraw.Filled;
        image.Fill = fill;
        image.Clockwise = clockwise;
        image.FillOrigin = new(originX, originY);
        image.Amount = amount;
        Assert.Equal(seen, Seen(4, 4));
    }

    [Fact]
    public void A_rectangle_mask_cuts_what_stands_below_it_at_its_padding()
    {
        canvas.Add<Doubled>();
        var area = Box(canvas, 0, 0, 30, 20, Blue).Entity;
        var mask = area.Add<GuiRectMask>();
        var content = Box(area, -10, 5, 100, 10, Red).Entity;
        Assert.Equal("RRRRRR.. RRRRRR.. BBBBBB..", Seen(8, 3));
        mask.Padding = new(5, 0, 10, 10);
        // Padding runs left, bottom, right, top in canvas units, two pixels each. Of the 60 by 40
        // pixels of the area, 10 go on the left and 20 each on the right and at the top, which
        // leaves x from 10 to 40 and y up to 20.
        Assert.Equal("BBBBBB.. BRRRBB.. BBBBBB..", Seen(8, 3));
        mask.Padding = new(0, 0, -5, 0);
        Assert.Equal("RRRRRRR. RRRRRRR. BBBBBB..", Seen(8, 3));
        // A canvas inside is cut as well, unless it has an order of its own.
        var inner = content.Add<GuiCanvas>();
        Assert.Equal("RRRRRRR. RRRRRRR. BBBBBB..", Seen(8, 3));
        inner.OwnOrder = true;
        Assert.Equal("RRRRRRRR RRRRRRRR BBBBBB..", Seen(8, 3));
    }

    [Fact]
    public void A_mask_in_a_scaled_window_can_be_padded_to_another_rectangle()
    {
        canvas.Add<Doubled>();
        var window = Box(canvas, 0, 0, 60, 40, Blue).Entity;
        // Half the scale in a doubled canvas makes one unit of the window one pixel again, while
        // the mask's padding still counts in canvas units.
        window.LocalScale = new(0.5f);
        var mask = new Entity("mask", window, rect: true).Add<GuiRectMask>();
        var area = mask.Entity.Rect!;
        area.Fill();
        // Draws beyond its rectangle, as a text does that is too long.
        var text = Add<GuiShape>(mask.Entity, 10, 20, 30, 10, default);
        text.Builder = static into => into.Quad(new RectF(-50, -50, 200, 200), new Color32(255, 0, 0), default, default);

        var corners = new Vector3[4];
        // Corners come as lower left, upper left, upper right, lower right, so 0 and 2 span the
        // rectangle.
        text.Entity.Rect!.Corners(corners);
        Assert.True(GuiMath.ScreenToLocal(area, new(corners[0].X, corners[0].Y), out var min));
        Assert.True(GuiMath.ScreenToLocal(area, new(corners[2].X, corners[2].Y), out var max));
        // The ratio turns units of the mask's node into canvas units, here 0.5. The text leaves 10
        // and 20 free before it and 20 and 10 after it, which gives a padding of 5, 10, 10, 5.
        var (whole, unit) = (area.Rect, mask.CanvasRect.Size / area.Rect.Size);
        Vector2 before = (min - whole.Min) * unit, after = (whole.Max - max) * unit;
        mask.Padding = new(before.X, before.Y, after.X, after.Y);

        Assert.Equal("BBBBBB. BRRRBB. BBBBBB. BBBBBB.", Seen(7, 4));
    }

    [Fact]
    public void A_mask_by_shape_cuts_where_its_graphic_is_clear_however_faint_that_one_is()
    {
        var shape = Box(canvas, 0, 0, 40, 40, new(1, 1, 1, 0.02f));
        shape.Sprite = Frame();
        var mask = shape.Entity.Add<GuiShapeMask>();
        var content = Box(shape.Entity, -10, 0, 100, 40, Red).Entity;
        Box(canvas, 30, 0, 20, 20, Blue);
        Assert.Equal(".RRR. RRRR. RRRBB RRRBB", Seen(5, 4));
        content.Add<GuiCanvas>();
        // Neither a canvas of its own nor a faded group may free the content from the mask; 0.6
        // leaves red bright enough to count in Seen.
        canvas.Add<GuiGroup>().Alpha = 0.6f;
        Assert.Equal(".RRR. RRRR. RRRBB RRRBB", Seen(5, 4));
        mask.Enabled = false;
        Assert.Equal("RRRRR RRRRR RRRBB RRRBB", Seen(5, 4));
    }

    [Fact]
    public void Outlines_and_shadows_lie_behind_their_graphic_and_take_its_alpha()
    {
        var image = Box(canvas, 20, 20, 20, 10, Red);
        var shadow = image.Entity.Add<GuiShadow>();
        (shadow.Color, shadow.Distance) = (Blue, new(10, -10));
        Assert.Equal("..... ..RR. ...BB .....", Seen(5, 4));
        var outline = image.Entity.Add<GuiOutline>();
        (outline.Color, outline.Distance) = (Green, new(10, 10));
        // The outline draws copies at the four diagonal offsets only, so the blocks straight to
        // the left and right of the image stay empty. The copies below cover the shadow.
        Assert.Equal(".GGGG ..RR. .GGGG .....", Seen(5, 4));
        image.Color = default;
        Assert.Equal("..... ..... ..... .....", Seen(5, 4));
        // With its graphic clear, the outline comes back in its own alpha, while the shadow still
        // follows the graphic and stays away.
        outline.UseAlpha = false;
        Assert.Equal(".GGGG ..... .GGGG .....", Seen(5, 4));
    }

    public sealed class Doubled : GuiScaler
    {
        public override float Factor() => 2;
    }
}
