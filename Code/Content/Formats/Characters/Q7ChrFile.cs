namespace Velquor.Content.Formats;

/// <summary>A character: the files of its skeleton, body parts, plugs, animations and effects.</summary>
public sealed class Q7ChrFile : Q7TransformData
{
    private const int MaxFiles = 64;

    public string CollisionMesh { get; set; } = "";

    public string ClimbMesh { get; set; } = "";

    public string JointFile { get; set; } = "";

    public List<string> PartFiles { get; } = [];

    public List<string> PlugFiles { get; } = [];

    public string AnimFile { get; set; } = "";

    /// <summary>The first joints of the lower and the upper body, which can play animations of their own.</summary>
    public int[] JointPartStarts { get; private set; } = new int[2];

    /// <summary>The last joints of the lower and the upper body.</summary>
    public int[] JointPartEnds { get; private set; } = new int[2];

    public string FxPlugFile { get; set; } = "";

    /// <summary>A skin that only some files name and the game does not read.</summary>
    public string CollisionSkinFile { get; set; } = "";

    /// <summary>Bytes behind the last field.</summary>
    public int TrailingBytes { get; private set; }

    /// <summary>Reads a whole character file, whose last fields may be missing.</summary>
    public static Q7ChrFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7ChrFile Load(ZUReader file)
    {
        var chr = new Q7ChrFile();
        chr.ReadTransform(file);
        chr.CollisionMesh = file.ReadString();
        chr.ClimbMesh = file.ReadString();
        chr.JointFile = file.ReadString();
        for (var n = file.ReadCount(MaxFiles, "implausible part count "); n > 0; n--)
            chr.PartFiles.Add(file.ReadString());
        for (var n = file.ReadCount(MaxFiles, "implausible plug count "); n > 0; n--)
            chr.PlugFiles.Add(file.ReadString());

        if (file.Remaining < 4)
            return chr;
        chr.AnimFile = file.ReadString();
        if (file.Remaining >= 16)
        {
            chr.JointPartStarts = file.ReadInt32s(2);
            chr.JointPartEnds = file.ReadInt32s(2);
        }
        if (file.Remaining >= 4)
            chr.FxPlugFile = file.ReadString();
        if (file.Remaining >= 4)
            chr.CollisionSkinFile = file.ReadString();
        chr.TrailingBytes = file.Remaining;
        return chr;
    }

    /// <summary>The character as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(PartFiles.Count <= MaxFiles && PlugFiles.Count <= MaxFiles, $"{PartFiles.Count} parts and {PlugFiles.Count} plugs");
        WriteTransform(writer);
        writer.WriteString(CollisionMesh);
        writer.WriteString(ClimbMesh);
        writer.WriteString(JointFile);
        writer.WriteInt32(PartFiles.Count);
        PartFiles.ForEach(file => writer.WriteString(file));
        writer.WriteInt32(PlugFiles.Count);
        PlugFiles.ForEach(file => writer.WriteString(file));
        writer.WriteString(AnimFile);
        writer.WriteArray<int>(JointPartStarts);
        writer.WriteArray<int>(JointPartEnds);
        writer.WriteString(FxPlugFile);
        if (CollisionSkinFile.Length > 0)
            writer.WriteString(CollisionSkinFile);
    });
}
