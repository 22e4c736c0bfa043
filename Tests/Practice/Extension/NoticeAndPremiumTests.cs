/*
 * Feeds hand-made server packets to a complete client and checks what the notice window, the bonus
 * column, the premium line and the bag then hold. The constructor enters the world, waits until
 * CMobil25.Known is true and only then sets IsServerSilent; the tests supply the packets through
 * Hear or call the receiving method directly. xUnit builds a new instance for each test, but the
 * values read from COffline2622InfoColumn are static.
 */
namespace Velquor.Tests.Practice;

public sealed class NoticeAndPremiumTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    public NoticeAndPremiumTests()
    {
        _main = _client.EnterWorld();
        _client.Until(() => CMobil25.Known);
        _client.IsServerSilent = true;
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Notices_are_those_of_the_players_language_and_open_their_window_only_soon_after_the_entry()
    {
        // The second byte counts the texts. For an English player " en : Hello " becomes "Hello",
        // the "tr:" text drops out, and texts without a language, even the empty one, are kept in
        // order.
        var notices = PacketWriter.Of(Packets.WIZ_NOTICE).U8(1).U8(4).Text8(" en : Hello ").Text8("tr:Selam").Text8("Trade is open").Text8("");
        _main.m_pUINotice.SetVisible(false);
        _main.DuyuruGirisSifirla81();
        _client.Hear(notices);
        Assert.Equal(["Hello", "Trade is open", ""], _main.m_Notices25);
        Assert.True(_main.m_pUINotice.m_bVisible);

        _main.m_pUINotice.SetVisible(false);
        // Thirteen seconds are past the span after the entry in which a notice opens its window,
        // so the same packet now leaves it hidden; the button opens it at any time.
        _client.Wait(13);
        _client.Hear(notices);
        Assert.False(_main.m_pUINotice.m_bVisible);
        _client.Click("btn_event");
        Assert.True(_main.m_pUINotice.m_bVisible);

        Gallery.Speak(_client, "TR");
        _client.Step(2);
        // No new packet comes, so the text is rebuilt from the notices already heard. Each ends in
        // a line break, and the empty one adds the second break at the end.
        Assert.Equal("Selam\nTrade is open\n\n", _main.m_pUINotice.m_pText_Notice!.m_szString);
    }

    [Fact]
    public void A_bonus_is_read_from_title_and_text()
    {
        _main.m_TopTitles25.Clear();
        Bonus(1, "Exp + 20", "old");
        // The same title replaces its entry instead of adding one. "remaining time 5," has no
        // "min" after it and is passed over, so 30 is read, whatever the case and the blanks.
        Bonus(1, "Exp + 20", "remaining time 5, Remaining Time  30 min");
        Assert.Single(_main.m_TopTitles25);
        Assert.Equal((2, 20, 30), (COffline2622InfoColumn.FlashType25, COffline2622InfoColumn.FlashBonus25, COffline2622InfoColumn.FlashKalanDk25));
        // This title is listed but is no known bonus, so the 20 stays.
        Bonus(1, "Ferry +5", "");
        Assert.Equal(20, COffline2622InfoColumn.FlashBonus25);
        // Flag 0 removes the entry with this title.
        Bonus(0, "Exp + 20", "");
        Assert.Equal((0, "Ferry +5"), (COffline2622InfoColumn.FlashType25, _main.m_TopTitles25.Single().Title));
        // A number too large to hold reads as 0 and must not throw.
        Bonus(1, "Drop +99999999999999999999", "");
        Assert.Equal(0, COffline2622InfoColumn.FlashBonus25);

        void Bonus(byte flag, string title, string text) => _client.Hear(PacketWriter.Of(Packets.WIZ_NOTICE).U8(4).U8(flag).Text16(title).Text16(text));
    }

    [Fact]
    public void The_premium_in_use_is_told_when_it_changes_and_the_next_one_is_asked_for()
    {
        Owned(7);
        Assert.Equal("Your Platinum premium is in use now.", WholeClient.LastInfoLine);
        _main.OfflinePremiumMessage();
        // The premium has not changed, so no second "in use" line may follow the one about the
        // days.
        Owned(7);
        Assert.Equal("Days left of your premium: 3.", WholeClient.LastInfoLine);
        // After 7, the last one owned, the choice wraps round to 3, the last byte sent.
        Assert.Equal("710403", _client.SentBy(_main.PremiumNext25));

        foreach (var (language, line) in new[] { ("TR", "Platinum 3 gün"), ("EN", "Platinum 3 days") })
        {
            Gallery.Speak(_client, language);
            _client.Step(2);
            Assert.Equal(line, Q7Lang.Plain(COffline2622InfoColumn.s_pPremium!.Text!.m_szString));
        }

        _client.Hear(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(2).U8(1).U32(2));
        // Moving the start back by 61 seconds leaves 59 of the 2 minutes, which count as 1.
        _main.m_fClanPremiumAt25 -= 61;
        Assert.Equal(1, _main.ClanPremiumKalanDk25());

        void Owned(byte inUse) => _client.Hear(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(1).U8(4).U8(3).U16(5).U8(5).U16(24).U8(7).U16(49).U8(inUse));
    }

    [Fact]
    public void Closing_the_web_store_replaces_the_whole_bag()
    {
        // A record takes 15 bytes (4 + 2 + 2 + 7). The first is empty, so the item lands at index
        // 1; the last 14 bytes are one short of a record and add nothing.
        var records = new PacketWriter().Skip(15).U32(810100000).I16(5).U16(1).Skip(7).Skip(14);
        _main.MsgRecv_StoreClose25(Packet.Wrap(records.ToArray(), 0, records.Length));
        Assert.Equal(1, Array.FindIndex(_main.m_pUIInventory.m_pMyInvWnd, item => item != null));
        Assert.Single(_main.m_pUIInventory.m_pMyInvWnd, item => item != null);
    }
}
