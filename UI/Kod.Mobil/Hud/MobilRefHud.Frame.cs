/*
 * Compares in each frame what the game and the screen say with what the HUD showed last. OnUpdate
 * goes from the game to the states and then to the screen size: FollowGame sets _inGame, which
 * decides whether FollowState runs and whether PlaceAnew loads the box sizes. _sitOn, _autoOn, _dw
 * and _dh hold the values last acted on, so code that changes the display elsewhere has to reckon
 * with them. YenidenYerles spoils the remembered size, so that the next update places the open
 * windows again.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// What the HUD follows in every frame.
public sealed partial class MobilRefHud
{
    /// <summary>
    /// Counted in frames, not in time: a step is due when Clock.Frame divides by its number without
    /// a rest, so its pace follows the frame rate. At 60 frames a second, 30 means twice a second.
    /// </summary>
    private const int PartyNameFrames = 8, StateFrames = 30, SearchFrames = 120, WarningFrames = 300;
    private const double CoverSeconds = 0.2;
    private const string PlaySign = "play", StartLabel = "Ridod başlat", StopLabel = "Ridod durdur"; // In English: "start" and "stop the auto-hunt".

    /// <summary>
    /// Scratch list of Mend, which empties it at the end. A nested call would disturb the one
    /// around it.
    /// </summary>
    private static readonly List<RectNode> s_rects = [];

    /// <summary>
    /// Starts as true, so a first frame outside the game already counts as a change and hides the
    /// HUD.
    /// </summary>
    private bool _inGame = true;
    private float _dw, _dh;

    // In English: "owner" and "group".
    private UiWindow? _hudCgSahip86;
    private GuiGroup? _hudCg86;

    private bool _durumArandi; // In English: "states were looked up".
    private MobilRefAction? _sitAct, _autoAct;
    private GuiImage? _autoIcon;
    private Sprite? _autoPlay, _autoStop;
    private bool _sitOn, _autoOn;

    private double _joyOrtuSonraki; // In English: "next cover check".

    protected override void OnUpdate()
    {
        if (!_set)
            return;
        FollowGame();
        if (_inGame)
            FollowState();
        FollowScreen();
    }

    /// <summary>Shows or hides the HUD with its parts. In English: "HUD visible".</summary>
    public void HudGorunur(bool on)
    {
        if (!_hud)
            return;
        Show(GroupOf(_hud), on);
        foreach (var (id, part) in _parts)
        {
            // Parts for which Katli answers true stay hidden even when the HUD comes back.
            if (part)
                Show(GroupOf(part), on && !Katli(id));
        }
        Guard(Katlama, "katlama görünürlüğü");
        if (on)
            Duzenle();
    }

    /// <summary>Places everything anew after a screen without a size. In English: "place again".</summary>
    public void YenidenYerles()
    {
        if (!_set || !_ready)
            return;
        // No real screen has this size, so FollowScreen finds a difference at the next update.
        // Mend works at once, since a NaN would spoil the sums made with it.
        _dw = -1;
        _dh = -1;
        foreach (var window in _set.OpenWindows)
        {
            if (window && window.IsOpen)
                Mend(window.Entity);
        }
    }

    private static bool IsInGame => CGameProcedure.s_pProcMain is { m_bLoadComplete: true } main && CGameProcedure.s_pProcActive == main
        && CGameBase.s_pPlayer != null && !COffline2622MainStory.Showing;

    private void FollowGame()
    {
        if (_hud && (_hudCgSahip86 != _hud || !_hudCg86))
        {
            _hudCgSahip86 = _hud;
            _hudCg86 = _hud.Entity.Get<GuiGroup>();
        }
        var inGame = IsInGame;
        // Without a group the HUD is set again although the game's state is the same, and the
        // lookup above is repeated in the next frame.
        if (inGame == _inGame && (!_hud || _hudCg86))
            return;
        _inGame = inGame;
        HudGorunur(inGame);
    }

    private void FollowState()
    {
        CMobilVeri25.Guncelle();
        if (!_ready)
            return;
        // A fault in these signs must not keep the steps below from running in the same frame.
        try
        {
            DurumEsitle();
        }
        catch (Exception e)
        {
            if (Clock.Frame % WarningFrames == 0) // it comes again in every frame
                Log.warn("MobilRefHud.DurumEsitle: {}", e.Message);
            Log.Fault(e);
        }
        if (Clock.Frame % PartyNameFrames == 0)
            PartiAdlariTick();
        EnvanterVozIzle();
        SecimIzle();
        GenieHalkaOrtu();
        if (Clock.Unscaled >= _joyOrtuSonraki)
        {
            _joyOrtuSonraki = Clock.Unscaled + CoverSeconds;
            JoystickOrtu();
        }
        PencereAcilisIzle80();
        DisDokunusIzle();
    }

    private void FollowScreen()
    {
        // Equals takes two NaN as the same, which == does not, so a size of NaN does not start a
        // new placing in each frame.
        if (_set.DesignW.Equals(_dw) && _set.DesignH.Equals(_dh))
            return;
        _dw = _set.DesignW;
        _dh = _set.DesignH;
        if (_ready)
            PlaceAnew();
    }

    // Apart from the check above, which would make room for what the steps here hold in every frame.
    private void PlaceAnew()
    {
        // Loops over a copy, because a step that opens or closes a window could otherwise change
        // the list under the loop. The HUD is left for afterwards.
        foreach (var window in _set.OpenWindows.ToArray())
        {
            if (!window || !window.IsOpen || window == _hud)
                continue;
            // The game moved those of the desktop before the set had its new size.
            Guard(MobilRefYerlesim.IsRef(window) ? () => MobilRefYerlesim.Place(window, false) : () => PlatformUi.For(_set.Set)?.OnWindowMoved(window), "yeniden yerleşim " + window.Id);
        }
        // The HUD has to stand first, as SetupJoystick reads the ring's place and width from its
        // layout.
        if (_hud is { Alive: true } hud)
        {
            Guard(() => MobilRefYerlesim.Place(hud, false), "yeniden yerleşim hud");
            Guard(() => SetupJoystick(hud), "joystick");
        }
        if (_inGame)
            Guard(BoyutYukle85, "kutu boyu");
        HalkaKaydir();
        Run(JoystickOrtuCo());
    }

    // Shows whether the character sits and hunts by itself. In English: "match the states".
    private void DurumEsitle()
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        // Searches at once the first time, later only while the sit button is missing, and then in
        // frames 120, 240 and so on.
        if (!_durumArandi || !_sitAct && Clock.Frame % SearchFrames == 0)
            FindStateButtons();

        // In frames 0, 30, 60 and so on both signs are set even without a change, which puts right
        // what something else has altered meanwhile.
        var isRegular = Clock.Frame % StateFrames == 0;
        var sits = CGameBase.s_pPlayer is { m_bSitDown: true };
        if (_sitAct && (sits != _sitOn || isRegular))
        {
            _sitOn = sits;
            _sitAct.SekmeGorunum(sits);
            SetActive(HudNode("txt_oturuyor"), sits);
        }
        var hunts = main.m_bGenieOn25;
        if (!_autoIcon || !_autoStop || !_autoPlay || hunts == _autoOn && !isRegular)
            return;
        _autoOn = hunts;
        var sign = hunts ? _autoStop : _autoPlay;
        if (_autoIcon.Sprite != sign)
            _autoIcon.Sprite = sign;
        // _autoAct cannot be null here, since FindStateButtons looks for the icon only below it.
        _autoAct!.aria = hunts ? StopLabel : StartLabel;
    }

    private void FindStateButtons()
    {
        _durumArandi = true;
        _sitAct = HudAct("sit");
        _autoAct = HudAct("auto:t");
        _autoIcon = null;
        _autoStop = _autoPlay = null;
        if (!_autoAct)
            return;
        var images = new List<GuiImage>();
        _autoAct.Entity.All(images, inactive: true);
        // The icon is known only by the name of its sprite, so it has to show its play sign while
        // this runs. That sprite is kept for the way back.
        _autoIcon = images.Find(static image => image.Sprite?.Name.StartsWith(PlaySign, StringComparison.Ordinal) == true);
        _autoPlay = _autoIcon?.Sprite;
        _autoStop = HudNode("ic_genie_dur")?.Get<GuiImage>()?.Sprite;
    }

    private static void Mend(Entity root)
    {
        root.All(s_rects, inactive: true);
        foreach (var rect in s_rects)
        {
            // One bad coordinate replaces the whole place: (NaN, 40) with a stored konum of (12,
            // -8) becomes (12, -8), and without a usable one (0, 0).
            if (IsNaN(rect.Pos))
                rect.Pos = rect.Entity.Get<MobilRefTaban>() is { } first && !float.IsNaN(first.konum.X) ? first.konum : default;
            var scale = rect.Entity.LocalScale;
            if (float.IsNaN(scale.X) || float.IsNaN(scale.Y))
                rect.Entity.LocalScale = Vector3.One;
            if (IsNaN(rect.Size))
                rect.Size = default;
        }
        // A static list would otherwise keep the nodes of closed windows alive.
        s_rects.Clear();

        static bool IsNaN(Vector2 value) => float.IsNaN(value.X) || float.IsNaN(value.Y);
    }
}
