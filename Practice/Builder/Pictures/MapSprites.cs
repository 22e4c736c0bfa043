namespace Velquor.Practice.Builder;

/// <summary>The zones' maps once more, as sprites for the windows that the engine shows.</summary>
internal static class MapSprites
{
    // Pictures of a family share their pages, and these are made by themselves. The game finds a picture in any family.
    private const string Family = "ui/doku/bolge/";

    private static readonly string[] s_names = [@"Minimap\", @"ui\quest_mini_map_"];

    /// <param name="land">The files of all zones.</param>
    public static Recipe Of(IEnumerable<DataFile> land)
    {
        DataFile[] maps = [.. land.Where(file => s_names.Any(name => file.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)))];
        using var pictures = new Fingerprint();
        pictures.Add(string.Join('\n', maps.Select(map => map.Name)));
        pictures.Add(maps.Select(map => map.Content));
        return new Recipe("map sprites", () => KeptAssets.Of(packages => Array.ForEach(maps, map => packages.AddSprite(Family + SceneAssets.NameOf(map.Name), Pixmap.Read(map).ToPng(), default))))
        {
            Code = ["Practice/Builder/Pictures/MapSprites.cs", "Engine/Build", "Engine/Assets"],
            Values = pictures.ToString(),
        };
    }
}
