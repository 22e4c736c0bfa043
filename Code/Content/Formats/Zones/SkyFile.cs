namespace Velquor.Content.Formats;

/// <summary>The sky of a zone: its pictures, and how it changes over the day.</summary>
public sealed class SkyFile
{
    private const int CloudCount = 6;
    private const int MaxChanges = 10_000;
    private const int MaxTail = 16;

    /// <summary>What changes.</summary>
    public enum ChangeType
    {
        SkyColor = 0,
        FogColor = 1,
        StarCount = 2,
        MoonPhase = 3,
        SunColor = 4,
        GlowColor = 5,
        FlareColor = 6,
        Cloud1Color = 7,
        Cloud2Color = 8,
        CloudTex = 9,
        Light0Color = 10,
        Light1Color = 11,
        Light2Color = 12,
    }

    /// <summary>A change that begins at a second of the day and takes <c>HowLong</c> real seconds.</summary>
    public readonly record struct DayChange(string Name, int Type, uint When, uint P1, uint P2, float HowLong)
    {
        /// <summary>The first parameter as a colour with alpha, red, green and blue from the top.</summary>
        public uint P1Color => Argb(P1);

        /// <summary>The second parameter as such a colour.</summary>
        public uint P2Color => Argb(P2);
    }

    public string Sun { get; set; } = "";

    public string SunGlow { get; set; } = "";

    public string SunFlare { get; set; } = "";

    public string[] Clouds { get; } = ["", "", "", "", "", ""];

    public string Moon { get; set; } = "";

    /// <summary>The changes of a day in their order.</summary>
    public List<DayChange> Changes { get; private set; } = [];

    /// <summary>Reads a whole sky file.</summary>
    public static SkyFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static SkyFile Load(ZUReader file)
    {
        var sky = new SkyFile { Sun = file.ReadString(), SunGlow = file.ReadString(), SunFlare = file.ReadString() };
        for (var i = 0; i < CloudCount; i++)
            sky.Clouds[i] = file.ReadString();
        sky.Moon = file.ReadString();
        for (var n = file.ReadCount(MaxChanges, "implausible day change count "); n > 0; n--)
        {
            sky.Changes.Add(new DayChange(
                file.ReadString(), file.ReadInt32(), file.ReadUInt32(), file.ReadUInt32(), file.ReadUInt32(), file.ReadSingle()));
        }
        if (file.Remaining > MaxTail)
            file.ExpectEof();
        sky.Changes = [.. sky.Changes.OrderBy(change => change.When)];
        return sky;
    }

    /// <summary>Swaps red and blue of a colour.</summary>
    public static uint Argb(uint colour) => colour & 0xFF00FF00 | (colour & 0xFF) << 16 | colour >> 16 & 0xFF;

    /// <summary>The sky as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Changes.Count <= MaxChanges, $"{Changes.Count} changes of the sky");
        writer.WriteString(Sun);
        writer.WriteString(SunGlow);
        writer.WriteString(SunFlare);
        foreach (var cloud in Clouds)
            writer.WriteString(cloud);
        writer.WriteString(Moon);
        writer.WriteInt32(Changes.Count);
        foreach (var change in Changes)
        {
            writer.WriteString(change.Name);
            writer.WriteInt32(change.Type);
            writer.WriteUInt32(change.When);
            writer.WriteUInt32(change.P1);
            writer.WriteUInt32(change.P2);
            writer.WriteSingle(change.HowLong);
        }
    });
}
