namespace Ombra;

/// <summary>Finds, loads and gives back what the catalogs list.</summary>
public static partial class Assets
{
    /// <summary>Starts a load; a second one of the same key shares its asset. Throws <see cref="KeyMissing"/> when no catalog has the key for this type.</summary>
    public static AssetHandle<T> Load<T>(string key) where T : class => throw new KeyMissing(key, typeof(T));

    /// <summary>Loads a scene beside those that stand.</summary>
    public static SceneHandle LoadScene(string key) => throw new KeyMissing(key, typeof(Scene));

    /// <summary>All entries under a key or a label.</summary>
    public static IReadOnlyList<Location> Locate(string keyOrLabel, Type? type = null) => [];

    /// <summary>Whether a load would find the key, without loading it.</summary>
    public static bool Has<T>(string key) where T : class => false;

    /// <summary>All keys that begin so.</summary>
    public static IEnumerable<string> Keys(string prefix) => [];

    /// <summary>Gives an object made at run time an address; it replaces an earlier one there.</summary>
    public static void Put(string key, EngineObject asset) { }

    /// <summary>Drops what nobody holds.</summary>
    public static void UnloadUnused() { }

    /// <summary>What the engine carries in itself; none when it has no such thing.</summary>
    public static T? BuiltIn<T>(string name) where T : class => null;
}
