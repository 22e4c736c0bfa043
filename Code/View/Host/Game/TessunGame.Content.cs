namespace Velquor.View;

// What the host itself takes from the content, and what it does when that is damaged.
public sealed partial class TessunGame
{
    /// <summary>The address of the window's icon, a PNG file.</summary>
    public const string IconKey = "app/icon";

    private bool _isDamageTold;

    private static void ShowIcon()
    {
        if (Assets.Has<DataAsset>(IconKey) && ContentLoader.Load<DataAsset>(IconKey) is { } icon)
            AppWindow.SetIcon(icon.Bytes.Span);
    }

    // On a screen that needs no content: the game's own windows may be just what is damaged.
    private void TellOfDamage()
    {
        if (_isDamageTold || Assets.Damage is not { } damage)
            return;
        _isDamageTold = true;
        var advice = damage.IsFetched
            ? Q7Lang.L("Please start the game again: it then fetches the file anew.", "Lütfen oyunu yeniden başlat: dosya yeniden indirilir.")
            : Q7Lang.L("Please install the game again.", "Lütfen oyunu yeniden kur.");
        ContentUpdateScreen.ShowError(
            Q7Lang.FromGame(Q7Lang.L("A file of the game is damaged", "Oyunun bir dosyası bozuk")),
            Path.GetFileName(damage.Package) + "\n" + Q7Lang.FromGame(advice));
    }
}
