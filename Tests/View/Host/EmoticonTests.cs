/*
 * Checks which cells of an emoticon sheet count as having a picture. The sheet is drawn in memory,
 * upright or upside down, and Cell turns a column and row into the texture coordinates that the
 * game asks with.
 */
namespace Velquor.Tests.View;

public sealed class EmoticonTests
{
    private const int Side = 240; // 24 rows and columns of 10 pixels

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cell_with_a_picture_is_told_from_an_empty_one_whichever_way_up_the_sheet_is(bool flipped)
    {
        Loop.Init(new LoopOptions { Headless = true });
        // The texture is four times the nominal side, so a cell is 40 pixels wide instead of 10.
        var texture = new Texture(Side * 4, Side * 4);
        texture.Set(Sheet(flipped));
        var sheet = new IDirect3DTexture9(Side * 4, Side * 4, 1, 0) { HostTexture = texture };
        // White counts as a picture; magenta and clear pixels both count as empty.
        Assert.Equal((true, false, false), (Cell(sheet, 0, 0), Cell(sheet, 1, 0), Cell(sheet, 0, 5)));
    }

    /// <summary>
    /// Without a sheet the upper edge decides: 0.2 lies in the first quarter, 0.25 no longer does.
    /// </summary>
    [Fact]
    public void Without_pixels_the_first_quarter_counts() =>
        Assert.Equal((true, false), (TessunGame.EmoticonCellHasPicture(null, 0, 0.2f, 1, 0.3f), TessunGame.EmoticonCellHasPicture(null, 0, 0.25f, 1, 0.3f)));

    private static bool Cell(IDirect3DTexture9 sheet, int column, int row) =>
        TessunGame.EmoticonCellHasPicture(sheet, column / 24f, row / 24f, (column + 1) / 24f, (row + 1) / 24f);

    // A white cell at the top left, a magenta one beside it, the rest clear.
    private static byte[] Sheet(bool flipped)
    {
        const int side = Side * 4, cell = side / 24;
        var pixels = new byte[side * side * 4];
        for (var y = 0; y < cell; y++)
        {
            // Only the order of the rows is turned round; the columns stay where they are.
            var row = flipped ? side - 1 - y : y;
            pixels.AsSpan(row * side * 4, cell * 4).Fill(255);
            for (var x = cell; x < 2 * cell; x++)
                ((ReadOnlySpan<byte>)[255, 0, 255, 255]).CopyTo(pixels.AsSpan((row * side + x) * 4));
        }
        return pixels;
    }
}
