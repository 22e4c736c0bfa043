using System.Numerics;

namespace Velquor.UI.Mobil;

// What each icon of the row gets: a frame beneath it, its time left below it, and a sweep over it that goes with the time.
public sealed partial class MobilBufSatiri
{
    private const string FrameSprite = "btn_option1__normal";
    private const float SmallestSweep = 0.002f;
    private const int Minute = 60, Hour = 3600, Endless = -2;

    private static readonly Color TaramaRenk = new(0, 0, 0, 0.62f); // In English: "sweep's colour".
    private static readonly Color s_timeColor = new(1, 0.92f, 0.6f);

    private static Sprite? s_Cerceve; // In English: "frame".

    // By the icons' objects. In English: "frame", "time" and "total".
    private readonly Dictionary<Entity, RectNode> _cerceve = [];
    private readonly Dictionary<Entity, TimeText> _sure = [];
    private readonly Dictionary<Entity, float> _toplam = [];

    private readonly List<Entity> _sil = []; // In English: "to delete".

    /// <summary>The picture around an icon; null while it is not loaded. In English: "frame's sprite".</summary>
    public static Sprite? CerceveSprite() => s_Cerceve is { Alive: true } known ? known : s_Cerceve = MobilPencereDuzen.SpriteBul(FrameSprite);

    /// <summary>Seconds in one short word. In English: "time".</summary>
    internal static string Told(int seconds) => seconds switch
    {
        < Minute => $"{seconds}sn",
        < Hour => $"{seconds / Minute}dk",
        _ => $"{seconds / Hour}sa {seconds % Hour / Minute}dk",
    };

    /// <summary>What is left, in whole seconds; what has no end counts as none.</summary>
    internal static int Whole(float seconds) => float.IsFinite(seconds) ? (int)Math.Clamp(MathF.Ceiling(seconds), 0, int.MaxValue / 2) : 0;

    // In English: "frame".
    private RectNode? Cerceve(Entity icon)
    {
        if (!_cerceve.TryGetValue(icon, out var frame) || !frame)
        {
            if (CerceveSprite() is not { } sprite || icon.Parent is not { } parent)
                return null;
            frame = _cerceve[icon] = new Entity("mobil_cerceve82", parent, rect: true, icon.Layer).Rect!;
            var image = frame.Entity.Add<GuiImage>();
            image.Sprite = sprite;
            image.Hits = false;
        }
        if (!frame.Entity.Active)
            frame.Entity.Active = true;
        int at = frame.Entity.SiblingIndex, above = icon.SiblingIndex;
        if (at != above - 1)
            frame.Entity.SiblingIndex = at < above ? above - 1 : above;
        return frame;
    }

    // Hides the frames of icons that do not show, and forgets those that are gone. In English: "clean the frames".
    private void CerceveTemizle(HashSet<Entity> used)
    {
        foreach (var (icon, frame) in _cerceve)
        {
            if (!icon || !frame)
            {
                _sil.Add(icon);
                continue;
            }
            var isShown = used.Contains(icon) && icon.ActiveInTree;
            if (frame.Entity.Active != isShown)
                frame.Entity.Active = isShown;
        }
        foreach (var icon in _sil)
        {
            if (_cerceve.Remove(icon, out var frame) && frame)
                frame.Entity.Destroy();
            _sure.Remove(icon);
            _toplam.Remove(icon);
        }
        _sil.Clear();
    }

    // In English: "time".
    private void Sure(Entity icon, float seconds, float scale)
    {
        if (!_sure.TryGetValue(icon, out var time) || !time.Text)
            time = _sure[icon] = new TimeText(NewTime(icon, scale));
        // Minutes change once a minute.
        var left = float.IsFinite(seconds) ? Whole(seconds) : Endless;
        var shown = left < Minute ? left : left - left % Minute;
        if (shown == time.Shown)
            return;
        time.Shown = shown;
        time.Text.Text = shown == Endless ? "" : Told(shown);
    }

    private GuiText NewTime(Entity icon, float scale)
    {
        var rect = new Entity("mobil_sure", icon, rect: true, icon.Layer).Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = new Vector2(1, 0);
        rect.Pivot = new Vector2(0.5f, 1);
        rect.Pos = new Vector2(0, -(IcPay + 2) / scale);
        rect.Size = new Vector2(2 * (IcPay + 3), SureBoy) / scale;
        MobilYaziSerbest.Kur(rect.Entity);
        rect.Entity.Add<UiYaziIz>().muaf = true;
        var text = rect.Entity.Add<GuiText>();
        text.Font = Font;
        text.AutoSize = true;
        text.AutoMin = 15 / scale;
        text.AutoMax = text.Size = 22 / scale;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Color = s_timeColor;
        text.Wrap = text.Hits = false;
        text.Margins = new Vector4(2, 0, 2, 0) / scale; // off its neighbours
        UiKontur.Ayarla(text, 0.25f, new Color32(0, 0, 0));
        return text;
    }

    // In English: "sweep".
    private void Tarama(Entity icon, float seconds, float whole)
    {
        // The longest time that the icon has shown is the whole one.
        if (whole <= 0 && (!_toplam.TryGetValue(icon, out whole) || seconds > whole))
            _toplam[icon] = whole = seconds;
        var sweep = (icon.Child("mobil_tarama") ?? NewSweep(icon)).Get<GuiImage>()!;
        if (icon.Child("mobil_sure") is { } time && time.SiblingIndex != icon.ChildCount - 1)
            time.SiblingIndex = icon.ChildCount - 1;
        var share = whole > 0.01f && float.IsFinite(whole) ? Math.Clamp(seconds / whole, 0, 1) : 0;
        if (Math.Abs(sweep.Amount - share) > SmallestSweep)
            sweep.Amount = share;
    }

    private static Entity NewSweep(Entity icon)
    {
        var rect = new Entity("mobil_tarama", icon, rect: true, icon.Layer).Rect!;
        rect.Fill();
        var image = rect.Entity.Add<GuiImage>();
        image.Hits = false;
        image.Color = TaramaRenk;
        image.Mode = GuiDraw.Filled;
        image.Fill = GuiFill.Radial;
        return rect.Entity;
    }

    /// <summary>The time below an icon, and the seconds that it tells.</summary>
    private sealed class TimeText(GuiText text)
    {
        public readonly GuiText Text = text;
        public int Shown = -1;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Cerceve = null;
}
