/*
 * Draws canvas quads, stencil masks, direct pictures and text, and compares single pixels with
 * known colours. Each test first queues its drawing, through a FlatCanvas ended by Show or through
 * Draw, and then calls Shot to render a frame and read it. The picture is indexed by column and
 * row with row 0 at the bottom, while the rectangles of Draw.Picture and Draw.Text count from the
 * top.
 */
namespace Velquor.Tests.Engine.Drawing;

public class GuiDrawingTests : DrawingTest
{
    private static readonly Color32 Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255), White = new(255, 255, 255), Black = new(0, 0, 0);

    [Fact]
    public void A_quad_lies_on_its_pixels_and_shows_the_first_data_row_at_the_bottom()
    {
        var texture = new Texture(2, 2) { Filter = TextureFilter.Point };
        texture.Set([255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255]);
        new FlatCanvas().Quad(new RectF(10, 20, 40, 30), texture).Show();

        var shot = Shot();

        Assert.Equal([Red, Green, Blue, White], [shot[10, 20], shot[49, 20], shot[10, 49], shot[49, 49]]);
        // The quad fills columns 10 to 49 and rows 20 to 49, so its four neighbours one pixel
        // further out must still be background.
        Assert.Equal([Black, Black, Black, Black], [shot[9, 20], shot[50, 20], shot[10, 19], shot[10, 50]]);
    }

    [Fact]
    public void Batches_keep_their_clip_sampler_and_colour_and_a_canvas_its_place_and_alpha()
    {
        var texture = new Texture(2, 1) { Filter = TextureFilter.Point };
        texture.Set([255, 0, 0, 255, 0, 255, 0, 255]);
        new FlatCanvas()
            .Quad(new RectF(0, 0, 20, 20), null, Blue).With(static b => b with { Clip = new RectF(5, 5, 10, 10.4f) })
            .Quad(new RectF(30, 0, 20, 20), texture, sampler: new SamplerState(TextureWrap.Clamp, TextureWrap.Clamp, TextureFilter.Point), uv: new RectF(0, 0, 2, 1))
            .Quad(new RectF(60, 0, 20, 20), texture, uv: new RectF(0, 0, 2, 1))
            .Show(Matrix4x4.CreateTranslation(10, 30, 0), alpha: 0.5f);

        var shot = Shot();

        // The clip moves with the canvas: x 5 to 15 becomes 15 to 25, and y 5 to 15.4 becomes 35
        // to 45.4. The centre of row 45 lies outside, so row 44 is the last one. Alpha 0.5 turns
        // 255 into 128.
        Assert.Equal([Black, new Color32(0, 0, 128), new Color32(0, 0, 128), Black], [shot[14, 35], shot[15, 35], shot[24, 44], shot[24, 45]]);
        // Both samples lie 11.5 of 20 pixels into their quad, which makes u 1.15. Clamping stays
        // on the green last texel, while the texture's own wrap starts again at 0.15, which is
        // red.
        Assert.Equal([new Color32(0, 128, 0), new Color32(128, 0, 0)], [shot[51, 35], shot[81, 35]]);
    }

    [Fact]
    public void Masks_by_shape_cut_what_lies_between_their_two_halves_and_nest()
    {
        // Clear on the left, full on the right.
        var half = new Texture(2, 1) { Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };
        half.Set([255, 255, 255, 0, 255, 255, 255, 255]);
        static GuiBatch Add(GuiBatch b) => b with { Stencil = GuiStencil.Add };
        static GuiBatch Take(GuiBatch b) => b with { Stencil = GuiStencil.Take };
        // The count of masks goes 1 on the right half, 2 on its lower part, then back to 1 and 0,
        // so each Take repeats the shape and Masks of its Add in reverse order. The blue strip at
        // the end asks for no mask and would miss pixels if a count were left behind. The masks
        // write no colour: green survives the Take drawn over it.
        new FlatCanvas()
            .Quad(new RectF(0, 0, 40, 40), half).With(Add)
            .Quad(new RectF(0, 0, 40, 40), null, Red).With(static b => b with { Masks = 1 })
            .Quad(new RectF(0, 0, 40, 20), null).With(static b => Add(b) with { Masks = 1 })
            .Quad(new RectF(0, 0, 40, 40), null, Green).With(static b => b with { Masks = 2 })
            .Quad(new RectF(0, 0, 40, 20), null).With(static b => Take(b) with { Masks = 1 })
            .Quad(new RectF(0, 0, 40, 40), half).With(Take)
            .Quad(new RectF(0, 30, 40, 10), null, Blue)
            .Show();

        var shot = Shot();

        Assert.Equal([Black, Green, Black, Red, Blue, Blue], [shot[5, 5], shot[25, 5], shot[5, 25], shot[25, 25], shot[5, 35], shot[25, 35]]);
    }

    [Fact]
    public void Pictures_lie_over_the_gui_or_behind_the_world()
    {
        var camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, new Color(0, 0, 1));
        var texture = new Texture(1, 2) { Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };
        texture.Set([255, 0, 0, 255, 0, 255, 0, 255]);
        new FlatCanvas().Quad(new RectF(0, 0, 100, 100), null).Show();
        Draw.Picture(new RectF(0, 0, 200, 20), texture, Color.White);
        Draw.Picture(new RectF(0, 30, 200, 20), texture, Color.White, flip: true, behind: true);

        var shot = Shot();

        Assert.Equal([Green, Red], [shot[5, 95], shot[5, 85]]);
        // Counted from the bottom, the second picture fills rows 50 to 69, with red on top because
        // it is flipped. The white canvas hides it up to column 99; beyond that it covers the blue
        // the camera clears to.
        Assert.Equal([White, White, Red, Green, Blue], [shot[5, 65], shot[5, 55], shot[150, 65], shot[150, 55], shot[150, 10]]);
        // A picture is queued for one frame, so the next shot shows the bare background again.
        Assert.Equal(Blue, Shot()[150, 65]);
    }

    [Fact]
    public void A_line_of_text_stands_in_its_rectangle_counted_from_the_top()
    {
        Draw.Text(new RectF(20, 10, 100, 20), "İŞ", 16, new Color(0, 1, 0));
        var shot = Shot();
        var lit = (from y in Enumerable.Range(0, Height) from x in Enumerable.Range(0, Width) where shot[x, y].G > 128 select (x, y)).ToList();
        // The rectangle has 2000 pixels, so the upper bound tells glyphs from a filled box and the
        // lower one from nothing drawn.
        Assert.InRange(lit.Count, 15, 200);
        Assert.All(lit, static p => Assert.True(p is { x: >= 20 and < 50, y: <= Height - 10 and >= Height - 30 }, $"{p}")); // the dot on a capital may reach a pixel higher
    }
}
