/*
 * Reads and writes a body part as one run of fields, with the material inline but the texture and
 * skins only as paths, and Load and ToArray must keep to the same field order.
 */
namespace Velquor.Content.Formats;

/// <summary>A body part of a character: its material, texture and skins.</summary>
public sealed class Q7CPartFile
{
    public string Name { get; set; } = "";

    public uint Reserved { get; set; }

    /// <summary>
    /// A struct, so the getter hands out a copy: to change one value, assign a whole material, as
    /// in Material = Material with { Power = 1 }.
    /// </summary>
    public Q7Material Material { get; set; } = Q7Material.Default;

    public string TextureFile { get; set; } = "";

    public string SkinsFile { get; set; } = "";

    /// <summary>Reads a whole part file.</summary>
    public static Q7CPartFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7CPartFile Load(ZUReader file)
    {
        // Initializers run from top to bottom, which makes this the field order of the file.
        var part = new Q7CPartFile
        {
            Name = file.ReadString(),
            Reserved = file.ReadUInt32(),
            Material = Q7Material.Read(file),
            TextureFile = file.ReadString(),
            SkinsFile = file.ReadString(),
        };
        file.ExpectEof();
        return part;
    }

    /// <summary>The part as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteUInt32(Reserved);
        Material.Write(writer);
        writer.WriteString(TextureFile);
        writer.WriteString(SkinsFile);
    });
}
