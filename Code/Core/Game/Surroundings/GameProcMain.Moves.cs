/*
 * Moves, turns and corrects characters by the server's packets, and turns the places sent into
 * world positions. The handlers decode a packet and pass the result to the character's own MoveTo
 * or RotateTo; corrections go through CorrectPlace instead, which sets the position at once.
 * Compact packets depend on the band intervals that MsgRecv_MoveBands25 last stored, or on
 * UsualBands before that. ForgetMoveBands restores those defaults when the character is reset.
 */
namespace Velquor.Core;

// Where the server says that characters go. They find their way there by themselves.
public partial class CGameProcMain
{
    private const byte MoveCorrection = 255;
    private const int MoveModeStop = 0, MoveModeGoing = 2;
    private const float ShortestMoveInterval = 0.1f;
    private const int FirstMoveBufferSize = 2048;

    /// <summary>Holds the packet of compact moves or of bands that is being read. It only grows.</summary>
    public static byte[] s_MoveBuf25 = new byte[FirstMoveBufferSize];

    /// <summary>The seconds between two moves of a player, by its distance band.</summary>
    public static float[] s_BandInterval25 = UsualBands();

    /// <summary>
    /// Stored from the bands packet as it comes, in milliseconds, while the intervals beside it are
    /// turned into seconds.
    /// </summary>
    public static ushort s_BandFlushMs25;
    /// <summary>
    /// The first counts the compact moves read, the own character's included; the second those that
    /// AcceptSeqMove25 refused.
    /// </summary>
    public static int s_CompactMoves25, s_CompactRejected25;

    public void MsgRecv_UserMove(Packet pkt)
    {
        // The tuple is evaluated from left to right, so its order is the order of the fields in
        // the packet.
        var (id, place, speed, mode) = (pkt.read_int(), ReadPlace(pkt), pkt.read_short(), pkt.read_byte());
        if (IsCut(pkt))
            return;
        // Tested before the id, because a correction may also be for the own character.
        if (mode == MoveCorrection)
            CorrectPlace(id, place);
        else if (id == s_pPlayer!.IDNumber())
            s_pPlayer.m_vPosFromServer = place;
        else
            s_pOPMgr!.UPCGetByID(id, true)?.MoveTo(place.x, place.y, place.z, speed / 10f, mode);
    }

    public void MsgRecv_Rotation(Packet pkt)
    {
        var (id, yaw) = (pkt.read_int(), pkt.read_short());
        if (id != s_pPlayer!.IDNumber())
            s_pOPMgr!.CharacterGetByID(id, true)?.RotateTo(yaw / 100f, false);
    }

    public void MsgRecv_NPCMove(Packet pkt)
    {
        pkt.read_byte();
        var (id, place, speed) = (pkt.read_int(), ReadPlace(pkt), pkt.read_ushort());
        if (IsCut(pkt))
            return;
        // An NPC in view goes to terrain height, or keeps its own height where none is known.
        // Speed comes in tenths: 45 is 4.5, and 0 means stop. An unknown id is queued, and its
        // record brings it into view later.
        if (s_pOPMgr!.NPCGetByID(id, true) is { } npc)
            npc.MoveTo(place.x, GroundOr(TerrainUnder(place), npc.Position().y), place.z, speed / 10f, speed > 0 ? MoveModeGoing : MoveModeStop);
        else
            MsgSend_NPCInRequest(id);
    }

    public void MsgRecv_MoveCompact25(Packet pkt)
    {
        var reader = new VelquorMoveCompact.Reader(IntoMoveBuffer(pkt));
        while (reader.Next(out var move))
        {
            s_CompactMoves25++;
            var place = Place(move.X, move.Y, move.Z);
            if (move.Id == s_pPlayer!.IDNumber())
            {
                s_pPlayer.m_vPosFromServer = place;
            }
            else if (s_pOPMgr!.UPCGetByID(move.Id, true) is { } player)
            {
                player.m_fMoveInterval25 = IntervalOfBand(move.Band);
                // move.Echo serves twice: as the sequence value checked here and as the mode given
                // to MoveTo.
                if (player.AcceptSeqMove25(move.Echo, move.Speed / 10f))
                    player.MoveTo(place.x, place.y, place.z, move.Speed / 10f, move.Echo);
                else
                    s_CompactRejected25++;
            }
        }
        if (reader.Error)
            Log.warn("Velquor 0xF1: bozuk kompakt hareket paketi ({} B)", pkt.size);
    }

    public void MsgRecv_MoveBands25(Packet pkt)
    {
        // On a failed read the former bands stay in force.
        if (!VelquorMoveBands.TryRead(IntoMoveBuffer(pkt), out var bands))
            return;
        s_BandInterval25 = Array.ConvertAll(bands.IntervalMs, milliseconds => milliseconds / 1000f);
        s_BandFlushMs25 = bands.FlushMs;
    }

    /// <summary>
    /// The buffer is left as it is, since its content is overwritten before every use.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ForgetMoveBands()
    {
        s_BandInterval25 = UsualBands();
        s_BandFlushMs25 = 0;
        s_CompactMoves25 = s_CompactRejected25 = 0;
    }

    private static float[] UsualBands() => [0.1f, 0.3f, 1];

    private static float IntervalOfBand(int band) => s_BandInterval25.Length == 0
        ? ShortestMoveInterval
        : Math.Max(ShortestMoveInterval, s_BandInterval25[Math.Min(band, s_BandInterval25.Length - 1)]);

    private static ReadOnlySpan<byte> IntoMoveBuffer(Packet pkt)
    {
        // Growth at least doubles the buffer, so that slowly rising sizes do not allocate each
        // time: 3000 bytes lead to 4096, 5000 to 5000.
        if (pkt.size > s_MoveBuf25.Length)
            s_MoveBuf25 = new byte[Math.Max(pkt.size, 2 * s_MoveBuf25.Length)];
        pkt.CopyTo(s_MoveBuf25, 0);
        // Cut to the packet's size, because the bytes behind it may be left from a longer packet.
        return s_MoveBuf25.AsSpan(0, pkt.size);
    }

    /// <summary>
    /// The own character is placed anew, an unknown one is asked for, and a dead one stays where it
    /// lies.
    /// </summary>
    private void CorrectPlace(int id, __Vector3 place)
    {
        if (id == s_pPlayer!.IDNumber())
            PlaceOwnCharacter(place);
        else if (s_pOPMgr!.CharacterGetByID(id, true) is not { } character)
            MsgSend_UserInRequest(id);
        else if (character.IsAlive())
            PutDown(character, place);
    }

    private void PlaceOwnCharacter(__Vector3 place) => InitPlayerPosition(place.x, place.y, place.z);

    /// <summary>
    /// Sets the position and then orders a stop at the same spot, so that position and target
    /// agree.
    /// </summary>
    private static void PutDown(CPlayerNPC character, __Vector3 place)
    {
        character.PositionSet(place, true);
        character.MoveTo(place.x, place.y, place.z, 0, MoveModeStop);
    }

    // Places travel in tenths, and the height last.
    private static __Vector3 ReadPlace(Packet pkt)
    {
        // The height is read last but is the second argument of Place; 5123 becomes 512.3.
        var (x, z, y) = (pkt.read_ushort(), pkt.read_ushort(), pkt.read_ushort());
        return Place(x, y, z);
    }

    private static __Vector3 Place(int x, int y, int z) => new(x / 10f, y / 10f, z / 10f);

    // On the terrain, or on the floor above it that is nearest to the height given.
    private static __Vector3 OnGround(__Vector3 place)
    {
        // Without a world, or with neither terrain nor floor, the height given is kept. With
        // terrain at 10 and a floor at 14, the result is 14.
        var floor = ACT_WORLD?.GetHeightNearstPosWithShape(place) ?? Q7TerrainDef.NoGround;
        return new __Vector3(place.x, GroundOr(Math.Max(TerrainUnder(place), floor), place.y), place.z);
    }

    private static float TerrainUnder(__Vector3 place) => ACT_WORLD?.GetHeightWithTerrain(place.x, place.z) ?? Q7TerrainDef.NoGround;

    /// <summary>
    /// NoGround is the mark for a missing height, so only a value above it counts as ground.
    /// </summary>
    private static float GroundOr(float ground, float otherwise) => ground > Q7TerrainDef.NoGround ? ground : otherwise;
}
