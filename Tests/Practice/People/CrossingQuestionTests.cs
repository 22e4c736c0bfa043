/*
 * Lets a second question reach the server while the first still stands on the player's screen, and
 * checks whom his yes joins. AnswerWhile waits for the question from the Herons, has the other one
 * sent and presses yes without a frame in between, so the client cannot have shown the second. The
 * party test crosses two invitations instead, each player asking the other.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>Two ask the same player at once: his yes is for the one whom the question named that he has answered.</summary>
public sealed class CrossingQuestionTests : IDisposable
{
    private readonly Talk _talk = new();
    private readonly Player _cleo;

    /// <summary>
    /// Cleo is the third player, whose question comes second.
    /// </summary>
    public CrossingQuestionTests() => _cleo = _talk.Third("Cleo");

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    public void Dispose()
    {
        // She goes first, since she came into the world through the talk.
        _cleo.Dispose();
        _talk.Dispose();
    }

    [Fact]
    public void A_clan()
    {
        World.Clans.Found(_talk.Bob, "Herons");
        World.Clans.Found(World.Players.Named("Cleo")!, "Moles");
        // Both send the same bytes, so only the sender tells the server which clan is meant.
        var invitation = ClanCode.Of(KNIGHTS_JOIN).U32(_talk.Own.Id);
        _talk.Other.Send(invitation);
        AnswerWhile(() =>
        {
            _cleo.Send(invitation);
            World.Fights.Damage(_talk.Bob, _talk.Own, _talk.Own.Health); // and death keeps nobody out
        });
        Client.Until(() => _talk.Own.Clan?.Name == "Herons");
        Client.Wait(1);
        // The clan alone is not enough: neither the question from the Moles nor a refusal may be
        // left on the screen.
        Assert.Null(Client.Message);
    }

    [Fact]
    public void An_alliance()
    {
        World.Clans.Found(_talk.Own, "Eelers");
        // Clears the notice of the founding before the question is awaited.
        Client.Answer("The clan is founded.");
        var herons = World.Clans.Found(_talk.Bob, "Herons");
        World.Clans.Found(World.Players.Named("Cleo")!, "Moles");
        var offer = ClanCode.Of(ClanCode.AllyCreate).U16(_talk.Own.Id);
        _talk.Other.Send(offer);
        AnswerWhile(() => _cleo.Send(offer));
        Client.Until(() => _talk.Own.Clan!.Alliance != 0);
        Assert.Equal(herons.Id, _talk.Own.Clan!.Alliance);
        Client.Wait(1);
        Assert.Null(Client.Message);
    }

    [Fact]
    public void Two_who_invite_each_other_to_a_party_are_not_refused()
    {
        PartyMessages.Invite(Talk.OtherName);
        _talk.Other.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
        Client.Until(() => COffline2622PartyAccess.s_pInstance is { m_bVisible: true });
        // Bob has her invitation while his own is open on her screen. His yes makes the party,
        // with Tilda as its leader.
        _talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        _talk.Other.Send(Party.Message(PARTY_PERMIT).U8(1));
        _talk.UntilParty("Tilda", Talk.OtherName);
        // Her late yes answers an invitation from somebody who is in her party already. It must
        // neither bring a refusal nor change who leads, hence the same check once more.
        Client.Click("btn_ok");
        Client.Wait(1);
        Assert.DoesNotContain(Client.ChatLines.Concat(Client.InfoLines), line => line.Contains("cannot join", StringComparison.Ordinal));
        _talk.UntilParty("Tilda", Talk.OtherName);
    }

    // The second question leaves its server before the answer to the first one comes there.
    private void AnswerWhile(Action ask)
    {
        // Waits for the name and not just for a message, so that the yes surely belongs to the
        // first question.
        Client.Until(() => Client.Message?.Contains("Herons", StringComparison.Ordinal) == true);
        Client.Wait(1);
        ask();
        Client.Find("Btn_Yes").m_pParent!.Push("Btn_Yes");
    }
}
