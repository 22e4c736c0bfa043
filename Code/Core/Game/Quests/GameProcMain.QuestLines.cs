using Line = Velquor.Core.COffline2622QuestView.Line;

namespace Velquor.Core;

// What a quest or an exchange needs and gives, as cells of the viewer.
public partial class CGameProcMain
{
    /// <summary>The item numbers that stand for money, experience and national points.</summary>
    public const uint ITEM_PSEUDO_CRELL25 = 900_000_000, ITEM_PSEUDO_EXP25 = 900_001_000, ITEM_PSEUDO_NP25 = 900_002_000;

    private const int ExchangePlaces = 5;

    public static bool IsPseudoItem25(uint item) => item is ITEM_PSEUDO_CRELL25 or ITEM_PSEUDO_EXP25 or ITEM_PSEUDO_NP25;

    public static string ExchangeItemName25(uint item) => item switch
    {
        ITEM_PSEUDO_CRELL25 => "Crell",
        ITEM_PSEUDO_EXP25 => Q7Lang.L("Experience", "Tecrübe"),
        ITEM_PSEUDO_NP25 => Q7Lang.L("National Points", "Ulusal Puan"),
        _ => COffline2622Window.ItemName(item),
    };

    public static Line ExchangeLine25(uint item, long count, string? countText) => new()
    {
        ItemId = item,
        First = ExchangeItemName25(item),
        Second = count > 1 || IsPseudoItem25(item) ? "x" + COffline2622Window.Num(count) : "",
        Count = countText ?? "",
    };

    public int CountInBag25(uint item) => m_pUIInventory.Bag
        .Where(held => held?.pItemBasic != null && held.GetItemID() == item).Sum(held => Math.Max(1, held!.iCount));

    /// <summary>Adds to the lists that are given; false when no table knows the exchange.</summary>
    public bool ExchangeLines25(uint exchange, List<Line>? needs, List<Line>? rewards, List<Line>? options)
    {
        if (exchange == 0)
            return false;
        LoadQuestTables25();
        var (row, optional) = (s_pTbl_ItemExchange25?.Find(exchange), s_pTbl_ItemExchangeExp25?.Find(exchange));
        for (var i = 0; i < ExchangePlaces; i++)
        {
            if (row != null && row.Origin(i) is > 0 and var taken && row.OriginCount(i) is > 0 and var count)
                needs?.Add(ExchangeLine25(taken, count, IsPseudoItem25(taken) ? "" : $"{CountInBag25(taken)}/{count}"));
            if (row?.Give(i) > 0 && row.GiveCount(i) > 0)
                rewards?.Add(ExchangeLine25(row.Give(i), row.GiveCount(i), ""));
            if (optional != null && optional.Item(i) != 0)
                options?.Add(ExchangeLine25((uint)optional.Item(i), Math.Max(1, optional.Count(i)), ""));
        }
        return row != null || optional != null;
    }

    /// <summary>The lines of a quest as an NPC in view has them, or else as any has.</summary>
    public bool QuestLines25(int npcId, int quest, List<Line>? needs, List<Line>? rewards, List<Line>? options) =>
        (QuestHelperRow25(s_pOPMgr?.NPCGetByID(npcId, false)?.m_iNpcProto25 ?? 0, quest) ?? QuestHelperRow25(0, quest)) is { } row
        && ExchangeLines25(row.dwExchangeIndex, needs, rewards, options);
}
