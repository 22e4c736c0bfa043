/*
 * Plays requests and answers that leave the client while the server already has its player on the
 * way. CarryOff sends him to the place where he stands, which is enough to make him a traveller on
 * the server before his client knows. The test then acts at once, and Arrive lets him come in and
 * gives the replies time. Offers of a trade or a duel come back with a notice, while invitations,
 * a yes and whispers must take effect after all.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>What a player asks or answers in the moment in which the server carries him off is neither lost nor awaited for ever.</summary>
public sealed class CarriedOffTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each test, so each has its own server and
    /// players.
    /// </summary>
    private readonly Talk _talk = new();

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    private Visitor Own => _talk.Own;

    public void Dispose() => _talk.Dispose();

    [Fact]
    public void Who_offers_a_trade_as_his_duel_is_accepted_waits_for_no_answer()
    {
        _talk.See(_talk.Bob);
        _talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        _talk.OtherGets(WIZ_CHALLENGE, Challenge.Ask);
        _talk.Other.Send(Challenge.Of(Challenge.Accept));
        // Here the accepted duel itself carries him off, so CarryOff is not needed. The wait looks
        // at the server's stage, and the trade is asked for with no frame in between.
        Client.Until(() => Own.Stage == Stage.Travelling);
        _talk.Main.MiniMenuCommand25(Talk.OtherName, UICmdListDef.CMD_TRADE);
        Arrive();
        // A trade state other than none would mean that the client still waits for an answer which
        // nobody will give.
        Assert.Equal((SubProcPerTradeDef.PER_TRADE_STATE_NONE, null), (_talk.Main.m_pSubProcPerTrade.m_ePerTradeState, Client.Message));
        Assert.Contains(Client.ChatLines, line => line.Contains("You were on your way, and nobody was asked.", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_offers_a_duel_is_told_that_nobody_was_asked()
    {
        _talk.See(_talk.Bob);
        // Nothing may wait between this and the challenge, or the client would learn of the
        // journey first.
        CarryOff();
        _talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        Arrive();
        Assert.Contains(Client.ChatLines, line => line.Contains("You were on your way, and nobody was asked.", StringComparison.Ordinal));
    }

    [Fact]
    public void An_invitation_to_a_party_and_a_yes_to_one_count()
    {
        CarryOff();
        PartyMessages.Invite(Talk.OtherName);
        Arrive();
        // Bob gets the question only if the server has kept the invitation that was sent on the
        // way.
        _talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        // A 0 is a no. UntilParty without names waits until there is no party, so the second half
        // starts afresh.
        _talk.Other.Send(Party.Message(PARTY_PERMIT).U8(0));
        _talk.UntilParty();

        _talk.Other.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
        Client.Until(() => COffline2622PartyAccess.s_pInstance is { m_bVisible: true });
        Client.Wait(1);
        CarryOff();
        COffline2622PartyAccess.s_pInstance!.Push("btn_ok");
        Arrive();
        // Bob stands first because this time he has invited.
        _talk.UntilParty(Talk.OtherName, "Tilda");
    }

    [Fact]
    public void A_yes_to_a_clan_counts()
    {
        var herons = World.Clans.Found(_talk.Bob, "Herons");
        herons.Cape = 6;
        _talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN).U32(Own.Id));
        AgreeOnTheWay();
        // Looks at both sides: the server's clan, and the name and cape that the client has heard
        // of.
        Assert.Equal((herons, "Herons", 6), (Own.Clan, CGameBase.s_pPlayer!.m_InfoExt.szKnights, CGameBase.s_pPlayer.m_iOfflineCape));
    }

    [Fact]
    public void A_yes_to_an_alliance_counts()
    {
        var herons = World.Clans.Found(_talk.Bob, "Herons");
        World.Clans.Found(Own, "Eelers");
        // This message has to be gone first, since AgreeOnTheWay takes whatever message is open
        // for the question.
        Client.Answer("The clan is founded.");
        _talk.Other.Send(ClanCode.Of(ClanCode.AllyCreate).U16(Own.Id));
        AgreeOnTheWay();
        Assert.Equal(herons.Id, Own.Clan!.Alliance);
    }

    /// <summary>
    /// A line without a name goes to the last one whispered to. Bob is that one at first; the line
    /// sent on the way must make it Carl, or the last line would reach Bob.
    /// </summary>
    [Fact]
    public void A_whisper_and_what_follows_it_are_for_the_one_whom_it_names()
    {
        using var carl = _talk.Third("Carl");
        Client.Say("@Bob For Bob.");
        Client.Wait(1);
        CarryOff();
        _talk.Main.SendLine("@Carl For Carl.", GameDef.Q7_CHAT_NORMAL);
        Arrive();
        Client.Say("Also for Carl.");
        Client.Wait(1);
        Assert.Equal(["For Carl.", "Also for Carl."], new[] { Heard(carl), Heard(carl) });
    }

    /// <summary>
    /// Skips six bytes and a string with its length in one byte, then reads the text. Each call
    /// takes the next chat packet, so two calls give two lines in their order.
    /// </summary>
    private static string Heard(Player player)
    {
        var packet = player.NextOf(WIZ_CHAT);
        packet.rpos += 6;
        packet.readString(packet.read_byte());
        return packet.ReadText();
    }

    /// <summary>
    /// Needs a question that is on its way or open. It waits for it before the journey begins, so
    /// that only the yes falls into the journey.
    /// </summary>
    private void AgreeOnTheWay()
    {
        Client.Until(() => Client.Message != null);
        Client.Wait(1);
        CarryOff();
        Client.Find("Btn_Yes").m_pParent!.Push("Btn_Yes");
        Arrive();
    }

    // His client hears of it later, and what he does meanwhile finds him on his way.
    private void CarryOff() => World.Travel.Send(Own, Own.Zone, Own.Place, entersAnew: true);

    /// <summary>
    /// The stage is the server's; the two seconds after it are for the client to hear the outcome.
    /// </summary>
    private void Arrive()
    {
        Client.Until(() => Own.Stage == Stage.Playing);
        Client.Wait(2);
    }
}
