namespace Velquor.Content.Formats;

/// <summary>The areas of a zone in which something happens.</summary>
public sealed class GevFile
{
    private const int MaxAreas = 100_000;

    /// <summary>A rectangle of ground, its edges included, with what happens there.</summary>
    public readonly record struct Area(int Left, int Top, int Right, int Bottom, short Type);

    public List<Area> Areas { get; } = [];

    /// <summary>Reads a whole event-area file.</summary>
    public static GevFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static GevFile Load(ZUReader file)
    {
        var events = new GevFile();
        for (var n = file.ReadCount(MaxAreas, "implausible event area count "); n > 0; n--)
            events.Areas.Add(new Area(file.ReadInt32(), file.ReadInt32(), file.ReadInt32(), file.ReadInt32(), file.ReadInt16()));
        file.ExpectEof();
        return events;
    }

    /// <summary>The areas as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Areas.Count <= MaxAreas, $"{Areas.Count} event areas");
        writer.WriteInt32(Areas.Count);
        foreach (var area in Areas)
        {
            writer.WriteInt32(area.Left);
            writer.WriteInt32(area.Top);
            writer.WriteInt32(area.Right);
            writer.WriteInt32(area.Bottom);
            writer.WriteInt16(area.Type);
        }
    });
}
