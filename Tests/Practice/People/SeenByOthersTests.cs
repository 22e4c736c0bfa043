/*
 * Sets up a character on the server and checks what two clients make of it: its player's own and
 * that of a fellow who enters later. The first test covers cape, titles, hidden gear, resistances
 * and the name shown, the second the place of somebody who died while running. Tilda() finds the
 * watched character among the others a client knows, so it has to be called inside the fellow's
 * Does, Until or Sees, where his statics are in force.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What a character has on and wears for its deeds shows from the first moment: to its own player, and to whoever comes by.</summary>
public sealed class SeenByOthersTests
{
    [Fact]
    public void Who_enters_shows_cape_title_and_bare_head_and_knows_his_resistances()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (world, character) = (client.Server.World, client.OnServer.Character);
        var clan = world.Clans.Found(client.OnServer, "Eelers");
        (clan.Cape, clan.Paint, clan.CrestVersion, clan.Alliance) = (6, 0x8040C0, 1, clan.Id);
        (character.Deeds.CoverTitle, character.Deeds.SkillTitle, character.SealedExperience) = (213, 213, 500);
        (character.HidesHelmet, character.HidesCostume) = (true, true);
        // Put straight into the character's items on the server. The client is checked only after
        // it has entered the world again below.
        character.Items[5] = world.Bags.Make(110003903);
        character.Items[6] = world.Bags.Make(180003905);
        character.Items[8] = world.Bags.Make(210003901);
        client.ReenterWorld();
        var own = BagPlay.Me.m_InfoExt;
        Assert.Equal((6, 213, 213), (BagPlay.Me.m_iOfflineCape, own.iCoverTitle, own.iSkillTitle));
        KnowsResistances();
        var bag = CGameProcedure.s_pProcMain!.m_pUIInventory;
        // The bag has to be open before its cells can be dragged.
        client.Strike(Key.I);
        client.Drag(bag.BagCell(0)!, bag.BagCell(9)!); // which has the server tell them anew
        client.UntilBagAgrees();
        KnowsResistances();

        (client.OnServer.SeeksParty, client.OnServer.IsHunting) = (true, true);
        // The fellow enters only now, with everything already set, so he has to learn it from the
        // character's first appearance and not from a later change.
        using var borg = new Fellow(client);
        borg.Does(static his => his.EnterWorld("Borg", "borg"));
        // Until this holds, Tilda() may be null, and the reads below would fail on it.
        borg.Until(static _ => Tilda() != null);
        Assert.Equal((6, true, true, "[Pike's Match] Tilda"), borg.Sees(static _ =>
            (Tilda()!.m_iOfflineCape, Tilda()!.m_bHideHelmet25, Tilda()!.m_bHideCospre25, Tilda()!.TagliAd83())));
        borg.Does(static his => his.Picture("people/seen"));

        // Called once after entering and once after the move in the bag, since the server tells
        // the values both times and all six have to be 15 in each case.
        void KnowsResistances() => Assert.Equal([15, 15, 15, 15, 15, 15],
            [own.iRegistFire, own.iRegistCold, own.iRegistLight, own.iRegistMagic, own.iRegistCurse, own.iRegistPoison]);
    }

    [Fact]
    public void Who_falls_in_a_run_and_rises_on_the_spot_is_seen_where_he_stands()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        using var borg = new Fellow(client);
        borg.Does(static his => his.EnterWorld("Borg", "borg"));
        borg.Until(static _ => Tilda() != null);
        var (world, own) = (client.Server.World, client.OnServer);
        // The key stays down through the deadly blow and is let go only when the client knows of
        // the death, so the character falls in mid-run.
        client.Hold(Key.W);
        client.Wait(1);
        world.Fights.Damage(own, own, own.Health);
        client.Until(() => BagPlay.Me.IsDead());
        client.LetGo(Key.W);
        client.Wait(2);
        // Revives him at the place the server has for him, which the bodies on both screens may
        // have left.
        world.Vitals.Revive(own, own.Place);
        client.Until(() => BagPlay.Me.IsAlive());
        client.Wait(2);
        borg.Does(static his => his.Picture("people/risen"));
        var (x, z) = borg.Sees(static _ => (Tilda()!.Position().x, Tilda()!.Position().z));
        // The server's place is the measure for both views, the fellow's here and the player's own
        // next, each within 0.2.
        Assert.InRange(own.Place.DistanceTo(new Spot(x, z)), 0, .2f);
        Assert.InRange(own.Place.DistanceTo(new Spot(BagPlay.Me.Position().x, BagPlay.Me.Position().z)), 0, .2f);
    }

    private static CPlayerOther? Tilda() => CGameBase.s_pOPMgr!.m_UPCs.Values.FirstOrDefault(player => player.IDString() == "Tilda");
}
