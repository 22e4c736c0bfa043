using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>A file of the game's data, under the path by which the game asks for it.</summary>
internal sealed class DataFile
{
    private readonly Lazy<byte[]> _content, _hash;

    public DataFile(string name, byte[] content)
    {
        Name = name;
        Length = content.Length;
        _content = new(content);
        _hash = new(() => SHA256.HashData([.. SHA256.HashData(Encoding.UTF8.GetBytes(name)), .. SHA256.HashData(content)]));
    }

    /// <summary>One that is kept, and read when somebody wants its content.</summary>
    public DataFile(string name, int length, byte[] hash, (string Entry, long Start) place, Func<byte[]> read)
    {
        Name = name;
        Length = length;
        _hash = new(hash);
        Place = place;
        _content = new(read);
    }

    public string Name { get; }

    /// <summary>Where the cache of recipes keeps it, if it does.</summary>
    public (string Entry, long Start)? Place { get; set; }

    public int Length { get; }

    /// <summary>Changes with the name and the content.</summary>
    public byte[] Hash => _hash.Value;

    public byte[] Content => _content.Value;

    public void Deconstruct(out string name, out byte[] content) => (name, content) = (Name, Content);
}
