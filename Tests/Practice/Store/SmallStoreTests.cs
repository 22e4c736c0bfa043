/*
 * Drives the small shops of the client through its real windows and checks the outcome on both
 * sides: what the window or info line says, and what the practice server then holds. A test opens
 * a window by chat command, clicks or types, and then waits with Client.Until, since answers from
 * the server arrive some frames later. Where a rare or awkward answer is needed, Client.Hear feeds
 * the client a hand-made packet instead. The bag, client and server come from one BagPlay, which
 * each test disposes of at its end.
 */
using Velquor.Practice.Server;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The shopping mall, prepaid cards, the wheel, web pages and Santa, played against the practice server.</summary>
public sealed class SmallStoreTests : IDisposable
{
    /// <summary>
    /// The site address given here is the front part of the store address that the web page test
    /// expects to be opened.
    /// </summary>
    private readonly BagPlay _play = new(new ClientSetup { IsLively = true, Options = ["-siteUrl", "http://127.0.0.1:9/"] });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    public void Dispose() => _play.Dispose();

    /// <summary>
    /// Clicks in the mall only gather wares; they reach the bag after Escape closes it. The left
    /// and the right click on the wings together account for the two that are counted at the end.
    /// </summary>
    [Fact]
    public void What_is_taken_in_the_mall_comes_when_it_closes()
    {
        Client.Say("/mall");
        var mall = Main.m_pUIShoppingMall!;
        Assert.DoesNotContain(mall.Wares, item => item.GetItemID() == CGameBase.UNKNOWN_ITEM_TEMPLATE25);
        var wings = mall.Wares.ToList().FindIndex(item => item.GetItemID() == BagPlay.Wings);
        Client.Click(mall.Icons[wings]);
        Client.Click(mall.Icons[wings], WholeClient.RightButton);
        Client.Click("btn_offline_next");
        Client.Click(mall.Icons[0]);
        // A page holds fifteen icons, so after one step forward icon 0 stands for ware 15. The
        // wings were clicked by their plain index, which works only while they are on the first
        // page.
        var last = mall.Wares[15].GetItemID();
        Client.Picture("store/mall");
        Assert.Equal(0, _play.CountOf(last));
        Client.Strike(Key.Escape);
        Client.Until(() => _play.CountOf(last) == 1);
        _play.Settle();
        Assert.Equal((2, false), (_play.CountOf(BagPlay.Wings), mall.m_bVisible));
    }

    /// <summary>
    /// Types a refused code and then a good one, and follows the good one to its letter. After that
    /// it tries a card with the mail box full and the good card a second time.
    /// </summary>
    [Fact]
    public void A_card_is_typed_through_its_boxes_and_works_once()
    {
        const string code = "1001heronflatsbroths";
        Client.Say("/ppcard");
        var window = COffline2622PpCard.s_pInstance!;
        Client.Click("btn_ok");
        Assert.Contains("Please check the characters you entered.", Client.InfoLines);
        foreach (var typed in new[] { "1001WRONGWRONGWRONG1", code })
        {
            // Only the first box gets the focus; the twenty characters have to find their own way
            // into the boxes after it, even when they come in one frame.
            window.m_pEdits[0]!.SetFocus();
            Client.Type(typed); // all within one frame
            Client.Step(3);
            Client.Picture("store/card");
            // A second Return within a quarter of a real second would count as the first.
            if (typed == code)
                Client.Strike(Key.Enter);
            else
                Client.Click("btn_ok");
            Client.Until(() => !Main.m_bPpCardPending25);
            if (typed == code)
                break;
            // A refused code leaves the window open for another try, while an accepted one closes
            // it.
            Assert.StartsWith("The serial does not exist", Client.InfoLines[^1], StringComparison.Ordinal);
            Assert.True(COffline2622PpCard.IsOpen25);
            COffline2622PpCard.Open2622();
        }
        Assert.False(COffline2622PpCard.IsOpen25);
        Assert.Equal(389163000u, Assert.Single(_play.OnServer.Character.Letters).Item!.Number);

        // One that finds the mail box full comes later.
        while (_play.World.Post.Deliver(_play.OnServer.Account, _play.OnServer.Character, new Letter("Osric", "Eels", "Come.", _play.World.Date)))
        {
        }
        Main.MsgSend_PpCard25("1002WINTERFAIRTICKET");
        // With no room in the mail box the card still counts as used, and its letter waits in
        // HeldLetters rather than being lost.
        Client.Until(() => Main.m_iPPCardResult25 == 1 || !Main.m_bPpCardPending25);
        Assert.Equal(379212000u, Assert.Single(_play.OnServer.Character.HeldLetters).Item!.Number);
        _play.OnServer.Character.Letters.RemoveAll(letter => letter.Item == null);

        // The same code in capitals is still the used card. The letters without an item were
        // removed just before, so a single remaining letter shows that no second gift came.
        Main.MsgSend_PpCard25(code.ToUpperInvariant());
        Client.Until(() => !Main.m_bPpCardPending25);
        Assert.Single(_play.OnServer.Character.Letters);
        // The code must not turn up in the client's log or in the saved account, in whatever case
        // it was typed or sent.
        Assert.DoesNotContain(Client.Logged, line => line.Contains("HERONFLATS", StringComparison.OrdinalIgnoreCase));
        Assert.DoesNotContain("HERONFLATS", File.ReadAllText(Directory.GetFiles(Client.Server.Data, "account-*.json").Single()), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Result 1 accepts the card and closes the window, result 2 refuses it. Both are queued before
    /// a single step, so the refusal is read after the success and must stay silent.
    /// </summary>
    [Fact]
    public void A_card_that_was_sent_twice_is_not_said_to_be_wrong()
    {
        Client.Say("/ppcard");
        Main.MsgSend_PpCard25("1001HERONFLATSBROTHS");
        Client.Hear(Answer(1));
        Client.Hear(Answer(2)); // in the same frame: by now the card is used
        Client.Step();
        Assert.False(COffline2622PpCard.IsOpen25);
        Assert.DoesNotContain(Client.InfoLines, static line => line.StartsWith("The serial does not exist", StringComparison.Ordinal));

        static PacketWriter Answer(byte result) => PacketWriter.Of(Packets.WIZ_EDIT_BOX).U8(4).U8(result);
    }

    [Fact]
    public void The_wheel_is_paid_shows_what_it_won_and_remembers()
    {
        Client.Say("/roulette");
        var wheel = COffline2622Roulette.s_pInstance!;
        Client.Until(() => Store.BalanceKnown);
        Client.Click("button_roulette");
        Assert.Equal("A spin costs 350 TC (you have 1500). Do you want to spin the wheel?", wheel.TextOf("text_message"));
        // Declining comes first: had it cost anything, the balance below could not be exactly 1500
        // - 350 = 1150.
        Client.Click("button_no");
        Client.Click("button_roulette");
        Client.Click("button_yes");
        Client.Until(() => wheel.Control("group_receive_item").m_bVisible);
        Client.Until(() => Store.TC == 1500 - 350);
        Client.Picture("store/wheel");
        _play.Settle();
        // The log of the wheel holds item numbers, so its one entry can be looked up directly in
        // the bag.
        Assert.Equal(1, _play.CountOf((uint)Main.m_WheelLog25.Single()));
        Client.Click("button_receive_item");
        Client.Click("button_received_list");
        Assert.Equal((COffline2622Window.ItemName((uint)Main.m_WheelLog25[0]), "1 / 1"), (wheel.TextOf("text_list_00"), wheel.TextOf("text_page")));

        // One TC short of the price. The spin is asked for through the hook, past the window's
        // question, so the refusal has to come from the server, and the log must not grow.
        _play.World.Store.Of(_play.OnServer).Tc = 349;
        COffline2622Roulette.HostSpin!();
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("too low for a spin", StringComparison.Ordinal)));
        Assert.Single(Main.m_WheelLog25);
    }

    [Fact]
    public void A_page_of_the_server_is_shown_and_the_store_of_the_web_opened()
    {
        List<string> opened = [];
        // Catches the address instead of starting a browser; returning true tells the client that
        // it was opened.
        CGameBase.HostOpenUrl = address =>
        {
            opened.Add(address);
            return true;
        };
        Client.Say("+page");
        Client.Until(() => Main.m_pUIWebPage!.m_bVisible);
        Client.Picture("store/page");
        Client.Click("btn_ok");
        // Confirming the server's page only dismisses it, so nothing may have been opened so far.
        Assert.Empty(opened);
        Client.Hear(PacketWriter.Of(Packets.WIZ_WEBPAGE).Text16(""));
        Assert.Equal("The server named a page without an address.", Client.InfoLines[^1]);

        Client.Say("/powerup");
        Client.Click("btn_reseller");
        Client.Picture("store/web-question");
        Client.Click(Main.m_pUIStoreWarning!.Control("btn_ok"));
        Client.Until(() => opened.Count > 0);
        Assert.Equal(["http://127.0.0.1:9/pus?char=Tilda"], opened);
        Client.Picture("store/web");
        Assert.Equal("6A02", Client.SentBy(() => Main.m_pUIPowerUp25!.Push("btn_close")));

        // Each failure number has its own text resource, such as -3 for 10502, and the newest info
        // line must show it.
        foreach (var (result, text) in new (short, uint)[] { (-9, 10501), (-3, 10502), (-8, 10714), (-1, 10505) })
        {
            Client.Hear(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(1).I16(result).I16(0));
            Assert.Equal(fmt.format_text_resource(text), Client.InfoLines[^1]);
        }
    }

    [Fact]
    public void Santa_flies_in_front_of_the_camera()
    {
        Client.Say("+santa 2");
        Client.Until(() => Main.m_iOfflineSantaFlights == 1);
        var flight = CGameProcedure.s_pFX!.m_ListBundle.Single(bundle => bundle.m_iID == CGameProcMain.FXID_OFFLINE_SANTA);
        // The height is taken from the target itself, so that only the distance over the ground is
        // measured: 20, give or take 0.1.
        Assert.Equal(20, (flight.m_vDestPos - BagPlay.Me.Position() with { y = flight.m_vDestPos.y }).Magnitude(), 0.1f);
        Client.Wait(2);
        Client.Picture("store/santa");
        // A packet with kind 0 must not count as another flight, so the number stays at 1.
        Client.Hear(PacketWriter.Of(Packets.WIZ_SANTA).U8(0));
        Assert.Equal(1, Main.m_iOfflineSantaFlights);
    }
}
