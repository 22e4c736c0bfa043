using static Velquor.Core.Q7UIDef;
using static Velquor.Core.UIChatDef;

namespace Velquor.Core;

/// <summary>The information window: what the game itself has to say, under four tabs.</summary>
public sealed class CUIMessageWnd : CUIConsole
{
    public const byte CAT_ALL25 = 0, CAT_STATE25 = 1, CAT_ITEM25 = 2, CAT_SYSTEM25 = 3;

    private const uint ItemColor = 0xFF9B9BFF;
    private const float LargestWidthShare = 0.3f;

    // Lines wait while the player reads the oldest one, but not without end.
    private const int MostWaitingLines = 3000;

    private static readonly string[] s_tabIds = ["btn_all", "btn_state", "btn_item", "btn_system"];

    public static bool s_bLocked25 = true;

    /// <summary>The buttons of the tabs, by category.</summary>
    public readonly CQ7UIButton?[] m_pTabs25 = new CQ7UIButton?[s_tabIds.Length];

    public byte m_byTab25;

    /// <summary>The rows are behind the lines (üst satır bekliyor: the top line waits).</summary>
    public bool m_bUstSatirBekliyor80;

    private uint _renewed;

    protected override string HudKey => CHudPos25.INFO;

    protected override string LockButton => "btn_msgwnd_lock";

    protected override bool IsLocked { get => s_bLocked25; set => s_bLocked25 = value; }

    protected override string LockNotice => s_bLocked25
        ? Q7Lang.L("Information window locked.", "Bilgi penceresi kilitlendi.")
        : Q7Lang.L("Information window unlocked: drag it to move it.", "Bilgi penceresi kilidi açıldı: sürükleyerek taşıyabilirsin.");

    protected override CQ7UIBase? FoldedBar => CGameProcedure.s_pProcMain?.m_pUIMsgDlg2;

    /// <summary>Adds a message, whose colour tells its category.</summary>
    public void AddMsg(string? szString, uint color) => Add(szString, color, __ChatInfo.NoCategory);

    public void AddMsg25(string? szString, uint color, byte cat) => Add(szString, color, cat);

    /// <summary>
    /// Has the next message replace the last one of the same numbered text, if only such have come since. Rest gives health and mana
    /// back every few seconds: such lines would push all others out of the window.
    /// </summary>
    public void Renew(uint text)
    {
        _renewed = text;
        for (var i = m_ChatBuffer.Count - 1; i >= 0 && m_ChatBuffer[i].Renewed != 0; i--)
        {
            if (m_ChatBuffer[i].Renewed != text)
                continue;
            var replaced = m_ChatBuffer[i];
            var line = m_LineBuffer.FindLastIndex(shown => shown.szChat == replaced.szChat);
            if (line >= 0)
                m_LineBuffer.RemoveAt(line);
            if (line >= 0 || !Visible25(replaced))
                m_ChatBuffer.RemoveAt(i);
            return;
        }
    }

    /// <summary>Once a frame: brings the rows up to date, however many messages have come (üst satır boşalt: flush the top line).</summary>
    public void UstSatirBosalt80()
    {
        if (!m_bUstSatirBekliyor80)
            return;
        m_bUstSatirBekliyor80 = false;
        SetTopLine(TopLine);
    }

    public void SetTab25(byte tab)
    {
        m_byTab25 = tab;
        for (var i = 0; i < m_pTabs25.Length; i++)
            ShowDown(m_pTabs25[i], i == tab);
        if (m_pScrollbar != null)
            RecalcLineBuffer();
    }

    /// <summary>Whether a message shows under the selected tab.</summary>
    public bool Visible25(__ChatInfo? ci) =>
        ci == null || m_byTab25 == CAT_ALL25 || m_byTab25 == (ci.cat25 != __ChatInfo.NoCategory ? ci.cat25 : CatOfColor25(ci.color));

    public static byte CatOfColor25(uint c) => c switch
    {
        LineColor.Gain or LineColor.White => CAT_STATE25,
        ItemColor => CAT_ITEM25,
        _ => CAT_SYSTEM25,
    };

    public void RecalcLineBuffer() => BreakAllMessages();

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        BindOutput(GetChildByPath<CQ7UIString>("base_msgwnd", "text_message"), GetChildByPath<CQ7UIScrollBar>("base_msgwnd", "scroll"));
        Load25();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (message != UIMSG_SCROLLBAR_POS)
            return Lock25(sender, message) || ReceiveMessage25(sender, message);
        SetTopLine(TopLine);
        return true;
    }

    public override void Release()
    {
        base.Release();
        Array.Clear(m_pTabs25);
    }

    protected override void BreakMessage(__ChatInfo message)
    {
        if (Visible25(message))
            AddLineBuffer(message.szChat, message.color);
    }

    protected override COffline2622Resize NewResize(_SIZE least) =>
        new(this, COfflineUI.Find(this, Grip), gripLeft: true, LargestWidthShare, FitOutput, COfflineUI.Find(this, "base_tabs"))
        {
            LinkedWindow = CGameProcedure.s_pProcMain?.m_pUIChatDlg, LinkedEdge = static () => CGameProcedure.s_pProcMain?.ChatEdge ?? 0, MinSize = least,
        };

    private void Add(string? text, uint color, byte category)
    {
        if (string.IsNullOrEmpty(text))
            return;
        var message = new __ChatInfo(text, color) { cat25 = category, Renewed = _renewed };
        _renewed = 0;
        Store(message);
        BreakMessage(message);
        DropLines(Math.Max(Math.Min(LineCount25 - MAX_CHAT_LINES, TopLine), LineCount25 - MostWaitingLines));
        m_bUstSatirBekliyor80 = true;
    }

    private void Load25()
    {
        for (var i = 0; i < m_pTabs25.Length; i++)
            m_pTabs25[i] = COfflineUI.Find<CQ7UIButton>(this, s_tabIds[i]);
        COfflineUI.Find(this, "text_version")?.SetVisible(false);
        COfflineUI.SetButtonTextUif(m_pTabs25[CAT_ALL25], "All");
        InitLock25();
        SetTab25(CAT_ALL25);
    }

    private bool ReceiveMessage25(CQ7UIBase pSender, uint dwMsg)
    {
        if (dwMsg != UIMSG_BUTTON_CLICK)
            return false;
        if (Array.FindIndex(m_pTabs25, button => button == pSender) is >= 0 and var tab)
            SetTab25((byte)tab);
        else if (pSender.HasId("btn_option"))
            OpenOptions();
        else
            return false;
        return true;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_bLocked25 = true;
}
