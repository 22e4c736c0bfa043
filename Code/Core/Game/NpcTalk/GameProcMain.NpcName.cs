namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>The name that the tables give an NPC; null for one that the server named. In English: "NPC's name".</summary>
    public static string? NpcAdi85(CPlayerNPC? npc) => npc is { m_iNpcKind85: >= 0 } ? NpcName25(npc.m_iNpcProto25, npc.m_iNpcKind85) : null;
}
