/*
 * Puts windows of crafting, boxes and rental on show, each opened without a player's action and
 * filled with sample things. An exhibit method opens its window, feeds it what the server would
 * have sent, and returns it. The attribute on it names the layout and the controls that may be
 * absent. The windows of the generator, crafting and boxes are shared static instances, while the
 * rental ones are made anew from their layout at each call.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

internal static class CraftingExhibits
{
    /// <summary>
    /// Shared by the boxes and the rental grids. Its seven things must fit into each grid, and the
    /// smallest of those has 18 cells.
    /// </summary>
    private static readonly uint[] s_wares = [Sword, Axe, Shield, Helmet, Pickaxe, Rod, Gem];

    [Exhibit("re_piecechange", Optional = ["btn_conversation", "btn_drop"])]
    public static CQ7UIBase Generator(WholeClient client)
    {
        COffline2622Chaotic.Open(0);
        COffline2622Chaotic.Result(1, Sword, 1);
        return COffline2622Chaotic.s_pInstance!;
    }

    [Exhibit("re_combinateitem", Optional = ["txt_oran"])]
    public static CQ7UIBase Crafting(WholeClient client)
    {
        COffline2622Combinate.Open2622(0);
        return COffline2622Combinate.s_pInstance!;
    }

    [Exhibit("co_combinationmethod_us", Optional = ["base_main", "base_intro", "base_extra", "base_line", "scroll", "text_uimsg?"])]
    public static CQ7UIBase Book(WholeClient client)
    {
        COffline2622CombineBook.Open2622();
        // The answer of a real workshop fills the book, so the recipes are those of the server's
        // world. Listing is asked for without a player, hence the null.
        COffline2622CombineBook.Recv(new Workshop(client.Server.World).Answer(null!, [Workshop.ListRecipes]));
        return COffline2622CombineBook.s_pInstance!;
    }

    [Exhibit("re_rightclickexchange", Optional = ["base_item"])]
    public static CQ7UIBase Box(WholeClient client)
    {
        COffline2622RightExchange.Open25(COffline2622RightExchange.RandomOne, Casket, 0);
        // Type and box repeat those given to Open25 just before, so that the contents belong to
        // the window that is open.
        COffline2622RightExchange.Info(COffline2622RightExchange.RandomOne, Casket,
            [.. s_wares.Select(item => new COffline2622RightExchange.Entry(item, 1, 0))]);
        return COffline2622RightExchange.s_pInstance!;
    }

    [Exhibit("re_rightclickexchange", Optional = ["base_item"])]
    public static CQ7UIBase Bundle(WholeClient client)
    {
        const byte all = 2;
        COffline2622RightExchange.Open25(all, Casket, 0);
        // Counts rise by three from one ware to the next, 1, 4, 7 up to 19, which shows numbers of
        // one and of two digits.
        COffline2622RightExchange.Info(all, Casket, [.. s_wares.Index().Select(ware => new COffline2622RightExchange.Entry(ware.Item, (uint)(1 + 3 * ware.Index), 0))]);
        return COffline2622RightExchange.s_pInstance!;
    }

    [Exhibit("re_rental_board")]
    public static CQ7UIBase Board(WholeClient client) => Grid("board", CGameProcMain.Ids("n", 100, 18), CGameProcMain.Ids("nt", 100, 18));

    [Exhibit("re_rental_mine")]
    public static CQ7UIBase Lent(WholeClient client) => Grid("mine", CGameProcMain.Ids("area", 0, 18, "00"), null);

    [Exhibit("re_rental_entry")]
    public static CQ7UIBase Entry(WholeClient client) => Grid("entry", CGameProcMain.Ids("", 0, 28), CGameProcMain.Ids("t", 0, 28));

    [Exhibit("re_rental_fee")]
    public static CQ7UIBase Fee(WholeClient client)
    {
        var prompt = new CUIOfflineDlgB("crell", "text_notice").From(@"UI\re_rental_fee.uif");
        prompt.Open(fmt.format_text_resource(10701));
        return prompt;
    }

    [Exhibit("re_rental_question")]
    public static CQ7UIBase Question(WholeClient client)
    {
        var question = new CUIOfflineDlgB("", "text_explanation01").From(@"UI\re_rental_question.uif");
        question.Open(fmt.format_text_resource(10715, COffline2622Window.ItemName(Sword), 1200));
        // The question has two texts, and Open fills just the first, so the span is set
        // separately.
        COffline2622Window.Text(question, "text_explanation02", Lending.SpanOf(24));
        return question;
    }

    private static CUIRentalGrid Grid(string name, string[] areas, string[]? labels)
    {
        // The name completes the layout's file name, so it must match an existing rental layout.
        // Without labels, as for the lent things, the grid is built from its areas alone.
        var grid = new CUIRentalGrid(areas, labels).From($@"UI\re_rental_{name}.uif");
        // The index of the ware serves both as its cell and as its key.
        foreach (var (cell, item) in s_wares.Index())
            grid.SetCell(cell, CGameProcMain.MakeInvIcon25(item, 1, 1), cell, "250");
        return grid;
    }
}
