/*
 * Builds the key page once: a status line, a reset button, a hidden conflict bar and a scrolling
 * list with a row for each action that may be rebound. Clicks lead to BeginRebind, Revert,
 * ResetAll and ResolveConflict, while Refresh later fills in the texts. Build must run before
 * Refresh, which uses the labels, buttons and bar made here.
 */
namespace Velquor.View;

// What stands on the page.
public sealed partial class KeyBindingPage
{
    private GuiLabel _status = null!, _conflictText = null!;
    private Entity _conflictBar = null!;
    private GuiButton _clear = null!, _swap = null!;

    public void Build(int layer)
    {
        _ad = InputHost.Adapter;
        if (_ad == null)
        {
            // Only an adapter made here is marked as owned, so OnDestroy leaves the host's alone.
            // If none can be made, the page is still built, with its Change buttons disabled.
            _ad = InputAdapter.Create(true);
            _ownAd = _ad != null;
        }
        _status = SettingsUi.Label(Entity, "keys_status", 20, GuiAlign.Left, layer);
        SettingsUi.Stretch(_status.Entity, 0, 1, 1, 1, 0, -44, -330);
        var resetAll = MakeButton(Entity, "keys_reset_all", 20, "Reset all to default", "Tümünü varsayılana döndür", ResetAll, layer);
        SettingsUi.Stretch(resetAll.Entity, 1, 1, 1, 1, -320, -42);
        BuildConflictBar(layer);

        var view = SettingsUi.Panel(Entity, "keys_view", new Color(0, 0, 0, 0.15f), layer, true).Entity;
        SettingsUi.Stretch(view, 0, 0, 1, 1, 0, 104, 0, -52);
        var content = SettingsUi.Scrolling(view, view, "keys_content", layer, sensitivity: 30, spacing: 4, margin: 4);
        foreach (var entry in InputPortMap.Entries)
        {
            if (InputBindings.CanRebind(entry.Action))
                _rows.Add(MakeRow(content, entry.Action, layer));
        }
        Refresh();
    }

    private void BuildConflictBar(int layer)
    {
        _conflictBar = SettingsUi.Panel(Entity, "keys_conflict", new Color(0.3f, 0.12f, 0.08f, 0.95f), layer, false).Entity;
        SettingsUi.Stretch(_conflictBar, 0, 0, 1, 0, 0, 0, 0, 96);
        _conflictText = SettingsUi.Label(_conflictBar, "keys_conflict_text", 20, GuiAlign.TopLeft, layer);
        SettingsUi.Stretch(_conflictText.Entity, 0, 0.5f, 1, 1, 12, 0, -12, -6);
        _conflictText.Color = SettingsUi.Warn;
        _clear = MakeBarButton(0, "clear", "Unbind the other", "Onu kaldır", layer);
        _swap = MakeBarButton(1, "swap", "Swap keys", "Takas et", layer);
        // Not kept in a field, because ShowConflict disables only the other two: undo must stay
        // possible when the other action's key is fixed.
        MakeBarButton(2, "undo", "Undo", "Geri al", layer);
        _conflictBar.Active = false;
    }

    private GuiButton MakeBarButton(int place, string mode, string en, string tr, int layer)
    {
        // A float, so that place / count is no integer division: place 1 spans 0.333 to 0.667. It
        // must match the number of buttons in the bar.
        const float count = 3;
        var button = MakeButton(_conflictBar, "keys_conflict_" + mode, 20, en, tr, () => ResolveConflict(mode), layer);
        SettingsUi.Stretch(button.Entity, place / count, 0, (place + 1) / count, 0.48f, 10, 8, -10);
        return button;
    }

    private Row MakeRow(Entity content, string action, int layer)
    {
        (var control, var name) = SettingsUi.Row(content, "key " + action, layer, 44);
        // Gets no Stretch here: ShowKey gives it 0 to 0.36 of the width, or all of it while the
        // row waits for a key.
        var key = SettingsUi.Label(control, "key", KeySize, GuiAlign.Center, layer, bold: true);
        key.Color = SettingsUi.Accent;
        var change = MakeButton(control, "change", 20, "Change", "Değiştir", () => BeginRebind(action), layer);
        SettingsUi.Stretch(change.Entity, 0.38f, 0, 0.68f, 1);
        var usual = MakeButton(control, "default", 20, "Default", "Varsayılan", () => Revert(action), layer);
        SettingsUi.Stretch(usual.Entity, 0.7f, 0, 1, 1);
        return new Row(action, name, key, change, usual);
    }

    private static GuiButton MakeButton(Entity parent, string name, int size, string en, string tr, Action clicked, int layer)
    {
        (var button, var label) = SettingsUi.Button(parent, name, "", size, layer);
        VelquorSettingsPanel.Localize(label, en, tr);
        button.Clicked.Add(clicked);
        return button;
    }
}
