namespace Velquor.UI.Mobil;

/// <summary>The box with the server's name. It unfolds what goes on there: premium, the hourly ranking, an event, a flash bonus. In English: "mobile reference: server".</summary>
public sealed partial class MobilRefSunucu : Component
{
    // The badges, from the top: premium, the hour's countdown, the event, the flash bonus. In English: "premium", "crell", "event" and "channel".
    private const int Premium = 0, Cr = 1, Etkinlik = 2, Kanal = 3;
    private const int FlashTypeFactor = 1000;
    private const double TextSeconds = 1;
    private const float LeastMove = 0.5f;

    private static readonly string[] RozetId = ["btn_srv_premium", "btn_srv_cr", "btn_srv_etkinlik", "btn_srv_kanal"]; // In English: "badge id"

    private readonly RectNode?[] _rt = new RectNode?[RozetId.Length];
    private readonly GuiText?[] _txt = new GuiText?[RozetId.Length];

    private MobilRefHud? _hud;
    private UiWindow? _w;
    private Entity? _kamera; // In English: "camera".
    private RectNode? _ok; // In English: "arrow".

    // In English: "open", "applied" and "shown last".
    private bool _acik, _uygulandi, _sonGoster;
    private double _sonrakiYazi; // In English: "next text".

    // Where the badges go, and whether that is known.
    private float _yx, _yy, _yw = 369, _yh = 71;
    private bool _yuvaVar;

    private int _flashImza; // In English: "signature of the flash".

    /// <summary>Unfolds or folds it. In English: "touch".</summary>
    public static void Dokun(MobilRefHud hud, MobilRefAction a)
    {
        if (a.Entity.Up<UiWindow>() is not { } window)
            return;
        var box = window.Entity.GetOrAdd<MobilRefSunucu>();
        box._hud = hud;
        box.Kur(window);
        box._acik = !box._acik;
        box._uygulandi = false;
        box._sonrakiYazi = 0;
        box.Uygula();
    }

    /// <summary>Joins it to the HUD's window. In English: "bind".</summary>
    public void Bagla(MobilRefHud hud, UiWindow w)
    {
        _hud = hud;
        Kur(w);
    }

    /// <summary>Says where the first badge goes, on the screen; the others follow below it. In English: "slots".</summary>
    public void Yuvalar(MobilRefHud hud, float x, float y, float w, float h)
    {
        _hud = hud;
        if (!_w && Entity.Get<UiWindow>() is { } own)
            Kur(own);
        var moved = !_yuvaVar || Math.Abs(x - _yx) > LeastMove || Math.Abs(y - _yy) > LeastMove || Math.Abs(w - _yw) > LeastMove || Math.Abs(h - _yh) > LeastMove;
        (_yx, _yy) = (x, y);
        (_yw, _yh) = (w, h);
        _yuvaVar = true;
        _uygulandi &= !moved;
        if (_w?.Node("srv_kutu") is { Active: false } box)
            box.Active = true;
        Uygula();
    }

    protected override void OnUpdate()
    {
        if (!_w || !_hud)
            return;
        var flash = COffline2622InfoColumn.FlashBonus25 + FlashTypeFactor * COffline2622InfoColumn.FlashType25;
        if (flash != _flashImza)
        {
            _flashImza = flash;
            _uygulandi = false;
            _sonrakiYazi = 0;
            _acik |= flash != 0;
        }
        if (_acik || !_uygulandi)
            Uygula();
    }

    protected override void OnDisable()
    {
        _uygulandi = false;
        if (_kamera)
            _kamera.Active = true;
    }

    // In English: "set up".
    private void Kur(UiWindow w)
    {
        if (_w == w)
            return;
        _w = w;
        for (var i = 0; i < RozetId.Length; i++)
        {
            _rt[i] = w.Rt(RozetId[i]);
            _txt[i] = w.Node(RozetId[i])?.Down<GuiText>(inactive: true);
        }
        _kamera = w.Node("kamera");
        if (_rt[Kanal]?.Entity is { } flash)
        {
            // This one only tells.
            if (flash.Get<MobilRefAction>() is { } action)
                action.Enabled = false;
            flash.GetOrAdd<GuiButton>().Clicked.Clear();
        }
        if (w.Node("btn_srv") is { } button)
            _ok = OkBul(button);
        if (!_rt[Premium])
            Log.warn("MobilRefSunucu: HUD'da sunucu rozetleri yok ({})", RozetId[Premium]);
    }

    // In English: "apply".
    private void Uygula()
    {
        if (!_w || !_hud)
            return;
        var now = Clock.Unscaled;
        var isUpToDate = _uygulandi && _sonGoster == _acik && (!_acik || now < _sonrakiYazi);
        if (!isUpToDate)
        {
            if (_acik)
            {
                _sonrakiYazi = now + TextSeconds;
                Yazilar();
            }
            ShowBadges();
            if (_kamera && _kamera.Active == _acik)
                _kamera.Active = !_acik;
            _sonGoster = _acik;
            _uygulandi = true;
        }
        Ok();
    }

    private void ShowBadges()
    {
        var shown = 0;
        for (var i = 0; i < RozetId.Length; i++)
        {
            if (!_rt[i])
                continue;
            var badge = _rt[i]!;
            var isShown = _acik && _yazi[i].Length > 0;
            if (badge.Entity.Active != isShown)
                badge.Entity.Active = isShown;
            if (!isShown)
                continue;
            if (_txt[i] is { } text && text.Text != _yazi[i])
                text.Text = _yazi[i];
            if (_yuvaVar)
            {
                _hud!.KoyDis(badge.Entity, _yx, _yy + _yh * shown, _yw, _yh);
                DugmeDuzen2(badge);
                if (i == Premium)
                    YesilDeri(badge);
            }
            shown++;
        }
    }
}
