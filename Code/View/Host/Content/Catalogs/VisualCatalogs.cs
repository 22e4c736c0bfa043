namespace Velquor.View;

/// <summary>Loads the catalogs that tell which of the engine's assets stand for which of the game's files and numbers.</summary>
public static partial class VisualCatalogs
{
    /// <summary>Whether the installed content has an asset of this type under an address.</summary>
    public static bool HasKey<T>(string key) where T : class
    {
        try
        {
            if (Assets.Catalogs.Count == 0)
                Assets.Init();
            return Assets.Has<T>(key);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"Velquor: {key}: {e.Message}");
            return false;
        }
    }

    /// <summary>Loads a catalog; null when the content has none.</summary>
    public static T? Load<T>(string key) where T : class => HasKey<T>(key) ? ContentLoader.Load<T>(key) : null;
}
