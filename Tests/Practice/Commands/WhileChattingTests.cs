/*
 * Checks two effects of the keyboard passing to the chat or a panel. Return must open the chat and
 * not accept a waiting challenge, and a movement key let go must still stop the hero. Both tests
 * use real key strokes and then read the state of the duel or the hero.
 */
namespace Velquor.Tests.Practice;

/// <summary>What the keyboard does besides, when a player begins to chat.</summary>
public sealed class WhileChattingTests
{
    [Fact]
    public void Return_says_yes_to_nothing_that_another_player_asks()
    {
        using var talk = new Talk();
        var client = talk.Client;
        talk.Other.Send(Challenge.Of(Challenge.Ask).Text8("Tilda"));
        client.Until(() => client.Message != null);

        // With the question on screen, Return begins a chat line; the challenge stays open until
        // Yes is clicked below.
        client.Strike(Key.Enter);
        client.Enter("Not now");
        Assert.Equal("Not now", talk.OtherHears().Text);
        Assert.Null(talk.Own.Opponent);
        client.Answer("Bob challenges you", "Btn_Yes");
        client.Until(() => talk.Own.Opponent != null);
    }

    [Fact]
    public void A_hero_stops_when_the_key_is_let_go_although_the_chat_has_the_keyboard()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        client.EnterWorld();
        var me = CGameBase.s_pPlayer!;
        client.Hold(Key.W);
        client.Until(me.IsMovingNow);
        client.Strike(Key.Enter);
        client.Step(5);
        Assert.True(me.IsMovingNow());
        client.LetGo(Key.W);
        client.Step(5);
        Assert.False(me.IsMovingNow());

        // Leaves the chat, so that W moves the hero again for the second round, where a panel
        // opens in mid-walk.
        client.Strike(Key.Escape);
        var hands = new PanelHands(client);
        client.Hold(Key.W);
        client.Until(me.IsMovingNow);
        hands.Open();
        client.LetGo(Key.W);
        client.Step(5);
        Assert.False(me.IsMovingNow());
    }
}
