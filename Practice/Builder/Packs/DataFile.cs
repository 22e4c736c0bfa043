using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>A file of the game's data, under the path by which the game asks for it.</summary>
internal sealed class DataFile
{
    private readonly Lazy<byte[]> _hash;
    private readonly byte[]? _content;
    private readonly Func<byte[]>? _read;
    private readonly WeakReference<byte[]?> _lately = new(null);

    public DataFile(string name, byte[] content)
    {
        Name = name;
        Length = content.Length;
        _content = content;
        _hash = new(() => SHA256.HashData([.. SHA256.HashData(Encoding.UTF8.GetBytes(name)), .. SHA256.HashData(content)]));
    }

    /// <summary>One that is kept, and read when somebody wants its content.</summary>
    public DataFile(string name, int length, byte[] hash, (string Entry, long Start) place, Func<byte[]> read)
    {
        Name = name;
        Length = length;
        _hash = new(hash);
        Place = place;
        _read = read;
    }

    public string Name { get; }

    /// <summary>Where the cache of recipes keeps it, if it does.</summary>
    public (string Entry, long Start)? Place { get; set; }

    public int Length { get; }

    /// <summary>Changes with the name and the content.</summary>
    public byte[] Hash => _hash.Value;

    /// <summary>That of a kept file is read again when nobody has held on to it: all of them together would fill the memory of a small machine.</summary>
    public byte[] Content
    {
        get
        {
            if (_content != null)
                return _content;
            lock (_lately)
            {
                if (!_lately.TryGetTarget(out var content))
                    _lately.SetTarget(content = _read!());
                return content;
            }
        }
    }

    public void Deconstruct(out string name, out byte[] content) => (name, content) = (Name, Content);
}
