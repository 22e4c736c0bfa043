/*
 * Turns the flags of a zone from bytes into objects and back: a version, a count and that many
 * records. Load fills the list, which callers may change, and ToArray writes the list out again.
 * Both go through the fields in the same order, so a change to one needs the same change in the
 * other. No zone header stands in front, and no mask is set here.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The flags that fly in a zone.</summary>
public sealed class FlagFile
{
    private const int MaxFlags = 10_000;
    /// <summary>
    /// ToArray takes names of at most 83 characters, because one byte of the field is kept for a
    /// closing zero.
    /// </summary>
    private const int NameBytes = 84;

    /// <summary>A flag. What some of its values mean is not known.</summary>
    public sealed class Flag
    {
        public string Name { get; set; } = "";

        public Vector3 Position { get; set; }

        public Vector3 UnknownA { get; set; }

        public float P0 { get; set; }

        public float Width { get; set; }

        public float Height { get; set; }

        public float P3 { get; set; }

        public Vector2 UnknownB { get; set; }

        public int UnknownC { get; set; }

        public string TexturePath { get; set; } = "";

        public int UnknownD { get; set; }

        /// <summary>The name of the texture without its folders, null when the flag has none.</summary>
        public string? TextureFile => TexturePath.Length == 0 ? null : LegacyPath.FileName(TexturePath);
    }

    public int Version { get; set; }

    public List<Flag> Flags { get; } = [];

    /// <summary>Reads a whole flag file.</summary>
    public static FlagFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static FlagFile Load(ZUReader file)
    {
        var flags = new FlagFile { Version = file.ReadInt32() };
        // The count is read once, before the loop. A negative one is refused like one above
        // MaxFlags, and 0 gives an empty list.
        for (var n = file.ReadCount(MaxFlags, "implausible flag count "); n > 0; n--)
        {
            // The initialiser runs from top to bottom, so the order of these lines is the order in
            // the file. A record takes 144 bytes and the texture path: with a path of 10
            // characters, 154.
            flags.Flags.Add(new Flag
            {
                Name = file.ReadFixedString(NameBytes),
                Position = file.ReadVector3(),
                UnknownA = file.ReadVector3(),
                P0 = file.ReadSingle(),
                Width = file.ReadSingle(),
                Height = file.ReadSingle(),
                P3 = file.ReadSingle(),
                UnknownB = file.ReadVector2(),
                UnknownC = file.ReadInt32(),
                TexturePath = file.ReadString(),
                UnknownD = file.ReadInt32(),
            });
        }
        // Bytes left over mean that the count or the record layout did not fit, so the file is
        // refused.
        file.ExpectEof();
        return flags;
    }

    /// <summary>The flags as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Flags.Count <= MaxFlags, $"{Flags.Count} flags");
        writer.WriteInt32(Version);
        writer.WriteInt32(Flags.Count);
        foreach (var flag in Flags)
        {
            writer.WriteFixedString(flag.Name, NameBytes);
            writer.WriteVector3(flag.Position);
            writer.WriteVector3(flag.UnknownA);
            writer.WriteSingle(flag.P0);
            writer.WriteSingle(flag.Width);
            writer.WriteSingle(flag.Height);
            writer.WriteSingle(flag.P3);
            writer.WriteVector2(flag.UnknownB);
            writer.WriteInt32(flag.UnknownC);
            writer.WriteString(flag.TexturePath);
            writer.WriteInt32(flag.UnknownD);
        }
    });
}
