namespace Velquor.View;

/// <summary>Gives out sprites by the name of their atlas and their own. Each is looked up once, and a missing one stays missing.</summary>
public static class UiAtlasBinder
{
    public const string AtlasPrefix = "ui/atlas/";

    private static readonly Dictionary<string, AssetHandle<Atlas>> s_Atlases = new(StringComparer.Ordinal);
    private static readonly Dictionary<(string Atlas, string Name), Sprite?> s_Sprites = [];

    /// <summary>Hands over a sprite, or null when the atlas has none of the name; at once when that is known.</summary>
    public static void AtlasSprite(string atlas, string name, Action<Sprite?> callback)
    {
        (string, string) key = (atlas, name);
        if (s_Sprites.TryGetValue(key, out var known) && known is not { Alive: false })
        {
            callback(known);
            return;
        }
        WithAtlas(atlas, loaded => callback(s_Sprites[key] = loaded?.Get(name)));
    }

    /// <summary>Hands over an atlas, or null when it cannot be loaded; at once when it is there.</summary>
    public static void WithAtlas(string tag, Action<Atlas?> callback)
    {
        var address = AtlasPrefix + tag;
        try
        {
            // The atlases are kept: the windows need them all the time.
            if (!s_Atlases.TryGetValue(tag, out var load) || !load.Valid)
                s_Atlases[tag] = load = Assets.Load<Atlas>(address);
            load.Completed(done =>
            {
                if (!done.Ok)
                    Log.warn("UiAtlasBinder: atlas yüklenemedi {}", tag);
                callback(done.Result);
            });
        }
        catch (KeyMissing e)
        {
            Log.warn("UiAtlasBinder: {} — {}", tag, e.Message);
            callback(null);
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Atlases.Clear();
        s_Sprites.Clear();
    }
}
