/*
 * Puts each service panel into a state worth showing: a method opens its panel, hands it sample
 * answers through PanelAnswers.To, and returns it. The answers do not pass through the client's
 * connection, so what is shown depends on the fixed samples and not on a bag or a server. The
 * attribute names the layouts, and Optional the controls that one of them may lack. Opening comes
 * first, then the answers, then any button that needs their data.
 */
using static Velquor.Tests.Practice.PanelAnswers;

namespace Velquor.Tests.Practice;

internal static class PanelExhibits
{
    [Exhibit("re_fast_upgrade", Phone = "mobil_upg_fast")]
    public static CQ7UIBase FastUpgrade(WholeClient client)
    {
        CUIFastUpgrade25.Open25();
        To(CUIFastUpgrade25.Recv, FastRules, FastRun);
        return CUIFastUpgrade25.Get()!;
    }

    [Exhibit("re_talisman_upgrade", Phone = "mobil_upg_relic")]
    public static CQ7UIBase Talisman(WholeClient client)
    {
        CUITalisman25.Open25();
        // The worn talisman has to be known before btn_kusanili is pushed, because that button
        // turns to the one that is worn and not to one in the bag.
        To(CUITalisman25.Recv, TalismanRules, TalismanWorn);
        CUITalisman25.Get()!.Push("btn_kusanili");
        return CUITalisman25.Get()!;
    }

    [Exhibit("re_box_batch", Phone = "mobil_gem")]
    public static CQ7UIBase BoxBatch(WholeClient client)
    {
        CUIBoxBatch25.Open25();
        // The end of a batch comes without its beginning, so the panel has to list what came out
        // from this one answer.
        To(CUIBoxBatch25.Recv, BatchEnds);
        return CUIBoxBatch25.Get()!;
    }

    [Exhibit("re_item_creator", Phone = "mobil_creator")]
    public static CQ7UIBase ItemCreator(WholeClient client)
    {
        CUIItemCreator25.Open25();
        To(CUIItemCreator25.Recv, Recipes, Created);
        return CUIItemCreator25.Get()!;
    }

    // The panel counts the rows that there are.
    [Exhibit("re_skunlock25", Phone = "mobil_skunlock", Optional = ["txt_esya_4"])]
    public static CQ7UIBase SkillUnlock(WholeClient client)
    {
        CUISkillUnlock25.Open25();
        // Lessons asks for five items, so txt_esya_4 belongs to the last of them; it is optional
        // because a layout may have fewer rows.
        To(CUISkillUnlock25.Recv, Lessons);
        return CUISkillUnlock25.Get()!;
    }

    // It has a tooltip of its own, whose layouts differ.
    [Exhibit("re_cross25", Phone = "mobil_cross", Optional = ["img_back2", "img_bar_*", "string_*"])]
    public static CQ7UIBase CrossExchange(WholeClient client)
    {
        CUICrossExchange25.Open25();
        To(CUICrossExchange25.Recv, Costumes);
        // Pushed after the answer, which fills the slots. The first costume is Hat, the one with
        // two results to choose from.
        CUICrossExchange25.Get()!.Push("yuva_0");
        return CUICrossExchange25.Get()!;
    }

    // Its list of kinds opens as on phones only there, and phones ask for a search in a question.
    [Exhibit("re_market_list", Phone = "mobil_auc", Optional = ["btn_kaydet", "edit_ara"])]
    public static CQ7UIBase Market(WholeClient client)
    {
        CUIMarketList25.Open25();
        To(CUIMarketList25.Recv, MarketPage);
        return CUIMarketList25.Get()!;
    }

    [Exhibit("re_market_list", Phone = "mobil_auc", Optional = ["btn_kaydet", "edit_ara"])]
    public static CQ7UIBase MarketHistory(WholeClient client)
    {
        CUIMarketList25.Open25();
        // The page goes in first and the history after it, so the panel ends up showing the
        // history. With MarketPage alone, as in Market, it stays on the goods for sale.
        To(CUIMarketList25.Recv, MarketPage, MarketPast);
        return CUIMarketList25.Get()!;
    }

    [Exhibit("re_level_gift", Phone = "mobil_lvgift")]
    public static CQ7UIBase LevelGifts(WholeClient client)
    {
        CUILevelGift25.Open25();
        To(CUILevelGift25.Recv, Gifts);
        return CUILevelGift25.Get()!;
    }

    [Exhibit("mobil_slave")]
    public static CQ7UIBase PuppetMarket(WholeClient client)
    {
        // This panel is opened through its instance and hears through Recv79, unlike the others
        // here, and its exhibit names a single layout.
        CUIMobilKukla25.Get()!.Open();
        To(CUIMobilKukla25.Recv79, PuppetState);
        return CUIMobilKukla25.Get()!;
    }
}
