/*
 * Builds store windows in set states, each returned by a method whose Exhibit attribute names the
 * layout it shows. The data is handed straight to the receiving methods of the windows, with no
 * wait for a server. Fuller states grow out of simpler ones: the confirmation, basket and refund
 * views start from Products, the phone basket from PhoneStore, and the wheel views from Wheel.
 * Stock fills the static catalogue that the desktop and phone stores share, so it has to run
 * before either is opened.
 */
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

internal static class StoreExhibits
{
    /// <summary>
    /// The position in this list matters: it becomes the product number and also sets the price, so
    /// moving an entry changes the exhibits.
    /// </summary>
    private static readonly uint[] s_wares =
    [
        810943000, 810944000, 800111000, 810949000, 810950000, 810951000, 810356000, 389205000, 379070000, 389164000, 389196000, 389197000, 379006000,
        810227000, 810378000, 379153000, 800442000, 379210000,
    ];

    [Exhibit("re_powerupstore")]
    public static CQ7UIBase Products(WholeClient client)
    {
        Stock();
        Store.Open25();
        var window = Store.s_pInstance!;
        // Cell 1 is pushed twice, so that the basket also shows a ware taken more than once.
        foreach (var cell in new[] { 0, 1, 1, 2, 4, 5, 7, 8 })
            Push(window, cell, "btn_add_basket");
        return window;
    }

    [Exhibit("re_powerupstore")]
    public static CQ7UIBase Confirmation(WholeClient client)
    {
        var window = (Store)Products(client);
        Push(window, 8, "btn_purchase");
        // The button is looked up inside the confirmation group and clicked once, which takes the
        // amount one step off its starting value.
        window.ReceiveMessage(window.Control("shopping_confirm").Control("btn_up"), Q7UIDef.UIMSG_BUTTON_CLICK);
        return window;
    }

    [Exhibit("re_powerupstore")]
    public static CQ7UIBase WholeBasket(WholeClient client)
    {
        var window = (Store)Products(client);
        window.Push("btn_buyall");
        return window;
    }

    [Exhibit("re_powerupstore")]
    public static CQ7UIBase Refunds(WholeClient client)
    {
        var window = (Store)Products(client);
        window.Push("btn_refund");
        // The refund page is opened first and then given its rows. The amounts run from 120 to 17
        // * 17 * 900 + 120 = 260220, so short and long numbers are both seen.
        Store.RefundList([.. s_wares.Select((item, i) => new Store.RefundRow((uint)i, item, (uint)(i * i * 900 + 120), 0))]);
        return window;
    }

    [Exhibit("re_shopmall")]
    public static CQ7UIBase Mall(WholeClient client)
    {
        var window = new CUIShoppingMall().From(@"UI\re_shopmall.uif").Centred();
        window.Open();
        return window;
    }

    [Exhibit("re_webpage")]
    public static CQ7UIBase WebPage(WholeClient client)
    {
        var main = new CGameProcMain { m_pUIWebPage = new CUIOfflineDlgB("", "").From(@"UI\re_webpage.uif") };
        var message = new PacketWriter().Text16("https://example.org/the-fair/of-the-heron-flats/this-winter");
        // The long address goes through the same receiving method as a packet from the network, so
        // the window is filled and shown by the client's own code.
        main.OfflineMsgRecv_WebPage(Packet.Wrap(message.ToArray(), 0, message.Length));
        return main.m_pUIWebPage;
    }

    [Exhibit("re_powerup_store", IsForPhones = true)]
    public static CQ7UIBase PhoneStore(WholeClient client)
    {
        Stock();
        var window = new CUIWebView25().From(@"UI\re_powerup_store.uif");
        // The main procedure has to know the window as its store before it opens.
        CGameProcedure.s_pProcMain!.m_pUIPowerUp25 = window;
        window.Open25();
        return window;
    }

    [Exhibit("re_powerup_store", IsForPhones = true)]
    public static CQ7UIBase PhoneBasket(WholeClient client)
    {
        var window = (CUIWebView25)PhoneStore(client);
        foreach (var card in new[] { 0, 1, 1, 2, 3, 4, 5 })
        {
            Assert.True(window.MobilButton25($"btn_sepete_ekle_{card}", ""));
            // Adding a ware on the phone raises a prompt, which has to be answered before the next
            // card is pressed.
            CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().First().Push("Btn_Yes");
        }
        Assert.True(window.MobilButton25("btn_tab_sepet", ""));
        return window;
    }

    [Exhibit("re_powerup_store", Optional = ["flash_mall", "txt_elmas"], IsForDesktops = true)]
    public static CQ7UIBase WebStore(WholeClient client)
    {
        // Must be set before the window opens, or showing this exhibit could start a real browser.
        CGameBase.HostOpenUrl = static _ => true;
        var window = new CUIWebView25().From(@"UI\re_powerup_store.uif");
        window.Open25("https://example.org/pus?char=TildaOfTheFlats", Q7Lang.L(
            "The Power-Up Store opened in your browser. Purchased items arrive in your bag when you close this window.",
            "Power-Up Store tarayıcınızda açıldı. Satın aldıklarınız bu pencereyi kapatınca çantanıza gelir."));
        return window;
    }

    [Exhibit("re_ppcardinput")]
    public static CQ7UIBase PrepaidCard(WholeClient client)
    {
        COffline2622PpCard.Open2622();
        var window = COffline2622PpCard.s_pInstance!;
        // Five pieces for five boxes, the last only two characters long, so the card is shown half
        // typed.
        foreach (var (edit, text) in window.m_pEdits.Zip(["1001", "WWWW", "NFLA", "TSBR", "OT"]))
            edit!.SetString(text);
        return window;
    }

    [Exhibit("re_board_roulette")]
    public static CQ7UIBase Wheel(WholeClient client)
    {
        // The status goes in first and the instance is read afterwards, so the window already
        // shows the balance.
        COffline2622Roulette.Status(1_234_500);
        return COffline2622Roulette.s_pInstance!;
    }

    [Exhibit("re_board_roulette")]
    public static CQ7UIBase WheelQuestion(WholeClient client)
    {
        var window = Wheel(client);
        window.Push("button_roulette");
        return window;
    }

    [Exhibit("re_board_roulette")]
    public static CQ7UIBase WheelResult(WholeClient client)
    {
        var window = Wheel(client);
        COffline2622Roulette.Spin(false, 379070000, 12);
        return window;
    }

    [Exhibit("re_board_roulette")]
    public static CQ7UIBase WheelHistory(WholeClient client)
    {
        var window = Wheel(client);
        // The wares and times are parallel lists. Each time is 7000 below the one before, so the
        // rows run from newest to oldest.
        COffline2622Roulette.Log([.. s_wares.Select(item => (int)item)], null, [.. s_wares.Select((_, i) => 1_790_000_000 - i * 7000)]);
        return window;
    }

    private static void Stock()
    {
        Store.Categories([.. new[] { "Parşömenler", "Malzemeler", "Anahtar, sandık", "Kostümler" }.Select((name, i) => new Store.PusCat((byte)(i + 1), Q7Lang.ToGame(name), 1))]);
        // Prices climb from 120 for ware 0 to 17 * 17 * 90 + 120 = 26130 for ware 17. Wares 3, 9
        // and 15 get 1 in the last field and the others 0, so both kinds appear.
        Store.Catalog([.. s_wares.Select((item, i) => new Store.PusItem((uint)i, item, (uint)(i * i * 90 + 120), 5, 1, (byte)(i % 6 == 3 ? 1 : 0)))]);
        Store.Balance(1_234_500, 12_000);
    }

    /// <summary>
    /// The cells share their button names, so the button is found through its cell and not by name
    /// in the whole window.
    /// </summary>
    private static void Push(Store window, int cell, string button) =>
        window.ReceiveMessage(window.m_Cells[cell].Control(button), Q7UIDef.UIMSG_BUTTON_CLICK);
}
