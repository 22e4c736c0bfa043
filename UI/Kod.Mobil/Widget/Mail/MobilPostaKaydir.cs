using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>
/// Has a finger scroll the letters of the mail box. The game shows them in rows that stand still, from one of them on: the rows move between two letters,
/// and a fifth one below the four that show holds the next letter. In English: "mobile mail: scroll".
/// </summary>
public sealed partial class MobilPostaKaydir : Component, IGlide, IDragBegin, IDragEnd
{
    private const int VisibleRows = 4;
    private const float FastestFling = 4000, SlowestFling = 60, SpeedLeftAfterSecond = 0.03f;
    private const float WayLeftAfterSecond = 0.0005f, Landing = 0.5f, SpeedShare = 0.35f;
    private const float ShortestFrame = 0.001f, SmallestScale = 0.01f, NoTarget = -1;
    private const float NearlyLanded = 12; // a tenth of a row: what it holds can be aimed at

    private UiWindow? _w;

    // How far the list is scrolled, 0 at the first letter, and how far it was when the finger came. In English: "offset".
    private float _kayma, _kayma0;

    // What the finger has moved so far, units in a second, and the letter's edge on which the list comes to rest. In English: "sum", "speed" and "target".
    private float _birikim, _hiz, _hedef = NoTarget;

    // In English: "drags", and whether the finger has moved in this frame.
    private bool _surukle, _moved;

    /// <summary>How far the list is scrolled. In English: "offset".</summary>
    public float Kayma => _kayma;

    // In English: "box".
    private static CUIMailBox25? Kutu => CGameProcedure.s_pProcMain?.m_pUIMailBox25;

    /// <summary>Makes the letters of a mail box scroll, once. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilPostaKaydir>() is null)
            w.Entity.Add<MobilPostaKaydir>()._w = w;
    }

    public bool Glides(Entity part) => !_surukle && (_hiz != 0 || _hedef >= 0 && Math.Abs(_hedef - _kayma) > NearlyLanded)
        && Array.Exists(_satir, row => row && part.IsUnder(row!.Entity));

    public void OnDragInit(PointerEvent e) => _hiz = 0;

    public void OnDragBegin(PointerEvent e)
    {
        _birikim = _hiz = 0;
        _surukle = true;
        _kayma0 = _kayma;
        _hedef = NoTarget;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_hazir || Kutu is not { } box)
            return;
        var moved = e.Delta.Y / Math.Max(SmallestScale, Entity.WorldScale.Y);
        _birikim += moved;
        _kayma = Math.Clamp(_kayma0 + _birikim, 0, Maks(box));
        _hiz += (moved / Math.Max(ShortestFrame, Clock.RealDelta) - _hiz) * SpeedShare;
        _moved = true;
        Uygula(box);
    }

    public void OnDragEnd(PointerEvent e)
    {
        _surukle = false;
        _hedef = NoTarget;
        _hiz = Math.Clamp(_hiz, -FastestFling, FastestFling);
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen || !_hazir && !Hazirla(_w.Entity))
            return;
        var box = Kutu;
        if (box != null)
        {
            if (!_surukle)
                Move();
            else if (!_moved)
                _hiz -= _hiz * SpeedShare; // who rests before he lifts the finger throws nothing
            _moved = false;
            KeepWithin(Maks(box));
            Uygula(box);
        }
        Cubuk(box?.MobilToplam25 ?? 0, box?.MobilGorunen25 ?? VisibleRows, Maks(box));
    }

    // In English: "most".
    private float Maks(CUIMailBox25? box) => box == null ? 0 : Math.Max(0, _adim * (box.MobilToplam25 - box.MobilGorunen25));

    // Slows down after a fling, and then comes to rest on the edge of a letter.
    private void Move()
    {
        var seconds = Clock.RealDelta;
        if (Math.Abs(_hiz) > SlowestFling)
        {
            _kayma += seconds * _hiz;
            _hiz *= MathF.Pow(SpeedLeftAfterSecond, seconds);
            _hedef = NoTarget;
            return;
        }
        _hiz = 0;
        if (_hedef < 0)
            _hedef = MathF.Round(_kayma / _adim) * _adim;
        _kayma += (_hedef - _kayma) * Math.Clamp(1 - MathF.Pow(WayLeftAfterSecond, seconds), 0, 1);
        var left = _hedef - _kayma;
        _kayma = Math.Abs(left) <= Landing ? _hedef : _kayma + Math.Sign(left) * Landing;
    }

    private void KeepWithin(float most)
    {
        if (_kayma < 0 || _kayma > most)
            _hiz = 0;
        _kayma = Math.Clamp(_kayma, 0, most);
        if (_hedef >= 0)
            _hedef = Math.Min(_hedef, most);
    }
}
