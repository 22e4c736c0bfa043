/*
 * Turns the exchange behind a quest into lines of needs, rewards and options. OfQuest finds the
 * helper row and passes its exchange number to OfExchange, which walks the places of two tables
 * and lets LineOf build each line. Callers own the lists, and a null list skips that part.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using Line = Velquor.Core.COffline2622QuestView.Line;

namespace Velquor.Core;

/// <summary>What a quest or an exchange needs and gives, as cells of the viewer.</summary>
internal static class QuestLines
{
    private const int ExchangePlaces = 5;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static string ItemName(uint item) => item switch
    {
        ITEM_PSEUDO_CRELL25 => "Crell",
        ITEM_PSEUDO_EXP25 => Q7Lang.L("Experience", "Tecrübe"),
        ITEM_PSEUDO_NP25 => Q7Lang.L("National Points", "Ulusal Puan"),
        _ => COffline2622Window.ItemName(item),
    };

    /// <summary>
    /// One ordinary item gets no amount, two get "x2", and a pseudo item shows its amount even at
    /// 1.
    /// </summary>
    public static Line LineOf(uint item, long count, string? countText) => new()
    {
        ItemId = item,
        First = ItemName(item),
        Second = count > 1 || IsPseudoItem25(item) ? "x" + COffline2622Window.Num(count) : "",
        Count = countText ?? "",
    };

    /// <summary>
    /// A held item whose count is 0 still counts as one, so stacks of 0 and 5 make 6.
    /// </summary>
    public static int CountInBag(uint item) => Main.m_pUIInventory.Bag
        .Where(held => held?.pItemBasic != null && held.GetItemID() == item).Sum(held => Math.Max(1, held!.iCount));

    /// <summary>Adds to the lists that are given; false when no table knows the exchange.</summary>
    public static bool OfExchange(uint exchange, List<Line>? needs, List<Line>? rewards, List<Line>? options)
    {
        if (exchange == 0)
            return false;
        QuestData.Load();
        var (row, optional) = (s_pTbl_ItemExchange25?.Find(exchange), s_pTbl_ItemExchangeExp25?.Find(exchange));
        for (var i = 0; i < ExchangePlaces; i++)
        {
            // With 3 of 10 in the bag the line reads "3/10"; pseudo items are not looked up there.
            if (row != null && row.Origin(i) is > 0 and var taken && row.OriginCount(i) is > 0 and var count)
                needs?.Add(LineOf(taken, count, IsPseudoItem25(taken) ? "" : $"{CountInBag(taken)}/{count}"));
            if (row?.Give(i) > 0 && row.GiveCount(i) > 0)
                rewards?.Add(LineOf(row.Give(i), row.GiveCount(i), ""));
            if (optional != null && optional.Item(i) != 0)
                options?.Add(LineOf((uint)optional.Item(i), Math.Max(1, optional.Count(i)), ""));
        }
        // True means that a row exists, even if it added no lines.
        return row != null || optional != null;
    }

    /// <summary>The lines of a quest as an NPC in view has them, or else as any has.</summary>
    public static bool OfQuest(int npcId, int quest, List<Line>? needs, List<Line>? rewards, List<Line>? options) =>
        (QuestData.HelperFor(s_pOPMgr?.NPCGetByID(npcId, false)?.m_iNpcProto25 ?? 0, quest) ?? QuestData.HelperFor(0, quest)) is { } row
        && OfExchange(row.dwExchangeIndex, needs, rewards, options);
}
