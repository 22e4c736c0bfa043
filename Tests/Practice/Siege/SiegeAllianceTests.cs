/*
 * Takes a player who has founded a clan through sieges with and without an alliance, and checks
 * who may apply, raise a banner, find allies or win. A test begins with Found, which also starts
 * the client, and then allies and travels as it needs. Requests go out through the client, while
 * clans, castle and players are read from the server's world, and the waits in between let the two
 * catch up.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Allies do not fight each other, so one clan of an alliance can contend for the castle.</summary>
public sealed class SiegeAllianceTests : IDisposable
{
    private const short Herald = 13071, BannerKeeper = 13072;

    private readonly WholeClient _client = new(new ClientSetup { IsLively = true });

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private Visitor Me => _client.OnServer;

    private Clan Own => Me.Clan!;

    private Sieges Castle => _client.Server.World.Sieges;

    private Visitor Leader => _client.Server.World.Players.Named("IsaudeFen")!;

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The first application is turned down without taking money or entering the clan. Once the
    /// alliance is ended, the same open window is used again, and only then is the fee of 1,000,000
    /// taken. From there on the two clans are rivals, so a new offer of alliance is refused as
    /// well.
    /// </summary>
    [Fact]
    public void An_ally_of_the_lord_reads_it_before_he_pays_and_wins_once_he_has_left()
    {
        Found();
        _client.Say($"+give {Bags.Money} 1500000");
        _client.Until(static () => BagPlay.Me.m_InfoExt.iGold >= 1_500_000);
        var money = Me.Character.Money;
        Ally();
        _client.TalkTo(Herald);
        _client.Pick("I want to apply for the siege.");
        _client.Until(static () => Main.m_pUIOfflineSiegeNpc!.m_bVisible);
        _client.Click("btn_request");
        _client.Click("btn_application");
        UntilTold("Your ally Reedcutters fights for Mirvane");
        _client.Picture("siege/allied");
        Assert.Equal((money, false), (Me.Character.Money, Own.BesiegesMirvane));

        Main.MsgSend_AllyRemove();
        _client.Until(static () => BagPlay.Me.m_iOfflineAllianceID == 0);
        _client.Click("btn_application");
        _client.Until(() => Own.BesiegesMirvane);
        _client.Click("btn_close");
        Assert.Equal(money - 1_000_000, Me.Character.Money);
        Offer();
        UntilTold("Both sides want Mirvane");

        _client.Say("+event siege");
        _client.Wait(Sieges.SecondsToGather);
        Travel();
        // The defenders are looked up anew each round, and a beaten one no longer counts as alive,
        // so the loop ends when none is left standing.
        while (Me.Zone.Players.Find(other => other.Clan == Castle.Owner && other.IsAlive) is { } defender)
            _client.Beat(defender);
        RaiseBanner();
        _client.Until(() => Castle.Owner == Own);
        _client.Say("+siege 0");
        UntilTold("The siege is over. Tilda holds Mirvane.");
    }

    /// <summary>
    /// The alliance is ended in the middle of the siege. Without another journey, the defender has
    /// to change from the friend's colour to the foe's and become open to attack.
    /// </summary>
    [Fact]
    public void Who_leaves_his_allies_at_their_castle_sees_foes()
    {
        const uint friend = 0xFF60A0FF, foe = 0xFFFF5050;
        Found();
        Ally();
        Own.BesiegesMirvane = true; // paid before there was a rule against it
        _client.Say("+siege");
        _client.Until(() => _client.Server.World.ZoneOf(Sieges.CastleZone)!.IsBesieged);
        Travel();
        _client.Until(() => Defender is { m_InfoBase.crID: friend });
        RaiseBanner();
        UntilTold("The banner of your ally Reedcutters flies here");
        Assert.False(BagPlay.Me.IsHostileTarget(Defender));
        Main.MsgSend_AllyRemove();
        _client.Until(() => Defender is { m_InfoBase.crID: foe } && BagPlay.Me.IsHostileTarget(Defender));
    }

    /// <summary>
    /// The first call finds no contender, because the ally holds back. The Moles are then added as
    /// a clan that wants the castle, so that the next siege has attackers and can show that the
    /// ally is not among them.
    /// </summary>
    [Fact]
    public void A_lord_is_left_alone_by_old_allies_and_finds_no_new_ones_at_the_last_minute()
    {
        Found();
        Castle.GiveCastle(Own);
        Ally();
        _client.Say("+event siege");
        _client.Wait(Sieges.SecondsToGather);
        UntilTold("No clan wants Mirvane today");
        UntilTold("Reedcutters does not attack its allies.");

        // Others come instead, and the old ally stays away.
        _client.Server.World.Clans.Store.Add(new Clan { Name = "Moles", Nation = 1, BesiegesMirvane = true });
        _client.Say("+event siege");
        _client.Wait(Sieges.SecondsToGather);
        _client.TalkTo(Herald);
        _client.Pick("Take me to Mirvane.");
        _client.Until(() => COffline2622Siege.Active && Me.Zone.Players.Count > 1);
        // Somebody else is in the castle by now. The ally gets another minute to turn up before
        // his absence is taken as proof.
        _client.Wait(60);
        Assert.DoesNotContain(Me.Zone.Players, other => other.Clan == Leader.Clan);
        _client.Say("+siege 0");
        UntilTold("The siege is over. Tilda holds Mirvane.");

        Main.MsgSend_AllyRemove();
        _client.Until(static () => BagPlay.Me.m_iOfflineAllianceID == 0);
        _client.Say("+event siege");
        _client.Wait(1); // the word would be lost on the journey
        Offer();
        UntilTold("Both sides want Mirvane");
        _client.Wait(Sieges.SecondsToGather);
        // With the alliance over and the new one refused, the former ally is now among those who
        // want the castle.
        Assert.True(Leader.Clan!.BesiegesMirvane);
    }

    /// <summary>
    /// The player's clan does not own the castle and has only stood by the owner, yet the chest
    /// must come to him when the siege is ended.
    /// </summary>
    [Fact]
    public void Who_stands_by_an_ally_wins_with_him()
    {
        Found();
        Ally();
        _client.Say("+siege");
        Travel();
        UntilTold("The banner of Reedcutters flies here. Keep the attackers away from the pole");
        _client.Say("+siege 0");
        _client.Until(() => Bags.CountOf(Me.Character, EventPay.VictorsChest) == 1);
    }

    /// <summary>
    /// Finds a player of the owner's clan on the server, then the same number in the client. It is
    /// null while either of them does not have him, so callers wait for it.
    /// </summary>
    private CPlayerBase? Defender =>
        Me.Zone.Players.Find(other => other.Clan == Castle.Owner) is { } other ? CGameBase.s_pOPMgr!.UPCGetByID((int)other.Id, false) : null;

    /// <summary>
    /// Has to run before anything else, as it starts the client. Until the clan is founded, Own has
    /// no clan to give.
    /// </summary>
    private void Found()
    {
        _client.Start();
        _client.EnterWorld();
        _client.Say("+clan 3");
        _client.Answer("The clan is founded.");
        _client.Say("+level 60");
    }

    private void Ally()
    {
        Offer();
        _client.Until(static () => BagPlay.Me.m_iOfflineAllianceID > 0);
    }

    /// <summary>
    /// Goes to the leader and waits until the client knows him, since the request names him by
    /// number. Nothing here waits for the answer: Ally expects a yes, the other callers a refusal.
    /// </summary>
    private void Offer()
    {
        _client.Server.World.Travel.Send(Me, Leader.Zone, Leader.Place);
        _client.Until(() => Me.Stage == Stage.Playing && CGameBase.s_pOPMgr!.UPCGetByID((int)Leader.Id, true) != null);
        _client.Wait(1);
        Main.MsgSend_AllyInsert((int)Leader.Id);
    }

    private void Travel()
    {
        _client.TalkTo(Herald);
        _client.Pick("Take me to Mirvane.");
        _client.Until(() => COffline2622Siege.Active && Me.Stage == Stage.Playing);
        _client.Until(() => Defender != null);
    }

    private void RaiseBanner()
    {
        _client.TalkTo(BannerKeeper);
        _client.Pick("Raise our banner!");
    }

    /// <summary>
    /// Looks through the lines the client has kept and not only at new ones, so words that came
    /// earlier satisfy it too. Only the beginning of a line has to match.
    /// </summary>
    private void UntilTold(string words) =>
        _client.Until(() => _client.ChatLines.Concat(_client.InfoLines).Any(line => line.StartsWith(words, StringComparison.Ordinal)), words);
}
