/*
 * Shows the gathering of everybody in view, from two collections in CGameProcMain: m_Miners25 with
 * the running swings and m_MiningHits25 with the strikes still to come. Start enters a character
 * and Swing plays its animation, queues the strike and returns the length. TickSwings begins the
 * next swing when that time is up, and TickStrikes plays the sparks, until Stop removes the entry.
 */
using System.Runtime.InteropServices;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>How miners and anglers look: their swings, the sparks of a strike, and the float.</summary>
internal static class Miners
{
    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>The joint of the first thing that a character holds; -1 for none.</summary>
    public static int RodJoint(CPlayerBase? character)
    {
        // For a null character the comparison is false, so the loop is skipped and the result is
        // -1.
        for (var slot = 0; slot < character?.m_Chr.PlugCount(); slot++)
        {
            if (character.Plug(slot) is { } plug && plug.PMesh() != null)
                return plug.m_nJointIndex;
        }
        return -1;
    }

    public static void Start(int id, bool fishing)
    {
        if (Miner25(id) is not { } miner)
            return;
        Stop(id); // a second start leaves no second float
        Main.m_Miners25[id] = (fishing, Swing(miner, id, fishing, first: true));
        if (fishing)
            s_pFX?.TriggerBundle(id, RodJoint(miner), FX_FISHING_FLOAT25, id, RodJoint(miner), FX_FISHING_FLOAT25);
    }

    public static void Stop(int id)
    {
        // Without an entry nothing is touched, so stopping twice, or stopping somebody who never
        // began, leaves his animation alone.
        if (!Main.m_Miners25.Remove(id))
            return;
        Miner25(id)?.AnimationClear();
        s_pFX?.Stop(id, id, FX_FISHING_FLOAT25, FX_FISHING_FLOAT25, true);
    }

    /// <summary>Starts a swing, and gives the seconds that it takes.</summary>
    public static float Swing(CPlayerBase character, int id, bool fishing, bool first)
    {
        // The minimum keeps an animation of no length from starting anew in each frame.
        const float WithoutAnimation = 1, Shortest = 0.2f;
        var animation = !fishing ? ANI_MINING25 : first ? ANI_FISHING_CAST25 : ANI_FISHING25;
        character.AnimationAdd(animation, true);
        if (AniData25(character, animation) is not { fFrmPerSec: > 0 } swing)
            return WithoutAnimation;
        // With start 10, strike 25, end 40 and 30 frames a second, the strike comes after 0.5
        // seconds and the swing takes 1.
        if (!fishing && swing.fFrmStrike0 > swing.fFrmStart)
            Main.m_MiningHits25.Add((id, (swing.fFrmStrike0 - swing.fFrmStart) / swing.fFrmPerSec));
        return Math.Max(Shortest, (swing.fFrmEnd - swing.fFrmStart) / swing.fFrmPerSec);
    }

    public static void PlayOn(int id, int effect) => s_pFX?.TriggerBundle(id, 0, effect, id, -1);

    public static void TickStrikes(float seconds)
    {
        // Runs backwards, so that RemoveAt shifts only entries already visited.
        for (var i = Main.m_MiningHits25.Count - 1; i >= 0; i--)
        {
            var (id, left) = Main.m_MiningHits25[i];
            Main.m_MiningHits25[i] = (id, left - seconds);
            if (left > seconds)
                continue;
            Main.m_MiningHits25.RemoveAt(i);
            PlayOn(id, FX_MINING_HIT25);
        }
    }

    public static void TickSwings(float seconds)
    {
        // Removing entries and writing through the ref leave the enumeration valid; adding a miner
        // here would break it. Swing adds only to the list of strikes.
        foreach (var (id, _) in Main.m_Miners25)
        {
            ref var swing = ref CollectionsMarshal.GetValueRefOrNullRef(Main.m_Miners25, id);
            // A character no longer found is dropped; the ref is not used after that removal.
            if (Miner25(id) is not { } miner)
                Stop(id);
            else if ((swing.Left -= seconds) <= 0)
                swing.Left = Swing(miner, id, swing.Fishing, first: false);
        }
    }
}
