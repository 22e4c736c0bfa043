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
    internal ulong Source { get; set; }

    /// <summary>Gives its bytes as they are loaded.</summary>
    internal required Func<byte[]> Make { get; init; }

    /// <summary>Its bytes as they lie in the package.</summary>
    internal byte[] Stored { get; private set; } = [];
    internal int Length { get; private set; }
    internal int Unpacked { get; private set; }
    internal uint Checksum { get; private set; }
    internal AssetRef[] Needs { get; private set; } = [];

    /// <summary>Where it came to lie in its package.</summary>
    internal long Offset { get; set; }

    /// <summary>One that stays where the last build put it.</summary>
    internal static WrittenAsset Of(PackagedEntry entry, string package) => new(entry.Key, entry.Kind, package, [.. entry.Labels])
    {
        Source = entry.Source, Make = static () => [], Needs = [.. entry.Needs],
        Offset = entry.Place.Offset, Length = entry.Place.Length, Unpacked = entry.Place.Unpacked, Checksum = entry.Place.Checksum,
    };

    /// <summary>The hash of pictures, and of the program that works on them.</summary>
    internal static ulong Hash(Picture[] pictures) =>
        Hash(pictures.SelectMany(static picture => new[] { BitConverter.GetBytes(picture.Content.Length), picture.Content, picture.Beside }));

    private static ulong Hash(params IEnumerable<byte[]> parts)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(typeof(PackageWriter).Module.ModuleVersionId.ToByteArray());
        foreach (var part in parts)
            hash.AppendData(part);
        return BinaryPrimitives.ReadUInt64LittleEndian(hash.GetHashAndReset());
    }

    /// <summary>Makes the bytes, unless the last build has them.</summary>
    internal void Write(PackagedCatalog? before)
    {
        var made = Source == 0 ? Make() : null;
        if (made is not null && UnpackedBytes.MayPack(made))
            Source = Hash(made); // packing it again would take longer
        if (Keep(before))
            return;
        made ??= Make();
        Stored = UnpackedBytes.Pack(made);
        Length = Stored.Length;
        Unpacked = made.Length;
        Checksum = Ombra.Checksum.Of(Stored);
        Needs = [.. AssetSource.Needs(kind, made)];
    }

    public override string ToString() => $"{kind} \"{key}\"";

    private bool Keep(PackagedCatalog? before)
    {
        if (Source == 0 || before?.Find(key, kind) is not { } entry || entry.Source != Source)
            return false;
        try
        {
            var packed = entry.OpenPacked();
            using IDisposable hold = packed;
            Stored = packed.GetSpan().ToArray();
            (_, Length, Unpacked, Checksum) = entry.Place;
            Needs = [.. entry.Needs];
            return true;
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            return false;
        }
    }
}
