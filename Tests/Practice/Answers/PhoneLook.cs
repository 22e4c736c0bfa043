namespace Velquor.Tests.Practice;

/// <summary>What the player sees of the windows on a phone, as texts to compare.</summary>
internal static class PhoneLook
{
    public static IEnumerable<UiWindow> Windows => UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Alive);

    /// <summary>The look of each picture and text, by its window, its name and its number.</summary>
    /// <param name="windows">Where to look.</param>
    /// <param name="button">Of this only a picture that stays another one counts, as a tick.</param>
    public static Dictionary<string, string> Of(IEnumerable<UiWindow> windows, Entity? button = null)
    {
        var looks = new Dictionary<string, string>(StringComparer.Ordinal);
        var shown =
            from window in windows
            from graphic in Below<GuiGraphic>(window)
            where graphic.Running && !SilentControls.IsRestless(window.Id.Value, graphic.Entity.Name)
            select (window, graphic);
        foreach (var (window, graphic) in shown)
        {
            var isOwn = button != null && (graphic.Entity == button || graphic.Entity.IsUnder(button));
            var corner = WholeClient.Middle(graphic.Entity);
            looks[$"{window.Id.Value} {graphic.Entity.Name} {graphic.Entity.Id}"] =
                $"{(graphic as GuiImage)?.Sprite?.Name}|" + (isOwn ? "" : $"{corner.X},{corner.Y}|{(graphic as GuiText)?.Text}|{graphic.Color}");
        }
        return looks;
    }

    public static List<T> Below<T>(UiWindow window) where T : Component
    {
        var found = new List<T>();
        window.Entity.All(found);
        return found;
    }
}
