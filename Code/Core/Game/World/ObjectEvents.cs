/*
 * Carries out the server's object events on the shapes of the zone's NPCs. Take reads type and
 * result, then offers them through CGameProcMain to TakeResult, which turns, lifts, shows or hides
 * the shape, or tells the player the outcome. Types that TakeResult refuses go on to the effects
 * of anvils and artifacts, the warp gate's message or the log. For a shape that comes into view,
 * ComesIntoView sets the state, or returns false for those that are left to SetLeaves. The class
 * keeps no state of its own.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.CQ7Base;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>The things of a zone that the server moves: gates, levers and lifts. Each is an NPC that owns a shape.</summary>
internal static class ObjectEvents
{
    /// <summary>
    /// These numbers share one range with the OBJ constants of CGameProcMain, 10 to 15; a new type
    /// needs a number that is free in both.
    /// </summary>
    public const int BindPoint = 0, WarpGate = 5, Anvil = 8, Artifact = 9;

    private const int Gate = 1, Drawbridge = 2, Lever = 3, Flag = 4, UnbindPoint = 7;
    private const float GateDegrees = 80, DrawbridgeDegrees = 90, LeverDegrees = 45, RadiansPerSecond = 1;
    private const int FxLift = 20029, SoundLever = 340101, SoundLiftRises = 30002, SoundLift = 30003, SoundTurn = 2501;
    /// <summary>
    /// The bytes of an int id and one byte of state.
    /// </summary>
    private const int IdAndState = 5;

    private static CGameProcMain Main => s_pProcMain!;

    private static string InvalidObject => Q7Lang.L("Object Event - invalid object!!", "Nesne olayı - geçersiz nesne!!");

    /// <summary>Gives an object that comes into view its state. False for gates and levers, which the caller sets.</summary>
    public static bool ComesIntoView(CQ7ShapeExtra shape, uint status)
    {
        if (shape.m_iEventType is Gate or Drawbridge or Lever)
            return false;
        // Lift and log lever are placed immediately, since nobody should see them move into a
        // state they already had.
        if (shape.m_iEventType == OBJ2622_GETHRIN_GATE)
            shape.OfflineMoveUp(status != 0 ? OBJ2622_GETHRIN_RISE : 0, true);
        else if (shape.m_iEventType == OBJ2622_LOG_LEVER)
            TurnLeaves(shape, OBJ2622_LOG_LEVER, status == 1 ? LeverDegrees : -LeverDegrees, true);
        else if (status == 0)
            shape.m_bVisible = false;
        return true;
    }

    [GameMessage(Packets.WIZ_OBJECT_EVENT)]
    public static void Take(Packet pkt)
    {
        var (type, result) = (pkt.read_byte(), pkt.read_byte());
        // TakeResult reads on in the same packet, so the order matters: it comes first, and the
        // branches below read only for types it has refused without reading.
        if (IsCut(pkt) || Main.Offline2622ObjectEvent(type, result, pkt))
            return;
        // The NPC's id may be missing; it then counts as 0, for which NpcEffect25 plays nothing.
        if (type is Anvil or Artifact)
            Main.NpcResultEffect25(type, result, pkt.BytesLeft >= sizeof(uint) ? pkt.read_uint() : 0);
        else if (type != WarpGate)
            CLogWriter.Write("ObjectEvent: bilinmeyen tür {}", type);
        else if (result == 0)
            Tell(IDS_WARP_WRONG_GATE);
    }

    /// <summary>What became of an object; false for a type that is not known here.</summary>
    public static bool TakeResult(int type, int result, Packet pkt)
    {
        // True means that the type is known, even if the packet is too short or the shape is not
        // found; Take then stops.
        switch (type)
        {
            case BindPoint or UnbindPoint:
                Tell(result == 1 ? IDS_BIND_POINT_SUCCESS : IDS_BIND_POINT_FAILED);
                return true;
            case Gate or Drawbridge or Lever or Flag or OBJ2622_GETHRIN_GATE or OBJ2622_LOG_LEVER or OBJ25_WOOD_LEVER:
                // A refusal is told without reading the id and state.
                if (result == 0)
                    Tell(IDS_ERR_REQUEST_OBJECT_EVENT);
                else if (pkt.BytesLeft >= IdAndState)
                    Switch(type, s_pOPMgr!.NPCGetByID(pkt.read_int(), true), pkt.read_byte());
                return true;
            case OBJ2622_TURN:
                // The id is a short here, not an int as in the other cases, so six bytes are
                // needed.
                if (pkt.BytesLeft >= sizeof(short) + sizeof(float))
                    Turn(ShapeOfNpc(pkt.read_short()), pkt.read_float());
                return true;
            case OBJ2622_FX:
                // The length is checked before the id is read, and the effect is read only once
                // the NPC is found.
                if (pkt.BytesLeft >= 2 * sizeof(uint) && s_pOPMgr!.NPCGetByID(pkt.read_int(), false) is { } npc)
                    NpcEffect25((uint)npc.IDNumber(), pkt.read_uint());
                return true;
            case OBJ2622_POISON_GAS:
                // Without a shape the assignment is skipped together with its right side, so the
                // state byte stays unread.
                if (result != 0 && pkt.BytesLeft >= IdAndState)
                    ShapeOfNpc(pkt.read_int())?.m_bVisible = pkt.read_byte() != 0;
                return true;
            default:
                return false;
        }
    }

    /// <summary>How a gate or a lever stands when it comes into view: 1 is open, 0 closed.</summary>
    public static void SetLeaves(CQ7ShapeExtra shape, uint status)
    {
        // A status other than 0 or 1 leaves the shape as it stands.
        if (status > 1)
            return;
        var type = shape.m_iEventType;
        TurnLeaves(shape, type, type == Lever ? (status == 1 ? LeverDegrees : -LeverDegrees) : OpeningDegrees(type, status == 1), true);
    }

    /// <summary>
    /// Null if the NPC is not found or has no shape; callers have to expect both.
    /// </summary>
    private static CQ7ShapeExtra? ShapeOfNpc(int id) => s_pOPMgr!.NPCGetByID(id, true)?.m_pShapeExtraRef;

    private static void Tell(uint text) => Main.MsgOutput(fmt.format_text_resource(text), LineColor.Green);

    /// <summary>
    /// Closed is 0 degrees for each type; open is 80 for a gate and 90 for whatever else is passed.
    /// </summary>
    private static float OpeningDegrees(int type, bool isOpen) => !isOpen ? 0 : type == Gate ? GateDegrees : DrawbridgeDegrees;

    private static void TurnLeaves(CQ7ShapeExtra shape, int type, float degrees, bool immediately = false)
    {
        // A gate turns about the upright y axis, a drawbridge about z, and levers about x.
        var axis = type switch
        {
            Gate => new __Vector3(0, 1, 0),
            Drawbridge => new __Vector3(0, 0, 1),
            _ => new __Vector3(1, 0, 0),
        };
        // Parts 0 and 1 turn in opposite directions: an opening gate sends one to 80 degrees and
        // the other to -80.
        shape.RotateTo(0, axis, MathUtils.DegreesToRadians(degrees), RadiansPerSecond, immediately);
        shape.RotateTo(1, axis, MathUtils.DegreesToRadians(-degrees), RadiansPerSecond, immediately);
    }

    private static void Switch(int type, CPlayerNPC? npc, byte state)
    {
        if (npc?.m_pShapeExtraRef is not { } shape)
        {
            Main.MsgOutput(InvalidObject, LineColor.Green);
            return;
        }
        // Only 1 counts as open; the flag below looks at the raw state instead, and shows for any
        // value but 0.
        var isOpen = state == 1;
        switch (type)
        {
            case Gate or Drawbridge:
                TurnLeaves(shape, type, OpeningDegrees(type, isOpen));
                Tell(isOpen ? IDS_DOOR_OPENED : IDS_DOOR_CLOSED);
                break;
            case Lever or OBJ25_WOOD_LEVER:
                TurnLeaves(shape, type, isOpen ? -LeverDegrees : LeverDegrees);
                SoundAt(shape, SoundLever);
                Tell(isOpen ? IDS_LEVER_ACTIVATE : IDS_LEVER_DEACTIVATE);
                break;
            case OBJ2622_LOG_LEVER:
                // The state is ignored: the lever swings to the other side of its present angle,
                // from -45 to 45 and back, and from 0 to 45.
                TurnLeaves(shape, type, shape.OfflineRotationCur(0) <= 0 ? LeverDegrees : -LeverDegrees);
                Tell(IDS_LEVER_ACTIVATE);
                break;
            case Flag:
                shape.m_bVisible = state != 0;
                Main.MsgOutput(InvalidObject, LineColor.Green);
                break;
            // Of the types that TakeResult passes on, only OBJ2622_GETHRIN_GATE gets here. Another
            // type added there without a case of its own here would move as a lift.
            default:
                MoveLift(npc, shape, isOpen);
                break;
        }
    }

    private static void MoveLift(CPlayerNPC npc, CQ7ShapeExtra shape, bool rises)
    {
        const float Amplitude = 0.01f, Speed = 10, Seconds = 5;
        s_pFX?.TriggerBundle(npc.IDNumber(), -1, FxLift, npc.Position(), npc.IDNumber(), -1);
        s_pEng?.OfflineVibrate(Amplitude, Speed, Seconds);
        if (rises)
            SoundAt(shape, SoundLiftRises);
        // The same two heights as in ComesIntoView, but without asking for an immediate move.
        shape.OfflineMoveUp(rises ? OBJ2622_GETHRIN_RISE : 0);
        SoundAt(shape, SoundLift);
        Tell(rises ? IDS_DOOR_OPENED : IDS_DOOR_CLOSED);
    }

    private static void Turn(CQ7ShapeExtra? shape, float degrees)
    {
        // The angle comes straight from the packet, where the bytes may form NaN or infinity;
        // neither may reach the rotation.
        if (shape == null || !float.IsFinite(degrees))
            return;
        // Only part 0 turns, about the upright axis; 90 degrees become about 1.57 radians.
        shape.RotateTo(0, new __Vector3(0, 1, 0), MathUtils.DegreesToRadians(degrees), RadiansPerSecond);
        SoundAt(shape, SoundTurn);
    }

    private static void SoundAt(CQ7Shape shape, int sound) => s_SndMgr.PlayOnceAndRelease(sound, shape.m_vPos);
}
