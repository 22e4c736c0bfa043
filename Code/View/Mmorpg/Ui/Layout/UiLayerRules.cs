namespace Velquor.View;

/// <summary>Tells the windows that hang on something in the world from those that stand on the screen.</summary>
public static class UiLayerRules
{
    /// <summary>The layer key of what hangs in the world: behind all windows.</summary>
    public const int WorldKey = -1;

    public static bool IsWorldAnchored(CQ7UIBase? ui) =>
        ui is COffline2622QuestMarks or CUIMerchantItemDisplay || ui?.GetType() == typeof(CQ7UIBase) && ui.GetWidth() <= 1 && ui.GetHeight() <= 1;
}
