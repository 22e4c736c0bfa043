namespace Ombra;

/// <summary>Makes textures and arrays of them from packages.</summary>
internal sealed class TextureReader : IAssetReader<Texture>, IAssetReader<TextureArray>
{
    public object Decode(AssetBlob blob)
    {
        var stored = StoredTexture.Read(blob.Bytes);
        return (stored, stored.FindFilled());
    }

    Texture IAssetReader<Texture>.Finish(object decoded)
    {
        var (stored, filled) = ((StoredTexture, RectF))decoded;
        return Fill(new Texture(stored.Width, stored.Height, stored.Format, stored.Mips) { Filled = filled }, stored, 1);
    }

    TextureArray IAssetReader<TextureArray>.Finish(object decoded)
    {
        var (stored, _) = ((StoredTexture, RectF))decoded;
        var layers = Math.Max(1, stored.Layers);
        return Fill(new TextureArray(stored.Width, stored.Height, layers, stored.Format, stored.Mips), stored, layers);
    }

    private static T Fill<T>(T texture, StoredTexture stored, int layers) where T : Texture
    {
        texture.Wrap = stored.Wrap;
        texture.Filter = stored.Filter;
        texture.TopFirst = stored.TopFirst;
        texture.Group = stored.Group;
        var left = stored.Levels.Span;
        for (var layer = 0; layer < layers; layer++)
        {
            for (var level = 0; level < stored.Mips; level++)
            {
                var length = stored.LevelBytes(level);
                texture.Upload(left[..length], level, layer);
                left = left[length..];
            }
        }
        texture.Finish(true);
        return texture;
    }
}
