/*
 * Checks that a button on the second page of a list acts on the row shown there, and not on the
 * row with the same position on the first page. OnSecondPage hands a window its list, turns the
 * page and gives the topmost row. Sent presses a control and gives the bytes of the request that
 * this causes, which are compared with the text in the row. For offers the price in the question
 * is compared instead, and for the exchange the names of the items.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Lists with pages: what is pressed on a later page is what that page shows.</summary>
public sealed class LaterPageTests
{
    private const int Many = 50, Body = 4; // where a request goes on behind its opcodes

    [Fact]
    public void A_press_means_the_row_that_shows()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // The answers come from the test alone, through the Recv of each window.
        client.IsServerSilent = true;

        CUILevelGift25.Open25();
        var gift = OnSecondPage(CUILevelGift25.Get()!, "lst_hediye", CUILevelGift25.Recv, Enumerable.Range(1, Many)
            .Aggregate(Extension.OfMobile(CMobil25.SYS_HEDIYE, 1).U8(0).U8(0).U16(Many).U8(Many), static (list, level) => list.U8((byte)level).U8(1).U32(500).Skip(13)));
        // The first byte of the request's body is the level, and must be the one that the row
        // itself names.
        Assert.Equal(gift.TextOf("txt_seviye"), $"Take at level {Sent(gift.Control("btn_al"))[Body]}");
        CUILevelGift25.Get()!.Close();

        CUISupport25.Open25();
        var ticket = OnSecondPage(CUISupport25.Get()!, "lst_talep", CUISupport25.Recv, AccountAnswers.ManyTickets(Many));
        // Here the body begins with the ticket's number in four bytes.
        Assert.Equal(ticket.TextOf("txt_no"), $"#{BitConverter.ToUInt32(Sent(ticket.Control("txt_konu")), Body)}");
        CUISupport25.Get()!.Close();

        CUIMarketList25.Open25();
        // Offer n costs 500 + n, so the price names one row out of the 40.
        var offer = OnSecondPage(CUIMarketList25.Get()!, "lst_pazar", CUIMarketList25.Recv, Enumerable.Range(1, 40)
            .Aggregate(Extension.OfMobile(CMobil25.SYS_PAZAR, 1).U8(0).U16(0).U16(1).U32(40).U8(40),
                static (list, row) => list.U16(7).U8((byte)row).Text16("Marla").U32(Axe).U8(0).U16(1).U32((uint)(500 + row)).Skip(6)));
        // Buying first asks a question, which tells the price. It is answered with No, so the
        // press goes no further.
        client.Click(offer.Control("btn_satin_al"));
        Assert.Contains($" {offer.TextOf("txt_fiyat")} Crell", ((CQ7UIString)client.Find("Text_Message")).m_szString, StringComparison.Ordinal);
        client.Click("Btn_No");
        CUIMarketList25.Get()!.Close();

        // Another list takes the place of the items, from its own beginning on.
        CUICrossExchange25.Open25();
        var panel = CUICrossExchange25.Get()!;
        // 28 items named +0 to +27, each of which can become a red or a blue one.
        PanelAnswers.To(CUICrossExchange25.Recv, Enumerable.Range(0, 28).Aggregate(Extension.OfMobile(CUICrossExchange25.SYS, 1).U8(0).U32(0).U8(100).U32(0).U8(28), static (list, slot) =>
            list.U8((byte)slot).U32(Hat).U8(0).U32(0).Text16($"+{slot}").U8(2).U32(Hat).U16(1).U16(0).Text16("red").U32(Hat).U16(1).U16(0).Text16("blue")));
        client.Click(panel.Control("btn_sonraki"));
        client.Click(panel.Control("yuva_0"));
        // Items count from 0, so the first cell of the second page holds the item whose number is
        // the count of cells on a page.
        Assert.EndsWith($"+{CUICrossExchange25.YUVA}", panel.TextOf("txt_eski"), StringComparison.Ordinal);
        // The cells now show what the chosen item can become. The second cell means the second of
        // these, "blue"; counted on from the second page it would be beyond the two.
        client.Click(panel.Control("yuva_1"));
        Assert.EndsWith("blue", panel.TextOf("txt_yeni"), StringComparison.Ordinal);

        // The first row of its second page
        CQ7UIBase OnSecondPage(CUIMobil25 panel, string list, Action<byte, Packet> receive, PacketWriter answer)
        {
            PanelAnswers.To(receive, answer);
            client.Click(panel.Control("btn_sonraki"));
            // The children need not be in the order of the screen, so the smallest top decides.
            return panel.Control(list).m_Children.Where(static row => row.m_bVisible).MinBy(static row => row.m_rcRegion.top)!;
        }

        // The client may ask for its temporary items at the same time, which is a shorter request.
        byte[] Sent(CQ7UIBase control) => Convert.FromHexString(client.SentBy(() => client.Click(control)).Split(' ').Single(static sent => sent.Length > 2 * Body));
    }
}
