namespace Velquor.Content.Formats;

/// <summary>The effects that a character always carries.</summary>
public sealed class Q7FxPlugFile
{
    private const int MaxParts = 64;
    private const int MaxExtra = 4;

    public string Name { get; set; } = "";

    public List<Q7FxPlugPart> Parts { get; } = [];

    /// <summary>Reads a whole effect plug file.</summary>
    public static Q7FxPlugFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7FxPlugFile Load(ZUReader file)
    {
        var plug = new Q7FxPlugFile { Name = file.ReadString() };
        for (var n = file.ReadCount(MaxParts, "implausible fx plug count "); n > 0; n--)
        {
            plug.Parts.Add(new Q7FxPlugPart
            {
                Name = file.ReadString(),
                FxbFile = file.ReadString(),
                JointIndex = file.ReadInt32(),
                OffsetPos = file.ReadVector3(),
                OffsetDir = file.ReadVector3(),
                Extra = ReadExtra(file),
            });
        }
        file.ExpectEof();
        return plug;
    }

    /// <summary>The effects as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Parts.Count <= MaxParts, $"{Parts.Count} effects on one character");
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteInt32(Parts.Count);
        foreach (var part in Parts)
        {
            writer.WriteString(part.Name, ZUWriter.MaxName);
            writer.WriteString(part.FxbFile);
            writer.WriteInt32(part.JointIndex);
            writer.WriteVector3(part.OffsetPos);
            writer.WriteVector3(part.OffsetDir);
            if (Parts.Count == 1)
                continue;
            // This reader looks for -1 behind a part, the game for a number that is too large to be the length of the next
            // part's name. This pair satisfies both.
            writer.WriteInt32(ZUWriter.MaxName + 1);
            writer.WriteInt32(-1);
        }
    });

    private static int[] ReadExtra(ZUReader file)
    {
        var extra = new List<int>();
        while (file.Remaining >= 4)
        {
            extra.Add(file.ReadInt32());
            if (extra[^1] == -1)
                break;
            if (extra.Count > MaxExtra)
                throw file.Error("fx plug part terminator not found");
        }
        return [.. extra];
    }
}
