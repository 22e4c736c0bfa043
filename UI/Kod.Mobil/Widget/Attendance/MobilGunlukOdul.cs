namespace Velquor.UI.Mobil;

/// <summary>
/// Shows on the days of the attendance window which rewards are taken, which one waits and how many there are of each. The window stays out of sight
/// until its days are laid out for the phone. In English: "mobile daily reward".
/// </summary>
public sealed partial class MobilGunlukOdul : Component
{
    private const int N = COffline2622Attendance.BOXES;
    private const float CellSize = 210, Tolerance = 1.5f;
    private const double CheckSeconds = 0.5;
    private const float PulseSpeed = 4, TodayLight = 0.65f, PulseLight = 0.35f, NextLight = 0.55f;

    // In English: "yellow" and "green".
    private static readonly Color Sari = new(1, 0.84f, 0.16f), Yesil = new(0.35f, 0.95f, 0.35f);

    private readonly Kutu?[] _k = new Kutu?[N];

    private Entity?[] _cells = [];
    private UiWindow? _w;
    private GuiGroup? _cg;
    private bool _tamam86; // In English: "complete".
    private double _denetimSonraki86; // In English: "next check".

    /// <summary>How a day shows, for whoever looks for a fault. In English: "state".</summary>
    internal string Durum(int i) => _k.ElementAtOrDefault(i) is not { } cell ? "?" : cell.Ortu.Entity.Active ? "alındı" : cell.Cerceve.Entity.Active ? "çerçeve" : "-";

    protected override void OnEnable() => _tamam86 = false;

    protected override void OnLateUpdate()
    {
        if (!_w)
            _w = Entity.Get<UiWindow>();
        if (!_w)
            return;
        if (!_cg)
            _cg = Entity.GetOrAdd<GuiGroup>();
        if (!_tamam86 || Clock.Unscaled >= _denetimSonraki86)
            Check(_w);
        var alpha = _tamam86 ? 1 : 0;
        if (!Num.Near(_cg.Alpha, alpha))
        {
            _cg.Alpha = alpha;
            _cg.BlocksHits = _tamam86;
        }
        if (_tamam86)
            ShowDays();
    }

    private void Check(UiWindow w)
    {
        _tamam86 = DuzenTamam(w);
        if (!_tamam86)
        {
            Arrange(w);
            _tamam86 = DuzenTamam(w);
        }
        _denetimSonraki86 = Clock.Unscaled + CheckSeconds;
    }

    private static void Arrange(UiWindow w) => MobilPencereDuzen.Guard(nameof(MobilPencereDuzen.GunlukOdul), w.Id.Value, () => MobilPencereDuzen.GunlukOdul(w));

    // In English: "the arrangement is complete".
    private bool DuzenTamam(UiWindow w)
    {
        if (_cells.Length < N || Array.Exists(_cells, static cell => !cell))
            _cells = MobilPencereDuzen.GunlukKutular(w.Entity);
        foreach (var cell in _cells)
        {
            if (!cell || cell.Rect is null)
                return false;
            var size = MobilPencereDuzen.Yer(cell, w.Entity).Size;
            if (Math.Abs(size.X - CellSize) > Tolerance || Math.Abs(size.Y - CellSize) > Tolerance)
                return false;
        }
        return true;
    }

    private void ShowDays()
    {
        int today = -1, next = -1;
        for (var i = N - 1; i >= 0; i--)
        {
            var state = COffline2622Attendance.MobilKutu25(i, out var count);
            if (state >= COffline2622Attendance.STATE_CLAIMABLE)
                today = i;
            else if (state == 0 && count >= 1)
                next = i;
        }
        var framed = today >= 0 ? today : next;
        var light = today >= 0 ? TodayLight + PulseLight * (float)Math.Sin(PulseSpeed * Clock.Unscaled) : NextLight;
        for (var i = 0; i < N; i++)
        {
            if (_k[i] is not { Rt.Alive: true } cell)
            {
                if (_cells[i] is not { Rect: { } rect })
                    continue;
                _k[i] = cell = new Kutu(rect);
            }
            if (!cell.Rt.Entity.ActiveInTree)
                continue;
            var isTaken = COffline2622Attendance.MobilKutu25(i, out var count) is COffline2622Attendance.STATE_CLAIMED or COffline2622Attendance.STATE_EXPIRED;
            cell.Show(isTaken, isTaken ? 0 : count, i == framed ? Sari with { A = light } : null);
            cell.Sigdir();
        }
    }
}
