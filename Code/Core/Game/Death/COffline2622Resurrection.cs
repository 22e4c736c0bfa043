using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The choice after a death: back to the town, or up on the spot with one of the scrolls that are carried.</summary>
public sealed partial class COffline2622Resurrection : CQ7UIBase
{
    public const int ROWS = 4;
    public const int MSGBOX_TOWN = 1;

    private const string Layout = @"ui\re_resurrection.uif", OkButton = "btn_ok";
    private const int TownRow = 0, NoRow = -1;
    private const int MoveStrip = 48, QuestionAboveMiddle = 80;

    public readonly CQ7UIBase?[] m_pRows = new CQ7UIBase?[ROWS];
    public readonly CQ7UIButton?[] m_pRowBtns = new CQ7UIButton?[ROWS];
    public readonly CQ7UIString?[] m_pRowTexts = new CQ7UIString?[ROWS];
    public CQ7UIString? m_pExplain0, m_pExplain1;

    /// <summary>Asks before a scroll is passed over; made when it is first needed.</summary>
    public CUIMsgBoxOkCancel? m_pMsgBox;

    /// <summary>The skills of the rows below the first.</summary>
    public List<__TABLE_UPC_SKILL> m_Scrolls = [];

    public int m_iSelected = NoRow;

    /// <summary>The window has been opened during this death.</summary>
    public bool m_bOffered;

    private readonly CGameProcMain m_pMain;

    // Over which this one was brought forward again
    private readonly List<CQ7UIBase> _covering = [];

    private COffline2622Resurrection(CGameProcMain main) => m_pMain = main;

    /// <summary>Makes the window, hidden, for this entry into the game; null without its layout.</summary>
    public static COffline2622Resurrection? Create(CGameProcMain main, int width, int height) =>
        main.OfflineLoadWindowB(new COffline2622Resurrection(main), Layout, width, height, UISTYLE_HIDE_UNABLE);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        for (var i = 0; i < ROWS; i++)
        {
            var row = m_pRows[i] = GetChildByID($"group_{i}");
            (m_pRowBtns[i], m_pRowTexts[i]) = (row?.GetChildByID<CQ7UIButton>("btn"), row?.GetChildByID<CQ7UIString>("text_msg"));
        }
        (m_pExplain0, m_pExplain1) = (GetChildByID<CQ7UIString>("text_explanation_0"), GetChildByID<CQ7UIString>("text_explanation_1"));
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveStrip };
        return true;
    }

    /// <summary>Opens the window once for each death, and closes it when the character lives.</summary>
    public void Tick25xx()
    {
        if (CGameBase.s_pPlayer is not { } me)
            return;
        if (!me.IsDead() && me.m_fTimeAfterDeath <= 0)
            Withdraw();
        else if (!m_bOffered && me.IsDead() && me.m_fTimeAfterDeath > 0)
            Offer();
        else
            StayInSight();
    }

    public void Open()
    {
        m_Scrolls = m_pMain.OfflineResurrectionSkillsInBag();
        for (var i = 0; i < ROWS; i++)
        {
            m_pRows[i]?.SetVisible(i <= m_Scrolls.Count);
            if (i <= m_Scrolls.Count)
                m_pRowTexts[i]?.SetString(TextOf(i));
        }
        m_pExplain0?.SetVisible(m_Scrolls.Count > 0);
        m_pExplain1?.SetVisible(m_Scrolls.Count > 0);
        Select(TownRow);
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public void Select(int row)
    {
        m_iSelected = row;
        for (var i = 0; i < ROWS; i++)
            m_pRowBtns[i]?.SetState(i == row ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    public void AskTown()
    {
        if ((m_pMsgBox ??= MakeQuestion()) is not { } question)
        {
            GoTown();
            return;
        }
        question.ShowWindow(MSGBOX_TOWN, this);
        question.SetText(Q7Lang.L("Do you wish to respawn at the town without using resurrection scroll?",
            "Diriliş parşömeni kullanmadan şehirde dirilmek istiyor musun?"));
    }

    public void GoTown()
    {
        m_pMain.MsgSend_Regen();
        SetVisible(false);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        if (sender is CQ7UIButton button && Array.IndexOf(m_pRowBtns, button) is >= 0 and var row)
            Select(row);
        else if (sender.m_szID == OkButton)
            Confirm();
        else
            return false;
        return true;
    }

    public override void CallBackProc(int id, int flag)
    {
        if (id != MSGBOX_TOWN)
            base.CallBackProc(id, flag);
        else if (flag == 1)
            GoTown();
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_RETURN || !m_bVisible)
            return base.OnKeyPress(key);
        if ((GetChildByID("group_bottom") ?? this).GetChildByID(OkButton) is { } ok)
            ReceiveMessage(ok, UIMSG_BUTTON_CLICK);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        MobilGuncelle25();
    }

    private string TextOf(int row) => row == TownRow
        ? Q7Lang.L("Return to Town / re-spawn point.", "Şehre / doğuş noktasına dön.")
        : Q7Lang.L("Re-spawning with {0}. ", "{0} ile dirilme. ").Replace("{0}", m_pMain.ResurrectionItemText(m_Scrolls[row - 1]));

    private void Confirm()
    {
        if (m_iSelected == TownRow && m_Scrolls.Count == 0)
        {
            GoTown();
        }
        else if (m_iSelected == TownRow)
        {
            AskTown();
        }
        else if (m_Scrolls.ElementAtOrDefault(m_iSelected - 1) is { } skill)
        {
            m_pMain.OfflineUseResurrectionSkill(skill);
            SetVisible(false);
        }
    }

    private void Offer()
    {
        m_bOffered = true;
        _covering.Clear();
        if (m_bVisible)
            return; // the choice is still being made
        Deaths.RefuseOwnQuestions(); // also what he has been asked while he fell
        Open();
        AskUnasked(); // a click that was on its way is no choice
    }

    // What he opens while he is dead, such as the map, would hide from him how he rises. A question may, and what he brings forward again.
    private void StayInSight()
    {
        _covering.RemoveAll(static window => !window.m_bVisible);
        if (!m_bVisible || CGameProcedure.s_pUIMgr is not { m_pUIFocused: { } front } windows || _covering.Contains(front)
            || front is COffline2622Prompt or not (COffline2622Window or CUIFocusWindow or CQ7UIWndBase) || !Overlaps(front))
            return;
        _covering.Add(front);
        windows.SetFocusedUI(this);
        AskUnasked(); // his next click or key is for what he has opened
    }

    private bool Overlaps(CQ7UIBase window)
    {
        var (own, other) = (m_rcRegion, window.m_rcRegion);
        return own.left < other.right && other.left < own.right && own.top < other.bottom && other.top < own.bottom;
    }

    private void Withdraw()
    {
        m_bOffered = false;
        if (m_bVisible)
            SetVisible(false);
        if (m_pMsgBox is { m_bVisible: true })
            m_pMsgBox.SetVisible(false);
    }

    private CUIMsgBoxOkCancel? MakeQuestion()
    {
        var question = new CUIMsgBoxOkCancel();
        if (COfflineUI.UITable()?.szMsgBoxOkCancel is not { Length: > 0 } layout || !question.LoadFromFile(layout))
        {
            question.Dispose();
            return null;
        }
        question.SetVisibleWithNoSound(false);
        question.SetPosCenter();
        question.MoveOffset(0, -QuestionAboveMiddle);
        return m_pMain.Track25(question);
    }
}
