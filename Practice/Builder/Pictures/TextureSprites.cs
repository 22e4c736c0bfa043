using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Textures of the game once more, as sprites: a window that the engine shows draws no others.</summary>
internal static class TextureSprites
{
    // Most are icons of items and skills, and a player has some of them.
    private const int PageSize = 512;

    /// <summary>Adds them in a package of their own, which a build leaves alone while the textures stay the same.</summary>
    public static void Add(PackageWriter packages, string folder, DataFile[] textures) => KeptPackages.Add(packages, folder, textures, "sprites", DataPacks.BootLabel, () =>
    {
        packages.PageSize = PageSize;
        foreach (var (name, texture, png) in SideBySide.Select(textures, Pack))
        {
            var address = UiTextureAddress.Of(name).Address;
            if (png == null)
                packages.AddSprite(address, DataPacks.AddressOf(name), texture.Width, texture.Height);
            else
                packages.AddSprite(address, png);
        }
    });

    // A large texture is shown itself, unless it is in blocks, which the graphics card may read a little otherwise.
    private static (string, Q7TextureFile, byte[]?) Pack(DataFile file)
    {
        var texture = Q7TextureFile.Load(new ZUReader(file.Content, file.Name));
        var isShared = DataPacks.IsShared(texture.Width, texture.Height) && texture.Format == D3DFormat.A8R8G8B8 && texture.MipCount == 1;
        return (file.Name, texture, isShared ? null : Pixmap.Read(file).ToPng());
    }
}
