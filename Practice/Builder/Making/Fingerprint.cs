using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>A hash of all that something is made from.</summary>
internal sealed class Fingerprint : IDisposable
{
    private readonly IncrementalHash _hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

    public void Add(string text) => Add(Encoding.UTF8.GetBytes(text));

    public void Add(IEnumerable<byte[]> pieces)
    {
        foreach (var piece in pieces)
            Add(piece);
    }

    /// <summary>Adds a file, or all files below a folder. Where the file or folder itself lies does not count.</summary>
    public void AddSource(string place)
    {
        Add(Path.GetFileName(Path.TrimEndingDirectorySeparator(place)));
        if (File.Exists(place))
            Add(File.ReadAllBytes(place));
        foreach (var file in ContentSources.FilesBelow(place, "*"))
        {
            Add(Path.GetRelativePath(place, file));
            Add(File.ReadAllBytes(file));
        }
    }

    public override string ToString() => Convert.ToHexStringLower(_hash.GetCurrentHash());

    public void Dispose() => _hash.Dispose();

    // With its length, so that no two lists of pieces run together to the same bytes.
    private void Add(byte[] piece)
    {
        _hash.AppendData(BitConverter.GetBytes(piece.Length));
        _hash.AppendData(piece);
    }
}
