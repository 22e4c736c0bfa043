/*
 * Feeds the client hand-built packets for events the practice realm does not produce and checks
 * what it shows, prints or sends back. The constructor enters a full world and then silences the
 * server, so the tests speak to the client through Hear; the lever test lifts the silence because
 * it needs a real object from the server. Most expectations are read from the client's static
 * state, which is why the order of messages within a test matters. Two tests call static methods
 * of CGameProcMain directly instead.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>What the practice realm has no use for: traps, rivals, national points, teams, levers, shaking ground.</summary>
public sealed class RareMessageTests : IDisposable
{
    private const int Stranger = 700, Thing = 20000;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    public RareMessageTests()
    {
        _main = _client.EnterFullWorld();
        _client.Point(600, 200);
        _client.Wait(1);
        // Must follow the entry into the world, which needs the server's answers.
        _client.IsServerSilent = true;
    }

    private static CPlayerMySelf Me => s_pPlayer!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_trap_within_reach_is_reported_once_a_second_while_the_character_lives()
    {
        HearNpc(Thing, proto: 101, type: 181, away: 2.4f);
        HearNpc(Thing + 1, proto: 32153, type: 0, away: -1);
        HearNpc(Thing + 2, proto: 101, type: 54, away: 2.7f);
        HearNpc(Thing + 3, proto: 101, type: 0, away: 1);
        // Two rounds fit into 1.8 seconds at one report a second. 20000 is 4E20 in hex and stands
        // low byte first, hence 204E0000, and 214E0000 for the next id. The NPC at 2.7 and the one
        // with proto 101 and type 0 are not reported.
        Assert.Equal(["52204E0000", "52214E0000", "52204E0000", "52214E0000"], Reports());

        _client.Hear(PacketWriter.Of(WIZ_DEAD).I32(Me.IDNumber()));
        Assert.Empty(Reports());

        // Keeps only the sent packets whose first byte is 52 in hex; anything else the client
        // sends meanwhile is ignored.
        string[] Reports() => [.. _client.SentBy(() => _client.Wait(1.8f)).Split(' ').Where(sent => sent.StartsWith("52", StringComparison.Ordinal))];
    }

    [Fact]
    public void A_name_has_the_colour_of_its_team_else_of_a_rival_else_of_its_tag_else_of_its_nation()
    {
        const uint Countryman = 0xFF8080FF, Foe = 0xFFFF4040, Friend = 0xFF60A0FF, Tagged = 0xFF010203;
        var record = PacketWriter.Of(WIZ_USER_INOUT).U8(1).U8(0).I32(Stranger);
        new UserInfo { Name = "Borg", Nation = 2, Race = 12, Class = 201, Authority = 1, X = 8130, Z = 5920, Status = 1 }.Write(record);
        var rival = PacketWriter.Of(WIZ_PVP).U8(1).I32(Stranger).Skip(4).U32(5).U32(6).Text16("").Text16("Borg");
        var isOver = PacketWriter.Of(WIZ_PVP).U8(2);
        (PacketWriter Message, uint Color)[] steps =
        [
            (record, Countryman),
            (rival, Foe),
            (PacketWriter.Of(WIZ_PVP).U8(5).U8(3), Foe),
            (Tag("Reed"), Foe),
            (PacketWriter.Of(WIZ_STATE_CHANGE).I32(Stranger).U8(11).U64(1), Friend),
            (PacketWriter.Of(WIZ_STATE_CHANGE).I32(Stranger).U8(11), Foe),
            (isOver, Tagged),
            (rival, Foe),
            (Tag("-"), Foe),
            (isOver, Countryman),
        ];
        // The steps build on one another and cannot be reordered. The tag "Reed" arrives while
        // Borg is a rival and stays hidden until the rivalry ends; the team colour covers the
        // rival's and gives way to it again. The tag "-" removes the tag, so the second end of the
        // rivalry falls back to the nation's colour.
        Assert.All(steps, step =>
        {
            _client.Hear(step.Message);
            Assert.Equal(step.Color, s_pOPMgr!.UPCGetByID(Stranger, true)!.m_InfoBase.crID);
        });

        // Who goes and comes back wears his tag still.
        _client.Hear(Tag("Reed"));
        // Takes the stranger out of the world. No tag message follows his second record, so the
        // tag and its colour must come from what the client has kept under his name.
        _client.Hear(PacketWriter.Of(WIZ_USER_INOUT).U8(2).U8(0).I32(Stranger));
        _client.Hear(record);
        _client.Step(2);
        var borg = s_pOPMgr!.UPCGetByID(Stranger, true)!;
        Assert.Equal((Tagged, "[Reed] Borg"), (borg.m_InfoBase.crID, borg.m_pIDFont!.m_szText25));

        // The last three bytes are the colour: 1, 2, 3 become 0xFF010203, the Tagged value above.
        // The tag is tied to the name, not to the id.
        static PacketWriter Tag(string text) => Extension.Of(Extension.Tags).U8(3).U8(1).Text16("Borg").Text16(text).U8(1).U8(2).U8(3);
    }

    [Fact]
    public void Each_answer_prints_its_line()
    {
        // The arrival message carries no place name; the client fills in this one.
        _main.m_szWarpDestination = "Weir";
        (PacketWriter Message, string Line)[] answers =
        [
            (PacketWriter.Of(WIZ_LOYALTY_CHANGE).U8(1).I32(Me.m_InfoExt.iRealmPoint + 40).U32(7).Skip(8), "You gain 40 national points."),
            (PacketWriter.Of(WIZ_LOYALTY_CHANGE).U8(1).I32(Me.m_InfoExt.iRealmPoint + 10).U32(7).Skip(8), "You lose 30 national points."),
            (PacketWriter.Of(WIZ_MSP_CHANGE).I16(99).I16((short)(Me.m_InfoExt.iMSP - 3)), "You use 3 mana."),
            (PacketWriter.Of(WIZ_EXP_CHANGE).U8(2).I32(Me.IDNumber()).I32(5).U64(900), "EXP jackpot x5!"),
            (PacketWriter.Of(WIZ_CONCURRENTUSER).I16(12), "Players in the game: 12."),
            (PacketWriter.Of(WIZ_CHAT_TARGET).U8(1).I16(-1).Text16("Odo"), "Odo is not accepting private messages."),
            (PacketWriter.Of(WIZ_ZONEABILITY).U8(2).U8(4).U8(1), "You are blinded."),
            (PacketWriter.Of(WIZ_WARP_LIST).U8(2).U8(1), "You have arrived: Weir."),
            (PacketWriter.Of(WIZ_WARP_LIST).U8(2).U8(2).U8(35), "That way is open from level 35 on."),
            (PacketWriter.Of(WIZ_OBJECT_EVENT).U8(5).U8(0), "This gate does not open for you."),
            (PacketWriter.Of(WIZ_OBJECT_EVENT).U8(3).U8(0), "It does not move."),
            (PacketWriter.Of(WIZ_OBJECT_EVENT).U8(3).U8(1).I32(Thing).U8(1), "Object Event - invalid object!!"),
            (PacketWriter.Of(WIZ_ADD_MSG).U8(0).Text16("Hear ye").U32(0x00FF00), "Hear ye"),
            (PacketWriter.Of(WIZ_EDIT_BOX).U8(4).U8(1), "The card was applied to your account."),
        ];
        // The array was built before the first message, so both loyalty rows count from the same
        // starting value: 40 above it is a gain of 40, then 10 above it is a loss of 30. The rows
        // must therefore be heard in order.
        Assert.All(answers, answer =>
        {
            _client.Hear(answer.Message);
            Assert.Equal(answer.Line, _client.InfoLines[^1]);
        });
    }

    [Fact]
    public void Levers_swing_and_other_objects_turn_and_hide()
    {
        var shape = _client.Server.World.ZoneOf(71)!.Creatures.First(creature => creature.Origin.EventType == 1);
        // The journey to the object and its appearance need the server's messages, which the
        // constructor had shut off.
        _client.IsServerSilent = false;
        _client.Server.World.Travel.Send(_client.OnServer, shape.Zone, new Spot(129, 78));
        _client.Until(() => s_pOPMgr!.NPCGetByID(shape.Id, true) != null);
        // The shape the client draws for this object; its rotation and visibility are what the
        // messages change.
        var seen = s_pOPMgr!.NPCGetByID(shape.Id, true)!.m_pShapeExtraRef!;

        (PacketWriter Message, float Degrees)[] turns =
        [
            (Switch(2, 1), 90), (Switch(2, 0), 0), (Switch(3, 1), -45), (Switch(15, 0), 45), (Switch(14, 0), -45), (Switch(14, 0), 45),
            (PacketWriter.Of(WIZ_OBJECT_EVENT).U8(10).U8(0).U16(shape.Id).Bytes(BitConverter.GetBytes(30f)), 30),
        ];
        // Each message acts on the state the one before it left: type 14 sent twice gives -45 and
        // then 45. The wait lets the swing finish before the angle is measured, with half a degree
        // of tolerance.
        Assert.All(turns, turn =>
        {
            _client.Hear(turn.Message);
            _client.Wait(2);
            Assert.Equal(turn.Degrees, float.RadiansToDegrees(seen.OfflineRotationCur(0)), .5f);
        });
        _client.Hear(Switch(13, 0));
        Assert.False(seen.m_bVisible);
        _client.Hear(Switch(4, 1));
        Assert.True(seen.m_bVisible);

        // The object is addressed by its id, and the state byte comes last; for types 2 and 3 the
        // test sends 1 or 0 there and expects the angle to follow.
        PacketWriter Switch(byte type, byte state) => PacketWriter.Of(WIZ_OBJECT_EVENT).U8(type).U8(1).U32(shape.Id).U8(state);
    }

    [Fact]
    public void Heavy_blows_and_floods_shake_the_camera_of_who_causes_them_and_no_one_does_who_minds()
    {
        const int Flood = 23038, HeavyBlow = 23002, Blow = 23001, Tries = 200;
        var eng = CGameProcedure.s_pEng!;
        foreach (var fx in (int[])[Flood, HeavyBlow, Blow])
            CGameProcedure.s_pFX!.TriggerBundle(Me.IDNumber(), -1, fx, Me.IDNumber(), -1, 0, -1);

        // A flood shakes every time if the player causes it or if it is marked as his own area,
        // and never for a stranger's otherwise.
        Assert.Equal((Tries, 0, Tries), (Shakes(Flood, Me.IDNumber()), Shakes(Flood, Stranger), Shakes(Flood, Stranger, true)));
        // The heavy blow shakes in some of the tries and not in others, so a range is checked: at
        // least one and at most 100 of 200.
        Assert.InRange(Shakes(HeavyBlow, Me.IDNumber()), 1, Tries / 2);
        Assert.Equal((0, 0), (Shakes(HeavyBlow, Me.IDNumber(), true), Shakes(Blow, Me.IDNumber())));
        // With the setting off, even the player's own flood, which shook 200 times out of 200
        // above, must not shake.
        CGameProcMain.s_bOfflineEarthquake = false;
        Assert.Equal((0, 0), (Shakes(Flood, Me.IDNumber()), Shakes(HeavyBlow, Me.IDNumber())));

        int Shakes(int fx, int source, bool isSelfArea = false) => Enumerable.Range(0, Tries).Count(_ =>
        {
            // Cleared before each try, so that a shake left by the last one is not counted again.
            eng.m_iOfflineShakeType = 0;
            CGameProcMain.OfflineEarthquake(fx, source, isSelfArea);
            return eng.m_iOfflineShakeType > 0;
        });
    }

    [Fact]
    public void The_skill_trace_notes_a_packet_leaves_it_unread_and_drops_its_oldest_lines()
    {
        var message = PacketWriter.Of(WIZ_MAGIC_PROCESS).U32(uint.MaxValue);
        for (var value = -1; value < 10; value++)
            message.I32(value);
        var packet = Packet.Wrap(message.ToArray(), 0, message.Length);
        // Moves past the opcode, as a handler would have done; the read position is now 1 and must
        // still be 1 after all the tracing.
        packet.read_byte();
        // The trace is a static list, so lines from elsewhere would spoil the count.
        CGameProcMain.s_BuyuIz25.Clear();

        for (var i = 0; i < 601; i++)
            CGameProcMain.BuyuIzYaz25(3, packet);

        // 601 calls leave 401 lines, so 200 have been dropped. A line holds the given 3, the
        // unsigned number and nine signed ones, from -1 to 7; the 8 and 9 at the end of the
        // message are not written.
        Assert.Equal((401, "3;4294967295;-1;0;1;2;3;4;5;6;7", 1), (CGameProcMain.s_BuyuIz25.Count, CGameProcMain.s_BuyuIz25[^1], packet.rpos));
    }

    /// <summary>
    /// Announces an NPC standing the given distance from the player along X, on the same Z.
    /// Positions travel as whole tenths, so 2.4 becomes 24 steps; X is rounded because cutting it
    /// off could shift the distance by almost a tenth.
    /// </summary>
    private void HearNpc(int id, short proto, byte type, float away) => _client.Hear(PacketWriter.Of(WIZ_NPC_INOUT).U8(1)
        .I32(id).I16(proto).U8(1).U16(101).Skip(4).U8(type).Skip(4).U16(100).Skip(8)
        .U8(0).U8(1).U16((ushort)MathF.Round((Me.Position().x + away) * 10)).U16((ushort)(Me.Position().z * 10)).U16(0).Skip(11));
}
