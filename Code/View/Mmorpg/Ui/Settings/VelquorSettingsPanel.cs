namespace Velquor.View;

/// <summary>
/// The player's settings on four tabs, over everything else. A change counts at once. What takes long, and settings.json, wait until
/// the player has made no change for a moment.
/// </summary>
/// <remarks><see cref="UiHost"/> opens and closes it, and gives it the Escape key.</remarks>
public sealed partial class VelquorSettingsPanel : Component
{
    public new const string Name = "VelquorSettings";

    private const int KeysTab = 3;
    private const double QuietSeconds = 0.5;

    private static readonly string[] s_Tabs = ["video", "audio", "game", "keys"];

    private readonly Entity[] _pages = new Entity[s_Tabs.Length];
    private readonly GuiButton[] _tabButtons = new GuiButton[s_Tabs.Length];
    private SettingsBinder _binder = null!;
    private GraphicsPage _gfx = null!;
    private KeyBindingPage? _keys;
    private int _tab;
    private bool _dirty;
    private double _dirtyAt;

    /// <summary>The panel that was made last, null without one.</summary>
    public static VelquorSettingsPanel? Current { get; private set; }

    public bool IsOpen => Entity.Active;

    public SettingsBinder Binder => _binder;

    public KeyBindingPage? Keys => _keys;

    /// <summary>The place of the tab that shows.</summary>
    public int Tab => _tab;

    /// <summary>Makes a panel, which is closed at first.</summary>
    public static VelquorSettingsPanel Create(RectNode parent, int layer)
    {
        var ground = SettingsUi.Panel(parent.Entity, Name, SettingsUi.Dim, layer, true);
        SettingsUi.Stretch(ground.Entity, 0, 0, 1, 1);
        ground.Entity.SiblingIndex = 0;
        var panel = ground.Entity.Add<VelquorSettingsPanel>();
        panel.Build(layer);
        ground.Entity.Active = false;
        return Current = panel;
    }

    /// <summary>The place of a tab by its name, -1 when there is none.</summary>
    public static int TabIndex(string name) => Array.IndexOf(s_Tabs, name);

    public void Open()
    {
        VelquorSettings.EnsureLoaded();
        ShowLiveRows();
        ApplyTexts();
        Entity.Active = true;
        CUIOption.Cover(true);
        UiHost.Instance?.Tooltips.Hide();
    }

    public void Close()
    {
        _keys?.OnPanelClosed();
        SaveNow();
        Entity.Active = false;
        CUIOption.Cover(false);
    }

    /// <summary>Ends what the player is doing with the keys, else closes the panel. The key is always used.</summary>
    public bool Escape()
    {
        if (_keys?.Escape() != true)
            Close();
        return true;
    }

    public void SelectTab(int tab)
    {
        if ((uint)tab >= (uint)_pages.Length)
            return;
        _tab = tab;
        if (tab != KeysTab)
            _keys?.CancelRebind(); // nobody would see what the next key does
        for (var i = 0; i < _pages.Length; i++)
        {
            _pages[i].Active = i == tab;
            _tabButtons[i].Interactable = i != tab;
        }
    }

    /// <summary>A setting has changed: it is saved as soon as no other one follows.</summary>
    public void MarkDirty() => (_dirty, _dirtyAt) = (true, Clock.Unscaled);

    /// <summary>Does now what waits for the player to finish.</summary>
    public void SaveNow()
    {
        if (_gfx.ExpensivePending)
        {
            _gfx.ExpensivePending = false;
            VelquorSettings.ApplyExpensive();
        }
        if (!_dirty)
            return;
        _dirty = false;
        VelquorSettings.Save();
    }

    protected override void OnUpdate()
    {
        if (_dirty && Clock.Unscaled - _dirtyAt > QuietSeconds)
            SaveNow();
    }

    protected override void OnQuit() => SaveNow();

    protected override void OnDestroy()
    {
        Q7Lang.Changed -= OnLanguage;
        _gfx.Dispose();
        if (ReferenceEquals(Current, this))
            Current = null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Current = null;
        s_Loc.Clear();
    }
}
