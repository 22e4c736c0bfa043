namespace Ombra;

/// <summary>Stands in a stored object for another asset. "atlas#sprite" is a sprite of an atlas.</summary>
public readonly record struct AssetRef(string Key, AssetKind Kind)
{
    /// <summary>The name of the sprite when the key may be one of an atlas; none for all else.</summary>
    internal string? SpriteOf(out AssetRef atlas)
    {
        var at = Kind == AssetKind.Sprite ? Key.LastIndexOf('#') : -1;
        atlas = at < 0 ? default : new AssetRef(Key[..at], AssetKind.Atlas);
        return at < 0 ? null : Key[(at + 1)..];
    }
}
