/*
 * Turns clicks on the command bar into actions of the main procedure. ReceiveMessage passes a
 * click to Press, which asks ActionOf for the action that belongs to the button's name. Leaving or
 * breaking up a party takes two steps: AskToDisband stores the action in _disband and posts a
 * question, and Disband runs it after a yes. UpdatePartyButtons decides which of the two party
 * buttons is on view.
 */
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The row of buttons for the main actions. Where the content has a taskbar, that takes its place.</summary>
public sealed class CUICmd : CQ7UIBase
{
    /// <summary>
    /// Numbers of text resources; the one for removal is appended to the member's name.
    /// </summary>
    private const uint DisbandQuestion = 3401, RemovalQuestion = 3402, LeavingQuestion = 3403;

    // What a yes to the last question means; the target may be another by then.
    private Action? _disband;

    public CQ7UIButton? m_pBtn_Act_Attack, m_pBtn_Act_Run, m_pBtn_Act_Walk, m_pBtn_Act_SitDown, m_pBtn_Act_StandUp;
    public CQ7UIButton? m_pBtn_Party_Invite, m_pBtn_Party_Disband;

    public override bool Load(FileReader? reader)
    {
        // The buttons are looked up among the loaded children, so the base has to succeed first.
        if (!base.Load(reader))
            return false;
        m_pBtn_Act_Walk = Button("btn_walk");
        m_pBtn_Act_Run = Button("btn_run");
        m_pBtn_Act_Attack = Button("btn_attack");
        (m_pBtn_Act_SitDown, m_pBtn_Act_StandUp) = (Button("btn_sit"), Button("btn_stand")?.Hidden());
        (m_pBtn_Party_Invite, m_pBtn_Party_Disband) = (Button("btn_invite"), Button("btn_disband"));
        return true;

        CQ7UIButton? Button(string id) => GetChildByID<CQ7UIButton>(id);
    }

    public override void Release()
    {
        base.Release();
        // Later calls such as UpdatePartyButtons then find null and do nothing.
        m_pBtn_Act_Attack = m_pBtn_Act_Run = m_pBtn_Act_Walk = m_pBtn_Act_SitDown = m_pBtn_Act_StandUp = null;
        m_pBtn_Party_Invite = m_pBtn_Party_Disband = null;
    }

    /// <param name="targetIndex">The target's place in the party; below 1 when it is no other member.</param>
    public void UpdatePartyButtons(bool isLeader, bool isMember, int targetIndex, CPlayerBase? target)
    {
        // A leader may invite only a target from outside the party: index 0 with a target shows
        // the invitation, index 2 or no target shows the other button. Who is no leader may invite
        // only while in no party. The two buttons are never shown together.
        var mayInvite = isLeader ? targetIndex < 1 && target != null : !isMember;
        m_pBtn_Party_Invite?.SetVisible(mayInvite);
        m_pBtn_Party_Disband?.SetVisible(!mayInvite);
    }

    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // The pattern also fails when the procedure or the transaction window is null, so clicks
        // count only while that window exists and is hidden.
        if (message == UIMSG_BUTTON_CLICK && s_pProcMain is { m_pUITransactionDlg.m_bVisible: false } main)
            Press(sender, main);
        return true;
    }

    /// <summary>The player has said yes to the question about his party.</summary>
    public void Disband() => _disband?.Invoke();

    private void Press(CQ7UIBase button, CGameProcMain main)
    {
        if (button.HasId("btn_camera"))
            main.CommandCameraChange(); // each click shows the next view
        else if (ActionOf(button.m_szID, main) is { } action)
            button.Toggles(action);
    }

    /// <summary>
    /// Only picks the action; Press has it run through the button. An unknown name gives null and
    /// the click does nothing. The sit and stand buttons share one arm, where the name decides the
    /// direction: "btn_sit" passes true.
    /// </summary>
    private Action? ActionOf(string button, CGameProcMain main) => button switch
    {
        "btn_option" => () => main.CommandToggleCmdList(),
        "btn_walk" or "btn_run" => () => main.CommandToggleWalkRun(),
        "btn_attack" => main.ToggleAttack,
        "btn_inventory" => () => main.CommandToggleUIInventory(),
        "btn_character" => () => WindowToggles.PressState(),
        "btn_exit" => main.RequestExit,
        "btn_invite" => () => InviteTarget(main),
        "btn_disband" => () => AskToDisband(main),
        "btn_sit" or "btn_stand" => () => main.CommandSitDown(true, button == "btn_sit", false),
        "btn_skill" => () => main.CommandToggleUISkillTree(),
        "btn_map" => () => main.CommandToggleUIMiniMap(),
        _ => null,
    };

    private static void InviteTarget(CGameProcMain main)
    {
        // The target is looked up anew at the click, and nothing is sent if it is gone or hostile.
        // The request carries its name, not its number.
        if (CGameBase.s_pPlayer is { } own && CGameBase.s_pOPMgr?.UPCGetByID(main.ChosenTarget, true) is { } target && !own.IsHostileTarget(target))
            main.MsgSend_PartyOrForceCreate(target.IDString());
    }

    private void AskToDisband(CGameProcMain main)
    {
        var target = main.PartyOrForceConditionGet(out var isLeader, out var isMember, out var targetIndex, out _);
        if (!isLeader && !isMember)
            return;
        // A leader with a member as target, say at index 2, removes that one. At index 0 he is
        // asked about the whole party, and a plain member about leaving, whatever the target.
        var removes = isLeader && targetIndex > 0 ? target : null;
        // The number is copied now, so the yes applies to the member named in the question. Action
        // and question both follow from removes and isLeader, so change them together.
        _disband = removes is { iID: var id } ? () => PartyRequests.Remove(id) : () => PartyRequests.LeaveAs(isLeader);
        var question = removes != null ? removes.szID + fmt.format_text_resource(RemovalQuestion)
            : fmt.format_text_resource(isLeader ? DisbandQuestion : LeavingQuestion);
        // Posted last, when _disband already holds what a yes will run.
        MessageBoxPost(question, "", MB_YESNO, GameDef.BEHAVIOR_PARTY_DISBAND);
    }
}
