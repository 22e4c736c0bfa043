/*
 * Plays mining and fishing through a whole client against the practice server, and checks the
 * lines told, the effects, the bag and the client's mining mode. A test first calls Wield to put a
 * tool in the hero's hand, then StartAt to place him and begin the work with Space; StartAt needs
 * the tool to be in the hand already. Where an answer of the server matters more than the play,
 * Answer builds its packet and Client.Hear feeds it to the client. All tests of the class use one
 * BagPlay per instance, which Dispose ends.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class MiningTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { FrameTime = 0.1f, IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_outfitters_pickaxe_brings_ore_out_of_the_rock()
    {
        Client.Strike(Key.Space);
        _play.UntilLine("Take a pickaxe");
        Client.OpenShop(Outfitter);
        Assert.Equal(Pickaxe, Main.m_pUITransactionDlg.m_pMyTrade[0, 0]!.GetItemID());
        Client.Picture("mining/outfitter");
        Main.m_pUITransactionDlg.LeaveTransactionState();
        Wield(Pickaxe);
        Client.Strike(Key.Space);
        _play.UntilLine("There is no ore here.");
        // Sets the client's flag by hand to provoke the refusal. It must be cleared again below,
        // or the work in StartAt would be refused too.
        Main.m_bGenieOn25 = true;
        Client.Strike(Key.Space);
        _play.UntilLine("You cannot mine or fish while Ridod is on.");
        Main.m_bGenieOn25 = false;

        StartAt(new Spot(798.6f, 594.2f), yaw: -1.1f);
        Client.Until(() => Plays(CGameProcMain.FX_MINING_HIT25));
        Client.Picture("mining/mining");
        // The find is random, so either kind ends the wait.
        Client.Within(300, () => _play.CountOf(Iron) + _play.CountOf(Gem) > 0);
        Client.Strike(Key.Space);
        Client.Until(() => Main.m_byMiningMode25 == 0);
        Client.Strike(Key.Space); // the second press of somebody who has pressed twice
        Client.Wait(1);
        Assert.Equal(0, Main.m_byMiningMode25);
        _play.Settle();
        // The worker's entry must go as well as the mode, or he would still count as somebody at
        // work.
        Assert.Empty(Main.m_Miners25);

        // He has hit too many boars with it.
        _play.World.Wear.SetAll(_play.OnServer, 0);
        // The same line is expected twice, once when the tool wears out and once when Space is
        // pressed with it, so the lines are counted rather than the last one read.
        Client.Until(() => Worn() == 1);
        Client.Strike(Key.Space);
        Client.Until(() => Worn() == 2);

        int Worn() => Client.InfoLines.Count(static line => line == "Pickaxe is worn out. Have it repaired.");
    }

    [Fact]
    public void The_rod_catches_from_the_jetty_and_walking_off_takes_the_float_away()
    {
        Wield(Rod);
        StartAt(new Spot(816.5f, 608), yaw: 1.6f);
        Client.Wait(2.5f);
        Assert.True(Plays(CGameProcMain.FX_FISHING_FLOAT25));
        Client.Picture("mining/fishing");
        Client.Within(300, () => Plays(CGameProcMain.FX_FISHING_ITEM25));
        _play.Settle();
        Assert.True(_play.CountOf(Carp) + _play.CountOf(Casket) > 0);

        // Walking sends packets of its own, so the expected one is looked for among them instead
        // of being compared with the whole text.
        Assert.Contains("8608", Client.SentBy(() =>
        {
            Client.Hold(Key.S);
            Client.Step(3);
        }).Split(' '));
        Assert.Equal((0, false), (Main.m_byMiningMode25, Plays(CGameProcMain.FX_FISHING_FLOAT25)));
    }

    [Fact]
    public void Who_stops_makes_no_attempt_before_the_answer()
    {
        Wield(Pickaxe);
        StartAt(new Spot(798.6f, 594.2f), yaw: -1.1f);
        // The wait of 1 after the key is longer than this .5, and the comparison is with the whole
        // text sent, so an attempt made beside the stop would show as a second packet.
        Main.m_fMiningTimer25 = .5f;
        Assert.Equal("8603", Client.SentBy(() =>
        {
            Client.Strike(Key.Space);
            Client.Wait(1);
        }));
    }

    [Fact]
    public void A_wolf_digs_with_the_pickaxe_that_he_had_in_his_hand()
    {
        const uint wolf = 500050;
        Wield(Pickaxe);
        var hero = _play.OnServer;
        _play.World.Magic.Effects.Apply(hero, _play.World.Realm.Skills[wolf]!, new MagicRecord(wolf, hero.Id, hero.Id));
        // The effect is applied on the server. The work may start only once the client knows of
        // the new shape, or the test would begin it in the old one.
        Client.Until(() => BagPlay.Me.m_iOfflineTransformSkill == wolf);
        StartAt(new Spot(798.6f, 594.2f), yaw: -1.1f);
        Client.Picture("mining/wolf");
        Client.Within(300, () => _play.CountOf(Iron) + _play.CountOf(Gem) > 0);
        Assert.Equal((int)wolf, BagPlay.Me.m_iOfflineTransformSkill);
    }

    [Fact]
    public void Only_finding_nothing_lets_the_work_go_on_and_others_are_seen_at_it()
    {
        (byte Operation, ushort Result, uint Text, byte Mode)[] cases =
            [(2, 2, 18100, 1), (7, 2, 18109, 1), (2, 3, 18101, 0), (6, 5, 18112, 0), (7, 0, 18115, 0)];
        // Each case starts the hero's own work first, so that a mode of 0 afterwards comes from
        // the answer: (2, 2) leaves it at 1, (2, 3) ends it.
        foreach (var (operation, result, text, mode) in cases)
        {
            Client.Hear(Answer(1, 1).I32(BagPlay.Me.IDNumber()));
            Client.Hear(Answer(operation, result));
            Assert.Equal((fmt.format_text_resource(text), mode), (_play.LastLine, Main.m_byMiningMode25));
        }

        var resident = _play.OnServer.Zone.Players.First(player => player != _play.OnServer);
        int other = resident.Id;
        CQ7FXMgr.s_iOtherPlayerFx25 = 2; // the preset for software drawing leaves out the effects of others
        _play.World.Travel.Send(resident, resident.Zone, _play.OnServer.Place);
        // While the client does not know the miner the distance is null, and null < 30 is false,
        // so this also waits for him to appear.
        Client.Until(() => CGameProcMain.Miner25(other)?.Distance(BagPlay.Me.Position().x, BagPlay.Me.Position().y, BagPlay.Me.Position().z) < 30); // he walks on at once
        Client.Step(2);
        Client.Hear(Answer(7, 1).I32(other).U16(0));
        // The answer bears the other's number, so it makes an entry for him and plays his effect,
        // but the hero's own mode must stay 0.
        Assert.Equal((true, true, (byte)0), (Main.m_Miners25[other].Fishing, Plays(CGameProcMain.FX_FISHING_NONE25), Main.m_byMiningMode25));
        Client.Hear(Answer(8, 1).I32(other));
        Assert.Empty(Main.m_Miners25);
    }

    /// <summary>
    /// Holds only the common head of an answer; whoever calls appends the fields that follow for
    /// the operation.
    /// </summary>
    private static PacketWriter Answer(byte operation, ushort result) => PacketWriter.Of(Packets.WIZ_MINING).U8(operation).U16(result);

    /// <summary>
    /// Looks through the effects of the whole scene, so it does not tell whose effect it is.
    /// </summary>
    private static bool Plays(int effect) => CGameProcedure.s_pFX!.m_ListBundle.Exists(bundle => bundle.m_iID == effect);

    /// <summary>
    /// Gives the tool on the server and equips it by a right click in the bag. The wait makes sure
    /// that the client sees it in the hand before the bag closes.
    /// </summary>
    private void Wield(uint tool)
    {
        _play.Give(tool);
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(tool));
        Client.Until(Main.MobilKazmaBalik25);
        _play.Settle();
        _play.Inventory.Close();
    }

    private void StartAt(Spot place, float yaw)
    {
        _play.World.Travel.Send(_play.OnServer, _play.OnServer.Zone, place);
        // The hero's own height is passed in, so only the distance on the ground counts.
        Client.Until(() => BagPlay.Me.Distance(place.X, BagPlay.Me.Position().y, place.Z) < .2f);
        BagPlay.Me.RotateTo(yaw, true);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON);
        Client.Wait(1);
        Client.Strike(Key.Space);
        Client.Strike(Key.Space); // as people do to whom nothing seems to happen
        Client.Until(() => Main.m_byMiningMode25 != 0);
        // A press right after the start must not end the work. The same key does end it after the
        // wait below, which is what the tests that stop rely on.
        Client.Strike(Key.Space);
        Client.Wait(1);
        Assert.NotEqual(0, Main.m_byMiningMode25);
    }
}
