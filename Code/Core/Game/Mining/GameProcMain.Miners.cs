using System.Runtime.InteropServices;

namespace Velquor.Core;

// How miners and anglers look: their swings, the sparks of a strike, and the float.
public partial class CGameProcMain
{
    public const int ANI_MINING25 = 63, ANI_FISHING_CAST25 = 151, ANI_FISHING25 = 152;
    public const int FX_MINING_HIT25 = 13080, FX_FISHING_FLOAT25 = 30732;

    /// <summary>Everybody in view who mines or fishes, with the seconds that its swing still takes.</summary>
    public readonly Dictionary<int, (bool Fishing, float Left)> m_Miners25 = [];

    /// <summary>The swings that have not struck yet, with the seconds until they do.</summary>
    public readonly List<(int Id, float Left)> m_MiningHits25 = [];

    public static CPlayerBase? Miner25(int id) => id == s_pPlayer?.IDNumber() ? s_pPlayer : s_pOPMgr?.UPCGetByID(id, false);

    public static __AnimData? AniData25(CPlayerBase? character, int animation) => character?.m_Chr.AniCtrl()?.DataGet(animation);

    /// <summary>The joint of the first thing that a character holds; -1 for none.</summary>
    public static int RodJoint25(CPlayerBase? character)
    {
        for (var slot = 0; slot < character?.m_Chr.PlugCount(); slot++)
        {
            if (character.Plug(slot) is { } plug && plug.PMesh() != null)
                return plug.m_nJointIndex;
        }
        return -1;
    }

    public void MinerStart25(int id, bool fishing)
    {
        if (Miner25(id) is not { } miner)
            return;
        MinerStop25(id); // a second start leaves no second float
        m_Miners25[id] = (fishing, Swing25(miner, id, fishing, first: true));
        if (fishing)
            s_pFX?.TriggerBundle(id, RodJoint25(miner), FX_FISHING_FLOAT25, id, RodJoint25(miner), FX_FISHING_FLOAT25);
    }

    public void MinerStop25(int id)
    {
        if (!m_Miners25.Remove(id))
            return;
        Miner25(id)?.AnimationClear();
        s_pFX?.Stop(id, id, FX_FISHING_FLOAT25, FX_FISHING_FLOAT25, true);
    }

    /// <summary>Starts a swing, and gives the seconds that it takes.</summary>
    public float Swing25(CPlayerBase character, int id, bool fishing, bool first)
    {
        const float WithoutAnimation = 1, Shortest = 0.2f;
        var animation = !fishing ? ANI_MINING25 : first ? ANI_FISHING_CAST25 : ANI_FISHING25;
        character.AnimationAdd(animation, true);
        if (AniData25(character, animation) is not { fFrmPerSec: > 0 } swing)
            return WithoutAnimation;
        if (!fishing && swing.fFrmStrike0 > swing.fFrmStart)
            m_MiningHits25.Add((id, (swing.fFrmStrike0 - swing.fFrmStart) / swing.fFrmPerSec));
        return Math.Max(Shortest, (swing.fFrmEnd - swing.fFrmStart) / swing.fFrmPerSec);
    }

    private static void PlayOnMiner(int id, int effect) => s_pFX?.TriggerBundle(id, 0, effect, id, -1);

    private void TickStrikes(float seconds)
    {
        for (var i = m_MiningHits25.Count - 1; i >= 0; i--)
        {
            var (id, left) = m_MiningHits25[i];
            m_MiningHits25[i] = (id, left - seconds);
            if (left > seconds)
                continue;
            m_MiningHits25.RemoveAt(i);
            PlayOnMiner(id, FX_MINING_HIT25);
        }
    }

    private void TickSwings(float seconds)
    {
        foreach (var (id, _) in m_Miners25)
        {
            ref var swing = ref CollectionsMarshal.GetValueRefOrNullRef(m_Miners25, id);
            if (Miner25(id) is not { } miner)
                MinerStop25(id);
            else if ((swing.Left -= seconds) <= 0)
                swing.Left = Swing25(miner, id, swing.Fishing, first: false);
        }
    }
}
