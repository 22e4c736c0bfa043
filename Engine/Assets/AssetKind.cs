namespace Ombra;

/// <summary>What an entry of a catalog is. One key may have an asset of each kind; the numbers are stored.</summary>
public enum AssetKind : byte
{
    Bytes = 1, Record = 2, Template = 3, Scene = 4, Texture = 5, TextureArray = 6,
    Sprite = 7, Atlas = 8, Material = 9, Mesh = 10, Sound = 11,
}

internal static class AssetKinds
{
    /// <summary>The kind under which an asset of this class is stored; none when no file holds such a thing.</summary>
    internal static AssetKind? Of(Type type)
    {
        if (type == typeof(DataAsset))
            return AssetKind.Bytes;
        if (type == typeof(Template))
            return AssetKind.Template;
        if (type == typeof(Scene))
            return AssetKind.Scene;
        if (type == typeof(Texture))
            return AssetKind.Texture;
        if (type == typeof(TextureArray))
            return AssetKind.TextureArray;
        if (type == typeof(Sprite))
            return AssetKind.Sprite;
        if (type == typeof(Atlas))
            return AssetKind.Atlas;
        if (type == typeof(Material))
            return AssetKind.Material;
        if (type == typeof(Mesh))
            return AssetKind.Mesh;
        if (type == typeof(SoundClip))
            return AssetKind.Sound;
        return type.IsAssignableTo(typeof(Record)) ? AssetKind.Record : null;
    }

    internal static Type Class(this AssetKind kind) => kind switch
    {
        AssetKind.Bytes => typeof(DataAsset),
        AssetKind.Record => typeof(Record),
        AssetKind.Template => typeof(Template),
        AssetKind.Scene => typeof(Scene),
        AssetKind.Texture => typeof(Texture),
        AssetKind.TextureArray => typeof(TextureArray),
        AssetKind.Sprite => typeof(Sprite),
        AssetKind.Atlas => typeof(Atlas),
        AssetKind.Material => typeof(Material),
        AssetKind.Mesh => typeof(Mesh),
        AssetKind.Sound => typeof(SoundClip),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };
}
