namespace Velquor.Practice.Builder;

/// <summary>Textures of the game once more, as sprites: a window that the engine shows draws no others.</summary>
internal static class TextureSprites
{
    /// <summary>Adds them in a package of their own, which a build leaves alone while the textures stay the same.</summary>
    public static void Add(PackageWriter packages, string folder, DataFile[] textures) => KeptPackages.Add(packages, folder, textures, "sprites", DataPacks.BootLabel, () =>
    {
        foreach (var (address, png) in SideBySide.Select(textures, texture => (UiTextureAddress.Of(texture.Name).Address, Pixmap.Read(texture).ToPng())))
            packages.AddSprite(address, png, default);
    });
}
