using System.Numerics;
using System.Text.RegularExpressions;

namespace Velquor.UI.Mobil;

/// <summary>Lists what a quest lets the player choose, and what it gives, in rows for a finger. In English: "mobile list of options".</summary>
public static partial class MobilSecenekListesi
{
    private const string OptionList = "mobil_secenekler", RewardList = "mobil_odul_listesi";

    // The game has a picture of experience under another number.
    private const uint Experience = 900001000, ExperiencePicture = 910249000;

    // In English: "row's height" and "gap".
    private const float SatirBoy = 88, Ara = 6;

    // In English: "ground", "chosen ground" and "frame".
    private static readonly Color Zemin = new(0.157f, 0.188f, 0.149f), ZeminSecili = new(0.22f, 0.30f, 0.20f), Cerceve = new(0.62f, 1, 0.62f);

    /// <summary>Lists the options of a quest, and hides them without one; gives the list's height. In English: "set up".</summary>
    public static float Kur(UiWindow? w, COffline2622QuestView.Data? quest, int chosen, float x, float y, float width, int columns = 1) =>
        Liste(w, OptionList, quest?.Options, chosen, x, y, width, selectable: true, columns);

    /// <summary>Lists lines; gives the list's height. In English: "set up lines".</summary>
    public static float KurSatirlar(UiWindow? w, IReadOnlyList<COffline2622QuestView.Line>? lines, float x, float y, float width, bool selectable, int columns) =>
        Liste(w, RewardList, lines, -1, x, y, width, selectable, columns);

    /// <summary>The height of so many rows in so many columns. In English: "height".</summary>
    public static float Boy(int n, int c)
    {
        var rows = n < 1 ? 0 : (n + c - 1) / c;
        return rows * SatirBoy + Math.Max(0, rows - 1) * Ara;
    }

    // In English: "list".
    private static float Liste(UiWindow? w, string name, IReadOnlyList<COffline2622QuestView.Line>? lines, int chosen, float x, float y, float width, bool selectable, int columns)
    {
        if (!w)
            return 0;
        var list = w.Entity.Child(name);
        if (lines is not { Count: > 0 })
        {
            if (list is { Active: true })
                list.Active = false;
            return 0;
        }
        list ??= new Entity(name, w.Entity, rect: true, w.Entity.Layer);
        list.Active = true;
        ToFront(list);
        columns = Math.Max(1, columns);
        var height = Boy(lines.Count, columns);
        MobilPencereDuzen.Kutu(list, w.Entity, x, y, width, height);

        var font = w.Entity.Down<GuiText>(inactive: true)?.Font;
        var column = (width - (columns - 1) * Ara) / columns;
        for (var i = 0; i < lines.Count; i++)
        {
            var row = SatirAl(list, i, font, selectable);
            row.Write(Q7Lang.FromGame(lines[i].First), WithPoints(Q7Lang.FromGame(lines[i].Second)), columns > 1);
            row.Choose(i == chosen);
            row.ShowIcon(IconOf(lines[i].ItemId));
            row.Rt.Size = new Vector2(column, SatirBoy);
            row.Rt.Pos = new Vector2(i % columns * (column + Ara), -(i / columns) * (SatirBoy + Ara));
            row.Rt.Entity.Active = true;
        }
        for (var i = lines.Count; i < list.ChildCount; i++)
            list.ChildAt(i).Active = false;
        return height;
    }

    // In English: "get a row".
    private static Satir SatirAl(Entity list, int i, FontFace? font, bool selectable)
    {
        if (i < list.ChildCount && list.ChildAt(i).Get<MobilSecenekSatir>() is { } known)
            return known.S;
        var row = new Satir(list, i, font, selectable);
        if (selectable)
            row.Rt.Entity.Add<MobilGenieDokun>().Tik = () => Choose(list, i);
        row.Rt.Entity.Add<MobilSecenekSatir>().S = row;
        return row;
    }

    // A choice changes no text, after which the log would be arranged again, so the frame goes there by itself.
    private static void Choose(Entity list, int option)
    {
        COffline2622QuestView.MobilSec25(option);
        COffline2622QuestView.TellOption(option, OnScreen(list.ChildAt(option).Rect!));
        for (var i = 0; i < list.ChildCount; i++)
            list.ChildAt(i).Get<MobilSecenekSatir>()?.S.Choose(i == COffline2622QuestView.MobilSecim25);
    }

    private static _RECT OnScreen(RectNode row)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        row.Corners(corners);
        Vector2 from = VirtualScreen.ScreenToClient(corners[1].X, corners[1].Y), to = VirtualScreen.ScreenToClient(corners[3].X, corners[3].Y);
        return new _RECT((int)from.X, (int)from.Y, (int)to.X, (int)to.Y);
    }

    private static string IconOf(uint item)
    {
        if (item == 0)
            return "";
        var shown = CGameBase.OfflineItemSpec(item == Experience ? ExperiencePicture : item, 1) ?? CGameBase.OfflineItemSpec(item, 1);
        return shown?.szIconFN ?? "";
    }

    // What the server counts has commas in any language.
    private static string WithPoints(string text) => Q7Lang.IsTurkish && Counted().IsMatch(text) ? text.Replace(',', '.') : text;

    private static void ToFront(Entity node)
    {
        var last = node.Parent!.ChildCount - 1;
        if (node.SiblingIndex != last)
            node.SiblingIndex = last;
    }

    [GeneratedRegex(@"^[x×]\d{1,3}(,\d{3})+$")]
    private static partial Regex Counted();

    /// <summary>Keeps a row with its object. In English: "option's row".</summary>
    private sealed class MobilSecenekSatir : Component
    {
        public Satir S = null!; // In English: "row".
    }
}
