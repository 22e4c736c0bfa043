using System.Diagnostics;

namespace Velquor.View;

/// <summary>Loads single assets by their address. A bad address is logged and gives none; nothing here throws for one.</summary>
public static class ContentLoader
{
    /// <summary>The Turkish texts.</summary>
    public const string KeyLangTr = "loc/tr";

    private static bool s_EmptyLogged;

    /// <summary>Whether there is no address. The first time, the log tells who asked.</summary>
    public static bool EmptyKey(string? key)
    {
        if (!string.IsNullOrEmpty(key))
            return false;
        if (!s_EmptyLogged)
            EngineLog.Warn($"Velquor: boş içerik anahtarı istendi (yüklenmedi):\n{new StackTrace(1)}");
        s_EmptyLogged = true;
        return true;
    }

    /// <summary>Loads an asset before it returns. It stays loaded.</summary>
    public static T? Load<T>(string? key) where T : class => LoadNow<T>(key).Result;

    /// <summary>Loads an asset before it returns. The caller has to release it; the handle is not valid when there is none.</summary>
    public static AssetHandle<T> LoadNow<T>(string? key) where T : class
    {
        var handle = LoadAsync<T>(key);
        if (!handle.Valid || handle.Wait() != null)
            return handle;
        EngineLog.Warn($"Velquor: içerik yüklenemedi {key} ({handle.Error})");
        handle.Release();
        return default;
    }

    /// <summary>Starts a load, which the caller has to release; the handle is not valid when there is no such asset.</summary>
    public static AssetHandle<T> LoadAsync<T>(string? key) where T : class
    {
        if (EmptyKey(key))
            return default;
        try
        {
            return Assets.Load<T>(key!);
        }
        catch (KeyMissing e)
        {
            EngineLog.Warn($"Velquor: içerik anahtarı yok {key}: {e.Message}");
            return default;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_EmptyLogged = false;
}
