/*
 * Shows one shared card with the name, description and remaining time of the effect whose icon was
 * given to Goster. Goster makes the card or reuses it, then has Doldur read the effect, write the
 * texts, stack them and place the card. After that OnLateUpdate refreshes just the time, until the
 * card is tapped, its time on screen runs out, another place is touched or the effect ends.
 * Closing only hides the card, so s_kart can serve the next icon.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The card beside an icon of <see cref="MobilBufSatiri"/>: what the effect is, and how long it lasts. There is one. In English: "mobile buff card".</summary>
public sealed class MobilBufKart : Component, IPointerClick
{
    private const float EN = 620, PAY = 18; // In English: "width" and "padding".
    private const float NameSize = 34, TextSize = 30;
    /// <summary>
    /// TimeHeight equals SureBoy, the height of the time below an icon in MobilBufSatiri; if the
    /// two differ, the card covers that time or stands too far off.
    /// </summary>
    private const float LineGap = 8, ScreenEdge = 8, IconGap = 10, TimeHeight = 26;
    private const float ShownSeconds = 6;
    private const int Minute = 60, Hour = 3600;

    private static readonly Color s_ground = new(0.04f, 0.04f, 0.03f, 0.96f), s_edge = new(0.66f, 0.53f, 0.3f);
    private static readonly Color s_nameColor = new(1, 0.86f, 0.45f), s_textColor = new(0.94f, 0.92f, 0.86f), s_timeColor = new(0.55f, 0.85f, 1);

    private static MobilBufKart? s_kart;

    // In English: "name", "description" and "time".
    private GuiText _ad = null!, _aciklama = null!, _sure = null!;

    /// <summary>
    /// The icon can be destroyed while the card is open, so Effect tests it at each refresh.
    /// </summary>
    private MobilBufSurukle? _kaynak; // In English: "source".
    private double _kapanis; // In English: "closing time".
    private ShownSince _since;
    /// <summary>
    /// The whole seconds last written, so the text is set only when they change.
    /// </summary>
    private int _shown = -1;

    /// <summary>Shows the card beside an icon. In English: "show".</summary>
    public static void Goster(MobilBufSurukle? source)
    {
        // A source needs either an effect's icon or the puppet mark; with neither there is nothing
        // to tell.
        if (!source || source is { Simge: null, Kukla: false } || source.Satir is not { Layer: { } layer } row)
            return;
        // A card in another layer is not moved but destroyed and made anew, with the font of the
        // row that asks.
        if (!s_kart || s_kart.Entity.Parent != layer.Entity)
        {
            if (s_kart)
                s_kart.Entity.Destroy();
            s_kart = Make(layer.Entity, row.Font);
        }
        s_kart._kaynak = source;
        s_kart._kapanis = Clock.Unscaled + ShownSeconds;
        // Touches are compared with this moment, so that the tap that opened the card does not
        // close it again.
        s_kart._since = ShownSince.Now;
        // Must come before Doldur, which hides the card again if the effect has already ended.
        s_kart.Entity.Active = true;
        s_kart.Entity.SiblingIndex = layer.Entity.ChildCount - 1;
        s_kart.Doldur(place: true);
    }

    /// <summary>In English: "close".</summary>
    public static void Kapat()
    {
        if (s_kart)
            s_kart.Entity.Active = false;
    }

    /// <summary>The line that tells how long; empty for what has no end. In English: "text of the time".</summary>
    public static string SureYazi(float seconds) => float.IsFinite(seconds) ? SureYazi(MobilBufSatiri.Whole(seconds)) : "";

    public void OnPointerClick(PointerEvent e) => Kapat();

    protected override void OnLateUpdate()
    {
        if (Clock.Unscaled >= _kapanis || IsOtherTouched())
        {
            Kapat();
            return;
        }
        Doldur(place: false);
    }

    private bool IsOtherTouched()
    {
        foreach (var touch in GuiEvents.Current is { } events ? events.Ended : [])
        {
            // Where the touch began decides: a finger that was put down on the card and slid off
            // it does not count.
            if (_since.IsBefore(touch) && !GuiMath.Contains(Entity.Rect!, touch.PressPosition))
                return true;
        }
        return false;
    }

    private static string SureYazi(int seconds)
    {
        // From an hour up the seconds are dropped: 59 gives "59 sn", 125 gives "2 dk 5 sn", and
        // 3725 gives "1 sa 2 dk".
        var time = seconds switch
        {
            < Minute => $"{seconds} sn",
            < Hour => $"{seconds / Minute} dk {seconds % Minute} sn",
            _ => $"{seconds / Hour} sa {seconds % Hour / Minute} dk",
        };
        return MobilPencereDuzen.Dil("Time left: ", "Kalan süre: ") + time;
    }

    private static MobilBufKart Make(Entity layer, FontFace font)
    {
        var node = new Entity("mobil_buf_kart", layer, rect: true, layer.Layer);
        node.Rect!.AnchorMin = node.Rect.AnchorMax = node.Rect.Pivot = new Vector2(0, 1);
        node.Add<GuiImage>().Color = s_ground;
        var edge = node.Add<GuiOutline>();
        edge.Color = s_edge;
        edge.Distance = new Vector2(2, -2);
        var card = node.Add<MobilBufKart>();
        card._ad = card.Yazi("ad", font, s_nameColor, FontBits.Bold);
        card._aciklama = card.Yazi("aciklama", font, s_textColor, FontBits.None);
        card._sure = card.Yazi("sure", font, s_timeColor, FontBits.None);
        return card;
    }

    // In English: "text".
    private GuiText Yazi(string name, FontFace font, Color color, FontBits bits)
    {
        var rect = new Entity(name, Entity, rect: true, Entity.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        MobilYaziSerbest.Kur(rect.Entity);
        var text = rect.Entity.Add<GuiText>();
        text.Font = font;
        text.Color = color;
        text.Bits = bits;
        text.Hits = text.Rich = false;
        return text;
    }

    // In English: "fill".
    private void Doldur(bool place)
    {
        if (Effect() is not var (name, description, seconds))
        {
            Kapat();
            return;
        }
        var left = MobilBufSatiri.Whole(seconds);
        // When placing, the time is written even if the number is the same, because the card may
        // have shown another effect before.
        if (left != _shown || place)
        {
            _shown = left;
            _sure.Text = SureYazi(seconds);
        }
        if (!place)
            return;
        // From here the order matters: Stack measures the texts at their final size, and
        // PlaceBeside needs the height that Stack gives. The sizes are read anew at each opening,
        // so a changed Carpan shows the next time.
        _ad.Size = NameSize * UiYaziStandardi.Carpan;
        _aciklama.Size = _sure.Size = TextSize * UiYaziStandardi.Carpan;
        _ad.Text = Q7Lang.FromGame(name);
        _aciklama.Text = Q7Lang.FromGame(description?.Replace('|', ' ')).Trim();
        Entity.Rect!.Size = new Vector2(EN, Stack());
        PlaceBeside(_kaynak!.Entity.Rect!, Entity.Parent!.Rect!);
    }

    // Null once it has ended.
    private (string? Name, string? Description, float Seconds)? Effect()
    {
        // Doldur relies on this: whenever an effect comes back, _kaynak is alive, so it can place
        // the card beside it.
        if (!_kaynak)
            return null;
        if (_kaynak.Kukla)
        {
            return CUIMobilKukla25.KalanSure79 < 1 ? null : (Q7Lang.L("Puppet Market", "Kukla Pazar"),
                Q7Lang.L("Puppet market time. It only runs down while your puppet market is open. Each scroll adds 2 hours (max 20 hours).",
                    "Kukla pazar süresi. Yalnız kukla pazarın açıkken azalır. Her parşömen 2 saat ekler (en çok 20 saat)."),
                CUIMobilKukla25.KalanSure79);
        }
        var seconds = 0f;
        // The skill is looked up anew each time; none found, or no status bar, counts as ended and
        // closes the card.
        var skill = CGameProcedure.s_pProcMain?.m_pUIStateBarAndMiniMap?.MobilBufBeceri25(_kaynak.Simge, out seconds);
        return skill == null ? null : (skill.szName, skill.szDesc, seconds);
    }

    // Puts the lines below each other, those that have a text; gives the height of the card.
    private float Stack()
    {
        var y = PAY;
        foreach (var line in (ReadOnlySpan<GuiText>)[_ad, _aciklama, _sure])
        {
            // A line without text, such as the time of an endless effect, takes no room and leaves
            // no gap.
            var isShown = line.Text.Length > 0;
            if (line.Entity.Active != isShown)
                line.Entity.Active = isShown;
            if (!isShown)
                continue;
            var height = MathF.Ceiling(line.Preferred(line.Text, EN - 2 * PAY, float.PositiveInfinity).Y);
            line.Entity.Rect!.Pos = new Vector2(PAY, -y);
            line.Entity.Rect.Size = new Vector2(EN - 2 * PAY, height);
            y += height + LineGap;
        }
        // Takes off the gap after the last line and adds the lower padding. Lines of 40, 60 and 36
        // stand at 18, 66 and 134, y ends at 178, and the card is 188 high.
        return y - LineGap + PAY;
    }

    // Below the icon and its time or, near the lower edge, above it.
    private void PlaceBeside(RectNode icon, RectNode layer)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        icon.Corners(corners);
        var toLayer = layer.Entity.ToLocal;
        Vector3 low = Vector3.Transform(corners[0], toLayer), high = Vector3.Transform(corners[2], toLayer);
        var (screen, height) = (layer.Rect, Entity.Rect!.Size.Y);
        // The card's right edge lines up with the icon's, kept ScreenEdge from both sides. In a
        // layer 1600 wide, an icon ending at 1000 gives 380; one ending at 500 would give -120 and
        // gets 8.
        var x = Math.Max(ScreenEdge, Math.Min(high.X - screen.X - EN, screen.Width - EN - ScreenEdge));
        // Counted downwards from the layer's top. With a layer 900 high and a card of 188, an icon
        // from 728 to 800 gives 836, which would end at 1024, past 892; so the card goes above, at
        // 728 - 188 - 10 = 530.
        var y = screen.Max.Y - low.Y + TimeHeight + IconGap;
        if (y + height > screen.Height - ScreenEdge)
            y = Math.Max(ScreenEdge, screen.Max.Y - high.Y - height - IconGap);
        // The anchor is the top left corner and y points up, hence the minus.
        Entity.Rect.Pos = new Vector2(MathF.Round(x), -MathF.Round(y));
    }

    /// <summary>
    /// Only lets go of the card without destroying it; the next Goster then makes a new one.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_kart = null;
}
