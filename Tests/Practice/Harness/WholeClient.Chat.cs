namespace Velquor.Tests.Practice;

// What the player reads in the chat and the information window, and types there.
internal sealed partial class WholeClient
{
    /// <summary>The messages of the chat, oldest first.</summary>
    public string[] ChatLines => Messages(CGameProcedure.s_pProcMain!.m_pUIChatDlg);

    /// <summary>The messages of the information window, oldest first, without the hints that beginners get every 20 seconds.</summary>
    public string[] InfoLines => [.. Information.Select(Q7Lang.Plain)];

    /// <summary>The newest of them as it was written, with its marks for colours; "" for none.</summary>
    public static string LastInfoLine => Information.LastOrDefault("");

    /// <summary>The notices that show in front of the windows now.</summary>
    public IEnumerable<string> Notices
    {
        get
        {
            foreach (var row in UiHost.Instance!.Toasts.Entity)
            {
                if (row.Active && row.Down<GuiLabel>() is { } notice)
                    yield return notice.Text;
            }
        }
    }

    /// <summary>What the rows of the chat or the information window show now.</summary>
    public static string[] Rows(CUIConsole console) =>
        [.. console.m_ppUILines.Select(row => Q7Lang.Plain(row.m_szString)).Where(text => text.Length > 0)];

    /// <summary>Types a line into the chat and sends it: talk, a "/" command or a "+" word.</summary>
    public void Say(string line)
    {
        // A notice would take the Return.
        if (CGameProcedure.s_pProcMain!.m_pUINotice.m_bVisible)
            Click(COfflineUI.Find<CQ7UIButton>(CGameProcedure.s_pProcMain.m_pUINotice, "Btn_Quit")!);
        Strike(Key.Enter);
        Assert.True(CGameProcedure.s_pProcMain!.m_pUIChatDlg.IsChatMode(), "Return did not open the chat.");
        Enter(line);
    }

    /// <summary>Types a line into the edit that has the focus, and presses Return.</summary>
    public void Enter(string line)
    {
        Type(line);
        Strike(Key.Enter);
        Step(2);
    }

    private static IEnumerable<string> Information
    {
        get
        {
            const int firstHint = 5001, hintsAndHeading = 34;
            var hints = Enumerable.Range(firstHint, hintsAndHeading).Select(static number => fmt.format_text_resource((uint)number)).ToHashSet();
            return CGameProcedure.s_pProcMain!.m_pUIMsgDlg.m_ChatBuffer.Select(static message => message.szChat).Where(line => !hints.Contains(line));
        }
    }

    private static string[] Messages(CUIConsole console) => [.. console.m_ChatBuffer.Select(message => Q7Lang.Plain(message.szChat))];
}
