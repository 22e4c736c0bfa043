/*
 * Builds a table package in memory: a header with format, content version and language, then the
 * tables in the order they were added. Add checks each table and queues it beside its encoded
 * name; ToArray writes the queue and leaves it as it is, so more tables can follow and the file be
 * built again.
 */
using System.Text;

namespace Velquor.Content;

/// <summary>Writes the file that <see cref="TablePackage"/> reads.</summary>
public sealed class TablePackageWriter(long contentVersion, string lang)
{
    private readonly List<(byte[] Name, byte[] Table)> _tables = [];
    private readonly HashSet<string> _names = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Appends a table under its logical name, which must be new (case ignored).</summary>
    public void Add(string name, byte[] table)
    {
        ArgumentException.ThrowIfNullOrEmpty(name);
        var bytes = Encoding.UTF8.GetBytes(name);
        // Counts UTF-8 bytes, not characters, since ToArray writes this length as a ushort.
        if (bytes.Length > ushort.MaxValue)
            throw new ArgumentException("The name is too long.", nameof(name));
        if (_tables.Count == TablePackage.MaxTables)
            throw new InvalidOperationException("A package holds no more tables.");
        if (!_names.Add(name))
            throw new ArgumentException($"The package already holds the table {name}.", nameof(name));
        _tables.Add((bytes, table));
    }

    /// <summary>The whole file.</summary>
    public byte[] ToArray()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Encoding.ASCII.GetBytes(TablePackage.Magic));
        writer.Write(TablePackage.Format);
        writer.Write(contentVersion);
        var code = Encoding.ASCII.GetBytes(lang);
        // One byte holds the length, so a code of more than 255 bytes throws an OverflowException
        // instead of being cut.
        writer.Write(checked((byte)code.Length));
        writer.Write(code);
        writer.Write(_tables.Count);
        foreach (var (name, table) in _tables)
        {
            writer.Write((ushort)name.Length);
            writer.Write(name);
            writer.Write(table.Length);
            writer.Write(table);
        }
        writer.Flush();
        return file.ToArray();
    }
}
