namespace Velquor.Practice.Builder;

/// <summary>Textures of the game once more, as sprites: a window that the engine shows draws no others.</summary>
/// <param name="textures">They are packed at once, beside whatever else the build does until <see cref="AddTo"/>.</param>
internal sealed class TextureSprites(IEnumerable<DataFile> textures)
{
    private readonly Task<(string Address, byte[] Png)[]> _packed = Task.Run(() =>
        SideBySide.Select(textures, texture => (UiTextureAddress.Of(texture.Name).Address, Pixmap.Read(texture).ToPng())));

    public void AddTo(PackageWriter packages)
    {
        foreach (var (address, png) in _packed.GetAwaiter().GetResult())
            packages.AddSprite(address, png, default);
    }
}
