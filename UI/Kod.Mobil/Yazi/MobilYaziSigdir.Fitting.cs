using System.Numerics;

namespace Velquor.UI.Mobil;

// The ways in which a text may be made to fit, the gentlest first.
public sealed partial class MobilYaziSigdir
{
    // Below the least readable size by this share, before a text is cut. In English: "share of the lower size".
    private const float AltOran = 0.82f;

    private const float LeastRoom = 6;
    private const float LeastMargin = 8;

    // Lower boxes hold one line.
    private const float OneLine = 1.8f;

    // Beside the caption of a button, as a share of its size.
    private const float EdgeRoom = 0.2f;

    private const int Steps = 6;

    /// <summary>The room of a text, and the sizes that it may have: the wanted one, the least readable one, and the last resort.</summary>
    private readonly record struct Room(float Width, float Height, float Wanted, float Least, float Lower);

    // In English: "squeeze in".
    private static void Sigdir(GuiText text, Durum d, Vector2 size)
    {
        var width = size.X - d.ozgunKenar.X - d.ozgunKenar.Z;
        var height = size.Y - d.ozgunKenar.Y - d.ozgunKenar.W;
        if (string.IsNullOrWhiteSpace(text.Text))
        {
            d.karar = "boş"; // In English: "empty"
            return;
        }
        if (width < LeastRoom || size.Y < LeastRoom)
        {
            d.karar = "kutusuz"; // In English: "without a box"
            return;
        }
        var scale = UiYaziStandardi.Olcek(text.Entity, d.w);
        if (scale <= 0)
            return;

        var room = RoomFor(text, width, height, scale);
        text.AutoSize = false;
        text.Overflow = d.ozgunTasma;
        text.Margins = d.ozgunKenar;
        d.karar = IsOneLine(text, room) ? FitLine(text, d, room) : FitLines(text, room);
    }

    // Where letters of the usual size take two lines, larger ones do so too, or they would end up smaller.
    private static bool IsOneLine(GuiText text, in Room room)
    {
        var usual = Math.Min(room.Least, room.Lower / AltOran);
        if (HasLines(text) || room.Height >= OneLine * SatirBoyu(text, room.Least))
            return false;
        if (room.Height < OneLine * SatirBoyu(text, usual))
            return true;
        Boy(text, usual);
        return IcEn(text) <= room.Width + Pay(text);
    }

    private static Room RoomFor(GuiText text, float width, float height, float scale)
    {
        var least = Math.Min(UiYaziStandardi.MinEtkin / scale, UiYaziStandardi.TabanTavan);
        var wanted = text.Entity.Get<UiYaziIz>() is { orj: > 0 } trace ? UiYaziStandardi.Hedef(text, trace.orj, scale) : Math.Max(text.Size, least);
        // Whoever wants larger texts still wants to read them whole.
        var lower = Math.Min(least, UiYaziStandardi.Min / scale) * AltOran;
        if (s_Izin.TryGetValue(text, out var permit) && permit.Most > 0)
        {
            wanted = Math.Min(wanted, permit.Most);
            least = Math.Min(least, wanted);
            lower = Math.Min(lower, wanted);
        }
        return new Room(width, height, wanted, least, lower);
    }

    // Fits ("sığdı"), got smaller ("küçüldü"), scrolls ("kayar"), or ends with dots.
    private static string FitLines(GuiText text, in Room room)
    {
        text.Wrap = true;
        Boy(text, room.Wanted);
        if (FitsWrapped(text, room))
        {
            LeaveEdges(text, room);
            return "sığdı";
        }
        Boy(text, room.Lower);
        if (EnUzunSozcuk(text, room.Lower) > room.Width + Pay(text))
        {
            text.Wrap = false;
            text.Overflow = TextOverflow.Ellipsis;
            return "…";
        }
        if (!FitsWrapped(text, room))
        {
            if (Kaydir(text))
                return "kayar";
            text.Overflow = TextOverflow.Ellipsis;
            return "…";
        }
        Largest(text, room.Lower, room.Wanted, room);
        LeaveEdges(text, room);
        return "küçüldü";
    }

    // Besides those above: got narrower margins ("dolgu"), got smaller than is readable ("küçüldü (alt)"), or took two lines ("iki satır").
    private static string FitLine(GuiText text, Durum d, Room room)
    {
        var cuts = Cuts(text);
        text.Wrap = false;
        Boy(text, room.Wanted);
        if (IcEn(text) <= room.Width + Pay(text))
            return Bitir(text, d, room, "sığdı");
        if (Trim(text, d, ref room))
            return Bitir(text, d, room, "dolgu");
        if (KucultTek(text, room.Width, room.Wanted, room.Least))
            return Bitir(text, d, room, "küçüldü");

        var mayBreak = !cuts && (d.ownWrap || DugmeYazisi(text));
        if (mayBreak && IkiSatir(text, room, room.Least, room.Wanted))
            return "iki satır";
        // Larger texts than usual are at least as large as the usual ones, also when that takes two lines.
        var usual = room.Lower / AltOran;
        if (usual < room.Least && KucultTek(text, room.Width, room.Least, usual))
            return Bitir(text, d, room, "küçüldü");
        if (usual < room.Least && mayBreak && IkiSatir(text, room, usual, room.Least))
            return "iki satır";
        if (KucultTek(text, room.Width, room.Least, room.Lower))
            return Bitir(text, d, room, "küçüldü (alt)");
        if (mayBreak && IkiSatir(text, room, room.Lower, room.Least))
            return "iki satır";

        Boy(text, room.Lower);
        if (!cuts && !Baslik(text) && Cumle(text.Text) && EnUzunSozcuk(text, room.Lower) <= room.Width + Pay(text) && Kaydir(text))
            return "kayar";
        if (!cuts)
            text.Overflow = TextOverflow.Ellipsis;
        DikeyPay(text, d, room, SatirBoyu(text, room.Lower));
        return "…";
    }

    // Wide margins were drawn for a shorter text.
    private static bool Trim(GuiText text, Durum d, ref Room room)
    {
        var (left, right) = (d.ozgunKenar.X, d.ozgunKenar.Z);
        if (left <= LeastMargin || right <= LeastMargin)
            return false;
        var around = text.Entity.Rect!.Rect.Width;
        var needed = IcEn(text);
        var margin = Math.Max(LeastMargin, MathF.Floor((around - needed) / 2) - 1);
        if (margin >= Math.Min(left, right))
            return false;
        text.Margins = text.Margins with { X = Math.Min(left, margin), Z = Math.Min(right, margin) };
        room = room with { Width = around - text.Margins.X - text.Margins.Z };
        return needed <= room.Width + Pay(text);
    }

    // Ends a text that stays in one line. One that is cut where it leaves its box must not lose its only line. In English: "finish".
    private static string Bitir(GuiText text, Durum d, in Room room, string decision)
    {
        LeaveEdges(text, room);
        if (Cuts(text))
            DikeyPay(text, d, room, SatirBoyu(text, text.Size));
        return decision;
    }

    // A caption keeps a little off the edges of its button when it can get smaller for that, and so does what stands in the middle of a plate and is larger than usual.
    private static void LeaveEdges(GuiText text, in Room room)
    {
        var size = text.Size;
        var inside = room.Width - 2 * EdgeRoom * size;
        if (size > room.Lower && IcEn(text) is var needed && needed > inside && needed <= room.Width + 1 && MeetsEdges(text) && !KucultTek(text, inside, size, room.Lower))
            Boy(text, size);
    }

    private static bool MeetsEdges(GuiText text) => DugmeYazisi(text) || UiYaziStandardi.Carpan > 1 && (text.Align & TextAlign.Center) != 0;

    // In English: "vertical allowance".
    private static void DikeyPay(GuiText text, Durum d, in Room room, float line)
    {
        var missing = Math.Max(0, line + 2 - room.Height) / 2;
        text.Margins = text.Margins with { Y = d.ozgunKenar.Y - missing, W = d.ozgunKenar.W - missing };
    }

    // In English: "shrink in one line".
    private static bool KucultTek(GuiText text, float width, float high, float low)
    {
        width += Pay(text);
        Boy(text, high);
        var needed = IcEn(text);
        if (needed <= width)
            return true;
        var guess = MathF.Floor(width * high / Math.Max(1, needed) * 10) / 10;
        Boy(text, Math.Max(low, guess));
        for (var i = 0; i < 8 && IcEn(text) > width && text.Size > low; i++)
            Boy(text, Math.Max(low, text.Size - 0.5f));
        return IcEn(text) <= width;
    }

    // In English: "two lines".
    private static bool IkiSatir(GuiText text, in Room room, float low, float high)
    {
        // Two lines may reach a little over the edges of a button.
        var higher = room with { Height = room.Height + 2 };
        if (!text.Text.AsSpan().Trim().Contains(' ') || EnUzunSozcuk(text, low) > room.Width + Pay(text))
            return false;
        text.Wrap = true;
        Boy(text, low);
        if (!FitsWrapped(text, higher))
        {
            text.Wrap = false;
            return false;
        }
        Largest(text, low, high, higher);
        return true;
    }

    // The largest size between two of which the lower one fits.
    private static void Largest(GuiText text, float fits, float tooLarge, in Room room)
    {
        for (var i = 0; i < Steps; i++)
        {
            var middle = (fits + tooLarge) / 2;
            Boy(text, middle);
            if (FitsWrapped(text, room))
                fits = middle;
            else
                tooLarge = middle;
        }
        Boy(text, MathF.Floor(fits * 10) / 10);
    }

    private static bool FitsWrapped(GuiText text, in Room room) =>
        IcYuk(text, room.Width) <= room.Height + 2 * Pay(text) && EnUzunSozcuk(text, text.Size) <= room.Width + Pay(text);

    // Has the finger scroll the text. Whoever arranges its children would arrange the scroller too. In English: "scroll".
    private static bool Kaydir(GuiText text)
    {
        if (text.Entity.Parent is not { } parent || parent.Get<GuiStack>() != null)
            return false;
        text.Wrap = true;
        text.Overflow = TextOverflow.Overflow;
        text.Align = UstHiza(text.Align);
        MobilMetinKaydir.Bagla(text, null, null)?.OkGoster();
        return true;
    }

    // A text that scrolls goes back to its design when it fits: a shorter one has taken its place, as after a change of the language,
    // or the player wants smaller texts. In English: "back".
    private static void Geri(GuiText text, Durum d)
    {
        if (d.metin == text.Text && Num.Near(d.boy, text.Size))
            return;
        d.metin = text.Text;
        var scale = UiYaziStandardi.Olcek(text.Entity, d.w);
        if (scale <= 0 || text.Entity.Rect is not { } rect)
            return;
        var room = RoomFor(text, rect.Rect.Width - d.ozgunKenar.X - d.ozgunKenar.Z, rect.Rect.Height - d.ozgunKenar.Y - d.ozgunKenar.W, scale);
        // Whoever has written the text may have taken it for a single line.
        text.Wrap = true;
        text.Align = UstHiza(text.Align);
        Boy(text, room.Lower);
        d.boy = text.Size;
        if (!FitsWrapped(text, room))
            return;
        MobilMetinKaydir.Coz(text);
        text.Overflow = d.ozgunTasma;
        text.Margins = d.ozgunKenar;
        text.Align = d.ownAlign;
    }
}
