/*
 * Checks the content index by a round trip: ContentIndexWriter makes the bytes and
 * ContentIndex.Parse reads them back. The same sample serves the lookup test and the damage test,
 * so a change to it changes both. Damaged input has to end in an InvalidDataException whose
 * message names the fault.
 */
namespace Velquor.Tests.Core;

public class ContentIndexTests
{
    private static byte[] Sample()
    {
        var writer = new ContentIndexWriter();
        var pack = writer.AddPack("src/pack/ui");
        // Names go in with backslashes and capitals, but are looked up and listed in lower case
        // with forward slashes.
        writer.Add("UI\\Login.uif", new(1, pack, 10, 20, 0, 0, 0, 0, 0));
        // Differs from Login.uif only in name, offset, size and last number. List leaves it out,
        // while Contains still finds it.
        writer.Add("UI\\hidden.uif", new(1, pack, 30, 5, 0, 0, 0, 0, 4));
        writer.Add("ui/a.dxt", new(2, 0, 0, 0, 256, 128, 0x31545844, 7, 3));
        writer.Add("readme.txt", new(1, 0, uint.MaxValue, 1, 0, 0, 0, 0, 0));
        return writer.ToBytes();
    }

    [Fact]
    public void An_index_comes_back_as_it_was_written()
    {
        var index = ContentIndex.Parse(Sample());
        Assert.Equal((4, 1, "src/pack/ui", null), (index.Count, index.PackCount, index.PackAddress(0), index.PackAddress(-1)));
        Assert.True(index.TryGet("ui/a.dxt", out var texture));
        Assert.Equal(new(2, 0, 0, 0, 256, 128, 0x31545844, 7, 3), texture);
        Assert.True(texture is { IsTexture: true, IsRaw: false, Readable: true, ImportError: true });
        Assert.True(index.Contains("ui/hidden.uif"));
        Assert.False(index.Contains(null));
        Assert.Equal(["a.dxt", "login.uif"], index.List("ui", "*.*"));
        Assert.Equal(["login.uif"], index.List("ui", "*.UIF"));
        // The empty folder lists only what lies at the top, not the entries below ui.
        Assert.Equal(["readme.txt"], index.List("", ""));
        Assert.Empty(index.List("none", "*"));
    }

    /// <summary>
    /// The cases fail at successive points: no bytes, other leading bytes, a count read as unsigned
    /// (FFFFFFFF gives 4294967295), and 13 bytes of which the last is left over.
    /// </summary>
    [Theory]
    [InlineData("", "yarım")]
    [InlineData("56435832", "imzası")]
    [InlineData("56434931 FFFFFFFF", "4294967295")]
    [InlineData("56434931 00000000 00000000 00", "1 bayt fazla")]
    public void A_damaged_index_names_its_fault(string hex, string fault)
    {
        var bytes = Convert.FromHexString(hex.Replace(" ", ""));
        Assert.Contains(fault, Assert.Throws<InvalidDataException>(() => ContentIndex.Parse(bytes)).Message);
    }

    [Fact]
    public void Damage_never_passes_for_something_else() =>
        Fuzz.Run<InvalidDataException>(Sample(), bytes => ContentIndex.Parse(bytes));

    /// <summary>
    /// Only the brackets are escaped, [ as %5B and ] as %5D. The slash stays, and src/ is put in
    /// front.
    /// </summary>
    [Fact]
    public void A_texture_address_spares_the_brackets_of_asset_keys() =>
        Assert.Equal("src/ui/a%5B1%5D.dxt", ContentFormat.TextureAddress("ui/a[1].dxt"));
}
