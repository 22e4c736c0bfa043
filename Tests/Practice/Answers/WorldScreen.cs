namespace Velquor.Tests.Practice;

/// <summary>The screen of who has just entered the world, for one window after the other.</summary>
internal static class WorldScreen
{
    private static readonly HashSet<CQ7UIBase> s_usual = [];

    /// <summary>Whether the player is in the world, and stays there.</summary>
    public static bool IsThere => CGameProcedure.s_pProcActive == CGameProcedure.s_pProcMain && CGameProcedure.s_pProcMain != null && !CGameProcedure.s_bHostQuitting;

    /// <summary>Takes away what has opened, or brings the player back when he has left.</summary>
    public static void Clear(WholeClient client)
    {
        client.Step(2);
        if (IsThere && s_usual.Count > 0)
        {
            CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
            COffline2622Prompt.Withdraw();
            foreach (var window in CGameProcedure.s_pUIMgr!.m_Children.ToArray())
            {
                if (window.m_bVisible != s_usual.Contains(window))
                    window.SetVisibleWithNoSound(!window.m_bVisible);
            }
            CQ7UIBase.s_bWaitFromServer = false;
            client.Point(0, 0);
            client.Step(2);
        }
        if (IsThere && s_usual.Count > 0)
            return;
        if (s_usual.Count > 0)
            client.Restart();
        client.EnterWorld();
        s_usual.Clear();
        s_usual.UnionWith(CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible));
    }
}
