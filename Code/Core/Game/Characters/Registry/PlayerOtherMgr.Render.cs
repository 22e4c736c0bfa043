namespace Velquor.Core;

// Who is drawn, far ones first.
public sealed partial class CPlayerOtherMgr
{
    private const int HideNobody = 0;
    private const int HideStrangers = 1;

    /// <summary>How many of the nearest players are drawn, and how many have names; 0 for all. From the graphics settings.</summary>
    public static int s_iVisiblePlayers25, s_iNameMax25;

    /// <summary>0 draws all players, 1 the player's clan and those who are always visible, 2 only those.</summary>
    public static int s_iHidePlayers25;

    private static CPlayerBase[] s_SortItems = new CPlayerBase[64];
    private static float[] s_SortDist = new float[64];

    public void Render(float fSunAngle)
    {
        RenderUPCs(fSunAngle);

        var sorted = SortedByCameraDistance(m_NPCs, m_NPCs.Count);
        for (var i = m_NPCs.Count - 1; i >= 0; i--)
            sorted[i].Render(fSunAngle);

        sorted = SortedByCameraDistance(m_Corpses, m_Corpses.Count);
        for (var i = m_Corpses.Count - 1; i >= 0; i--)
        {
            sorted[i].m_InfoBase.bRenderID = false;
            sorted[i].Render(fSunAngle);
        }
    }

    public static int VisibleUpcCount25(CPlayerBase[] sorted, int n) => s_iVisiblePlayers25 > 0 ? Math.Min(s_iVisiblePlayers25, n) : n;

    /// <summary>Whom no setting hides: the player's target, who targets the player, and the party.</summary>
    public static bool AlwaysVisible25(CPlayerBase p) =>
        s_pPlayer == null
        || p.IDNumber() == s_pPlayer.m_iIDTarget
        || p.m_iIDTarget == s_pPlayer.IDNumber()
        || CGameProcedure.s_pProcMain?.m_pUIPartyOrForce?.MemberInfoGetByID(p.IDNumber(), out _) != null;

    public static bool SameClan25(CPlayerBase p) => s_pPlayer?.m_InfoBase.iKnightsID is > 0 and var clan && clan == p.m_InfoBase.iKnightsID;

    /// <summary>The first characters of a map, the nearest to the camera first. The next call overwrites the array.</summary>
    public static CPlayerBase[] SortedByCameraDistance<T>(CIdHarita87<T> map, int n) where T : CPlayerBase
    {
        if (s_SortItems.Length < n)
            (s_SortItems, s_SortDist) = (new CPlayerBase[2 * n], new float[2 * n]);
        var count = 0;
        foreach (var (_, character) in map)
        {
            if (count == n)
                break;
            s_SortItems[count] = character;
            s_SortDist[count++] = CameraDistance(character);
        }
        Array.Sort(s_SortDist, s_SortItems, 0, count);
        return s_SortItems;
    }

    public static int SortByCameraDistance(CPlayerBase? a, CPlayerBase? b) => CameraDistance(a).CompareTo(CameraDistance(b));

    private static float CameraDistance(CPlayerBase? character) => character?.Distance(s_CameraData.vEye) ?? 0;

    private void RenderUPCs(float sunAngle)
    {
        var sorted = SortedByCameraDistance(m_UPCs, m_UPCs.Count);
        var visible = VisibleUpcCount25(sorted, m_UPCs.Count);
        for (var rank = m_UPCs.Count; rank >= 1; rank--)
        {
            var player = sorted[rank - 1];
            var wanted = rank <= visible && (s_iHidePlayers25 == HideNobody || (s_iHidePlayers25 == HideStrangers && SameClan25(player)));
            player.IsShown = player.m_bVisible && (wanted || AlwaysVisible25(player));
            if (!player.IsShown)
                continue;
            player.m_bNameCulled25 = s_iNameMax25 > 0 && rank > s_iNameMax25 && !AlwaysVisible25(player);
            player.Render(sunAngle);
        }
    }
}
