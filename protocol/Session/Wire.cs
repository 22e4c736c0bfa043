using System.Buffers.Binary;
using System.Globalization;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Velquor.Protocol;

/// <summary>Writes and reads the records that open a session: hello, welcome and reject. Reading never throws.</summary>
public static class Wire
{
    public const ushort Version = 1;
    public const int KeySize = 32;

    private const byte ContentTag = 1;
    private const byte CapsTag = 2;
    private const int CapsSize = 5;
    private const int HelloHead = 68;
    private const int WelcomeHead = 34;

    private static readonly Lazy<byte[]> s_protocolHash = new(() => HashOf(typeof(Packets)));

    /// <summary>The version tag of the opcode table; the same on both sides, or the server refuses the client.</summary>
    public static ReadOnlySpan<byte> ProtocolHash => s_protocolHash.Value;

    /// <summary>The hash over the names and values of all public constants of a table, in whatever order they are declared.</summary>
    internal static byte[] HashOf(Type table)
    {
        var lines = table.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.IsLiteral)
            .Select(field => string.Create(CultureInfo.InvariantCulture, $"{field.Name}={field.GetRawConstantValue()}"))
            .Order(StringComparer.Ordinal);
        return SHA256.HashData(Encoding.UTF8.GetBytes($"wire={Version}\n{string.Join('\n', lines)}"));
    }

    /// <summary>The hello; a client version or content report that does not fit is an argument error.</summary>
    public static byte[] EncodeHello(string? clientVersion, ReadOnlySpan<byte> publicKey, HelloContent? content, VelquorCaps? caps)
    {
        var version = HelloPolicy.Ascii(clientVersion);
        if (version.Length > HelloContent.MaxVersionLen)
            throw new ArgumentException("istemci surumu cok uzun", nameof(clientVersion));
        var extension = content is null ? [] : EncodeContentExt(content);

        var hello = new byte[HelloHead + version.Length + extension.Length + (caps is null ? 0 : CapsSize)];
        hello[0] = FrameKind.Hello;
        BinaryPrimitives.WriteUInt16LittleEndian(hello.AsSpan(1), Version);
        ProtocolHash.CopyTo(hello.AsSpan(3));
        hello[35] = (byte)version.Length;
        version.CopyTo(hello, 36);
        publicKey.CopyTo(hello.AsSpan(36 + version.Length, KeySize));
        extension.CopyTo(hello, HelloHead + version.Length);
        if (caps is { } offered)
            PutCaps(hello, HelloHead + version.Length + extension.Length, offered);
        return hello;
    }

    /// <summary>The content report as a block of the hello; one that the server could not read is an argument error.</summary>
    public static byte[] EncodeContentExt(HelloContent content)
    {
        if (!HelloPolicy.IsToken(content.CatalogVersion ?? "", HelloContent.MaxVersionLen))
            throw new ArgumentException("katalog surumu gecersiz", nameof(content));
        if (!HelloPolicy.IsToken(content.CatalogHash ?? "", HelloContent.MaxHashLen))
            throw new ArgumentException("katalog hash'i gecersiz", nameof(content));
        var zones = content.Zones ?? [];
        if (zones.Length > HelloContent.MaxZones)
            throw new ArgumentException("bolge hash'i cok", nameof(content));
        if (zones.Any(zone => zone?.Hash?.Length != ZoneBakeHash.Size))
            throw new ArgumentException("bolge hash'i 32 bayt olmali", nameof(content));

        var writer = new PacketWriter(13 + 2 * HelloContent.MaxHashLen);
        writer.U8(ContentTag).Text8(content.CatalogVersion).Text8(content.CatalogHash);
        writer.U64((ulong)content.TablesVersion).U16((ushort)zones.Length);
        foreach (var zone in zones)
            writer.U16(zone.ZoneId).Bytes(zone.Hash);
        return writer.ToArray();
    }

    /// <summary>Reads a hello. When it is refused, <paramref name="refusal"/> says why and <paramref name="hello"/> is null.</summary>
    public static bool TryDecodeHello(ReadOnlySpan<byte> bytes, out Hello? hello, out RejectReason refusal)
    {
        hello = null;
        refusal = RejectReason.BadHandshake;
        if (bytes.Length < 3 || bytes[0] != FrameKind.Hello)
            return false;

        // The version decides how the rest is laid out, so it is judged first.
        if (BinaryPrimitives.ReadUInt16LittleEndian(bytes[1..]) != Version)
        {
            refusal = RejectReason.WireVersionMismatch;
            return false;
        }
        if (bytes.Length < HelloHead || bytes[35] > HelloContent.MaxVersionLen || bytes.Length < HelloHead + bytes[35])
            return false;
        if (!bytes.Slice(3, 32).SequenceEqual(ProtocolHash))
        {
            refusal = RejectReason.ProtocolMismatch;
            return false;
        }
        int length = bytes[35];
        if (length == 0)
        {
            refusal = RejectReason.ClientVersionMissing;
            return false;
        }

        var rest = bytes[(HelloHead + length)..];
        HelloContent? content = null;
        VelquorCaps? caps = null;
        if (rest.Length > 0 && rest[0] == ContentTag && !TryDecodeContentExt(ref rest, out content))
            return false;
        if (rest.Length == CapsSize && rest[0] == CapsTag)
            caps = GetCaps(rest, 0);
        else if (rest.Length != 0)
            return false;

        hello = new Hello
        {
            ClientVersion = Encoding.ASCII.GetString(bytes.Slice(36, length)),
            PublicKey = bytes.Slice(36 + length, KeySize).ToArray(),
            Content = content,
            Caps = caps,
        };
        return true;
    }

    private static bool TryDecodeContentExt(ref ReadOnlySpan<byte> rest, out HelloContent? content)
    {
        content = null;
        var left = rest[1..];
        if (!TryToken(ref left, HelloContent.MaxVersionLen, out var version) || !TryToken(ref left, HelloContent.MaxHashLen, out var hash))
            return false;
        if (left.Length < 10)
            return false;
        var tables = BinaryPrimitives.ReadInt64LittleEndian(left);
        int count = BinaryPrimitives.ReadUInt16LittleEndian(left[8..]);
        left = left[10..];
        if (count > HelloContent.MaxZones || left.Length < count * (2 + ZoneBakeHash.Size))
            return false;

        var zones = new ZoneBakeHash[count];
        for (var i = 0; i < count; i++)
        {
            zones[i] = new ZoneBakeHash(BinaryPrimitives.ReadUInt16LittleEndian(left), left.Slice(2, ZoneBakeHash.Size).ToArray());
            left = left[(2 + ZoneBakeHash.Size)..];
        }
        content = new HelloContent { CatalogVersion = version, CatalogHash = hash, TablesVersion = tables, Zones = zones };
        rest = left;
        return true;
    }

    private static bool TryToken(ref ReadOnlySpan<byte> left, int max, out string token)
    {
        token = "";
        if (left.Length < 1 || left.Length < 1 + left[0])
            return false;
        int length = left[0];
        token = Encoding.ASCII.GetString(left.Slice(1, length));
        left = left[(1 + length)..];
        return HelloPolicy.IsToken(token, max);
    }

    /// <summary>The server's answer that opens a session; <paramref name="caps"/> only when the client offered some.</summary>
    public static byte[] EncodeWelcome(ReadOnlySpan<byte> publicKey, string? serverName, VelquorCaps? caps)
    {
        var name = Cut(serverName);
        var welcome = new byte[WelcomeHead + name.Length + (caps is null ? 0 : CapsSize)];
        welcome[0] = FrameKind.Welcome;
        publicKey.CopyTo(welcome.AsSpan(1, KeySize));
        welcome[33] = (byte)name.Length;
        name.CopyTo(welcome.AsSpan(WelcomeHead));
        if (caps is { } accepted)
            PutCaps(welcome, WelcomeHead + name.Length, accepted);
        return welcome;
    }

    /// <summary>Reads a welcome; false for anything else.</summary>
    public static bool TryDecodeWelcome(ReadOnlySpan<byte> bytes, out byte[] publicKey, out string serverName, out VelquorCaps? acceptedCaps)
    {
        publicKey = [];
        serverName = "";
        acceptedCaps = null;
        if (bytes.Length < WelcomeHead || bytes[0] != FrameKind.Welcome)
            return false;
        var end = WelcomeHead + bytes[33];
        if (bytes.Length == end + CapsSize && bytes[end] == CapsTag)
            acceptedCaps = GetCaps(bytes, end);
        else if (bytes.Length != end)
            return false;
        publicKey = bytes.Slice(1, KeySize).ToArray();
        serverName = Encoding.UTF8.GetString(bytes[WelcomeHead..end]);
        return true;
    }

    /// <summary>The record that travels with a disconnect and says why; a text over 255 bytes is cut.</summary>
    public static byte[] EncodeReject(RejectReason reason, string? text)
    {
        var bytes = Cut(text);
        return [FrameKind.Reject, (byte)reason, (byte)bytes.Length, .. bytes];
    }

    /// <summary>Reads a reject; false for anything else.</summary>
    public static bool TryDecodeReject(ReadOnlySpan<byte> bytes, out RejectReason reason, out string text)
    {
        reason = 0;
        text = "";
        if (bytes.Length < 3 || bytes[0] != FrameKind.Reject || bytes.Length != 3 + bytes[2])
            return false;
        reason = (RejectReason)bytes[1];
        text = Encoding.UTF8.GetString(bytes[3..]);
        return true;
    }

    /// <summary>What both sides derive their keys from: hello and welcome as they travelled.</summary>
    public static byte[] Transcript(ReadOnlySpan<byte> hello, ReadOnlySpan<byte> welcome) => [.. hello, .. welcome];

    /// <summary>Writes a capability block of 5 bytes.</summary>
    public static void PutCaps(Span<byte> bytes, int offset, VelquorCaps caps)
    {
        bytes[offset] = CapsTag;
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[(offset + 1)..], (uint)caps);
    }

    /// <summary>The bits of the capability block at <paramref name="offset"/>.</summary>
    public static VelquorCaps GetCaps(ReadOnlySpan<byte> bytes, int offset) =>
        (VelquorCaps)BinaryPrimitives.ReadUInt32LittleEndian(bytes[(offset + 1)..]);

    private static ReadOnlySpan<byte> Cut(string? text) => Utf8Text.Cut(Encoding.UTF8.GetBytes(text ?? ""), 255);
}
