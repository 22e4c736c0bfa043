using System.Collections;

namespace Velquor.View;

// The keys: the inventory gets another one, in the game too, and loses it again.
internal sealed partial class SettingsPanelTour
{
    private const string InvAction = "Window/Inventory", KeyJ = "<Keyboard>/j", KeyK = "<Keyboard>/k";

    private IEnumerator TryKeys()
    {
        _panel.SelectTab(VelquorSettingsPanel.TabIndex("keys"));
        if (_panel.Keys is not { Adapter: not null } page)
        {
            Check("tuş eşleme: eylem haritası", false, "bağdaştırıcı yok"); // there are no actions
            yield break;
        }
        var usual = page.EffectivePath(InvAction);
        var conflicts = page.ApplyBinding(InvAction, KeyJ);
        yield return Wait.Frames(2);
        Check("I → J: etkin yol", Has(KeyJ), page.EffectivePath(InvAction)); // the key in effect
        Check("I → J: çakışma yok", conflicts.Count == 0, conflicts.FirstOrDefault()?.ToString()); // no conflict
        Check("I → J: settings.json inputBindings", IsKept());
        if (InputHost.UsingActions && ReferenceEquals(page.Adapter, InputHost.Adapter))
            yield return TryInGame();
        else
            Skip("oyun içi tuş sınaması atlandı (eylem haritası yüklenemedi: InputHost.UsingActions false)"); // the game does not use the actions

        page.Revert(InvAction);
        yield return Wait.Frames(2);
        Check("varsayılana dönüş: I", Has(usual), page.EffectivePath(InvAction)); // the usual key is back
        Check("varsayılana dönüş: settings.json'da J yok", !IsKept());

        conflicts = page.ApplyBinding(InvAction, KeyK);
        yield return Wait.Frames(2);
        Check("I → K: çakışma uyarısı", conflicts.Count > 0 && page.HasConflict, conflicts.FirstOrDefault()?.ToString()); // a conflict is told
        page.ResolveConflict("undo");
        yield return Wait.Frames(2);
        Check("çakışma 'geri al': I", Has(usual) && !page.HasConflict); // and undone

        bool Has(string? path) => string.Equals(page.EffectivePath(InvAction), path, StringComparison.OrdinalIgnoreCase);
    }

    private static bool IsKept() => VelquorSettingsPanel.SettingsFileText().Contains(KeyJ, StringComparison.OrdinalIgnoreCase);

    private IEnumerator TryInGame()
    {
        yield return Strike(Key.J);
        Check("oyunda J = envanter kodu", _inventoryKeyHeld); // J is the inventory's key in the game
        yield return Strike(Key.I);
        Check("oyunda I artık envanter değil", !_inventoryKeyHeld); // I no longer is
    }

    // Whether the game saw the inventory's key held during the last strike.
    private bool _inventoryKeyHeld;

    private IEnumerator Strike(Key key)
    {
        Press(key);
        yield return Wait.Frames(3);
        _inventoryKeyHeld = CGameProcedure.s_pLocalInput?.IsKeyDown(DInput.DIK_I) == true;
        Release();
        yield return Wait.Frames(3);
    }
}
