namespace Velquor.View;

/// <summary>The keys on the settings panel. What the player changes is saved at once; two actions with one key are told, and can be parted.</summary>
public sealed partial class KeyBindingPage : Component
{
    private const int LongAgo = -10;

    // The letters of a key, which are smaller when its name is wider than this.
    private const int KeySize = 24, KeyWidth = 156;

    private readonly List<Row> _rows = [];
    private InputAdapter? _ad;
    private bool _ownAd;

    /// <summary>Whether a row waits for its new key.</summary>
    public bool Listening => _op != null;

    /// <summary>The action that waits for its new key, null for none.</summary>
    public string? ListeningAction => _listening;

    /// <summary>Whether the player is asked about a key that two actions have.</summary>
    public bool HasConflict => _conflictBar is { Active: true };

    public InputAdapter? Adapter => _ad;

    /// <summary>Has every row show its present key.</summary>
    public void Refresh()
    {
        foreach (var row in _rows)
        {
            row.Name.Text = ActionName(row.Action);
            ShowKey(row);
            row.Change.Interactable = !Listening && _ad != null;
            row.Default.Interactable = !Listening && IsOverridden(row.Action);
        }
        _status.Text = _ad == null ? VelquorSettingsPanel.T("Action map could not be loaded — key binding is unavailable.", "Eylem haritası yüklenemedi — tuş eşleme kullanılamıyor.")
            : InputHost.UsingActions ? VelquorSettingsPanel.T("Click Change, then press the new key.", "Değiştir'e tıklayın, sonra yeni tuşa basın.")
            : VelquorSettingsPanel.T("Action map path is off: changes are saved and apply at the next start.", "Eylem haritası yolu kapalı: değişiklik kaydedilir, bir sonraki açılışta etkin olur.");
        ShowConflict();
    }

    /// <summary>The input action of a name, null when there is none.</summary>
    public InputAction? ActionOf(string action) => _ad?.Asset.Find(action);

    /// <summary>The key that an action has, empty when the player took it away; null when it can have none.</summary>
    public string? EffectivePath(string action) => BindingOf(action)?.EffectivePath;

    /// <summary>The same without the player's changes.</summary>
    public string? DefaultPath(string action) => BindingOf(action)?.Path;

    /// <summary>Whether the player changed the key of an action.</summary>
    public bool IsOverridden(string action) => ActionOf(action) is { } found && InputAdapter.HasOverride(found);

    /// <summary>What the player reads for the key of an action.</summary>
    public string KeyText(string action) => EffectivePath(action) switch
    {
        null => "—",
        var path => (path.Length > 0 ? InputBindings.Display(path) : VelquorSettingsPanel.T("(none)", "(yok)")) + (IsOverridden(action) ? " *" : ""),
    };

    /// <summary>Escape gives up waiting for a key, or undoes a change that led to a conflict. False when there is nothing to end.</summary>
    public bool Escape()
    {
        if (Listening)
        {
            CancelRebind();
            return true;
        }
        // The same press has already ended the waiting.
        return Clock.Frame - _endedFrame <= 1 || ResolveConflict("undo");
    }

    public void OnPanelClosed()
    {
        CancelRebind();
        TakeBackConflict();
    }

    protected override void OnDestroy()
    {
        CancelRebind();
        if (_ownAd)
            _ad?.Dispose();
    }

    private void ShowKey(Row row)
    {
        var waits = row.Action == _listening;
        // What the player is asked for takes the place of the buttons.
        row.Change.Entity.Active = row.Default.Entity.Active = !waits;
        SettingsUi.Stretch(row.Key.Entity, 0, 0, waits ? 1 : 0.36f, 1);
        row.Key.Text = waits
            ? VelquorSettingsPanel.T("Press a key… (Esc: cancel)", "Bir tuşa basın… (Esc: iptal)")
            : KeyText(row.Action);
        row.Key.Size = KeySize;
        if (!waits && row.Key.PreferredWidth > KeyWidth)
            row.Key.Size = (int)(KeySize * KeyWidth / row.Key.PreferredWidth);
    }

    private Binding? BindingOf(string action) =>
        ActionOf(action) is { } found && InputBindings.KeyboardBindingIndex(found) is >= 0 and var index ? found.Bindings[index] : null;

    private sealed record Row(string Action, GuiLabel Name, GuiLabel Key, GuiButton Change, GuiButton Default);
}
