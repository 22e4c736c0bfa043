/*
 * Shows a row of seven day buttons above the list of events while MobilHafta is set, and gives the
 * list its room back otherwise. Kur puts the component on the window; Hazirla then notes the first
 * places, builds the row and takes the head out of the list. OnLateUpdate reckons each place from
 * those first values, so repeated frames do not add up. A click only hands its day to MobilGunSec;
 * ShowDays paints the choice from MobilGun.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The days of the week above the list of events, while the week shows. In English: "mobile days of events".</summary>
public sealed class MobilEtkinlikGunleri : Component
{
    private const float GunH = 62, Ara = 12, GunAra = 6; // In English: "height of a day", "gap" and "gap between days".
    private const float HeadGap = 6, CaptionSize = 30, LeastShift = 1e-10f; // the last is squared
    private const int Days = 7;

    private static readonly Vector2 s_topLeft = new(0, 1);
    private static readonly Color s_plain = new(0.15f, 0.13f, 0.08f), s_caption = new(0.92f, 0.82f, 0.38f);

    private readonly GuiImage[] _dugme = new GuiImage[Days]; // In English: "button".
    private readonly GuiText[] _yazi = new GuiText[Days]; // In English: "text".

    private UiWindow _w = null!;
    private RectNode? _lst, _baslik, _satir; // In English: "list", "head" and "row".
    private Vector2 _lstPoz0, _lstBoy0, _basPoz0; // In English: the first "places" and "size".
    private Sprite? _normal, _secili; // In English of the last: "selected".
    private bool _hazir; // In English: "ready".

    /// <summary>Gives the calendar its days, once. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (!w)
            return;
        if (w.Entity.Get<MobilEtkinlikGunleri>() is not { } days)
        {
            days = w.Entity.Add<MobilEtkinlikGunleri>();
            days._w = w;
        }
        days.Hazirla();
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
            return;
        // Kur may have come before the list could be found, so this tries again each frame until
        // _hazir is set.
        Hazirla();
        if (!_hazir)
            return;
        var week = CUIMobilEtkinlik25.MobilHafta;
        // Compared before the next line switches the row; afterwards the two would agree and
        // CozAgac would not run.
        var turns = _satir!.Entity.Active != week;
        _satir.Entity.Active = week;
        // For the week this is 62 + 12 = 74: the list goes down by 74 and loses 74 of its height,
        // so with its pivot at the top its lower edge stays.
        var down = new Vector2(0, week ? GunH + Ara : 0);
        Move(_lst!, _lstPoz0 - down);
        if (Vector2.DistanceSquared(_lst!.Size, _lstBoy0 - down) >= LeastShift)
            _lst.Size = _lstBoy0 - down;
        if (_baslik)
            Move(_baslik, _basPoz0 - down);
        if (week)
            ShowDays();
        if (turns)
            UiDokunmaCakisma.CozAgac(_w.Entity);
    }

    private static void Move(RectNode node, Vector2 to)
    {
        if (Vector2.DistanceSquared(node.Pos, to) >= LeastShift)
            node.Pos = to;
    }

    // In English: "prepare".
    private void Hazirla()
    {
        // Nothing is changed before the list, its rectangle and its parent are all there, so a
        // failed try can be repeated.
        if (_hazir || !_w || MobilPencereDuzen.Bul(_w.Entity, "lst_etkinlik") is not { Rect: { } list, Parent: { } above })
            return;
        _lst = list;
        _baslik = list.Entity.Child("div.nvtr")?.Rect;
        (_lstPoz0, _lstBoy0) = (list.Pos, list.Size);
        var today = MobilPencereDuzen.Bul(_w.Entity, "tab_bugun");
        // The panel itself changes the page.
        foreach (var tab in new[] { today, MobilPencereDuzen.Bul(_w.Entity, "tab_hafta") })
        {
            if (tab?.Get<MobilRefAction>() is not { } action)
                continue;
            // The first tab that has a picture gives it, today's before the week's; with none, the
            // buttons get the plain colour.
            _normal ??= action.normalSprite;
            _secili ??= action.seciliSprite;
            action.goster = action.gizle = [];
        }
        MobilPencereDuzen.Bul(_w.Entity, "grp_hafta")?.Active = false;

        _satir = new Entity("mobil_gun_satiri", above, rect: true) { Layer = above.Layer }.Rect!;
        _satir.AnchorMin = _satir.AnchorMax = _satir.Pivot = s_topLeft;
        for (var day = 0; day < Days; day++)
            AddDay(day, MobilPencereDuzen.Yazi(today));
        FreeHead(above);
        _satir.Entity.SiblingIndex = list.Entity.SiblingIndex;
        _hazir = true;
    }

    private void AddDay(int day, GuiText? model)
    {
        var node = new Entity($"gun_{day}", _satir!.Entity, rect: true) { Layer = _satir.Entity.Layer };
        node.Rect!.AnchorMin = node.Rect.AnchorMax = node.Rect.Pivot = s_topLeft;
        var image = _dugme[day] = node.Add<GuiImage>();
        image.Sprite = _normal;
        image.Mode = GuiDraw.Sliced;
        image.Color = _normal ? Color.White : s_plain;
        // The handler keeps this call's own parameter; the loop's variable would have reached 7
        // for all the buttons by the time of a click.
        node.Add<GuiButton>().Clicked.Add(() => CUIMobilEtkinlik25.MobilGunSec(day));

        var caption = new Entity("metin", node, rect: true) { Layer = node.Layer };
        caption.Rect!.Fill();
        var text = _yazi[day] = caption.Add<GuiText>();
        text.Hits = text.Wrap = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Size = CaptionSize;
        if (model)
            text.Font = model.Font;
    }

    // The head stays while the rows scroll, and hides those that pass below it.
    private void FreeHead(Entity above)
    {
        if (!_baslik)
            return;
        // The place is read after the change of parent, because it must count from the same parent
        // as the list's for one shift to suit both.
        _baslik.Entity.SetParent(above, keepWorld: true);
        _basPoz0 = _baslik.Pos;
        var mask = _lst!.Entity.GetOrAdd<GuiRectMask>();
        mask.Padding = new Vector4(0, 0, 0, _baslik.Rect.Height + HeadGap);
    }

    private void ShowDays()
    {
        Move(_satir!, _lstPoz0);
        var row = new Vector2(_lst!.Size.X, GunH);
        if (_satir!.Size != row)
            _satir.Size = row;
        // Seven widths and six gaps fill the row: 736 gives (736 - 36) / 7 = 100, with days at 0,
        // 106 and so on to 636. Places are rounded from the exact width, so rounding errors do not
        // pile up along the row.
        var width = (row.X - (Days - 1) * GunAra) / Days;
        for (var day = 0; day < Days; day++)
        {
            var (image, text, isChosen) = (_dugme[day], _yazi[day], day == CUIMobilEtkinlik25.MobilGun);
            Move(image.Entity.Rect!, new Vector2(MathF.Round(day * (width + GunAra)), 0));
            var size = new Vector2(MathF.Round(width), GunH);
            if (image.Entity.Rect!.Size != size)
                image.Entity.Rect.Size = size;
            // Without a selected picture the chosen day keeps the normal one, and only its
            // caption's colour tells it apart.
            if ((isChosen && _secili ? _secili : _normal) is { } look && image.Sprite != look)
                image.Sprite = look;
            if (CUIMobilEtkinlik25.MobilGunAdi(day) is var name && text.Text != name)
                text.Text = name;
            var color = isChosen ? Color.White : s_caption;
            if (Vector4.DistanceSquared(text.Color.ToVector(), color.ToVector()) >= LeastShift)
                text.Color = color;
        }
    }
}
