using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The party's list at the right edge. It is also where the whole client learns who is in the party.</summary>
public sealed partial class CUIPartyOrForce : CQ7UIBase
{
    public const int Rows = 8;

    // What a layout may have for features that this window lacks.
    private static readonly string[] s_unused =
        ["base_option", "btn_voice", "btn_commander_zoom", "btn_metertoggle", "btn_metertotal", "str_Count", "Base_Rank"];

    /// <summary>Whether the layout has a group for each row.</summary>
    public bool m_bIs25;

    /// <summary>The member whose name is marked as the commander's; -1 for none.</summary>
    public int m_iCommanderID25 = -1;

    private PartyRow[] _rows = NewRows();
    private CQ7UIBase? m_pBtnMenu25, m_pMenu25, m_pBtnChief25, m_pBtnOut25, m_pBtnCommander25;
    private object? m_pMobilYerli25;
    private bool m_bMobil25;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_bIs25 = GetChildByID("Base_Party0") != null;
        foreach (var row in _rows)
            row.Bind(this);
        if (m_bIs25)
            Load25();
        MemberInfoReInit();
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_Members.Clear();
        m_OfflineMemberRank25.Clear();
        m_iIndexSelected = -1;
        m_iCommanderID25 = -1;
        m_bIs25 = false;
        m_bMobil25 = false;
        m_pMobilYerli25 = null;
        _rows = NewRows();
        m_pBtnMenu25 = m_pMenu25 = m_pBtnChief25 = m_pBtnOut25 = m_pBtnCommander25 = null;
    }

    /// <summary>Writes all rows anew. The window shows while it has a member.</summary>
    public void MemberInfoReInit()
    {
        for (var index = 0; index < Rows; index++)
            _rows[index].Fill(MemberInfoGetByIndex(index));
        Update25();
        if (m_Members.Count == 0 && m_bVisible)
        {
            m_pMenu25?.SetVisible(false);
            TakeNewMeaning();
        }
        SetVisible(m_Members.Count > 0);
    }

    public override void Tick()
    {
        UiNative25.ErteleBasla87();
        try
        {
            base.Tick();
            Update25();
            var isOddSecond = (long)Utilities.TimeGet() % 2 == 1;
            for (var index = 0; index < Math.Min(Rows, m_Members.Count); index++)
                _rows[index].ShowBars(m_Members[index], isOddSecond);
        }
        finally
        {
            UiNative25.ErteleBitir87();
        }
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        base.OnRender();
        for (var index = 0; index < Math.Min(Rows, m_Members.Count); index++)
        {
            _rows[index].RenderRank(this, OfflineMemberRankTier(m_Members[index].iID));
            if (IsMarked(index))
                _rows[index].RenderSelection();
        }
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK && !ReceiveMessage25(sender) && !TargetByIndex(Array.FindIndex(_rows, row => row.Area == sender)))
            Main?.ChooseTarget(-1);
        return true;
    }

    /// <summary>Where rows are missing, the mouse reaches the world.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var wasMoving = m_eState == UI_STATE_COMMON_MOVE;
        var result = base.MouseProc(flags, current, previous);
        if (wasMoving && m_eState != UI_STATE_COMMON_MOVE)
            CHudPos25.Save(CHudPos25.PARTY, this);
        return this.UnlessBlankAt(current, result);
    }

    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            m_bMobil25 = CMobilVeri25.YerliBul(this, "str_no0") != null || GetChildByPath("Base_Party0", "str_no0") != null;
        for (var index = 0; m_bMobil25 && index < Rows; index++)
            _rows[index].ShowNumber(this);
    }

    private static PartyRow[] NewRows() => [.. Enumerable.Range(0, Rows).Select(number => new PartyRow(number))];

    private void Load25()
    {
        const int margin = 2;
        var rowsLeft = GetChildByID("Base_Party0")!.m_rcRegion.left;
        if (m_rcMovable == default) // the engine's template brings no strip
            m_rcMovable = m_rcRegion with { bottom = GetChildByID("Base_Party0")!.m_rcRegion.top };
        foreach (var child in m_Children)
        {
            var isVoiceDecoration = child.m_szID is "" or "img_voice" || child.m_szID.StartsWith("img_soundrev", StringComparison.Ordinal);
            if (isVoiceDecoration && child.m_rcRegion.right <= rowsLeft + margin)
                child.SetVisible(false);
        }
        foreach (var id in s_unused.Concat(Enumerable.Range(0, Rows).Select(row => $"base_Voice{row}")))
            GetChildByID(id)?.SetVisible(false);

        m_pBtnMenu25 = GetChildByID("btn_party");
        m_pMenu25 = GetChildByID("Base_menu")?.Hidden();
        m_pBtnChief25 = m_pMenu25?.GetChildByPath("group_chief", "btn_chief");
        m_pBtnOut25 = m_pMenu25?.GetChildByPath("group_out", "btn_out");
        m_pBtnCommander25 = m_pMenu25?.GetChildByPath("group_commander", "btn_commander");
        m_pMenu25?.GetChildByID("group_uservote")?.SetVisible(false);
    }

    private void Update25()
    {
        for (var index = 0; m_bIs25 && index < Rows; index++)
            _rows[index].ShowGroup(MemberInfoGetByIndex(index), m_iCommanderID25, IsMarked(index));
    }

    // Help goes to the target, and without one to the player himself, so nobody else is marked. Who is out of sight is chosen for the menu.
    private bool IsMarked(int index)
    {
        if (index != m_iIndexSelected || MemberInfoGetSelected() is not { iID: var id })
            return false;
        return CGameBase.CharacterGetByID(id, false) is not { } member || Main?.ChosenTarget is not { } target
            || target == id || (target == -1 && member == CGameBase.s_pPlayer);
    }

    private bool ReceiveMessage25(CQ7UIBase sender)
    {
        if (sender == m_pBtnMenu25)
        {
            if (CMobilVeri25.MobilPrefab(this))
                sender.Toggles(CUIMobilParti25.Toggle25);
            else
                sender.Toggles(m_pMenu25);
            return true;
        }
        if (sender != m_pBtnChief25 && sender != m_pBtnOut25 && sender != m_pBtnCommander25)
            return false;

        m_pMenu25!.SetVisible(false);
        var selected = IsMarked(m_iIndexSelected) ? MemberInfoGetSelected() : null;
        var follower = m_iIndexSelected > 0 ? selected : null;
        if (sender == m_pBtnOut25)
            RemoveOrLeave(follower);
        else
            Appoint(sender == m_pBtnChief25 ? follower : selected, sender);
        return true;
    }

    // Who leads sends a member away, or without one ends the party; anybody else leaves. The menu lies over the rows, so nobody
    // sees whom he has selected, or that he has gone meanwhile; and who selects another may think that he sends him away.
    private void RemoveOrLeave(__InfoPartyOrForce? follower)
    {
        if (follower != null && MobilLider82(CGameBase.s_pPlayer?.IDNumber() ?? -1))
            PartyRequests.AskToRemove(follower);
        else
            PartyRequests.AskToLeave();
    }

    // Makes a member the leader or the commander, as the button says.
    private void Appoint(__InfoPartyOrForce? member, CQ7UIBase button)
    {
        var isTold = TellWhoMay(button);
        if (member == null && !isTold)
            Main?.MsgOutput(Q7Lang.L("Choose a member in the party's list first.", "Önce parti listesinden bir üye seç."), LineColor.Loss);
        else if (member != null && button == m_pBtnChief25)
            COffline2622Commander.AskPartyLeader(member.iID, member.szID);
        else if (member != null)
            Main?.MsgSend_PartyCommander25(member.iID);
    }

    // Whether the player may not, and reads so: the server decides, but refuses without a word.
    private bool TellWhoMay(CQ7UIBase sender)
    {
        var own = CGameBase.s_pPlayer?.IDNumber() ?? -1;
        if (MobilLider82(own) || (sender != m_pBtnChief25 && m_iCommanderID25 == own))
            return false;
        Main?.MsgOutput(Q7Lang.L("Only the party's leader can do that.", "Bunu yalnızca parti lideri yapabilir."), LineColor.Loss);
        return true;
    }
}
