namespace Velquor.UI.Mobil;

/// <summary>The HUD for fingers: a window of its own, and windows of the game that it adopts. In English: "mobile reference: HUD".</summary>
public sealed partial class MobilRefHud : Component
{
    // Windows that came while the HUD was still loading. In English: "pending".
    private readonly List<UiWindow> _pending = [];

    // Made by Ensure.
    private UiSetRoot _set = null!;

    // Null also when there is no layout. The game's windows are adopted all the same.
    private UiWindow? _hud;

    private bool _ready;
    private MobilRefNpcAc? _npcAc;
    private Action? _onarim; // In English: "repair".

    /// <summary>The one HUD, null without one.</summary>
    public static MobilRefHud? Instance { get; private set; }

    /// <summary>The HUD of a set, made when there is none yet.</summary>
    public static MobilRefHud Ensure(UiSetRoot set)
    {
        if (Instance)
            return Instance;
        var entity = new Entity(nameof(MobilRefHud), set.Entity, rect: true);
        var hud = Instance = entity.Add<MobilRefHud>();
        hud._set = set;
        InstallHooks();
        set.Load(HudId, hud.Loaded);
        return hud;
    }

    /// <summary>Runs a step that nothing else depends on: an error becomes a warning.</summary>
    public static void Guard(Action step, string what)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("MobilRefHud {}: {}", what, e.Message);
            Log.Fault(e);
        }
    }

    protected override void OnEnable()
    {
        UiHost.KoklerOnarildi = _onarim = YenidenYerles;
        MobilSecimKutu.Bagla();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
        if (UiHost.KoklerOnarildi == _onarim)
            UiHost.KoklerOnarildi = null;
    }

    private static void InstallHooks()
    {
        // A tap on the world only chooses: talk and loot have buttons of their own.
        TouchInput.WorldTapClick = TouchInput.DragPitch = false;
        MobilRefKomut.RegisterKeys();
        AutoFlow25.MobilAnahtarlar = MobilRefKomut.TurAnahtarlari;
        AutoFlow25.MobilPencereAc = OpenByKey;
        AutoFlow25.MobilHepsiniKapat = CloseAll;
        UiSetRoot.EscapeOncesi = CloseInFront;
        MobilAlanNisan.Kur();
        CGameProcMain.MobilPencereAcikMi25 = static () => Instance is { } hud && hud.AnyWindowOpen();
        CGameProcMain.HostIsChatHidden = static () => Instance is { } hud && hud.Katli(ChatBox);
        MobilEtkinlikSimge.Sifirla();
        MobilSistemRozet.Sifirla();
    }

    private static bool OpenByKey(string key)
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return false;
        MobilRefKomut.Pencere(main, key);
        return true;
    }

    // The back key is for what lies in front of all windows: a question, the card of an item, the menu.
    private static bool CloseInFront()
    {
        if (MobilSecimKutu.IsOpen)
        {
            MobilSecimKutu.Kapat();
            return true;
        }
        if (MobilAcilirListe.AcikMi)
        {
            MobilAcilirListe.Kapat();
            return true;
        }
        if (Instance is { IsCardShown: true })
        {
            KartlariKapat80();
            return true;
        }
        if (Instance is not { _menuOpen: true } hud)
            return false;
        hud.ShowMenu(false);
        return true;
    }

    private static void CloseAll()
    {
        if (Instance is not { _set.Alive: true } hud)
            return;
        foreach (var window in hud._set.OpenWindows.ToArray())
        {
            if (window && window.IsOpen && !hud.IsHudPart(window))
                window.Close();
        }
        CGameProcedure.s_pMsgBoxMgr?.MessageBoxCloseAll();
        UiHost.Instance?.CloseSettings();
    }

    private void Loaded(UiWindow? hud)
    {
        _hud = hud;
        _ready = true;
        if (hud is null)
        {
            Log.error("MobilRefHud: ui/mobil/{} düzeni yok, HUD kurulmadı", HudId);
        }
        else
        {
            hud.Open();
            Wire(hud);
            SetupJoystick(hud);
            SetupTexts(hud);
            _npcAc = MobilRefNpcAc.Ensure(hud);
        }
        foreach (var window in _pending)
            Register(window);
        _pending.Clear();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Instance = null;
}
