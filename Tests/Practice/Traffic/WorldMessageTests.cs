/*
 * Feeds hand-made packets to a client that stands in the world while the server is silent, and
 * checks what they do to players, creatures and the character. Take gives a packet straight to the
 * main procedure, so its effect can be checked on the next line; Receive puts it into the socket's
 * queue, and the client's own frames must run before it counts. PlayerRecord, NpcRecord and Bundle
 * append to a writer or build one, so that records can be strung into lists and packets nested in
 * bundles.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>Messages that the practice server does not send, or never in this form, handed to a client that stands in the world.</summary>
public sealed class WorldMessageTests : IDisposable
{
    /// <summary>
    /// The ids lie far apart on purpose: the checks below find 2999 among the requested players and
    /// 10001 among the requested creatures.
    /// </summary>
    private const int Stranger = 700, Beast = 20000;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    /// <summary>
    /// The field has already started the client when this runs. The world must be entered before
    /// the server falls silent, since entering needs its answers. With the largest budget a list is
    /// worked off within one call; the test of bundles sets its own.
    /// </summary>
    public WorldMessageTests()
    {
        _main = _client.EnterFullWorld();
        _client.IsServerSilent = true;
        CGameProcedure.PaketSureButce86Ms = float.MaxValue;
    }

    private static CPlayerMySelf Me => s_pPlayer!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Cut_messages_change_nothing_and_senseless_ones_break_nothing()
    {
        var id = Me.IDNumber();
        PacketWriter[] harmful =
        [
            PacketWriter.Of(Packets.WIZ_WARP).U16(100).U16(100),
            PacketWriter.Of(Packets.WIZ_MOVE).I32(id).U16(100).U16(100).U16(0).I16(0).U8(255),
            PacketWriter.Of(Packets.WIZ_REGENE).U16(100).U16(100).U16(0),
            PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(3).U16(71).U16(0).U16(100).U16(100).U16(0),
            PacketWriter.Of(Packets.WIZ_HP_CHANGE).I16(1).I16(1),
            PacketWriter.Of(Packets.WIZ_EXP_CHANGE).U8(1).U64(99),
            PacketWriter.Of(Packets.WIZ_LEVEL_CHANGE).I32(id).U8(9).Skip(35),
            PacketWriter.Of(Packets.WIZ_NPC_REGION).U16(2).U32(1).U32(2),
            PacketWriter.Of(Packets.WIZ_DEAD).I32(id),
            PacketWriter.Of(Packets.WIZ_MYINFO).Skip(40),
        ];
        // State returns a boxed tuple, which Equal compares value by value, so this is a snapshot
        // and not a view of the living character.
        var before = State();
        foreach (var message in harmful)
        {
            // Each prefix is tried, from the opcode alone up to one byte short of the whole; the
            // whole message is never sent, as it would have its effect.
            for (var length = 1; length < message.Length; length++)
                Take(new PacketWriter().Bytes(message.Written[..length]));
        }
        Assert.Equal(before, State());

        // These leave the zone or the character, and have tests of their own.
        byte[] leaving = [Packets.WIZ_LOGIN, Packets.WIZ_SEL_CHAR, Packets.WIZ_VERSION_CHECK, Packets.WIZ_SERVER_CHANGE, Packets.WIZ_ZONE_CHANGE];
        // The fixed seed makes the noise the same on each run, so a failure can be repeated.
        var random = new Random(5);
        // The stranger has to be there before the noise starts, or his id in it would name nobody.
        Take(PlayerRecord(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1), Stranger));
        for (var i = 0; i < 20_000; i++)
        {
            // The cast wraps at 256, so the opcodes take turns: 20,000 messages are 78 full rounds
            // and 32 more, and opcodes 0 to 31 come up once more than the others.
            var opcode = (byte)i;
            if (leaving.Contains(opcode) || opcode is Packets.WIZ_MYINFO or Packets.WIZ_COMPRESSED_PACKET or Packets.WIZ_CONTINOUS_PACKET)
                continue;
            // Noise alone would never name anybody who is there.
            var message = PacketWriter.Of(opcode);
            for (var fields = random.Next(30); fields > 0; fields--)
                _ = random.Next(4) switch
                {
                    0 => message.I32(random.GetItems([id, Stranger, 10015], 1)[0]),
                    1 => message.U8((byte)random.Next(4)),
                    _ => message.U8((byte)random.Next(256)),
                };
            Take(message);
            // Frames run in between, so that what the messages left behind is also worked on and
            // drawn from.
            if (i % 500 == 0)
                _client.Step();
        }
        _client.Wait(1);
        Assert.Same(_main, CGameProcedure.s_pProcActive);

        object State() => (Me.Position(), Me.IDString(), Me.IsAlive(), Me.m_InfoBase.iHP, Me.m_InfoBase.iLevel, Me.m_InfoExt.iExp,
            s_pOPMgr!.m_NPCs.Count, _main.m_iZonePending25);
    }

    [Fact]
    public void A_bundle_keeps_its_order_across_a_list_that_takes_several_frames_and_across_a_zone_change()
    {
        // A budget below zero is used up by the first record, so a list brings one player a frame
        // and the order of what follows it is put to the test.
        CGameProcedure.PaketSureButce86Ms = -1;
        var list = PacketWriter.Of(Packets.WIZ_REQ_USERIN).U16(4);
        for (var i = 0; i < 3; i++)
            PlayerRecord(list, Stranger + i);
        // The list lies in a bundle within the bundle, and the removal of its last player comes
        // after it. Were the removal taken while the list is still being worked off, it would find
        // nobody, and the third player would stay.
        Receive(Bundle(Bundle(list), PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(2).U8(0).U32(Stranger + 2)));
        _client.Until(() => s_pOPMgr!.m_UPCs.Count > 0); // the server's last words may be ahead of it, and take a frame each
        Assert.Equal([Stranger], s_pOPMgr!.m_UPCs.Keys);
        _client.Step(5);
        Assert.Equal([Stranger, Stranger + 1], s_pOPMgr.m_UPCs.Keys);
        Assert.Equal(0, _main.m_iUserInKalan86);

        // Zone 71 of the packet becomes zone 710 in the client. The creature comes in the same
        // bundle, so it must be held back until the new zone stands, or it would be lost with the
        // old one.
        var teleport = PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(3).U16(71).U16(0).U16(1290).U16(780).U16(0).Skip(3);
        Receive(Bundle(teleport, NpcRecord(PacketWriter.Of(Packets.WIZ_NPC_INOUT).U8(1), Beast)));
        _client.Until(() => Me.m_InfoExt.iZoneCur == 710 && s_pOPMgr.NPCGetByID(Beast, true) != null);
    }

    [Fact]
    public void Lists_and_records_bring_and_remove_whom_they_should()
    {
        var list = PacketWriter.Of(Packets.WIZ_REQ_NPCIN).U16(4);
        // The four records differ in how the name is written: two long texts, two short ones, or
        // none at all, when the creature is named by its prototype.
        NpcRecord(list, Beast, proto: 511, kind: 2, name: writer => writer.Text16("x").Text16("Long"));
        NpcRecord(list, Beast + 1, proto: 0, name: writer => writer.Text8("x").Text8("Pet"));
        NpcRecord(list, Beast + 2, proto: 511, name: writer => writer.Text8("x").Text8("Short"));
        Take(NpcRecord(list, Beast + 3, picture: 9999));
        var npcs = Enumerable.Range(Beast, 4).Select(id => s_pOPMgr!.NPCGetByID(id, true)!).ToArray();
        Assert.Equal(["Long", "Pet", "Short", "Bank Crab"], npcs.Select(npc => npc.IDString()));
        // NpcRecord writes the same closing bytes for each, so the first creature's nation, which
        // equals the player's, follows from its prototype, kind or name. The unknown picture 9999
        // falls back to looks 0.
        Assert.Equal((Me.Nation(), 3, 0u), (npcs[0].Nation(), npcs[1].Nation(), npcs[3].m_pLooksRef!.dwID));

        Take(PacketWriter.Of(Packets.WIZ_DEAD).U32(Beast + 3));
        // The list names who is in the region: Beast stays, the two after him go, the unknown
        // 30000 is not put in, and Beast + 3, who has just died, is kept although he is not named.
        Take(PacketWriter.Of(Packets.WIZ_NPC_REGION).U16(2).U32(Beast).U32(30000));
        Assert.Equal([Beast, Beast + 3], s_pOPMgr!.m_NPCs.Keys);

        // Attackers whom the client does not know are asked for: 2999 as a player, 10001 as a
        // creature and only once though he strikes twice, and 5000 not at all.
        foreach (var attacker in (int[])[2999, 5000, 10001, 10001])
            Take(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).I32(attacker).U32(Beast));
        Assert.Equal((2999, 10001), (_main.m_ReqUserQueue25.Single(), _main.m_ReqNpcQueue25.Single()));
        _client.Wait(1);
        // A second after the first request the same id is turned down; after 1.2 seconds more it
        // is taken again, so the pause between two requests lies between those times.
        _main.MsgSend_NPCInRequest(10001);
        Assert.Empty(_main.m_ReqNpcQueue25);
        _client.Wait(1.2f);
        _main.MsgSend_NPCInRequest(10001);
        Assert.Single(_main.m_ReqNpcQueue25);

        Take(PlayerRecord(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1), Stranger));
        // Status 3 brings in somebody who lies dead. When he leaves, his corpse stays, and the
        // first stranger is the only one left among the living.
        Take(PlayerRecord(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1), Stranger + 1, status: 3));
        Take(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(2).U8(0).U32(Stranger + 1));
        Assert.NotNull(s_pOPMgr.CorpseGetByID(Stranger + 1));
        var stranger = s_pOPMgr.m_UPCs.Values.Single();
        // First a weapon is put into the hand, then 0 empties it, which leaves no plug and is read
        // as 0.
        foreach (var item in (uint[])[210001000, 0])
        {
            Take(PacketWriter.Of(Packets.WIZ_USERLOOK_CHANGE).U32(Stranger).I8(ITEM_SLOT_HAND_RIGHT).U32(item).U16(100).U8(0));
            Assert.Equal(item, stranger.m_pItemPlugBasics[PLUG_POS_RIGHTHAND]?.dwID ?? 0);
        }
        Take(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(Stranger).U8(Q7_SP_STATE_CHANGE_SITDOWN).U16(0xFF02));
        Assert.Equal(PSA_SITDOWN, stranger.State());
        // The list of the region names only the player himself, so everybody else is taken out.
        Take(PacketWriter.Of(Packets.WIZ_REGIONCHANGE).U8(1).U16(1).I32(Me.IDNumber()));
        Assert.Empty(s_pOPMgr.m_UPCs);
        Assert.False(Take(PacketWriter.Of(Packets.WIZ_DATASAVE)));
    }

    [Fact]
    public void A_costume_changed_while_it_is_hidden_is_seen_when_it_is_shown_again()
    {
        const byte CostumeSlot = 42;
        Take(PlayerRecord(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1), Stranger));
        var stranger = s_pOPMgr!.m_UPCs.Values.Single();
        Change(1);
        Hide(true);
        Change(2);
        // While it is hidden the costume reads 0. The change to 2 must be remembered all the same,
        // or showing it again would bring back 1.
        Assert.Equal(0u, stranger.m_dwOfflineCospre[0]);
        Hide(false);
        Assert.Equal(2u, stranger.m_dwOfflineCospre[0]);

        void Change(uint item) => Take(PacketWriter.Of(Packets.WIZ_USERLOOK_CHANGE).U32(Stranger).U8(CostumeSlot).U32(item).U16(1).U8(0));
        void Hide(bool hide) => Take(PacketWriter.Of(Packets.WIZ_HELMET).U8(0).U8(hide ? (byte)1 : (byte)0).U32(Stranger));
    }

    /// <summary>
    /// The stranger dies, then a list without him takes him out of view. Coming back with status 3
    /// he is still dead and not among the living; with status 1 he stands again, and his old corpse
    /// remains beside him.
    /// </summary>
    [Fact]
    public void Who_fell_out_of_view_is_seen_again_when_he_has_risen()
    {
        Enter();
        Take(PacketWriter.Of(Packets.WIZ_DEAD).I32(Stranger));
        _client.Wait(3);
        Take(PacketWriter.Of(Packets.WIZ_REGIONCHANGE).U8(1).U16(1).I32(Stranger + 1));
        Enter(status: 3);
        Assert.Null(s_pOPMgr!.UPCGetByID(Stranger, true));
        Enter();
        Assert.NotNull(s_pOPMgr.UPCGetByID(Stranger, true));
        Assert.NotNull(s_pOPMgr.CorpseGetByID(Stranger));

        void Enter(byte status = 1) => Take(PlayerRecord(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(1), Stranger, status));
    }

    /// <summary>
    /// Appends one player to what the writer already holds, be it the head of a list or of a single
    /// entry, and returns the same writer.
    /// </summary>
    private static PacketWriter PlayerRecord(PacketWriter writer, int id, byte status = 1)
    {
        new UserInfo { Name = $"P{id}", Nation = 1, Race = 1, Class = 101, Authority = 1, X = 8130, Z = 5920, Status = status }
            .Write(writer.U8(0).I32(id));
        return writer;
    }

    /// <summary>
    /// Appends one creature. Whoever passes a name writes it himself, in the place and form the
    /// prototype calls for, and the byte ahead of it changes from 0 to 15.
    /// </summary>
    private static PacketWriter NpcRecord(
        PacketWriter writer, int id, short proto = 101, byte kind = 1, ushort picture = 101, Action<PacketWriter>? name = null)
    {
        writer.I32(id).I16(proto).U8(kind).U16(picture).Skip(4).U8(name == null ? (byte)0 : (byte)15).Skip(4).U16(100).Skip(8);
        name?.Invoke(writer);
        return writer.U8(3).U8(1).U16(1300).U16(800).U16(0).Skip(11);
    }

    private static PacketWriter Bundle(params PacketWriter[] packets)
    {
        // The length counts the whole bundle: one byte of opcode, two of the length itself, and
        // for each packet two more than its own. Packets of 5 and 11 bytes give 3 + 7 + 13 = 23.
        var bundle = PacketWriter.Of(Packets.WIZ_CONTINOUS_PACKET).U16((ushort)(3 + packets.Sum(packet => 2 + packet.Length)));
        foreach (var packet in packets)
            bundle.U16((ushort)packet.Length).Bytes(packet.Written);
        return bundle;
    }

    private static void Receive(PacketWriter message) =>
        CGameProcedure.s_pSocket!.m_qRecvPkt.Enqueue(Packet.Wrap(message.ToArray(), 0, message.Length));

    /// <summary>
    /// Skips the queue and the frames, and returns whether the main procedure knew the packet.
    /// </summary>
    private bool Take(PacketWriter message) => _main.ProcessPacket(Packet.Wrap(message.ToArray(), 0, message.Length));
}
