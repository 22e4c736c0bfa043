using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The switch in the stall's window that has a puppet mind the stall, with the market time that is left. In English: "mobile puppet tick".</summary>
public sealed class MobilKuklaTik : Component
{
    private const string RowName = "mobil_kukla_tik", Caption = "ad", Atlas = "ui_ayarlar";

    private static readonly Color s_ground = new(0, 0, 0, 0.35f);
    private static readonly Color s_text = new Color32(255, 246, 192), s_left = new Color32(190, 220, 170), s_none = new Color32(255, 120, 100);

    private GuiImage? _kutu; // In English: "box".
    private Sprite? _bos, _tikli; // In English: "empty" and "ticked".

    // What shows, and whether it has to be drawn anew. In English: "last state" and "first".
    private bool _sonDurum, _ilk = true;

    // In English: "time" and "last time".
    private GuiText? _sure;
    private string _sonSure = "";
    private int _shown; // the seconds that it tells

    /// <summary>Makes the row of a window, or takes it to its new place, in front of all else. In English: "set up".</summary>
    public static void Kur(UiWindow w, float x, float y, float width, float height)
    {
        var row = w.Entity.Child(RowName) ?? New(w);
        row.Rect!.Pos = new Vector2(x, -y);
        row.Rect.Size = new Vector2(width, height);
        row.SiblingIndex = w.Entity.ChildCount - 1;
        row.Child(Caption)!.Get<GuiText>()!.Text = MobilPencereDuzen.Dil("Puppet market (Zaded Uvadoduz)", "Kukla Pazar (Zaded Uvadoduz)");
    }

    /// <summary>Switches the puppet on or off, or tells why it cannot mind the stall. In English: "tap".</summary>
    public static void Dokun()
    {
        if (CUIMerchant.s_bKukla79)
            CUIMerchant.s_bKukla79 = false;
        else if (CUIMobilKukla25.s_bAcik)
            Tell("Your puppet market is already open.", "Kukla pazarın zaten açık.");
        else if (CUIMobilKukla25.KalanSure79 > 0)
            CUIMerchant.s_bKukla79 = true;
        else
        {
            Tell("You have no puppet market time. A Puppet Market Scroll is required.",
                "Kukla pazar süren yok. Kukla Pazar Parşömeni (Zaded Uvadoduz Scroll) gerekli.");
        }
    }

    protected override void OnEnable()
    {
        _sonSure = "";
        _ilk = true;
        CUIMobilKukla25.DurumIste79();
    }

    protected override void OnUpdate()
    {
        ShowTick();
        ShowTime();
    }

    private static void Tell(string en, string tr) => CGameProcedure.s_pProcMain?.MsgOutput(Q7Lang.L(en, tr), LineColor.Loss);

    private static Entity New(UiWindow w)
    {
        const float captionLeft = 64, captionRight = 215, timeLeft = 494, timeRight = 14;
        var row = new Entity(RowName, w.Entity, rect: true, w.Entity.Layer);
        row.Rect!.AnchorMin = row.Rect.AnchorMax = row.Rect.Pivot = new Vector2(0, 1);
        row.Add<GuiImage>().Color = s_ground;
        var button = row.Add<GuiButton>();
        button.Look = GuiLook.None;
        button.Clicked.Add(Dokun);
        var tick = row.Add<MobilKuklaTik>();

        var box = Cocuk(row, "kutu", 10, 44, 44).Entity.Add<GuiImage>();
        box.KeepAspect = true;
        box.Hits = box.Enabled = false;
        tick._kutu = box;
        tick.Load("btn_water__normal", sprite => tick._bos = sprite);
        tick.Load("btn_water__basili", sprite => tick._tikli = sprite);

        Yazi(row, Caption, TextAlign.Left, captionLeft, captionRight);
        tick._sure = Yazi(row, "sure", TextAlign.Right, timeLeft, timeRight);
        return row;
    }

    // In English: "child".
    private static RectNode Cocuk(Entity parent, string name, float x, float width, float height)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 0.5f);
        rect.Pos = new Vector2(x, 0);
        rect.Size = new Vector2(width, height);
        return rect;
    }

    // Both have just the room for this size. In English: "text".
    private static GuiText Yazi(Entity parent, string name, TextAlign align, float left, float right)
    {
        const float size = 24;
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new Vector2(left, 0);
        rect.OffsetMax = new Vector2(-right, 0);
        var text = rect.Entity.Add<GuiText>();
        text.Hits = text.Wrap = false;
        text.Align = align | TextAlign.Midline;
        text.Overflow = TextOverflow.Overflow;
        text.Size = size;
        text.Color = s_text;
        text.Entity.Add<UiYaziIz>().muaf = true;
        MobilYaziSerbest.Kur(text.Entity);
        return text;
    }

    private void Load(string name, Action<Sprite> take) => UiAtlasBinder.AtlasSprite(Atlas, name, sprite =>
    {
        if (sprite == null)
            return;
        take(sprite);
        _ilk = true;
    });

    private void ShowTick()
    {
        var isOn = CUIMerchant.s_bKukla79;
        if (!_kutu || (!_ilk && isOn == _sonDurum) || (isOn ? _tikli : _bos) is not { } look)
            return;
        _kutu.Sprite = look;
        _kutu.Enabled = true;
        (_ilk, _sonDurum) = (false, isOn);
    }

    private void ShowTime()
    {
        var left = CUIMobilKukla25.KalanSure79;
        if (!_sure || (left == _shown && _sonSure.Length > 0))
            return;
        _shown = left;
        var text = Q7Lang.FromGame(left < 1 ? Q7Lang.L("Scroll required", "Parşömen gerekli") : CUIMobilKukla25.SureYazi79(left, true));
        if (text == _sonSure)
            return;
        _sure.Text = _sonSure = text;
        _sure.Color = left < 1 ? s_none : s_left;
    }
}
