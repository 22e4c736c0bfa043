using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The clans of the player's alliance, in place of the clan's page of the character window.</summary>
public sealed class CUIKnightsUnion(bool bMain) : CQ7UIBase
{
    /// <summary>Whether this is the page of the clan that leads the alliance.</summary>
    public readonly bool m_bMain = bMain;

    public readonly List<Clan> m_Clans = [];
    public string m_szAllianceName = "";

    private CQ7UIButton? m_pBtnRefresh, m_pBtnKnights, m_pBtnAdmit, m_pBtnRemove, m_pBtnLeave;
    private CQ7UIButton? m_pBtnKnightsChat, m_pBtnUnionChat, m_pBtnPageUp, m_pBtnPageDown;
    private CQ7UIString? m_pTextName, m_pTextDuty, m_pTextCount, m_pTextPage;
    private CQ7UIList? m_pListMember, m_pListCount;

    public CQ7UIImage? m_pImgSymbol { get; private set; }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pBtnRefresh = Button("btn_refresh");
        m_pBtnKnights = Button("btn_knights");
        m_pBtnAdmit = Button("btn_knights_admit");
        (m_pBtnRemove, m_pBtnLeave) = (Button("Btn_Remove"), Button("Btn_knights_leave"));
        (m_pBtnKnightsChat, m_pBtnUnionChat) = (Button("Btn_knights_chat"), Button("btn_union_chat"));
        (m_pBtnPageUp, m_pBtnPageDown) = (Button("btn_pageup"), Button("btn_pagedown"));
        (m_pTextName, m_pTextDuty) = (Text("Text_KnightsName"), Text("Text_knights_Duty"));
        (m_pTextCount, m_pTextPage) = (Text("Text_membercount"), Text("text_page"));
        (m_pListMember, m_pListCount) = (GetChildByID<CQ7UIList>("list_member"), GetChildByID<CQ7UIList>("list_count"));
        m_pImgSymbol = GetChildByID<CQ7UIImage>("img_symbol");
        m_pListCount?.SetState(UI_STATE_LIST_DISABLE);
        return true;

        CQ7UIButton? Button(string id) => GetChildByID<CQ7UIButton>(id);
        CQ7UIString? Text(string id) => GetChildByID<CQ7UIString>(id);
    }

    public void Fill()
    {
        m_pListMember?.ResetContent();
        m_pListCount?.ResetContent();
        foreach (var clan in m_Clans)
        {
            m_pListMember?.AddString(clan.Name);
            m_pListCount?.AddString(clan.Members.ToString(CultureInfo.InvariantCulture));
        }
        m_pTextName?.SetString(m_szAllianceName);
        m_pTextCount?.SetStringAsInt(m_Clans.Count);
        m_pTextPage?.SetStringAsInt(1);
        m_pTextDuty?.SetString(ClanDuty.Name(ClanDuty.Own));
    }

    /// <summary>The tabs know nothing of this page, so it gives way to theirs by itself.</summary>
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && CGameProcedure.s_pProcMain?.m_pUIVar is { } frame
            && (frame.m_pPageState.m_bVisible || frame.m_pPageQuest.m_bVisible || frame.m_pPageFriends.m_bVisible))
            SetVisibleWithNoSound(false);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || CGameProcedure.s_pProcMain is not { } main)
            return false;
        if (sender == m_pBtnKnights)
            main.OfflineShowUnionPage(false);
        else if (sender == m_pBtnRefresh)
            main.MsgSend_AllyList();
        else if (sender == m_pBtnAdmit)
            main.MsgSend_AllyInsert(CGameBase.s_pPlayer!.m_iIDTarget);
        else if (sender == m_pBtnLeave)
            Alliances.AskToLeave();
        else if (sender == m_pBtnKnightsChat || sender == m_pBtnUnionChat)
            main.OfflineAllianceChatButton(sender == m_pBtnUnionChat);
        else if (sender == m_pBtnRemove && m_Clans.ElementAtOrDefault(m_pListMember?.m_iCurSel ?? -1) is { } clan)
            main.MsgSend_AllyPunish(clan.ID);
        else
            return sender == m_pBtnRemove || sender == m_pBtnPageUp || sender == m_pBtnPageDown;
        return true;
    }

    /// <param name="ChiefRaviri">Whether the chief is logged in.</param>
    public sealed record Clan(int ID, string Name, string Chief, int Members, bool ChiefRaviri);
}
