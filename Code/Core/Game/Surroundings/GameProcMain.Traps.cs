/*
 * Checks at intervals whether the own character stands within reach of a trap among m_NPCs, and
 * reports each contact to the server by the trap's id. It only reports; no damage is worked out
 * here.
 */
namespace Velquor.Core;

// Rolling stones, swinging logs and saw blades: the client tells the server when the own character touches one.
public partial class CGameProcMain
{
    public const int NPC_OBJECT_WOOD25 = 54, NPC_ROLLINGSTONE25 = 181, SAW_BLADE_PROTO25 = 32153;
    public const float TRAP_TOUCH_RADIUS25 = 2.5f;

    private const float TrapCheckPause = 0.25f, TrapReportPause = 1;

    public float m_fTrapCheckAt25;

    public void TickTrapContact25(float now)
    {
        // Limits the walk over all NPCs to once in 0.25 seconds.
        if (now - m_fTrapCheckAt25 < TrapCheckPause)
            return;
        m_fTrapCheckAt25 = now;
        if (s_pPlayer!.IsDead())
            return;
        foreach (var (id, npc) in s_pOPMgr!.m_NPCs)
        {
            var isTrap = npc.m_iNpcType25 is NPC_OBJECT_WOOD25 or NPC_ROLLINGSTONE25 || npc.m_iNpcProto25 == SAW_BLADE_PROTO25;
            if (!isTrap || !npc.IsAlive() || !IsWithinReach(npc, TRAP_TOUCH_RADIUS25))
                continue;
            // The pause of one second is kept per trap, so touching a second trap is reported at
            // once.
            if (m_TrapSentAt25.TryGetValue(id, out var reported) && now - reported < TrapReportPause)
                continue;
            m_TrapSentAt25[id] = now;
            Send(PacketWriter.Of(Packets.WIZ_CLIENT_EVENT).U32((uint)id));
        }
    }
}
