using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Whom a typed line is for, and the buttons that choose it.
public sealed partial class CUIChat
{
    /// <summary>The channels of the alliance, of a chat room, and of those who are too young for a clan.</summary>
    public const byte CHAT_ALLIANCE25 = 15, CHAT_ROOM25 = 33, CHAT_CRELL25 = 34;

    private const int FirstClanLevel = 51;

    /// <summary>Small screens show the tabs of clan and alliance at every level (klan sekmesi: clan tab).</summary>
    public static bool s_bMobilKlanSekmesi25;

    public byte m_eChatMode = Q7_CHAT_NORMAL;

    // Whom the chat was for until the player named a partner of whom the server has still to tell whether he hears whispers.
    private byte? _modeBeforePartner;

    // The chat has turned to others by itself while the player wrote a line.
    private bool _isForFormerListeners;

    public CQ7UIBase? m_pBtn_Normal, m_pBtn_Private, m_pBtn_PartyOrForce, m_pBtn_KnightsOrGuild, m_pBtn_Shout, m_pBtn_Check;
    public CQ7UIBase? m_pBtnUnion25, m_pBtnCrell25, m_pBtnRoom25;

    /// <summary>1 while the tab of the low levels shows, 0 while those of clan and alliance do, -1 before either.</summary>
    public int m_iLevelTabs25 = -1;

    public void ChangeChattingMode(int eCM)
    {
        (m_eChatMode, _isForFormerListeners) = ((byte)eCM, false);
        var lit = ButtonMode(m_eChatMode);
        ShowDown(m_pBtn_Normal, lit == Q7_CHAT_NORMAL);
        ShowDown(m_pBtn_Private, lit == Q7_CHAT_PRIVATE);
        ShowDown(m_pBtn_PartyOrForce, lit == Q7_CHAT_PARTY);
        ShowDown(m_pBtn_KnightsOrGuild, lit == Q7_CHAT_CLAN);
        ShowDown(m_pBtn_Shout, lit == Q7_CHAT_SHOUT);
        if (lit is >= Q7_CHAT_NORMAL and <= Q7_CHAT_CLAN)
            ShowDown(m_pBtn_Check, Listens(lit));
        Tabs25();
        MobilKipDegisti25();
    }

    /// <summary>Lights the tab of the later frame's channel that is chosen.</summary>
    public void Tabs25()
    {
        if (!m_b25)
            return;
        ShowDown(m_pBtnUnion25, m_eChatMode == CHAT_ALLIANCE25);
        ShowDown(m_pBtnCrell25, m_eChatMode == CHAT_CRELL25);
        ShowDown(m_pBtnRoom25, m_eChatMode == CHAT_ROOM25);
        RefreshChecks25();
    }

    public void LeaveRoomMode25()
    {
        if (m_eChatMode == CHAT_ROOM25)
            TurnAloud();
    }

    /// <summary>Turns the chat to the player's room. False when it is, or when he is in none: then the list of rooms is wanted.</summary>
    public bool TurnToRoom()
    {
        if (COffline2622ChatRoom.CurrentRoom == 0 || m_eChatMode == CHAT_ROOM25)
            return false;
        ChangeChattingMode(CHAT_ROOM25);
        return true;
    }

    /// <summary>Shows the tabs that fit the character's level.</summary>
    public void UpdateLevelTabs25()
    {
        if (!m_b25 || CGameBase.s_pPlayer is not { } player)
            return;
        var isLow = player.m_InfoBase.iLevel < FirstClanLevel && !s_bMobilKlanSekmesi25;
        if (m_iLevelTabs25 == (isLow ? 1 : 0))
            return;
        m_iLevelTabs25 = isLow ? 1 : 0;
        m_pBtnCrell25?.SetVisible(isLow);
        m_pBtn_KnightsOrGuild?.SetVisible(!isLow);
        m_pBtnUnion25?.SetVisible(!isLow);
        if (isLow ? m_eChatMode is Q7_CHAT_CLAN or CHAT_ALLIANCE25 : m_eChatMode == CHAT_CRELL25)
            TurnAloud();
    }

    // The channel has ended.
    private void TurnAloud()
    {
        TurnBy(Q7_CHAT_NORMAL);
        TellAloud();
    }

    // Turns the chat to others without the player. What he is writing was meant for those who heard him so far.
    private void TurnBy(byte mode)
    {
        ChangeChattingMode(mode);
        _isForFormerListeners = m_pEdit?.GetString() is { Length: > 0 };
    }

    /// <summary>Tells the player whom his next line is for, after the chat has turned from few to all.</summary>
    public static void TellAloud() =>
        COffline2622Window.SystemMsg(Q7Lang.L("From now on, everyone nearby sees what you write.", "Bundan sonra yazdıklarını yakınındaki herkes görür."));

    /// <summary>Turns the chat to the partner whom the player has just named: what he writes before the server has answered is for him, too.</summary>
    public void TurnToPartner()
    {
        if (!HasWhisperTab || m_eChatMode == Q7_CHAT_PRIVATE)
            return;
        _modeBeforePartner = m_eChatMode;
        ChangeChattingMode(Q7_CHAT_PRIVATE);
    }

    /// <summary>Whispers on when the named partner hears it. True when he doesn't, and the chat turns back to whom it was for.</summary>
    public bool TakePartnerAnswer(bool isHeard)
    {
        // A mode that no tab shows would send everything that is said to one player, unseen.
        if (!HasWhisperTab || WhisperPartner.IsAwaited)
            return false;
        var before = _modeBeforePartner;
        _modeBeforePartner = null;
        if (isHeard && before == null)
            ChangeChattingMode(Q7_CHAT_PRIVATE);

        // Whoever has chosen another tab meanwhile stays there.
        if (isHeard || m_eChatMode != Q7_CHAT_PRIVATE)
            return false;
        TurnBy(before ?? Q7_CHAT_NORMAL);
        return true;
    }

    // The mode whose button stands for this one too.
    private static byte ButtonMode(byte mode) => mode switch
    {
        Q7_CHAT_PUBLIC or Q7_CHAT_CONTINUE => Q7_CHAT_NORMAL,
        Q7_CHAT_FORCE => Q7_CHAT_PARTY,
        _ => mode,
    };

    private void BindModeButtons()
    {
        var top = Panel("base_chat_top");
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Normal, top?.GetChildByID("btn_normal"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Private, top?.GetChildByID("btn_private"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_PartyOrForce, top?.GetChildByID("btn_party_force"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_KnightsOrGuild, top?.GetChildByID("btn_knights"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Shout, top?.GetChildByID("btn_shout"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Check, Panel("base_filter")?.GetChildByID("btn_check_normal"));
    }

    private void BindChannelTabs()
    {
        m_pBtnUnion25 = COfflineUI.Find(this, "btn_union");
        m_pBtnCrell25 = COfflineUI.Find(this, "btn_crell_knights");
        m_pBtnRoom25 = COfflineUI.Find(this, "btn_chatroom");
    }

    private void ClickModeButton(CQ7UIBase button)
    {
        if (button == m_pBtn_Normal)
            ChangeChattingMode(Q7_CHAT_NORMAL);
        else if (button == m_pBtn_Private)
            ChangeChattingMode(Q7_CHAT_PRIVATE);
        else if (button == m_pBtn_PartyOrForce)
            ChangeChattingMode(Q7_CHAT_PARTY);
        else if (button == m_pBtn_KnightsOrGuild)
            ChangeChattingMode(Q7_CHAT_CLAN);
        else if (button == m_pBtn_Shout)
            ChangeChattingMode(Q7_CHAT_SHOUT);
        else if (button == m_pBtn_Check)
            ChatListenEnable();
    }

    private bool ClickChannelTab(CQ7UIBase button)
    {
        if (button.HasId("btn_union"))
            ChangeChattingMode(CHAT_ALLIANCE25);
        else if (button.HasId("btn_crell_knights"))
            ChangeChattingMode(CHAT_CRELL25);
        else if (button.HasId("btn_chatroom"))
            ClickRoomTab();
        else
            return false;
        return true;
    }

    private void ClickRoomTab()
    {
        if (TurnToRoom())
            return;
        Tabs25();
        COffline2622ChatRoom.Open(bToggle: true);
    }

    private void ReleaseModes()
    {
        m_pBtn_Normal = m_pBtn_Private = m_pBtn_PartyOrForce = m_pBtn_KnightsOrGuild = m_pBtn_Shout = m_pBtn_Check = null;
        m_pBtnUnion25 = m_pBtnCrell25 = m_pBtnRoom25 = null;
        (m_eChatMode, m_iLevelTabs25) = (Q7_CHAT_NORMAL, -1);
        (_modeBeforePartner, _isForFormerListeners) = (null, false);
    }
}
