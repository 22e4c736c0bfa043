/*
 * Looks every quarter of a second for living traps within reach of the player's character and
 * sends the server the id of each. The times of the last check and of each report are kept in
 * Main.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Rolling stones, swinging logs and saw blades: the client tells the server when the player's character touches one.</summary>
internal static class Traps
{
    private const float CheckPause = 0.25f, ReportPause = 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [EachFrame(460)]
    private static void Tick() => Tick(CQ7Base.TimeGet());

    public static void Tick(float now)
    {
        if (now - Main.m_fTrapCheckAt25 < CheckPause)
            return;
        // Noted even when the player is dead, so the pause holds for him too.
        Main.m_fTrapCheckAt25 = now;
        if (s_pPlayer!.IsDead())
            return;
        foreach (var (id, npc) in s_pOPMgr!.m_NPCs)
        {
            var isTrap = npc.m_iNpcType25 is NPC_OBJECT_WOOD25 or NPC_ROLLINGSTONE25 || npc.m_iNpcProto25 == SAW_BLADE_PROTO25;
            if (!isTrap || !npc.IsAlive() || !HiddenPlayers.IsWithinReach(npc, TRAP_TOUCH_RADIUS25))
                continue;
            // A trap reported at 10.0 stays silent until 11.0, however often it is checked
            // between.
            if (Main.m_TrapSentAt25.TryGetValue(id, out var reported) && now - reported < ReportPause)
                continue;
            Main.m_TrapSentAt25[id] = now;
            Send(PacketWriter.Of(Packets.WIZ_CLIENT_EVENT).U32((uint)id));
        }
    }
}
