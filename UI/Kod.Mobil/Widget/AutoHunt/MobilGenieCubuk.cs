using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the auto-hunt's bar for fingers: a row for each kind of monster that alone is hunted. In English: "mobile: auto-hunt bar".</summary>
public sealed partial class MobilGenieCubuk : Component
{
    // The rows' left edge, upper edge, width and height, and the gap between them.
    private const float RX = 39, RY0 = 98, RW = 367, RH = 52, RA = 6;
    private const float BelowRows = 3, NameSize = 30, LeastGrowth = 0.5f;
    private const double LookSeconds = 1;
    private const int LooksForHidden = 5;

    // In English: "group", "name", "add" and "back".
    private static readonly string[] Grup = ["TargetOne", "TargetTwo", "TargetSam"], On = ["btn_TargetOneOn", "btn_TargetTwoOn", "btn_TargetSamOn"];
    private static readonly string[] Ad = ["str_NameOne", "str_NameTwo", "str_NameSam"];
    private static readonly string[] Ekle = ["btn_TargetOneAdd", "btn_TargetTwoAdd"], Geri = ["btn_TargetOneReturn", "btn_TargetTwoReturn"];

    private static readonly Color s_name = new(1, 0.93f, 0.7f);

    // The objects by their names, also those that there are not. In English: "node", "delete" and "fresh count".
    private readonly Dictionary<string, RectNode?> _dugum = new(StringComparer.Ordinal);
    private readonly List<string> _sil87 = [];
    private double _dugumSonraki;
    private int _tazeSayac87;

    private UiWindow? _w;
    private float _boy0; // In English: "first height".

    // What the rows look like. In English: "pattern" and "row's picture".
    private GuiText? _sablon;
    private GuiImage? _satirResmi;

    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (!w || w.Entity.Get<MobilGenieCubuk>() is not null)
            return;
        var bar = w.Entity.Add<MobilGenieCubuk>();
        bar._w = w;
        bar._boy0 = w.Rect.Rect.Height;
        COffline2622Genie.s_pInstance?.RefreshBar();
        if (w is not PortBridgeWindow { Port: { } port })
            return;
        foreach (var row in Grup)
            UiNative25.Nodes?.Unhide(COfflineUI.Find(port, row));
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
            return;
        Refresh();
        if (!_satirResmi)
            _satirResmi = N(Grup[0])?.Entity.Get<GuiImage>();
        if (!_sablon)
            _sablon = N("str_progress")?.Entity.Get<GuiText>();
        var shown = 0;
        for (var i = 0; i < Grup.Length; i++)
        {
            if (N(Grup[i]) is not { Entity.Active: true } row)
                continue;
            MobilStandart.Kutu(row, RX, RY0 + (RH + RA) * shown, RW, RH);
            PlaceRow(row, i);
            shown++;
        }
        FitHeight(_w, Math.Max(_boy0, Math.Max(shown, 1) * (RH + RA) + RY0 - RA + BelowRows));
    }

    private static void FitHeight(UiWindow w, float height)
    {
        if (Math.Abs(w.Rect.Rect.Height - height) <= LeastGrowth)
            return;
        w.Rect.SetHeight(height);
        if (w.Root is { } root)
            root.designSize = root.designSize with { Y = height };
        MobilRefHud.Instance?.YenidenDuzenle();
    }

    private void PlaceRow(RectNode row, int i)
    {
        DressRow(row.Entity);
        Dugme(N(On[i]), 11, 6, 39, 39);
        Resim(N(On[i]), COffline2622Genie.MobilHedef25(i) ? "btn_targetoneon__basili" : "btn_targetoneon__pasif");
        if (i < Ekle.Length)
        {
            Dugme(N(Ekle[i]), 325, 9, 35, 35);
            Resim(N(Ekle[i]), "btn_targetoneadd__pasif");
            Dugme(N(Geri[i]), 325, 9, 35, 35);
            Resim(N(Geri[i]), "btn_targetonereturn__pasif");
        }
        if (N(Ad[i]) is not { } name)
            return;
        MobilStandart.Kutu(name, 58, 3, 260, 46);
        var text = name.Entity.Get<GuiText>();
        if (text)
            DressName(text);
        name.Entity.Active = text && text.Text.Length > 0;
    }

    private void DressRow(Entity row)
    {
        if (!_satirResmi)
            return;
        var ground = row.Get<GuiImage>();
        if (ground is null)
        {
            ground = row.Add<GuiImage>();
            ground.Hits = false;
        }
        if (ground == _satirResmi || ground.Sprite == _satirResmi.Sprite)
            return;
        ground.Sprite = _satirResmi.Sprite;
        ground.Mode = _satirResmi.Mode;
        ground.Color = _satirResmi.Color;
    }

    private void DressName(GuiText text)
    {
        if (_sablon && text.Font != _sablon.Font)
        {
            text.Font = _sablon.Font;
            text.SharedStyle = _sablon.SharedStyle;
        }
        text.AutoSize = text.Wrap = text.Hits = false;
        text.Size = NameSize;
        text.Align = TextAlign.Left | TextAlign.Midline;
        text.Overflow = TextOverflow.Ellipsis;
        text.Color = s_name;
    }

    private RectNode? N(string name)
    {
        if (!_dugum.TryGetValue(name, out var node))
            _dugum[name] = node = MobilPencereDuzen.BulTara88(_w!.Entity, name)?.Rect; // the other search makes room for an index
        return node;
    }

    // Has objects looked up again that were not there, or may have been replaced.
    private void Refresh()
    {
        if (Clock.Unscaled < _dugumSonraki)
            return;
        _dugumSonraki = Clock.Unscaled + LookSeconds;
        var alsoHidden = ++_tazeSayac87 % LooksForHidden == 0;
        foreach (var (name, node) in _dugum)
        {
            if (!node || alsoHidden && !node.Entity.ActiveInTree)
                _sil87.Add(name);
        }
        foreach (var name in _sil87)
            _dugum.Remove(name);
        _sil87.Clear();
    }
}
