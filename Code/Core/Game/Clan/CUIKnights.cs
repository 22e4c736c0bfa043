/*
 * Runs the clan page: it finds the controls in the loaded layout, shows the player's own clan,
 * duty and grade, and turns clicks into requests. Load fills the control fields and Release
 * empties them; their uses allow for null. Showing the page or pressing refresh clears it, fills
 * in what the player object knows and asks for the members, whose reply comes later through
 * MsgRecv_MemberInfo. The m_fTimeLimit counters hold back repeated clicks: IsDue checks and resets
 * them, but does not advance them.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The clan's page of the character window. It keeps the members and the notice, for the other clan windows too.</summary>
public sealed partial class CUIKnights : CQ7UIBase
{
    private const int Grades = 5;
    private const byte LastDuty = 6;
    private const float SecondsBetweenRefreshes = 5, SecondsBetweenActions = 3;

    /// <summary>The seconds since each button was last used. The character window counts them.</summary>
    public float m_fTimeLimit_Refresh, m_fTimeLimit_Appoint, m_fTimeLimit_Remove, m_fTimeLimit_Admit;

    private readonly CQ7UIImage?[] m_pImage_Grade = new CQ7UIImage?[Grades];
    private CQ7UIString? m_pText_Name, m_pText_Duty, m_pText_Page, m_pText_MemberCount;
    private CQ7UIList? m_pList_CharGrades, m_pList_CharIDs, m_pList_CharLevels, m_pList_CharJobs;
    private CQ7UIButton? m_pBtn_Admit, m_pBtn_Appoint, m_pBtn_Remove, m_pBtn_Refresh, m_pBtn_ClanParty;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Bind(out m_pText_Name, "Text_ClansName");
        Bind(out m_pText_Duty, "Text_clan_Duty");
        Bind(out m_pText_Page, "Text_clan_Page");
        Bind(out m_pText_MemberCount, "Text_clan_MemberCount");
        Bind(out m_pList_CharGrades, "List_clan_Grade");
        Bind(out m_pList_CharIDs, "List_clan_ChrID");
        Bind(out m_pList_CharLevels, "List_clan_Level");
        Bind(out m_pList_CharJobs, "List_clan_Job");
        Bind(out m_pBtn_Admit, "btn_clan_admit");
        Bind(out m_pBtn_Appoint, "btn_clan_Appoint");
        Bind(out m_pBtn_Remove, "btn_clan_Remove");
        Bind(out m_pBtn_Refresh, "btn_clan_refresh");
        Bind(out m_pBtn_ClanParty, "btn_Clan_party");
        // The ids run from image_grade00 to image_grade04, one below the grade each image stands
        // for.
        for (var grade = 0; grade < Grades; grade++)
            Bind(out m_pImage_Grade[grade], $"image_grade{grade:00}");
        // No image stands for grade 0, so this hides them all until the player's grade is known.
        UpdateKnightsGrade(0);
        UpdatePageNumber(1);
        foreach (var list in PlainColumns)
            list?.SetState(UI_STATE_LIST_DISABLE);
        return true;

        // T comes from the field, so the field's declared type decides what kind of control is
        // looked up.
        void Bind<T>(out T? field, string id) where T : CQ7UIBase => Q7_VERIFY_UI_COMPONENT(out field, GetChildByID<T>(id));
    }

    public override void Release()
    {
        // The fields are emptied so that they don't keep pointing at released controls. The member
        // list and the notice are not touched here.
        base.Release();
        m_iPageCur = 1;
        Array.Clear(m_pImage_Grade);
        m_pText_Name = m_pText_Duty = m_pText_Page = m_pText_MemberCount = null;
        m_pList_CharGrades = m_pList_CharIDs = m_pList_CharLevels = m_pList_CharJobs = null;
        m_pBtn_Admit = m_pBtn_Appoint = m_pBtn_Remove = m_pBtn_Refresh = m_pBtn_ClanParty = null;
    }

    public override void SetVisible(bool visible)
    {
        // Without this, showing a page that already shows would clear it and ask the server again.
        if (visible == m_bVisible)
            return;
        // The bypass skips the wait but still resets the counter, so the refresh button has to
        // wait its 5 seconds after the page opens.
        if (visible)
            RefreshButtonHandler(bypass: true);
        base.SetVisible(visible);
    }

    /// <summary>
    /// Leaves the notice and the grade images as they are; DropFormer empties the notice itself.
    /// The buttons follow the player's present duty, not an empty one.
    /// </summary>
    public void Clear()
    {
        m_MemberList.Clear();
        ClearLists();
        UpdatePageNumber(1);
        UpdateKnightsName("");
        m_pText_Duty?.SetString("");
        m_pText_MemberCount?.SetString("0");
        ChangeUIByDuty(ClanDuty.Own);
    }

    public void UpdateExceptList()
    {
        // Without a player the labels and buttons stay as they were.
        if (CGameBase.s_pPlayer?.m_InfoExt is not { } own)
            return;
        UpdateKnightsDuty(own.eKnightsDuty);
        UpdateKnightsName(own.szKnights);
        UpdateKnightsGrade(own.iKnightsGrade);
        ChangeUIByDuty(own.eKnightsDuty);
    }

    /// <summary>
    /// A duty above 6 empties the label, where ClanDuty.Name would give a word for an unknown one.
    /// </summary>
    public void UpdateKnightsDuty(byte duty) => m_pText_Duty?.SetString(duty <= LastDuty ? ClanDuty.Name(duty) : "");

    public void UpdateKnightsName(string name) => m_pText_Name?.SetString(name);

    public void UpdateKnightsGrade(int grade)
    {
        // Grade 1 shows the image at index 0 and grade 5 the one at index 4; 0 or 6 shows none.
        foreach (var (index, image) in m_pImage_Grade.Index())
            image?.SetVisible(index + 1 == grade);
    }

    /// <summary>The page has no place for the rank.</summary>
    public void UpdateKnightsRank(int value)
    {
    }

    public void UpdateMemberCount(int online, int total) => m_pText_MemberCount?.SetString($"{online} / {total}");

    public void ChangeUIByDuty(byte duty)
    {
        m_pBtn_Admit?.SetVisible(duty is ClanDuty.Chief or ClanDuty.ViceChief);
        m_pBtn_Appoint?.SetVisible(duty == ClanDuty.Chief);
        m_pBtn_Remove?.SetVisible(duty == ClanDuty.Chief);
    }

    public void RefreshButtonHandler(bool bypass)
    {
        // When it is too early, this returns before Clear, so the shown list stays.
        if (!IsDue(ref m_fTimeLimit_Refresh, bypass ? 0 : SecondsBetweenRefreshes))
            return;
        Clear();
        UpdateExceptList();
        MsgSend_MemberInfoAll();
    }

    /// <summary>
    /// Pages turn only when the base class has not used the wheel itself.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_clan_up", "btn_clan_down");

    /// <summary>
    /// The bound buttons are compared by reference, the others by id. A click that matches none
    /// goes to OfflineKnightsPageMessage, whose answer tells whether it was used.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        if (sender == m_pBtn_Refresh)
            RefreshButtonHandler(bypass: false);
        else if (sender == m_pBtn_Admit)
            InviteTarget();
        else if (sender == m_pBtn_Remove)
            ActOnSelected(ref m_fTimeLimit_Remove, Main.MsgSend_KnightsLeave);
        else if (sender == m_pBtn_Appoint)
            ActOnSelected(ref m_fTimeLimit_Appoint, Main.MsgSend_KnightsAppointViceChief);
        else if (sender == m_pBtn_ClanParty)
            WithSelected(InviteToParty);
        else if (sender.HasId("btn_clan_whisper"))
            WithSelected(static name => Main.MsgSend_ChatSelectTarget(name));
        else if (sender.HasId("btn_clan_up"))
            PreviousPageButtonHandler();
        else if (sender.HasId("btn_clan_down"))
            NextPageButtonHandler();
        else
            return Main.OfflineKnightsPageMessage(this, sender);
        return true;
    }

    /// <summary>
    /// Resets the caller's own counter, and only on success. With a wait of 5, a click at 3 seconds
    /// is refused and the count runs on from 3; a click at 5 passes and starts again from 0.
    /// </summary>
    private static bool IsDue(ref float waited, float seconds)
    {
        if (waited < seconds)
            return false;
        waited = 0;
        return true;
    }

    /// <summary>
    /// Invites the target chosen in the game, not the name selected in the list.
    /// </summary>
    private void InviteTarget()
    {
        if (IsDue(ref m_fTimeLimit_Admit, SecondsBetweenActions))
            Main.MsgSend_KnightsJoin(Main.ChosenTarget);
    }

    private void ActOnSelected(ref float waited, Action<string> request)
    {
        // With nothing selected, IsDue is not called, so the hint appears at once and the wait is
        // not used up.
        if (SelectedName == null || IsDue(ref waited, SecondsBetweenActions))
            WithSelected(request);
    }

    private void WithSelected(Action<string> act)
    {
        if (SelectedName is { } name)
            act(name);
        else
            COffline2622Window.SystemMsg(Q7Lang.L("Select a member in the list first.", "Önce listeden bir üye seç."));
    }

    private static void InviteToParty(string name)
    {
        // The player's own name is refused here with a message, and no invitation is sent.
        if (COffline2622Window.IsOwnName(name))
            Main.MsgOutput(name + OfflineUI.Text(TextResources.IDS_PARTY_INVITE_FAILED), LineColor.Yellow);
        else
            PartyMessages.Invite(name);
    }
}
