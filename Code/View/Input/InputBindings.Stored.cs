namespace Velquor.View;

// The player's keys in his settings.
public static partial class InputBindings
{
    /// <summary>The player's changes as text.</summary>
    public static string ToJson(InputAdapter adapter) => adapter.Asset.OverridesToJson();

    /// <summary>Takes changes from a text. One that holds none leaves the usual keys.</summary>
    public static void FromJson(InputAdapter adapter, string? json)
    {
        adapter.Asset.ClearOverrides();
        if (string.IsNullOrEmpty(json))
            return;
        try
        {
            adapter.Asset.LoadOverrides(json);
        }
        catch (FormatException e)
        {
            EngineLog.Warn("Velquor: girdi eşlemesi okunamadı (varsayılan): " + e.Message);
        }
    }

    /// <summary>Takes the player's keys from the settings.</summary>
    public static void LoadFromSettings(InputAdapter adapter)
    {
        VelquorSettings.EnsureLoaded();
        FromJson(adapter, VelquorSettings.Current.inputBindings);
        if (FindConflicts(adapter.Asset) is { Count: > 0 } conflicts)
            EngineLog.Warn("Velquor: girdi eşlemesinde çakışma: " + string.Join("; ", conflicts));
    }

    /// <summary>Keeps the player's keys in the settings.</summary>
    public static void SaveToSettings(InputAdapter adapter)
    {
        VelquorSettings.EnsureLoaded();
        VelquorSettings.Current.inputBindings = ToJson(adapter);
        VelquorSettings.Save();
    }
}
