using System.Buffers;
using System.Security.Cryptography;

namespace Ombra;

/// <summary>A package that was written beside its place, so that the last one can still be read; or not at all, when that one is the same.</summary>
internal sealed record WrittenPackage(string File, long Size, byte[] Hash, bool Changed)
{
    private const int PieceBytes = 1 << 20;

    private const string Unplaced = ".new";

    private string Beside => File + Unplaced;

    /// <summary>Writes the assets and notes where each lies.</summary>
    internal static WrittenPackage Write(string file, WrittenAsset[] assets)
    {
        var pieces = Lay(assets);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var piece in pieces)
            hash.AppendData(piece);
        var size = pieces.Sum(static p => (long)p.Length);
        var written = new WrittenPackage(file, size, hash.GetHashAndReset(), !Holds(file, size, pieces));
        if (!written.Changed)
            return written;
        using var stream = System.IO.File.Create(written.Beside);
        foreach (var piece in pieces)
            stream.Write(piece);
        return written;
    }

    /// <summary>A package of the last build; null when its file is not what the catalog says.</summary>
    internal static WrittenPackage? Of(Package package)
    {
        if (package.File is not { } file || !System.IO.File.Exists(file))
            return null;
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, PieceBytes);
        var hash = SHA256.HashData(stream);
        return hash.AsSpan().SequenceEqual(package.Hash) ? new WrittenPackage(file, stream.Length, hash, Changed: false) : null;
    }

    /// <summary>Removes what a build that was cut off left behind.</summary>
    internal static void DeleteUnplaced(string folder)
    {
        foreach (var left in Directory.GetFiles(folder, "*" + Unplaced))
            System.IO.File.Delete(left);
    }

    internal void Place()
    {
        if (Changed)
            System.IO.File.Move(Beside, File, overwrite: true);
    }

    // The head, then each asset behind the gap that aligns it. Those with the same bytes share them.
    private static List<byte[]> Lay(WrittenAsset[] assets)
    {
        using var head = new MemoryStream();
        using var writer = new BinaryWriter(head);
        writer.Write(CatalogFormat.PackageMagic);
        writer.Write(CatalogFormat.Version);
        List<byte[]> pieces = [head.ToArray()];
        var end = head.Length;
        var laid = new Dictionary<(int, uint), WrittenAsset>();
        foreach (var asset in assets)
        {
            if (!laid.TryAdd((asset.Length, asset.Checksum), asset) && laid[(asset.Length, asset.Checksum)] is var same && same.Stored.AsSpan().SequenceEqual(asset.Stored))
            {
                asset.Offset = same.Offset;
                continue;
            }
            var gap = new byte[(CatalogFormat.Alignment - end % CatalogFormat.Alignment) % CatalogFormat.Alignment];
            asset.Offset = end + gap.Length;
            pieces.AddRange(gap, asset.Stored);
            end = asset.Offset + asset.Stored.Length;
        }
        return pieces;
    }

    private static bool Holds(string file, long size, List<byte[]> pieces)
    {
        if (new FileInfo(file) is not { Exists: true } found || found.Length != size)
            return false;
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        using var room = MemoryPool<byte>.Shared.Rent(PieceBytes);
        foreach (var piece in pieces)
        {
            for (var at = 0; at < piece.Length; at += PieceBytes)
            {
                var read = room.Memory.Span[..Math.Min(PieceBytes, piece.Length - at)];
                stream.ReadExactly(read);
                if (!read.SequenceEqual(piece.AsSpan(at, read.Length)))
                    return false;
            }
        }
        return true;
    }
}
