/*
 * Tests duels from the challenge to the victory, with a real client against residents, raw second
 * players or both. The usual path is an Ask, an Accept from the other side, and a wait until
 * Opponent is set and the stage is Playing again; only then may blows be struck. Around it the
 * tests lay what can interfere: poison, trade, stalls, sieges, healing, travel, refusals and time
 * running out. Client and server run on only while the test waits, so most checks follow an Until
 * or Within.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class ChallengeTests
{
    [Fact]
    public void A_resident_accepts_fights_back_and_loses()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        var main = talk.Main;
        var garrow = talk.VisitorNamed("GarrowKiln");
        main.m_pUINotice.SetVisible(false);
        client.Say("+level 24");
        // Taken before the challenge, this shows that only the duel makes him open to attack.
        Assert.False(Fights.MayAttack(talk.Own, garrow));
        COffline2622MiniMenu.OpenFor(talk.See(garrow), new _POINT(500, 300));
        client.Wait(0.3f);
        client.Click("btn_default04");
        client.Until(() => client.Message?.Contains("GarrowKiln") == true);
        client.Picture("challenges/waiting");
        // Lost health proves that the resident strikes of his own accord, since she has not
        // attacked yet.
        client.Until(() => talk.Own is { Opponent: not null, Stage: Stage.Playing } && talk.Own.Health < talk.Own.MaxHealth);
        Assert.Null(client.Message);
        // The duel opens the way to the opponent alone; Bob stays out of reach.
        Assert.False(Fights.MayAttack(talk.Own, talk.Bob));

        main.TargetSelect(talk.See(garrow));
        client.Strike(Key.R);
        client.Until(() => garrow.Health < garrow.MaxHealth);
        client.Picture("challenges/duel");
        // With 1 health left, the next blow of her running attack decides the duel.
        garrow.Health = 1;
        client.Until(() => client.ChatLines.Any(line => line.Contains("Tilda has won the duel.", StringComparison.Ordinal)));
        client.Within(1, () => talk.See(garrow).IsDead()); // under the blow that has won it
        Assert.False(CGameBase.s_pPlayer!.IsHostileTarget(talk.See(talk.Bob)));
        client.Until(() => !CGameBase.s_pPlayer.m_bAttackContinous); // else she would run after him
        client.Until(() => garrow.IsAlive);
        client.Wait(1);
        client.Picture("challenges/over");
        Assert.Equal(-1, CGameBase.s_pPlayer.m_iIDTarget); // no arrow over nobody

        client.Say("+duel");
        client.Until(() => client.Message != null);
        client.Picture("challenges/asked");
        client.Click("Btn_Yes");
        client.Until(() => talk.Own.Opponent != null);
        // The chained assignment gives the variable the type of Experience, so the tuples below
        // compare like with like.
        var experience = talk.Own.Character.Experience = 50;
        // Damage equal to her whole health makes her lose. The duel must end and her 50 experience
        // remain, so such a defeat costs none.
        client.Server.World.Fights.Damage(talk.Own.Opponent!, talk.Own, talk.Own.Health);
        Assert.Equal((null, experience), (talk.Own.Opponent, talk.Own.Character.Experience));
    }

    [Fact]
    public void A_finger_challenges_a_player_and_strikes_him()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        client.ChoosePlayer(Talk.OtherName);
        Assert.False(Fights.MayAttack(talk.Own, talk.Bob));
        client.AskMenu(Talk.OtherName, "btn_default04");
        // Bob has to receive the question before he accepts it below.
        talk.OtherGets(Packets.WIZ_CHALLENGE, Challenge.Ask);
        client.Until(() => client.Message?.Contains(Talk.OtherName) == true);
        client.Picture("touch/duel-waiting");
        talk.Other.Send(Challenge.Of(Challenge.Accept));
        client.Until(() => talk.Own is { Opponent: not null, Stage: Stage.Playing });
        Assert.Null(client.Message);

        // Not at who stands nearer.
        using var carl = talk.Third("Carl");
        // Carl is put on Tilda's very spot, nearer than Bob can be, to tempt the attack button.
        client.Server.World.Travel.Send(talk.VisitorNamed("Carl"), talk.Own.Zone, talk.Own.Place);
        var beside = talk.See(talk.VisitorNamed("Carl"));
        client.Until(() => beside.Distance(BagPlay.Me.Position()) < 1);
        // With no target chosen, the button must find one itself, and the lost health below must
        // be Bob's.
        talk.Main.TargetSelect(null);
        client.Tap("btn_saldir");
        client.Until(() => talk.Bob.Health < talk.Bob.MaxHealth);
        client.Picture("touch/duel");
    }

    [Fact]
    public void A_short_cut_is_no_flight_from_a_duel_but_the_way_home_is()
    {
        const uint shortCut = 210774;
        using var field = new Field(Field.MasterWizard);
        using var player = new Player(field.Client.Server);
        var other = field.Join(player, Field.Warrior);
        field.Main.MsgSend_Challenge(Challenge.Ask, other.Character.Name);
        // Skips what arrived earlier, so that the acceptance follows the question.
        player.SkipTo(Packets.WIZ_CHALLENGE);
        player.Send(Challenge.Of(Challenge.Accept));
        field.Client.Until(() => field.Hero is { Opponent: not null, Stage: Stage.Playing });
        field.Client.Wait(2);

        var start = field.Hero.Place;
        Assert.True(field.Use(shortCut));
        // Having moved more than 5 shows that the skill really carried her off; the opponent must
        // still be the same after it.
        field.Client.Until(() => field.Hero.Place.DistanceTo(start) > 5);
        Assert.Same(other, field.Hero.Opponent);
        // Going to town gives the duel up, and the one left behind is named the winner.
        field.Client.Say("/town");
        field.Client.Until(() => field.Hero.Opponent == null);
        field.Client.Until(() => field.Client.ChatLines.Any(line => line.Contains("Joris has won the duel.", StringComparison.Ordinal)));
    }

    [Fact]
    public void Whoever_wins_a_duel_does_not_die_of_the_losers_venom()
    {
        using var field = new Field(Field.Warrior);
        using var player = new Player(field.Client.Server);
        var (hero, other) = (field.Hero, field.Join(player, Field.Rogue));
        field.Main.MsgSend_Challenge(Challenge.Ask, other.Character.Name);
        player.SkipTo(Packets.WIZ_CHALLENGE);
        player.Send(Challenge.Of(Challenge.Accept));
        field.Client.Until(() => hero is { Opponent: not null, Stage: Stage.Playing });

        // The copy of the skill takes no share from the weapon, and the loser is entered as its
        // caster with the hero as its target.
        var venom = field.World.Realm.Skills[202006]! with { WeaponPercent = 0 };
        field.World.Magic.Effects.Apply(other, venom, new MagicRecord(venom.Id, other.Id, hero.Id));
        // One bite must have been felt first, or the test could pass with venom that never worked.
        field.Client.Until(() => hero.Health < hero.MaxHealth);
        (hero.Health, hero.LastFight, hero.Character.Experience) = (15, double.MaxValue, 500);
        // The hero now has only 15 health, so venom that outlasted the victory would tell. The
        // opponent falls to damage equal to all his health.
        field.World.Fights.Damage(hero, other, other.Health);
        // Once the client's list of effects is empty the venom is over, and only then do life and
        // the 500 experience count as kept.
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.Count == 0);
        Assert.Equal((true, 500UL), (hero.IsAlive, hero.Character.Experience));
    }

    [Fact]
    public void Whoever_accepts_a_challenge_amid_a_trade_has_his_hands_free()
    {
        using var talk = new Talk();
        using var carl = talk.Third("Carl");
        var (client, trade) = (talk.Client, talk.Main.m_pSubProcPerTrade);
        // Bob must be in her sight before he asks to trade.
        talk.See(talk.Bob);
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(talk.Own.Id));
        client.Answer("Tilda, do you want to trade with", "Btn_Yes");
        client.Until(() => trade.IsUnderWay);
        // The challenge comes from a third player while the trade with Bob is open, so accepting
        // it has to break off that trade.
        carl.Send(Challenge.Of(Challenge.Ask).Text8("Tilda"));
        client.Answer("Carl challenges you", "Btn_Yes");
        client.Until(() => talk.Own.Opponent != null);
        // The client's trade must be closed too, within 2 seconds of the duel's start.
        client.Within(2, () => trade.m_ePerTradeState == SubProcPerTradeDef.PER_TRADE_STATE_NONE);
    }

    [Fact]
    public void A_priest_who_duels_heals_friends_but_not_the_opponent()
    {
        const uint mend = 204003;
        using var field = new Field(Field.Priest);
        using var joris = new Player(field.Client.Server);
        using var carl = new Player(field.Client.Server);
        var friend = field.Join(joris, Field.Warrior);
        carl.Enter("carl", "Carl");
        field.Client.Until(() => field.World.Players.Named("Carl") != null);
        var opponent = field.World.Players.Named("Carl")!;
        carl.Send(Challenge.Of(Challenge.Ask).Text8("Tilda"));
        field.Client.Answer("Carl challenges you", "Btn_Yes");
        field.Client.Until(() => field.Hero.Opponent == opponent);
        // Carl was let in with Enter alone, so he reports himself that the duel's zone is loaded.
        // The wait below then makes sure he stands within 5, so that distance is not what prevents
        // the healing.
        carl.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        field.Client.Until(() => CGameBase.CharacterGetByID(opponent.Id, true)?.Distance(Field.Me.Position()) < 5);

        friend.WeakenTo(10);
        // Refused on the opponent, the same skill must work on the friend right after, which shows
        // that the target made the difference. It lifts him from 10 to 70.
        Assert.False(field.Use(mend, opponent));
        Assert.True(field.Use(mend, friend));
        field.Client.Until(() => friend.Health == 70);
    }

    [Fact]
    public void A_stall_prevents_a_duel_or_ends_with_its_beginning_and_a_siege_ends_it()
    {
        using var talk = new Talk();
        var stalls = talk.Client.Server.World.Stalls;
        // While Bob keeps a stall the challenge is refused with a text, and no window opens.
        stalls.Open(talk.Bob, "Reeds", []);
        talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        talk.UntilTold(OfflineUI.Text(10955));
        Assert.Null(talk.Client.Message);

        stalls.Close(talk.Bob);
        talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        talk.OtherGets(Packets.WIZ_CHALLENGE, Challenge.Ask);
        // The stall opens between question and answer, a moment the check at the asking cannot
        // cover. The duel must begin all the same and close the stall.
        stalls.Open(talk.Bob, "Reeds", []);
        talk.Other.Send(Challenge.Of(Challenge.Accept));
        talk.Client.Until(() => talk.Own is { Opponent: not null, Stage: Stage.Playing });
        Assert.False(stalls.Keeps(talk.Bob));

        // A siege of the zone ends the running duel and then forbids a new one, with a text other
        // than the stall's.
        talk.Own.Zone.IsBesieged = true;
        talk.Client.Until(() => talk.Own.Opponent == null);
        talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        talk.UntilTold(OfflineUI.Text(10956));
    }

    [Fact]
    public void A_challenge_is_declined_cancelled_or_runs_out()
    {
        using var talk = new Talk();
        var client = talk.Client;
        BeChallenged();
        client.Answer("Bob challenges you", "Btn_No");
        talk.OtherGets(Packets.WIZ_CHALLENGE, Challenge.Decline);

        BeChallenged();
        // For 9 seconds nothing is sent; the refusal must go out by itself in the next 1.5, so the
        // question lives between 9 and 10.5 seconds.
        Assert.False(client.Sends(Packets.WIZ_CHALLENGE, () => client.Wait(9)));
        // Several packets may be sent in that time, separated by spaces, so the list is split and
        // searched for the one.
        Assert.Contains("7504", client.SentBy(() => client.Wait(1.5f)).Split(' '));
        Assert.Null(client.Message);
        // Bob cancels only after the question has run out, and the Decline must have reached him
        // nonetheless.
        talk.Other.Send(Challenge.Of(Challenge.Cancel));
        talk.OtherGets(Packets.WIZ_CHALLENGE, Challenge.Decline);

        // Asked twice on purpose: the second challenge meets one that is still open and must bring
        // no refusal.
        talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        talk.Main.MsgSend_Challenge(Challenge.Ask, Talk.OtherName);
        client.Until(() => client.Message != null);
        client.Wait(1);
        Assert.DoesNotContain(OfflineUI.Text(10955), client.InfoLines); // he is being asked
        client.Say("Come on!"); // its Return withdraws nothing
        Assert.Equal("Come on!", talk.OtherHears().Text);
        client.Answer("You have challenged Bob", "Btn_Cancel");
        talk.OtherGets(Packets.WIZ_CHALLENGE, Challenge.Cancel);

        // Nobody accepts in another's name.
        BeChallenged();
        talk.Other.Send(Challenge.Of(Challenge.Accept));
        // The Cancel follows the false acceptance, so once the window has closed the acceptance
        // has been handled too, and there must still be no opponent.
        talk.Other.Send(Challenge.Of(Challenge.Cancel));
        client.Until(() => client.Message == null);
        Assert.Null(talk.Own.Opponent);

        // Challenging herself is refused with the same text as challenging someone who is busy.
        talk.Main.MsgSend_Challenge(Challenge.Ask, "Tilda");
        talk.UntilTold(OfflineUI.Text(10955));
        client.Say("/Clan_Battle Bob");
        talk.UntilTold(OfflineUI.Text(10957));

        COffline2622Whisper.BlockName(Talk.OtherName);
        talk.OtherSays(Chat.General, "Coward!");
        talk.OtherSays(Chat.Shout, "Coward!");
        client.Wait(1);
        Assert.DoesNotContain(client.ChatLines, line => line.Contains("Coward!"));
        // The blocked name is Bob, the challenge comes from "bob": case must not matter, and the
        // refusal goes out without asking her.
        Assert.Equal("7504", client.SentBy(() => client.Hear(Challenge.Of(Challenge.Ask).Text8("bob"))));
        // The name carries markup and format marks, which the window has to show as they are, or
        // the answer below would not find its text.
        client.Hear(Challenge.Of(Challenge.ClanAsk).Text8("<b>%s{0}"));
        // This is longer than a personal challenge lives, so the clan's question must still stand
        // to be answered.
        client.Wait(11);
        Assert.Contains("7509", client.SentBy(() => client.Answer("<b>%s{0} challenges your clan", "Btn_No")).Split(' '));
        client.Hear(Challenge.Of(Challenge.ClanWaiting).Text8("Bob"));
        Assert.Contains("7507", client.SentBy(() => client.Answer("You have challenged the clan of Bob", "Btn_Cancel")).Split(' '));

        // Returns once the question is on the screen. No other message may be open beforehand, or
        // the wait would end at once on the old one.
        void BeChallenged()
        {
            talk.Other.Send(Challenge.Of(Challenge.Ask).Text8("Tilda"));
            client.Until(() => client.Message != null);
        }
    }
}
