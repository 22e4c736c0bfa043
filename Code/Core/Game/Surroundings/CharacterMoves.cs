/*
 * Applies the server's movement packets to the characters around. Each handler reads its packet,
 * finds the character by id and gives it a target, while the player's own character only has its
 * server position noted unless the packet is a correction. Unknown NPCs, and unknown characters in
 * a correction, are asked for through CGameProcMain's request queue. The buffer, the band
 * intervals and the counters are static fields of CGameProcMain, so changes made here are seen
 * there too.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Where the server says that characters go. They find their way there by themselves.</summary>
internal static class CharacterMoves
{
    public const int MoveModeStop = 0, MoveModeGoing = 2;
    public const int FirstMoveBufferSize = 2048;

    /// <summary>
    /// A mode value that marks a forced position and not a walk.
    /// </summary>
    private const byte MoveCorrection = 255;
    private const float ShortestMoveInterval = 0.1f;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_MOVE)]
    public static void TakePlayer(Packet pkt)
    {
        var id = pkt.read_int();
        var place = Places.Read(pkt);
        var speed = pkt.read_short();
        var mode = pkt.read_byte();
        // Checked once after the last field and before any change, so a packet that ends early
        // moves nobody.
        if (IsCut(pkt))
            return;
        if (mode == MoveCorrection)
            CorrectPlace(id, place);
        else if (id == s_pPlayer!.IDNumber())
            s_pPlayer.m_vPosFromServer = place;
        else
            s_pOPMgr!.UPCGetByID(id, true)?.MoveTo(place.x, place.y, place.z, speed / 10f, mode);
    }

    [GameMessage(Packets.WIZ_ROTATE)]
    public static void TakeRotation(Packet pkt)
    {
        // The angle comes in hundredths, so 157 becomes 1.57; it is signed, so it may be negative.
        var (id, yaw) = (pkt.read_int(), pkt.read_short());
        if (id != s_pPlayer!.IDNumber())
            s_pOPMgr!.CharacterGetByID(id, true)?.RotateTo(yaw / 100f, false);
    }

    [GameMessage(Packets.WIZ_NPC_MOVE)]
    public static void TakeNpc(Packet pkt)
    {
        // The first byte is skipped, but must be read to reach the id.
        pkt.read_byte();
        var id = pkt.read_int();
        var place = Places.Read(pkt);
        var speed = pkt.read_ushort();
        if (IsCut(pkt))
            return;
        if (s_pOPMgr!.NPCGetByID(id, true) is not { } npc)
        {
            Main.MsgSend_NPCInRequest(id);
            return;
        }
        // The height in the packet is not used: the NPC goes to the terrain's height there, or
        // keeps its present one where there is no terrain.
        var height = Places.GroundOr(Places.TerrainUnder(place), npc.Position().y);
        npc.MoveTo(place.x, height, place.z, speed / 10f, speed > 0 ? MoveModeGoing : MoveModeStop);
    }

    [GameMessage(VelquorMoveCompact.Opcode)]
    public static void TakeCompact(Packet pkt)
    {
        var reader = new VelquorMoveCompact.Reader(IntoMoveBuffer(pkt));
        while (reader.Next(out var move))
        {
            s_CompactMoves25++;
            var place = Places.OfTenths(move.X, move.Y, move.Z);
            if (move.Id == s_pPlayer!.IDNumber())
            {
                s_pPlayer.m_vPosFromServer = place;
            }
            else if (s_pOPMgr!.UPCGetByID(move.Id, true) is { } player)
            {
                // Set before the sequence check, so a refused move still updates the interval.
                player.m_fMoveInterval25 = IntervalOfBand(move.Band);
                if (player.AcceptSeqMove25(move.Echo, move.Speed / 10f))
                    player.MoveTo(place.x, place.y, place.z, move.Speed / 10f, move.Echo);
                else
                    s_CompactRejected25++;
            }
        }
        // Moves read before the broken part stay applied.
        if (reader.Error)
            Log.warn("Velquor 0xF1: bozuk kompakt hareket paketi ({} B)", pkt.size);
    }

    [GameMessage(VelquorMoveBands.Opcode)]
    public static void TakeBands(Packet pkt)
    {
        if (!VelquorMoveBands.TryRead(IntoMoveBuffer(pkt), out var bands))
            return;
        s_BandInterval25 = Array.ConvertAll(bands.IntervalMs, milliseconds => milliseconds / 1000f);
        s_BandFlushMs25 = bands.FlushMs;
    }

    public static float[] UsualBands() => [0.1f, 0.3f, 1];

    /// <summary>
    /// A band past the end takes the last interval: with the usual three, band 5 gives 1 second. No
    /// interval is shorter than 0.1 seconds, and an empty table gives just that.
    /// </summary>
    private static float IntervalOfBand(int band) => s_BandInterval25.Length == 0
        ? ShortestMoveInterval
        : Math.Max(ShortestMoveInterval, s_BandInterval25[Math.Min(band, s_BandInterval25.Length - 1)]);

    /// <summary>
    /// The returned span looks into the shared buffer, so it holds only until the next call.
    /// </summary>
    private static ReadOnlySpan<byte> IntoMoveBuffer(Packet pkt)
    {
        if (pkt.size > s_MoveBuf25.Length)
            s_MoveBuf25 = new byte[Math.Max(pkt.size, 2 * s_MoveBuf25.Length)];
        pkt.CopyTo(s_MoveBuf25, 0);
        return s_MoveBuf25.AsSpan(0, pkt.size);
    }

    private static void CorrectPlace(int id, __Vector3 place)
    {
        if (id == s_pPlayer!.IDNumber())
            Places.PutPlayer(place);
        else if (s_pOPMgr!.CharacterGetByID(id, true) is not { } character)
            Main.MsgSend_UserInRequest(id);
        else if (character.IsAlive())
            Places.PutDown(character, place);
    }
}
