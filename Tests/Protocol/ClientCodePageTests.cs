/*
 * Checks the conversions between Unicode text, the one-byte code page of the client and the
 * encoding of buffers, including characters that have no byte and become 3F.
 */
namespace Velquor.Tests.Protocol;

public class ClientCodePageTests
{
    [Theory]
    [InlineData("ğ", "F0")]
    [InlineData("é", "E9")]
    [InlineData("\uE10A", "8A")]
    [InlineData("\uE1A0", "3F")]
    [InlineData("a\U0001F600b", "613F62")]
    [InlineData("Ş€\u00DE", "DE80DE")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void Every_form_of_a_text_travels_as_bytes_of_the_code_page(string? text, string bytes) =>
        Assert.Equal(bytes, Convert.ToHexString(ClientCodePage.GetBytes(text)));

    [Fact]
    public void Received_bytes_become_Turkish_letters()
    {
        var received = Utilities.Enc.GetString([0xDD, 0xFE, 0xF0, (byte)'I', 0x80]);
        Assert.Equal("İşğI€", ClientCodePage.ToUnicodeString(received));
        Assert.Equal("", ClientCodePage.ToUnicodeString(null));
    }

    [Fact]
    public void The_encoding_of_buffers_writes_one_byte_for_each_unit()
    {
        // The emoji is two UTF-16 units and so gives two question marks, whereas
        // ClientCodePage.GetBytes gives one for the pair.
        Assert.Equal([(byte)'a', 0xFF, 63, 63, 63], Utilities.Enc.GetBytes("a\u00FFĀ\U0001F600"));
        Assert.Equal(5, Utilities.Enc.GetByteCount("a\u00FFĀ\U0001F600"));
    }
}
