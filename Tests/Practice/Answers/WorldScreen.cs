namespace Velquor.Tests.Practice;

/// <summary>The screen of who has just entered the world, for one window after the other.</summary>
internal static class WorldScreen
{
    // The windows of the main procedure, and whether they show
    private static readonly Dictionary<CQ7UIBase, bool> s_usual = [];

    // Those that the engine shows then
    private static readonly HashSet<string> s_shown = new(StringComparer.Ordinal);

    /// <summary>Whether the player is in the world, and stays there.</summary>
    public static bool IsThere => CGameProcedure.s_pProcActive == CGameProcedure.s_pProcMain && CGameProcedure.s_pProcMain != null && !CGameProcedure.s_bHostQuitting;

    /// <summary>How many lines the player has been told, and what shows in front of the windows.</summary>
    public static (int Lines, string[] Notices) Told(WholeClient client) => CGameProcedure.s_pProcMain is { } main
        ? (main.m_pUIMsgDlg.m_ChatBuffer.Count + main.m_pUIChatDlg.m_ChatBuffer.Count, [.. client.Notices])
        : (0, []);

    /// <summary>Whether he has been told more since then. A notice that goes was the answer to an earlier button.</summary>
    public static bool TellsMore(WholeClient client, (int Lines, string[] Notices) before) =>
        Told(client) is var now && (now.Lines != before.Lines || now.Notices.Except(before.Notices).Any());

    public static bool IsUsual(UiWindow window) => s_shown.Contains(window.Id.Value);

    /// <summary>A new client has nothing of the last one.</summary>
    public static void Begin() => s_usual.Clear();

    /// <summary>Takes away what has opened, and brings the player back when he has left.</summary>
    public static void Clear(WholeClient client)
    {
        // A window that closes may still ask, and the answer would come into the next one.
        client.SentBy(() =>
        {
            client.Step(2);
            if (s_usual.Count == 0 || !IsThere)
                return;
            CloseWindows();
            client.Point(0, 0);
            client.Step(2);
        });
        if (s_usual.Count > 0 && IsThere)
            return;
        if (s_usual.Count > 0)
            client.Restart();
        client.EnterWorld();
        client.Wait(1);
        s_usual.Clear();
        foreach (var window in CGameProcedure.s_pUIMgr!.m_Children)
            s_usual.Add(window, window.m_bVisible);
        s_shown.Clear();
        s_shown.UnionWith(UiHost.Instance!.NativeSet!.OpenWindows.Select(static window => window.Id.Value));
    }

    private static void CloseWindows()
    {
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        COffline2622Prompt.Withdraw();
        foreach (var window in CGameProcedure.s_pUIMgr!.m_Children.ToArray())
        {
            var isUsual = s_usual.TryGetValue(window, out var shows);
            if (window.m_bVisible != shows)
                window.SetVisibleWithNoSound(shows);
            if (!isUsual)
                window.Dispose();
        }
        CQ7UIBase.s_bWaitFromServer = false; // the request of the last press is answered by nobody
    }
}
