/*
 * Builds textures in two steps: Decode parses and measures without touching the card, and Finish
 * creates the texture and uploads it through Fill. Finish belongs on the main thread, which Upload
 * checks for. Both Finish methods unpack the very tuple that Decode boxed, so its shape must
 * change in all three places.
 */
namespace Ombra;

/// <summary>Makes textures and arrays of them from packages.</summary>
internal sealed class TextureReader : IAssetReader<Texture>, IAssetReader<TextureArray>
{
    public object Decode(AssetBlob blob)
    {
        var stored = StoredTexture.Read(blob.Bytes);
        return (stored, stored.FindFilled(), blob);
    }

    Texture IAssetReader<Texture>.Finish(object decoded)
    {
        var (stored, filled, _) = ((StoredTexture, RectF, AssetBlob))decoded;
        return Fill(new Texture(stored.Width, stored.Height, stored.Format, stored.Mips) { Filled = filled }, stored);
    }

    TextureArray IAssetReader<TextureArray>.Finish(object decoded)
    {
        var (stored, _, blob) = ((StoredTexture, RectF, AssetBlob))decoded;
        var array = new TextureArray(stored.Width, stored.Height, Math.Max(1, stored.Layers), stored.Format, stored.Mips);
        // Set before Fill, because the first upload makes room on the card and leaves out hidden
        // levels only when Again is there.
        array.Again = blob.Again(again => Fill(array, StoredTexture.Read(again.Bytes)));
        return Fill(array, stored);
    }

    private static T Fill<T>(T texture, StoredTexture stored) where T : Texture
    {
        texture.Wrap = stored.Wrap;
        texture.Filter = stored.Filter;
        texture.TopFirst = stored.TopFirst;
        // Must precede the uploads too, since the group's limit decides which levels are hidden.
        texture.Group = stored.Group;
        var left = stored.Levels.Span;
        for (var layer = 0; layer < Math.Max(1, stored.Layers); layer++)
        {
            for (var level = 0; level < stored.Mips; level++)
            {
                var length = stored.LevelBytes(level);
                texture.Upload(left[..length], level, layer);
                // Moves on even when Upload skips a hidden level, or the next one would read the
                // wrong bytes.
                left = left[length..];
            }
        }
        texture.Finish(true);
        return texture;
    }
}
