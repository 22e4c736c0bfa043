namespace Velquor.View;

/// <summary>A file of the game's data that is kept inside the content as it was.</summary>
public sealed class ZuSourceAsset : Record
{
    /// <summary>The path by which the game asked for it.</summary>
    public string? zuPath;

    public string? format;
    public string? sha256;
    public string? summary;
    public byte[] data = [];
}
