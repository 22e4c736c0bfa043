namespace Velquor.Core;

/// <summary>Writes the text map that <see cref="UifTextMap"/> reads.</summary>
public static class UifTextMapWriter
{
    /// <summary>The whole map: English, Turkish and small-screen texts, the last two "" where there is none.</summary>
    public static byte[] ToBytes(IReadOnlyCollection<(string En, string Turkish, string Mobile)> texts)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(UifTextMap.Magic);
        writer.Write(texts.Count);
        foreach (var (en, turkish, mobile) in texts)
        {
            AssetReader.Write(writer, en);
            AssetReader.Write(writer, turkish);
            AssetReader.Write(writer, mobile);
        }
        return stream.ToArray();
    }
}
