using System.Security.Cryptography;

namespace Velquor.Tests.Content;

public sealed class ContentSignatureTests : IDisposable
{
    private static readonly byte[] s_data = "what was signed"u8.ToArray();

    private readonly ECDsa _key = ECDsa.Create(ECCurve.NamedCurves.nistP256);

    public void Dispose() => _key.Dispose();

    private bool Verify(byte[] signature, byte[]? data = null) =>
        ContentSignature.Verify(data ?? s_data, Convert.ToBase64String(signature) + "\r\n", _key.ExportSubjectPublicKeyInfoPem());

    private byte[] Sign() => _key.SignData(s_data, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);

    /// <summary>A signature with both numbers as they are given.</summary>
    private static byte[] Der(byte[] r, byte[] s) => [0x30, (byte)(4 + r.Length + s.Length), 2, (byte)r.Length, .. r, 2, (byte)s.Length, .. s];

    [Fact]
    public void Only_what_the_owner_of_the_key_signed_is_accepted()
    {
        for (var i = 0; i < 20; i++) // numbers come in several lengths
            Assert.True(Verify(Sign()));
        Assert.False(Verify(Sign(), "what was signeD"u8.ToArray()));
        using var other = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        Assert.False(ContentSignature.Verify(s_data, Convert.ToBase64String(Sign()), other.ExportSubjectPublicKeyInfoPem()));
        foreach (var text in new[] { "", "  ", "not base64!", "AAAA" })
            Assert.False(ContentSignature.Verify(s_data, text, _key.ExportSubjectPublicKeyInfoPem()));
        Assert.False(ContentSignature.Verify(null, "AAAA", ""));
    }

    [Fact]
    public void Lengths_may_be_written_longer_than_needed_but_nothing_may_follow()
    {
        var good = Sign();
        Assert.True(Verify([0x30, 0x81, .. good[1..]]));
        Assert.True(Verify([0x30, 0x82, 0, .. good[1..]]));
        Assert.False(Verify([0x30, 0x83, 0, 0, .. good[1..]]));
        Assert.False(Verify([0x30, 0x80, .. good[1..]]));
        Assert.False(Verify([.. good, 0]));
        Assert.False(Verify(good[..^1]));
    }

    [Fact]
    public void Numbers_out_of_range_are_refused()
    {
        var order = Convert.FromHexString("FFFFFFFF00000000FFFFFFFFFFFFFFFFBCE6FAADA7179E84F3B9CAC2FC632551");
        byte[] one = [1];
        Assert.False(Verify(Der(one, [0])));
        Assert.False(Verify(Der([0, .. order], one)));
        Assert.False(ContentSignature.TryParseDerSignature(Der([0x80, 1, 1], one), out _, out _));
        Assert.False(ContentSignature.TryParseDerSignature(Der([1, .. order], one), out _, out _));
        Assert.True(ContentSignature.TryParseDerSignature(Der([0, 0x80, 1], one), out var r, out var s));
        Assert.Equal((0x80, 1, 32, 32), (r[^2], s[^1], r.Length, s.Length));
    }

    [Fact]
    public void Only_a_point_on_the_curve_is_a_key()
    {
        var spki = _key.ExportSubjectPublicKeyInfo();
        Assert.True(ContentSignature.TryParsePublicKey(Pem(spki), out var point));
        Assert.Equal(spki[^32..], point.Y);
        Assert.False(ContentSignature.TryParsePublicKey(Pem([.. spki, 0]), out _));
        Assert.False(ContentSignature.TryParsePublicKey(Pem([.. spki[..5], 0, .. spki[6..]]), out _));
        Assert.False(ContentSignature.TryParsePublicKey(Pem([.. spki[..^1], (byte)(spki[^1] ^ 1)]), out _));
        Assert.False(ContentSignature.TryParsePublicKey(Pem([.. spki[..^64], .. Enumerable.Repeat((byte)0xFF, 64)]), out _));

        static string Pem(byte[] der) => new(PemEncoding.Write("PUBLIC KEY", der));
    }
}
