namespace Velquor.Practice.Builder;

/// <summary>The zones' maps once more, as sprites for the windows that the engine shows.</summary>
internal static class MapSprites
{
    // Pictures of a family share their pages, and these are made by themselves. The game finds a picture in any family.
    private const string Family = "ui/doku/bolge/";

    public static Recipe Of(DataFile[] maps)
    {
        using var pictures = new Fingerprint();
        pictures.Add(maps.Select(map => map.Hash));
        return new Recipe("map sprites", () => KeptAssets.Of(packages =>
        {
            packages.Package = "map_sprites";
            foreach (var (name, png) in SideBySide.Select(maps, map => (SceneAssets.NameOf(map.Name), Pixmap.Read(map).ToPng())))
                packages.AddSprite(Family + name, png, default);
        }))
        {
            Code = ["Practice/Builder/Pictures/MapSprites.cs", "Practice/Builder/Kit/Pixmap.cs", "Engine/Build", "Engine/Assets"],
            Values = pictures.ToString(),
        };
    }
}
