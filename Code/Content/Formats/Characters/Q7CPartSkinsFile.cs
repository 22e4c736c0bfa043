namespace Velquor.Content.Formats;

/// <summary>The skins of a body part, one for each level of detail.</summary>
public sealed class Q7CPartSkinsFile
{
    /// <summary>The number of levels; level 0 is the finest.</summary>
    public const int LodCount = 4;

    public string Name { get; set; } = "";

    public Q7Skin[] Skins { get; } = [new(), new(), new(), new()];

    /// <summary>Reads a whole skins file.</summary>
    public static Q7CPartSkinsFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7CPartSkinsFile Load(ZUReader file)
    {
        var skins = new Q7CPartSkinsFile { Name = file.ReadString() };
        for (var i = 0; i < LodCount; i++)
            skins.Skins[i] = Q7Skin.Read(file);
        file.ExpectEof();
        return skins;
    }

    /// <summary>Reads the first skin of a file that holds skins without a name in front.</summary>
    public static Q7Skin LoadSingle(string path) => LoadSingle(ZUReader.Open(path));

    /// <inheritdoc cref="LoadSingle(string)"/>
    public static Q7Skin LoadSingle(ZUReader file)
    {
        var skin = Q7Skin.Read(file);
        var isOneOfSeveral = Path.GetFileNameWithoutExtension(file.FileName).EndsWith("_lod", StringComparison.OrdinalIgnoreCase);
        // A few bytes more are damage; many are the next level.
        if (file.Remaining < 16 && !isOneOfSeveral)
            file.ExpectEof();
        return skin;
    }

    /// <summary>The finest skin that shows something, null when none does.</summary>
    public Q7Skin? Best() => Array.Find(Skins, skin => !skin.IsEmpty);

    /// <summary>The skins as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteString(Name, ZUWriter.MaxName);
        foreach (var skin in Skins)
            skin.Write(writer);
    });
}
