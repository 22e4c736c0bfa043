using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The frame of all characters, and the detail that they can afford together.
public sealed partial class CPlayerOtherMgr
{
    /// <summary>A character gets sounds and name within this distance of the player's.</summary>
    public const float NearDistance = 10;

    /// <summary>It loses them beyond this one; the gap keeps one at the border from changing in every frame.</summary>
    public const float FarDistance = 20;

    /// <summary>How much coarser than their best all models are at least; from the graphics settings.</summary>
    public static int s_iMinLODDelta25;

    // A tick may change the maps, so it walks copies.
    private static readonly List<(int Id, CPlayerOther Player)> s_TickUPCs = [];
    private static readonly List<(int Id, CPlayerNPC Npc)> s_TickNPCs = [];

    public void Tick(__Vector3 vPosPlayer)
    {
        var weight = TickUPCs(vPosPlayer) + TickNPCs(vPosPlayer) + TickCorpses();
        CQ7Chr.LODDeltaSet(Math.Max(LODDeltaFor(weight), s_iMinLODDelta25));
    }

    // Whoever stands alone on a stage afterwards shows his whole face.
    [Reset(Lifetime.Character)]
    private static void ResetDetail() => CQ7Chr.LODDeltaSet(0);

    private static int LODDeltaFor(int weight) => weight switch
    {
        >= 100 => 3,
        >= 60 => 2,
        >= 30 => 1,
        _ => 0,
    };

    private static int DetailWeight(CPlayerBase character) => IsDrawable(character) ? Q7ChrDef.MAX_CHR_LOD - character.LODLevel() : 0;

    private static bool IsDrawable(CPlayerBase character) => character.LODLevel() is >= 0 and < Q7ChrDef.MAX_CHR_LOD;

    private static List<(int, T)> Snapshot<T>(CIdHarita87<T> map, List<(int, T)> copy)
    {
        copy.Clear();
        foreach (var (id, character) in map)
            copy.Add((id, character));
        return copy;
    }

    private static void SetUpByDistance(CPlayerBase character, __Vector3 own, uint fontFlags)
    {
        var distance = character.Distance(own);
        if (distance < NearDistance)
            character.SetSoundAndInitFont(fontFlags);
        else if (distance > FarDistance)
            character.ReleaseSoundAndFont();
    }

    private int TickUPCs(__Vector3 own)
    {
        var weight = 0;
        foreach (var (_, player) in Snapshot(m_UPCs, s_TickUPCs))
        {
            player.Tick();
            weight += DetailWeight(player);
            SetUpByDistance(player, own, 0);
        }
        return weight;
    }

    private int TickNPCs(__Vector3 own)
    {
        var weight = 0;
        foreach (var (id, npc) in Snapshot(m_NPCs, s_TickNPCs))
        {
            npc.Tick();
            AllocProbe.Isaret("npc tick son");
            weight += DetailWeight(npc);
            if (npc.State() == PSA_DEATH)
                MoveToCorpses(m_NPCs, id);
            else
                SetUpByDistance(npc, own, CDFont.D3DFONT_BOLD);
        }
        return weight;
    }

    private int TickCorpses()
    {
        var weight = 0;
        foreach (var (id, corpse) in Snapshot(m_Corpses, s_TickNPCs))
        {
            corpse.ReleaseSoundAndFont();
            corpse.Tick();
            weight += DetailWeight(corpse);
            if (corpse.m_fTimeAfterDeath < PlayerBaseDef.TIME_CORPSE_REMOVE)
                continue;
            if (CGameProcedure.s_pProcMain?.m_pUIDroppedItemDlg is { m_bVisible: true, m_iItemBundleID: > 0 } loot
                && loot.m_iItemBundleID == corpse.m_iDroppedItemID)
            {
                loot.LoseBox();
            }
            Delete(m_Corpses, id);
        }
        return weight;
    }
}
