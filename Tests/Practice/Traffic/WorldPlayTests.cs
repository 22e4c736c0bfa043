/*
 * Plays the practice server's world with the whole client, and compares what the server holds with
 * what the client shows. Tests act through the client's own commands, through World to move or
 * hurt somebody at once, or through a second player who only sends packets. Both sides work over
 * frames, so each act is followed by a wait: PlayUntil runs frames until a condition holds, while
 * GoTo and Face wait by themselves. Enter comes first, because Tilda and the helpers that look up
 * creatures need her in the world.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>The whole client in the practice server's world.</summary>
public sealed class WorldPlayTests : IDisposable
{
    /// <summary>
    /// Prototypes, not ids: First finds a living creature of that prototype in the zone where Tilda
    /// is.
    /// </summary>
    private const short Crab = 101, OldPike = 108, Gate = 14001, Lift = 14002;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 720) }).Start();

    private static CPlayerMySelf Me => s_pPlayer!;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private GameWorld World => _client.Server.World;

    private Visitor Tilda => VisitorNamed("Tilda");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_new_character_stands_dressed_among_the_townsfolk_hunts_crabs_and_gains_a_level()
    {
        Enter();
        Assert.Equal(("Tilda", 210001000u, 10), (Me.IDString(), Me.m_pItemPlugBasics[0]!.dwID, Main.m_pUIInventory.m_pMyInvWnd[0]!.iCount));
        Assert.Equal("[Potions, Scrolls & Sundries] Pim", Seen(First(12002)).IDString());
        Face(First(12002));
        _client.Picture("traffic/village");

        for (var kills = 0; kills < 3; kills++)
        {
            var crab = First(Crab);
            // The character is set down four units from the crab and walks the rest by itself once
            // the attack is on.
            GoTo(crab.Place with { Z = crab.Place.Z + 4 });
            Face(crab);
            var seen = Attack(crab);
            // The crab may die before it has struck, so its death ends the wait as well.
            PlayUntil(() => Me.m_InfoBase.iHP < Me.m_InfoBase.iHPMax || seen.IsDead());
            if (kills == 0)
                _client.Picture("traffic/crabs");
            PlayUntil(() => seen.IsDead() && seen.m_InfoBase.iHP == 0);
        }
        // Three crabs are enough for level 2, with 5 points of experience in it.
        Assert.Equal((2, 5L, 400L, 3), (Me.m_InfoBase.iLevel, Me.m_InfoExt.iExp, Me.m_InfoExt.iExpNext, Me.m_InfoExt.iBonusPointRemain));
        _client.Picture("traffic/level");
        // The crabs killed above must be alive again on the server and known to the client.
        PlayUntil(() => Tilda.Zone.Creatures.All(creature => creature.IsAlive) && SeesAllCreatures());
    }

    [Fact]
    public void The_ferry_leads_to_the_wood_where_gate_and_lift_move_and_the_pike_kills()
    {
        Enter();
        _client.Cross(NpcSteps.Ferrywoman);
        // The stage tells that the server has let her in, the creatures that the client has caught
        // up with the new zone.
        PlayUntil(() => Tilda.Stage == Stage.Playing && SeesAllCreatures());
        Assert.Equal((false, 0), (Me.m_InfoExt.bCanTalkToOtherNation, (int)Me.Distance(129, Me.Position().y, 78)));
        _client.Picture("traffic/wood");

        GoTo(new Spot(126, 137));
        Face(First(Gate));
        var gate = Use(First(Gate));
        PlayUntil(() => gate.OfflineRotationCur(0) > 1.39f);
        _client.Picture("traffic/gate");

        GoTo(new Spot(128, 149));
        Face(First(OldPike));
        var lift = Use(First(Lift));
        // Nobody is attacked here: the pike kills while the lift is on its way, and one wait
        // covers both.
        PlayUntil(() => lift.m_fOfflineHeightCur > 0 && Me.IsDead());
        _client.Picture("traffic/fallen");
        _client.Click("btn_ok");
        PlayUntil(() => Me.IsAlive() && Me.m_InfoBase.iHP == Me.m_InfoBase.iHPMax);
        // 78 is the depth at which the ferry set her down, so she has risen where she arrived.
        Assert.Equal((78, null), (MathF.Round(Me.Position().z), _client.Message));

        _client.Cross(NpcSteps.WoodFerryman);
        PlayUntil(() => Tilda.Stage == Stage.Playing && SeesAllCreatures());
    }

    [Fact]
    public void Two_players_see_each_other_walk_turn_fight_rise_and_leave()
    {
        Enter();
        // Bob has no client: his moves are packets written by hand, and what the server tells him
        // is read with NextOf.
        using var bob = new Player(_client.Server);
        var id = (int)bob.Enter("bob", "Bob").Id;
        PlayUntil(() => s_pOPMgr!.UPCGetByID(id, true) != null);
        var seen = s_pOPMgr!.UPCGetByID(id, true)!;
        // Places are sent in tenths, so 5940 is 594. The last message has speed 0, which ends the
        // walk there.
        foreach (var (z, speed) in ((ushort, short)[])[(5910, 45), (5930, 45), (5940, 0)])
            bob.Send(PacketWriter.Of(Packets.WIZ_MOVE).U16(8130).U16(z).U16(0).I16(speed).U8(speed == 0 ? (byte)0 : (byte)3).U16(8130).U16(z).U16(0));
        PlayUntil(() => Math.Abs(seen.Position().z - 594) < .01f);
        // Turns are sent in hundredths: 250 is read as 2.5.
        bob.Send(PacketWriter.Of(Packets.WIZ_ROTATE).I16(250));
        PlayUntil(() => Math.Abs(seen.Yaw() - 2.5f) < .01f);

        WalkTowards(new Spot(812, 593), () => Me.Position().z > 591.5f);
        Assert.Equal(Me.IDNumber(), bob.NextOf(Packets.WIZ_MOVE).read_int());
        Me.RotateTo(1, true);
        _client.Wait(1);
        var turn = bob.NextOf(Packets.WIZ_ROTATE);
        Assert.Equal(Me.IDNumber(), turn.read_int());

        var crab = First(Crab);
        GoTo(crab.Place with { Z = crab.Place.Z + 6 });
        Face(crab);
        // Bob is put beside the crab on the server before he strikes; his attack is only a packet
        // and does not make him walk.
        World.Travel.Send(VisitorNamed("Bob"), crab.Zone, crab.Place with { X = crab.Place.X + 1.5f });
        bob.Send(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).U32(crab.Id).I16(110).I16(5).U16(0));
        PlayUntil(() => seen.State() == PSA_ATTACK && seen.m_iIDTarget == crab.Id);
        _client.Wait(.3f);
        _client.Picture("traffic/another-player");

        World.Fights.Damage(crab, VisitorNamed("Bob"), 1000);
        PlayUntil(seen.IsDead);
        bob.Send(PacketWriter.Of(Packets.WIZ_REGENE).U8(1));
        // Bob is looked up again by his id, as the one who has risen need not be the object that
        // died.
        PlayUntil(() => s_pOPMgr.UPCGetByID(id, true) is { } risen && risen.IsAlive() && risen.Position().z == 590);
        // Leaves the server now, so that his going can be seen; the using at the end of the test
        // calls Dispose a second time.
        bob.Dispose();
        PlayUntil(() => s_pOPMgr.m_UPCs.Count == 0);
    }

    [Fact]
    public void A_race_without_a_model_is_told_of_and_leads_back_to_the_characters()
    {
        Enter();
        var record = CharacterSheet.Own(Tilda);
        record.Race = 99;
        var packet = PacketWriter.Of(Packets.WIZ_MYINFO);
        record.Write(packet);
        // Has to stand before the packet is sent, since the client logs this error as it looks for
        // the model.
        _client.AllowError("failed find character resource data");
        Tilda.Send(packet);
        _client.Until(() => _client.Message != null);
        _client.Picture("traffic/no-model");
        _client.Answer("The game has no model for this character's race. Update the game, or choose another character.");
        _client.Until<CGameProcCharacterSelect>();
    }

    private static CPlayerNPC Seen(Creature creature) => s_pOPMgr!.NPCGetByID(creature.Id, false)!;

    /// <summary>
    /// Asks the server for the thing's event and returns its moving shape at once; the movement
    /// itself comes over later frames and must be waited for.
    /// </summary>
    private static CQ7ShapeExtra Use(Creature thing)
    {
        Main.MsgSend_ObjectEvent(thing.Origin.Shape, thing.Id);
        return Seen(thing).m_pShapeExtraRef!;
    }

    private static CPlayerNPC Attack(Creature monster)
    {
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON); // in which the character walks up by itself
        Main.TargetSelect(Seen(monster));
        Main.CommandEnableAttackContinous(true, Seen(monster));
        return Seen(monster);
    }

    private void Enter()
    {
        _client.EnterWorld();
        PlayUntil(SeesAllCreatures);
    }

    private Visitor VisitorNamed(string name) => World.Players.InWorld.Single(visitor => visitor.Character.Name == name);

    private Creature First(short prototype) => Tilda.Zone.Creatures.First(creature => creature.Origin.Prototype == prototype && creature.IsAlive);

    /// <summary>
    /// The server's ids are sorted before they are compared, and the client's keys are taken in
    /// their own order. One creature too many fails just as one too few.
    /// </summary>
    private bool SeesAllCreatures() => s_pOPMgr!.m_NPCs.Keys.SequenceEqual(Tilda.Zone.Creatures.Select(creature => (int)creature.Id).Order());

    // Fights take long: their frames run faster than a player's.
    private void PlayUntil(Func<bool> done, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(done))] string what = "") =>
        _client.Until(() => done() || Hurry(), what);

    /// <summary>
    /// Returns false, so that PlayUntil runs five more frames after each look that finds the
    /// condition unmet, and Until goes on.
    /// </summary>
    private bool Hurry()
    {
        _client.Step(5);
        return false;
    }

    /// <summary>
    /// The server moves her, then the client has to follow to within 0.2 units. Waiting on the
    /// client's place is needed because the server's changes first.
    /// </summary>
    private void GoTo(Spot place)
    {
        World.Travel.Send(Tilda, Tilda.Zone, place);
        _client.Until(() => place.DistanceTo(new Spot(Me.Position().x, Me.Position().z)) < .2f);
        _client.Wait(1);
    }

    // A little aside, so that a picture shows it beside the player's back.
    private void Face(Creature creature)
    {
        var way = Seen(creature).Position() - Me.Position();
        Me.RotateTo(MathUtils._Yaw2D(way.x, way.z) + .4f, true);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
        _client.Wait(1);
    }

    /// <summary>
    /// The place gives only the direction; she walks until the condition holds, even past the
    /// place. The key must be let go afterwards, or she would walk on through the rest of the test.
    /// </summary>
    private void WalkTowards(Spot place, Func<bool> done)
    {
        Me.RotateTo(MathUtils._Yaw2D(place.X - Me.Position().x, place.Z - Me.Position().z), true);
        _client.Hold(Key.W);
        _client.Until(done);
        _client.LetGo(Key.W);
        _client.Step(2);
    }
}
