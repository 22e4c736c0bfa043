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
        Assert.Equal([Black, Black, Black, Black], [shot[9, 20], shot[50, 20], shot[10, 19], shot[10, 50]]);
    }
}
