using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Ombra;

/// <summary>An asset on its way into a package.</summary>
internal sealed class WrittenAsset(string key, AssetKind kind, string package, string[] labels)
{
    internal string Key => key;
    internal AssetKind Kind => kind;
    internal string Package => package;
    internal string[] Labels => labels;

    /// <summary>Of what it is made of; 0 when making it is no work.</summary>
    internal ulong Source { get; init; }

    internal required Func<byte[]> Make { private get; init; }

    internal byte[] Stored { get; private set; } = [];
    internal int Length { get; private set; }
    internal uint Checksum { get; private set; }
    internal AssetRef[] Needs { get; private set; } = [];

    /// <summary>Where it came to lie in its package.</summary>
    internal long Offset { get; set; }

    /// <summary>One that stays where the last build put it.</summary>
    internal static WrittenAsset Of(PackagedEntry entry, string package) => new(entry.Key, entry.Kind, package, [.. entry.Labels])
    {
        Source = entry.Source, Make = static () => [], Needs = [.. entry.Needs],
        Offset = entry.Place.Offset, Length = entry.Place.Length, Checksum = entry.Place.Checksum,
    };

    /// <summary>The hash of pictures, and of the program that works on them.</summary>
    internal static ulong Hash(Picture[] pictures)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(typeof(PackageWriter).Module.ModuleVersionId.ToByteArray());
        foreach (var picture in pictures)
        {
            hash.AppendData(BitConverter.GetBytes(picture.Content.Length));
            hash.AppendData(picture.Content);
            hash.AppendData(picture.Beside);
        }
        return BinaryPrimitives.ReadUInt64LittleEndian(hash.GetHashAndReset());
    }

    /// <summary>Makes the bytes, unless the last build has them.</summary>
    internal void Write(PackagedCatalog? before)
    {
        Stored = Kept(before) ?? Make();
        (Length, Checksum) = (Stored.Length, Ombra.Checksum.Of(Stored));
        Needs = [.. AssetSource.Needs(kind, Stored)];
    }

    public override string ToString() => $"{kind} \"{key}\"";

    private byte[]? Kept(PackagedCatalog? before)
    {
        if (Source == 0 || before?.Find(key, kind) is not { } entry || entry.Source != Source) return null;
        try
        {
            var (bytes, hold) = entry.Open();
            using (hold) return bytes.ToArray();
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            return null;
        }
    }
}
