/*
 * Pins the byte layout of the hello, welcome and reject records, their limits and the hash over
 * protocol constants. Some tests compare with bytes written out by hand, so that encoder and
 * decoder cannot drift together unnoticed; others read back what was encoded. The decoders report
 * failure by returning false, while the encoder of the hello throws. Fuzz supplies the damaged
 * records at the end.
 */
using System.Security.Cryptography;

namespace Velquor.Tests.Protocol;

public class WireTests
{
    /// <summary>
    /// The bytes run from 100 to 131, all different, so a field read from the wrong place shows.
    /// Here they only need the length of a key.
    /// </summary>
    private static readonly byte[] s_key = [.. Enumerable.Range(100, 32).Select(i => (byte)i)];

    [Fact]
    public void A_hello_has_its_told_bytes()
    {
        // Kind, two-byte version, 32-byte hash, length and text of the client version, key, then
        // tag 2 with four bytes of capabilities: 1 + 2 + 32 + 4 + 32 + 5 = 76. All numbers are
        // little-endian.
        byte[] expected = [1, 1, 0, .. Wire.ProtocolHash, 3, (byte)'1', (byte)'.', (byte)'0', .. s_key, 2, 63, 0, 0, 0];
        Assert.Equal(76, expected.Length);
        Assert.Equal(expected, Wire.EncodeHello("1.0", s_key, null, VelquorCaps.All));
        Assert.Equal([1, .. new byte[12]], Wire.EncodeContentExt(new HelloContent()));
    }

    [Fact]
    public void A_server_reads_back_what_a_client_says()
    {
        // Uses long texts, a negative number and 128 zones, the most that are allowed. The zone
        // ids reach 128 x 500 = 64,000, which still fits a ushort.
        var content = new HelloContent
        {
            CatalogVersion = new string('v', 64),
            CatalogHash = new string('~', 128),
            TablesVersion = -2,
            Zones = [.. Enumerable.Range(1, 128).Select(i => new ZoneBakeHash((ushort)(i * 500), SHA256.HashData([(byte)i])))],
        };
        Assert.True(Wire.TryDecodeHello(Wire.EncodeHello("1.2.3", s_key, content, VelquorCaps.Transport), out var hello, out _));
        Assert.Equal("1.2.3", hello!.ClientVersion);
        Assert.Equal(s_key, hello.PublicKey);
        Assert.Equal(VelquorCaps.Transport, hello.Caps);
        Assert.Equivalent(content, hello.Content, strict: true);
    }

    [Theory]
    [InlineData("istemci surumu cok uzun")]
    [InlineData("katalog surumu gecersiz")]
    [InlineData("katalog hash'i gecersiz")]
    [InlineData("bolge hash'i cok")]
    [InlineData("bolge hash'i 32 bayt olmali")]
    public void A_report_that_the_server_could_not_read_is_not_sent(string fault)
    {
        // Only the named fault is present in each case. The 129 zones are default entries without
        // a hash, so the count has to be checked before the entries for its message to appear.
        var content = new HelloContent
        {
            CatalogVersion = fault == "katalog surumu gecersiz" ? "1 0" : "",
            CatalogHash = fault == "katalog hash'i gecersiz" ? new string('a', 129) : "",
            Zones = fault switch
            {
                "bolge hash'i cok" => new ZoneBakeHash[129],
                "bolge hash'i 32 bayt olmali" => [new ZoneBakeHash(1, new byte[31])],
                _ => [],
            },
        };
        var version = new string('1', fault == "istemci surumu cok uzun" ? 65 : 64);
        Assert.StartsWith(fault, Assert.Throws<ArgumentException>(() => Wire.EncodeHello(version, s_key, content, null)).Message);
    }

    [Fact]
    public void A_welcome_is_only_one_of_exact_length()
    {
        byte[] welcome = [2, .. s_key, 2, (byte)'h', (byte)'i'];
        Assert.True(Wire.TryDecodeWelcome(welcome, out var key, out var name, out var caps));
        Assert.Equal(s_key, key);
        Assert.Equal(("hi", null), (name, caps));
        // Tag 2 adds four bytes of capabilities, and 5 is two flags, 1 and 4. The same bytes under
        // tag 1, a single stray byte or a missing last letter make the whole record invalid.
        Assert.True(Wire.TryDecodeWelcome([.. welcome, 2, 5, 0, 0, 0], out _, out _, out caps));
        Assert.Equal(VelquorCaps.SeqMove | VelquorCaps.Compress, caps);
        Assert.False(Wire.TryDecodeWelcome([.. welcome, 1, 5, 0, 0, 0], out _, out _, out _));
        Assert.False(Wire.TryDecodeWelcome([.. welcome, 0], out _, out _, out _));
        Assert.False(Wire.TryDecodeWelcome(welcome[..^1], out _, out _, out _));
    }

    [Fact]
    public void A_reject_is_only_one_of_exact_length()
    {
        // Kind 3, reason 6, length 2 and the text. In C# \x takes up to four hex digits, so the
        // text after it must not start with one; "h" ends the escape.
        Assert.True(Wire.TryDecodeReject("\x03\x06\x02hi"u8, out var reason, out var text));
        Assert.Equal((RejectReason.ServerFull, "hi"), (reason, text));
        Assert.False(Wire.TryDecodeReject("\x03\x06\x03hi"u8, out _, out _));

        // 127 letters of two bytes and one more would make 256 bytes.
        Assert.True(Wire.TryDecodeReject(Wire.EncodeReject(RejectReason.Kicked, new string('ğ', 128)), out _, out text));
        Assert.Equal(new string('ğ', 127), text);
    }

    [Fact]
    public void The_protocol_hash_knows_names_and_values_but_no_order()
    {
        // The hashed text has the wire version first and then one name=value line per constant,
        // sorted by name, with no line break at the end. The constants' types do not appear in it.
        var expected = SHA256.HashData("wire=1\nA=1\nA_B=-2\nC=70000"u8);
        Assert.Equal(expected, Wire.HashOf(typeof(OneOrder)));
        Assert.Equal(expected, Wire.HashOf(typeof(OtherOrder)));
        Assert.NotEqual(expected, Wire.HashOf(typeof(OtherValue)));
    }

    [Fact]
    public void Damaged_records_are_refused_without_an_error()
    {
        var hello = Wire.EncodeHello("1.0", s_key, new HelloContent { CatalogVersion = "7", Zones = [new ZoneBakeHash(1, s_key)] }, VelquorCaps.All);
        // Fuzz lets only InvalidOperationException pass; any other exception, too much memory or
        // too much time in the decoder fails the test.
        Fuzz.Run<InvalidOperationException>(hello, copy => Wire.TryDecodeHello(copy, out _, out _), rounds: 20_000);
        Fuzz.Run<InvalidOperationException>(Wire.EncodeWelcome(s_key, "Test", VelquorCaps.All), copy => Wire.TryDecodeWelcome(copy, out _, out _, out _));
        Fuzz.Run<InvalidOperationException>(Wire.EncodeReject(RejectReason.Flood, "text"), copy => Wire.TryDecodeReject(copy, out _, out _));
    }

    private static class OneOrder
    {
        public const byte A = 1;
        public const sbyte A_B = -2;
        public const int C = 70000;
    }

    private static class OtherOrder
    {
        public const int C = 70000;
        public const sbyte A_B = -2;
        public const byte A = 1;
        /// <summary>
        /// Not a constant, so it must stay out of the hash; otherwise this class would differ from
        /// OneOrder.
        /// </summary>
        public static readonly byte D = 4;
    }

    private static class OtherValue
    {
        public const byte A = 2;
        public const sbyte A_B = -2;
        public const int C = 70000;
    }
}
