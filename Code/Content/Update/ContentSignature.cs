using System.Security.Cryptography;

namespace Velquor.Content;

/// <summary>Tells whether the publisher signed a file: ECDSA over P-256 with SHA-256. Whatever is wrong, the answer is no.</summary>
public static class ContentSignature
{
    /// <summary>What the name of a signature adds to that of the signed file.</summary>
    public const string SigSuffix = ".sig";

    private const string KeyFile = "publisher.pem";
    private const int CoordinateSize = 32;

    /// <summary>What stands before the point in every public key of this kind.</summary>
    private static readonly byte[] SpkiHeader =
    [
        0x30, 0x59, 0x30, 0x13, 0x06, 0x07, 0x2A, 0x86, 0x48, 0xCE, 0x3D, 0x02, 0x01,
        0x06, 0x08, 0x2A, 0x86, 0x48, 0xCE, 0x3D, 0x03, 0x01, 0x07, 0x03, 0x42, 0x00, 0x04,
    ];

    /// <summary>The publisher's key, which came with the client. Without one nothing is accepted.</summary>
    public static string PublicKeyPem
    {
        get
        {
            try
            {
                return File.ReadAllText(PublicKeyFile);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return "";
            }
        }
    }

    /// <summary>Where the installation has the publisher's key.</summary>
    public static string PublicKeyFile => ContentFolders.InBuiltIn(KeyFile);

    /// <summary>Whether the publisher signed exactly these bytes.</summary>
    public static bool Verify(byte[]? data, string? sigBase64) => Verify(data, sigBase64, PublicKeyPem);

    /// <summary>Whether the owner of a key signed exactly these bytes.</summary>
    public static bool Verify(byte[]? data, string? sigBase64, string? publicKeyPem)
    {
        if (data == null || string.IsNullOrWhiteSpace(sigBase64) || !TryParsePublicKey(publicKeyPem, out var point))
            return false;
        var der = new byte[sigBase64.Length];
        if (!Convert.TryFromBase64String(sigBase64.Trim(), der, out var length) || !TryParseDerSignature(der.AsSpan(0, length), out var r, out var s))
            return false;
        try
        {
            using var key = Key(point);
            return key.VerifyData(data, (byte[])[.. r, .. s], HashAlgorithmName.SHA256, DSASignatureFormat.IeeeP1363FixedFieldConcatenation);
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    /// <summary>Takes the point out of a public key in PEM form; false for another kind of key, and for a point beside the curve.</summary>
    public static bool TryParsePublicKey(string? pem, out ECPoint point)
    {
        point = default;
        var text = (pem ?? "").Replace("-----BEGIN PUBLIC KEY-----", "").Replace("-----END PUBLIC KEY-----", "").Trim();
        var spki = new byte[SpkiHeader.Length + 2 * CoordinateSize];
        if (!Convert.TryFromBase64String(text, spki, out var length) || length != spki.Length || !spki.AsSpan().StartsWith(SpkiHeader))
            return false;
        var found = new ECPoint { X = spki[SpkiHeader.Length..^CoordinateSize], Y = spki[^CoordinateSize..] };
        try
        {
            Key(found).Dispose();
        }
        catch (CryptographicException)
        {
            return false;
        }
        point = found;
        return true;
    }

    /// <summary>
    /// Takes both numbers out of a signature in DER form, 32 bytes each. Publishers write some lengths longer than they have to,
    /// which strict readers refuse.
    /// </summary>
    public static bool TryParseDerSignature(ReadOnlySpan<byte> der, out byte[] r, out byte[] s)
    {
        r = s = [];
        return der.Length >= 8 && der[0] == 0x30 && TakeLength(ref der, 1) == der.Length
            && TakeInteger(ref der, out r) && TakeInteger(ref der, out s) && der.IsEmpty;
    }

    private static ECDsa Key(ECPoint point) => ECDsa.Create(new ECParameters { Curve = ECCurve.NamedCurves.nistP256, Q = point });

    /// <summary>Takes a length that stands behind some bytes; -1 for none.</summary>
    private static int TakeLength(ref ReadOnlySpan<byte> der, int behind)
    {
        der = der[behind..];
        if (der.IsEmpty)
            return -1;
        var first = der[0];
        var more = first switch { < 0x80 => 0, 0x81 => 1, 0x82 => 2, _ => -1 };
        if (more < 0 || der.Length <= more)
            return -1;
        int length = first;
        if (more > 0)
            length = more == 1 ? der[1] : der[1] << 8 | der[2];
        der = der[(1 + more)..];
        return length;
    }

    private static bool TakeInteger(ref ReadOnlySpan<byte> der, out byte[] number)
    {
        number = [];
        if (der.IsEmpty || der[0] != 0x02)
            return false;
        var length = TakeLength(ref der, 1);
        if (length is < 1 or > CoordinateSize + 1 || length > der.Length || der[0] >= 0x80)
            return false;
        var digits = der[..length].TrimStart((byte)0);
        der = der[length..];
        if (digits.Length > CoordinateSize)
            return false;
        number = new byte[CoordinateSize];
        digits.CopyTo(number.AsSpan(CoordinateSize - digits.Length));
        return true;
    }
}
