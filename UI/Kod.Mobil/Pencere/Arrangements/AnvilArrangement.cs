/*
 * Arranges three windows with fixed numbers measured from the window's own entity. Items and
 * Jewels share the ground and PlaceAnvilButtons, and Items adds the effect and tighter letters for
 * the money. PointPresets stands apart: it keeps the rows where they are, narrows their values and
 * colours them by the player's class.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the anvils, and the presets of points.</summary>
internal static class AnvilArrangement
{
    private const float TightLetters = -4;

    private static readonly Color s_recommended = new Color32(60, 140, 255, 255), s_other = new Color32(203, 201, 169, 255);

    /// <summary>Lays out the anvil for gear, whose light shows while it works.</summary>
    public static void Items(UiWindow w)
    {
        GroundWithin(w, 8);
        MobilOrsEfekt.Kur(w);
        PlaceAnvilButtons(w.Entity);
        // Narrows the gap to -4 if it is wider, and leaves one that is already as tight or
        // tighter.
        if (Bul(w.Entity, "text_gold")?.Get<GuiText>() is { CharGap: > TightLetters } money)
            money.CharGap = TightLetters;
    }

    /// <summary>Lays out the anvil for accessories.</summary>
    public static void Jewels(UiWindow w)
    {
        GroundWithin(w, 8);
        PlaceAnvilButtons(w.Entity);
    }

    /// <summary>Narrows the names of the points, and marks those that the character's class lives by.</summary>
    public static void PointPresets(UiWindow w)
    {
        // The rows to mark, counted from 0. A warrior gets rows 0 and 1 in s_recommended and rows
        // 2 to 4 in s_other; without a player, or with a class not listed, all five get s_other.
        int[] recommended = CGameBase.s_pPlayer is not { } me ? [] : CGameBase.GetRepresentClass(me.m_InfoBase.eClass) switch
        {
            GameDef.CLASS_REPRESENT_WARRIOR => [0, 1],
            GameDef.CLASS_REPRESENT_ROGUE => [1, 2],
            GameDef.CLASS_REPRESENT_WIZARD => [3, 4],
            GameDef.CLASS_REPRESENT_PRIEST => [0, 4],
            _ => [],
        };
        for (var i = 0; i < 5; i++)
        {
            if (Bul(w.Entity, $"str_val_{i}") is not { } value)
                continue;
            // Read before the move, since the row keeps its own height and top, and just its left
            // edge and width change.
            var box = Yer(value, w.Entity);
            Kutu(value, w.Entity, 98, box.Y, 58, box.Height);
            YaziAyar(value, TextAlign.Center | TextAlign.Middle);
            if (value.Get<GuiText>() is { } text)
                text.Color = recommended.Contains(i) ? s_recommended : s_other;
        }
    }

    private static void PlaceAnvilButtons(Entity around)
    {
        const float moneyHeight = 44;
        // The tall button is 144 high, as much as the two beside it with their gap: 68 + 8 + 68.
        KutuCocuklu(Bul(around, "btn_ok"), around, 102, 468, 246, 144);
        KutuCocuklu(Bul(around, "btn_cancel"), around, 351, 468, 246, 68);
        KutuCocuklu(Bul(around, "btn_review"), around, 351, 544, 246, 68);
        if (Bul(around, "text_gold") is not { } money)
            return;
        // Keeps the middle of the money's line while its height becomes 44: a middle at 400 puts
        // the top at 378. A second run therefore finds the same place.
        Kutu(money, around, 430, Yer(money, around).Center.Y - moneyHeight / 2, 180, moneyHeight);
        YaziAyar(money, MiddleRight);
    }
}
