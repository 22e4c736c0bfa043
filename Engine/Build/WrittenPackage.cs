using System.Security.Cryptography;

namespace Ombra;

/// <summary>A package that was written beside its place, so that the last one can still be read.</summary>
internal sealed record WrittenPackage(string File, long Size, byte[] Hash)
{
    private string Beside => File + ".new";

    /// <summary>Writes the assets and notes where each lies.</summary>
    internal static WrittenPackage Write(string file, WrittenAsset[] assets)
    {
        var written = new WrittenPackage(file, 0, []);
        using var stream = new FileStream(written.Beside, FileMode.Create, FileAccess.ReadWrite);
        using var writer = new BinaryWriter(stream);
        writer.Write(CatalogFormat.PackageMagic);
        writer.Write(CatalogFormat.Version);
        foreach (var asset in assets)
        {
            while (stream.Position % CatalogFormat.Alignment != 0) writer.Write((byte)0);
            asset.Offset = stream.Position;
            writer.Write(asset.Stored);
        }
        writer.Flush();
        stream.Position = 0;
        return written with { Size = stream.Length, Hash = SHA256.HashData(stream) };
    }

    internal void Place() => System.IO.File.Move(Beside, File, overwrite: true);
}
