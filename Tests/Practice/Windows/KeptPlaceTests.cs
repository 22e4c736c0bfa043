/*
 * Checks that a list keeps its page or scroll place when the answer to a button in one of its rows
 * fills it anew, and that it starts from the beginning when it is opened again or sorted
 * otherwise. The tests play the server: Gifts, Offers and Sold build the packets, which are handed
 * straight to the Recv of the windows. AssertStays moves a list, presses a button in a row, gives
 * the answer and compares what Place tells before and after.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Lists that come anew after a button in one of their rows: the player goes on from where he was.</summary>
public sealed class KeptPlaceTests
{
    /// <summary>
    /// Enough rows for the lists to be turned or scrolled, and still a number that fits the single
    /// byte some packets have for it.
    /// </summary>
    private const int Many = 30;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_list_stays_where_it_is_when_something_of_it_was_taken(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.EnterWorld();
        client.IsServerSilent = true;

        CUILevelGift25.Open25();
        var panel = (CUIMobil25)CUILevelGift25.Get()!;
        PanelAnswers.To(CUILevelGift25.Recv, Gifts(taken: 0));
        // AssertStays answers for row 6: one packet confirms it and tells that 29 are left, the
        // next brings the whole list again with level 6 marked as taken.
        var beginning = AssertStays("lst_hediye", "btn_al", level => PanelAnswers.To(CUILevelGift25.Recv,
            Extension.OfMobile(CMobil25.SYS_HEDIYE, 2).U8(0).U8(level).U16(Many - 1).U8(1), Gifts(level)));
        panel.Close();
        // Opened anew, the list must not remember the place from before it was closed.
        CUILevelGift25.Open25();
        PanelAnswers.To(CUILevelGift25.Recv, Gifts(taken: 0));
        Assert.Equal(beginning, Place("lst_hediye"));
        panel.Close();

        CUIMarketList25.Open25();
        panel = CUIMarketList25.Get()!;
        PanelAnswers.To(CUIMarketList25.Recv, Offers());
        beginning = AssertStays("lst_pazar", "btn_satin_al", row =>
        {
            client.Click("Btn_Yes");
            PanelAnswers.To(CUIMarketList25.Recv, Extension.OfMobile(CMobil25.SYS_PAZAR, 2).U8(0).U16(7).U8(row).U32(Axe).U16(1).U16(0), Offers());
        });
        // A press on a column's head asks for another order, where the old place would mean other
        // rows.
        client.Click(panel.Control("btn_sira_3"));
        PanelAnswers.To(CUIMarketList25.Recv, Offers());
        Assert.Equal(beginning, Place("lst_pazar")); // in another order

        // Gives where the list began.
        string AssertStays(string list, string button, Action<byte> answer)
        {
            client.Wait(1);
            var beginning = Place(list);
            // On the PC a list turns to its next page. On the mobile set the second row is dragged
            // to where the first one was, so it scrolls by about a row.
            if (set == UiSet.PC)
                client.Click(panel.Control("btn_sonraki"));
            else
                client.Drag(Rows(list)[1].Control(button), Rows(list)[0].Control(button));
            client.Wait(2);
            var place = Place(list);
            // Without this the last comparison would also hold for a list that never moved.
            Assert.NotEqual(beginning, place);
            client.Click(Rows(list)[set == UiSet.PC ? 1 : 6].Control(button));
            client.Wait(0.5f);
            answer(6);
            client.Wait(0.5f);
            client.Picture($"panels/kept-{list}-{set}");
            Assert.Equal(place, Place(list));
            return beginning;
        }

        // What the player sees of it: a page, or how far it is scrolled.
        string Place(string list) => set == UiSet.PC ? panel.TextOf("txt_sayfa") : $"{client.Shown(list).Get<GuiScrollView>()!.Place.Y}";

        // Sorted by where they are on the screen, so that index 0 is the topmost row, whatever the
        // order of the children.
        CQ7UIBase[] Rows(string list) => [.. panel.Control(list).m_Children.Where(static row => row.m_bVisible).OrderBy(static row => row.m_rcRegion.top)];
    }

    [Fact]
    public void What_was_sold_stays_where_it_is_when_some_of_it_was_bought_back()
    {
        const byte opened = 1, renewed = 4;
        using var client = new WholeClient().Start();
        client.EnterWorld();
        COffline2622Rebuy.Recv(Sold(opened, Many));
        client.Wait(1);
        // The wheel works on what lies under the mouse, so the mouse goes over the first row
        // before it rolls.
        client.Point(First());
        client.Roll(-5);
        // Sold gives each row its number as the price, so the price in the first row tells how far
        // the list is scrolled, and "1" is its beginning.
        var price = First().TextOf("text_price");
        Assert.NotEqual("1", price);
        COffline2622Rebuy.Recv(Sold(renewed, Many - 1));
        Assert.Equal(price, First().TextOf("text_price"));
        // Two rows are fewer than the list was scrolled by, so it has to go back to the first.
        COffline2622Rebuy.Recv(Sold(renewed, 2)); // and nobody is left looking at no row
        Assert.Equal("1", First().TextOf("text_price"));

        static CQ7UIBase First() => COffline2622Rebuy.s_pInstance!.Control("group01");
    }

    private static byte[] Sold(byte kind, int count) => Enumerable.Range(1, count).Aggregate(
        new PacketWriter().U8(kind).U8(1).U16((ushort)count), static (list, row) => list.U32(Axe).U32((uint)row).U32(1_800_000_000).U8((byte)row)).ToArray();

    /// <summary>
    /// Levels run from 1 to 30, so taken: 0 marks none. With taken: 6 the sixth row gets a 2 and
    /// the others a 1.
    /// </summary>
    private static PacketWriter Gifts(int taken) => Enumerable.Range(1, Many).Aggregate(
        Extension.OfMobile(CMobil25.SYS_HEDIYE, 1).U8(0).U8(0).U16(Many).U8(Many),
        (list, level) => list.U8((byte)level).U8((byte)(level == taken ? 2 : 1)).U32(500).Skip(13));

    /// <summary>
    /// Row n costs 500 + n, so no two offers have the same price.
    /// </summary>
    private static PacketWriter Offers() => Enumerable.Range(1, Many).Aggregate(
        Extension.OfMobile(CMobil25.SYS_PAZAR, 1).U8(0).U16(0).U16(1).U32(Many).U8(Many),
        static (list, row) => list.U16(7).U8((byte)row).Text16("Marla").U32(Axe).U8(0).U16(1).U32((uint)(500 + row)).Skip(6));
}
