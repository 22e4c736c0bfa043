namespace Velquor.Core;

// Some effects shake the camera when they land.
public partial class CGameProcMain
{
    private const int ShakesOneIn = 5;

    /// <summary>Whether the player wants it. Effects on a single target shake it now and then, those on an area always.</summary>
    public static bool s_bOfflineEarthquake = true;

    // Its own, so that the option does not change what the game's generator gives next.
    private static readonly Random s_OfflineShakeRand = new();

    public static void OfflineEarthquake(int fx, int source, bool isSelfArea)
    {
        if (!s_bOfflineEarthquake || s_pFX == null || s_pEng == null || s_pPlayer == null || s_pTbl_FXSource.Find((uint)fx) is not { } row)
            return;
        if (row.byAOE == 0 && (isSelfArea || s_OfflineShakeRand.Next(ShakesOneIn) != 0))
            return;
        if (s_pFX.m_OriginBundle.GetValueOrDefault(row.szFN.ToLowerInvariant())?.pBundle is not { m_iV4Range: > 0 } bundle)
            return;
        if (isSelfArea || !bundle.m_bV4Flag || source == s_pPlayer.IDNumber())
            s_pEng.OfflineShakeStart(bundle.m_iV4Range, bundle.m_fV3Float);
    }

    [Reset(Lifetime.Host)]
    private static void ResetEarthquake() => s_bOfflineEarthquake = true;
}
