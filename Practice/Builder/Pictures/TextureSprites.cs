namespace Velquor.Practice.Builder;

/// <summary>Textures of the game once more, as sprites: a window that the engine shows draws no others.</summary>
internal static class TextureSprites
{
    public static void Add(PackageWriter packages, IEnumerable<DataFile> textures)
    {
        foreach (var texture in textures)
            packages.AddSprite(UiTextureAddress.Of(texture.Name).Address, Pixmap.Read(texture).ToPng(), default);
    }
}
