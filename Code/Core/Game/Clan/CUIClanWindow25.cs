using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The clan's window. It shows the members and the notice that <see cref="CUIKnights"/> keeps, and has no copy of them.</summary>
public sealed partial class CUIClanWindow25 : CUIFocusWindow
{
    public const int ROWS25 = 5, MAX_NOTICE25 = 128, MAX_MEMO25 = 20;
    public const byte KNIGHTS_HANDOVER_REQ25 = ClanCode.HandOver, KNIGHTS_UPDATENOTICE25 = ClanCode.Notice, KNIGHTS_UPDATEMEMO25 = ClanCode.Memo;
    public const byte KNIGHTS_VICECHIEF25 = Packets.KNIGHTS_VICECHIEF, KNIGHTS_OFFICER25 = ClanCode.AppointOfficer;

    private const uint NoClanText = 30030;

    // Which numbered text each caption shows, by its group (null for the window) and its id.
    private static readonly (string? Group, string Id, uint Text)[] s_captions =
    [
        (null, "title_notice", 200007), (null, "class", 200008), (null, "duty", 200009), (null, "name", 200010), (null, "lv", 200011),
        (null, "memo", 200012), (null, "last", 200013),
        ("group_notice", "title_notice", 200003), ("group_notice", "text_warning", 30023),
        ("group_memo", "title_memo", 200000), ("group_memo", "subtitle_memo", 200001), ("group_memo", "text_warning", 30021),
        ("skill_on", "text_skill_on", 200006), ("skill_off", "text_skill_off", 200014),
    ];

    /// <summary>Indexes of members: the first that shows, and the selected one (-1 for none).</summary>
    public int m_iTop25, m_iSel25 = -1;

    private readonly Row25?[] m_Rows = new Row25?[ROWS25];
    private CQ7UIString? m_pName, m_pGrade, m_pRank, m_pDuty, m_pNotice, m_pRaviri, m_pTotal, m_pSiege;
    private CQ7UIScrollBar? m_pScroll;
    private CQ7UIBase? m_pGrpPurge, m_pSkillOn, m_pSkillOff;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private static CUIKnights? Page => Main?.m_pUIVar?.m_pPageKnights;

    private static List<__KnightsMemberInfo> Members => Page?.m_MemberList ?? [];

    private static bool IsMobileSet => UiSets.Current == UiSet.Mobil;

    private bool IsMobileDesign => CMobilVeri25.MobilPrefab(this);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pName = Text("text_clan_name");
        m_pGrade = Text("text_clan_grade");
        m_pRank = Text("rank");
        m_pDuty = Text("text_clan_duty");
        (m_pNotice, m_pSiege) = (Text("text_notice"), Text("text_siege_point"));
        (m_pRaviri, m_pTotal) = (Text("text_current_member_count"), Text("text_clan_member_count"));
        (m_pScroll, m_pGrpPurge) = (Find("scrollbar_list") as CQ7UIScrollBar, Find("group_purge"));
        (m_pSkillOn, m_pSkillOff) = (Find("skill_on"), Find("skill_off"));
        _notice = new ClanTextEditor(Find("group_notice"), "edit_notice", MAX_NOTICE25);
        _memo = new ClanTextEditor(Find("group_memo"), "edit_memo", MAX_MEMO25);
        _hasMobileTabs = Find("grp_bagis_ozet") != null;
        for (var row = 0; row < ROWS25; row++)
            m_Rows[row] = new Row25(Find($"grp_member_list_{row}"), Find($"btn_selected{row}"));
        foreach (var (group, id, text) in s_captions)
            CUIClanSub25.Set(group == null ? Find(id) : COfflineUI.Find(Find(group), id), CUIClanSub25.T(text));

        m_pSkillOff?.SetVisible(true);
        foreach (var control in (ReadOnlySpan<CQ7UIBase?>)[m_pSkillOn, m_pGrpPurge, Find("img_symbol"), Find("btn_force")])
            control?.SetVisible(false);
        ResetTabs();
        if (GetChildByID("btn_close") is { } close)
        {
            RemoveChild(close);
            AddChild(close);
        }
        m_rcMovable = default;
        Refresh25();
        return true;

        CQ7UIString? Text(string id) => Find(id) as CQ7UIString;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        Refresh25();
    }

    public void Open25(int x, int y)
    {
        if (COffline2622Window.PlayerClanID() < 1)
        {
            Tell(CUIClanSub25.T(NoClanText));
            return;
        }
        SetPos(x, y);
        SetVisible(true);
        (m_iTop25, m_iSel25) = (0, -1);
        Refresh25();
        Page?.MsgSend_MemberInfoAll();
        if (_hasMobileTabs && m_iMobilSekme25 == PointsTab)
            OpenTab(PointsTab); // which still has the points of the last time
    }

    public override void Tick()
    {
        _notice?.Count();
        _memo?.Count();
        base.Tick();
    }

    public override bool OnKeyPress(int key) => _notice?.ClosesBy(key) == true || _memo?.ClosesBy(key) == true || base.OnKeyPress(key);

    // An edit that nobody sees must not keep the keyboard, and the question would be about whoever was selected before.
    protected override void OnHidden25()
    {
        CloseEditors();
        EndRemoval(isConfirmed: false);
    }

    private static void Tell(string line) => COffline2622Window.SystemMsg(line);

    // A caption of the window has the same id as one in a group, so the window's own children come first.
    private CQ7UIBase? Find(string id) => m_Children.FirstOrDefault(child => child.HasId(id)) ?? COfflineUI.Find(this, id);

    private void ResetTabs()
    {
        Find("btn_clan")?.SetState(UI_STATE_BUTTON_DOWN);
        foreach (var id in (ReadOnlySpan<string>)["btn_friends", "btn_state", "btn_force", "btn_title"])
            Find(id)?.SetState(UI_STATE_BUTTON_NORMAL);
    }
}
