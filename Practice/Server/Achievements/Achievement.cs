namespace Velquor.Practice.Server;

/// <summary>An achievement of the realm: what the client's table says of it, and what it takes.</summary>
/// <param name="Title">The title that it gives, 0 for none.</param>
/// <param name="Item">The item that it gives, 0 for none.</param>
/// <param name="Zone">The zone where it counts, 0 for all.</param>
/// <param name="Seconds">The time that it allows, 0 for one that counts by itself.</param>
internal sealed record Achievement(
    ushort Id, ushort Title, int Points, uint Item, ushort ItemCount, int Zone, int Section, ushort Seconds, Achievement.Task Needs)
{
    /// <summary>Reads them from the table that the client has too, and what they take from "achievements.json".</summary>
    public static Dictionary<ushort, Achievement> Read(string folder)
    {
        var needs = JsonFile.Read<Dictionary<ushort, Task>>(Path.Combine(folder, "achievements.json"));
        return TableFile.Read(Path.Combine(folder, "ACHIEVE_main.csv")).Select(row => new Achievement(
            (ushort)row["dwID"], (ushort)row["sTitleID"], row["sPoint"], (uint)row["dwItemNum"], (ushort)Math.Max(1, row["iCount"]), row["byZone"],
            row["bySection"], (ushort)row["sReqTime"], needs[(ushort)row["dwID"]])).ToDictionary(achievement => achievement.Id);
    }

    /// <param name="Monster">The only kind of monster that counts, 0 for all.</param>
    internal sealed record Task(Deed Deed, ushort Count, int Monster);
}
