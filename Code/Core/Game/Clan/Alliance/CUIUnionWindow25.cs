using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The alliance of the player's clan: its notice, its clans and some members of each. The first clan leads it.</summary>
public sealed partial class CUIUnionWindow25 : CUIClanSub25
{
    public const int COLS25 = 4, ROWS25 = 4, LongestNotice = 128;
    public const byte ALLY_CREATE25 = ClanCode.AllyCreate, ALLY_REQ25 = ClanCode.AllyAsk, ALLY_INSERT25 = ClanCode.AllyInsert;
    public const byte ALLY_REMOVE25 = ClanCode.AllyRemove, ALLY_PUNISH25 = ClanCode.AllyPunish, ALLY_LIST25 = ClanCode.AllyList;
    public const byte UPDATEMEMO25 = ClanCode.Memo;

    public readonly List<Clan25> m_Clans25 = [];
    public string m_szNotice25 = "";

    /// <summary>The selected clan, and how many the server last told of; -1 for none.</summary>
    public int m_iSel25 = -1, m_iListCount25 = -1;

    private readonly Column?[] _columns = new Column?[COLS25];
    private CQ7UIString? m_pName, m_pGrade, m_pDuty, m_pNotice, m_pCount;
    private CQ7UIBase? m_pGrpPurge;
    private ClanTextEditor? _notice;

    // The layout's own words about the number of clans.
    private string m_szCountFmt = "";

    /// <summary>Whether the player's clan leads the alliance.</summary>
    public bool IAmMain25 => m_Clans25 is [var first, ..] && first.ID == COffline2622Window.PlayerClanID();

    /// <summary>Whether the player speaks for his clan.</summary>
    public static bool IAmLeader25 => ClanDuty.Own == ClanDuty.Chief;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    // A clan that may be removed: not the first, which leads the alliance.
    private Clan25? Removable => m_iSel25 > 0 ? m_Clans25.ElementAtOrDefault(m_iSel25) : null;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pName, m_pGrade) = (F(GetChildByID("group") ?? this, "text_knights_name") as CQ7UIString, Text("text_knights_grade"));
        m_pDuty = Text("text_knights_duty");
        m_pNotice = Text("text_notice");
        m_pCount = Text("text_union_count");
        (m_szCountFmt, m_pGrpPurge) = (m_pCount?.m_szString ?? "", F("group_purge"));
        _notice = new ClanTextEditor(F("group_notice"), "edit_notice", LongestNotice);
        for (var column = 0; column < COLS25; column++)
            _columns[column] = new Column(F($"grp_knights_{column}"), F($"btn_selected{column}"));
        m_pGrpPurge?.SetVisible(false);
        F("img_symbol")?.SetVisible(false);
        ResetTabs();
        Show25();
        return true;

        CQ7UIString? Text(string id) => F(id) as CQ7UIString;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        if (m_pCount?.m_szStringUif is { } count)
            m_szCountFmt = Q7Lang.Ui(count);
        Show25();
    }

    /// <summary>Shows the window at a place, and asks for the list anew.</summary>
    public void Open25(int x, int y)
    {
        SetPos(x, y);
        m_iSel25 = -1;
        Show25(); // small screens share the room out among the buttons that show when it opens
        SetVisible(true);
        Main?.MsgSend_AllyList();
    }

    public override bool OnKeyPress(int key)
    {
        if (_notice?.ClosesBy(key) == true)
            return true;
        if (key != DInput.DIK_ESCAPE || !m_bVisible)
            return base.OnKeyPress(key);
        SetVisible(false);
        return true;
    }

    public override void Tick()
    {
        _notice?.Count();
        base.Tick();
    }

    /// <summary>Takes the list of clans. One that comes after the player's clan was left is dropped.</summary>
    public void Recv25(Packet pkt)
    {
        if (COffline2622Window.PlayerClanID() < 1)
            return;
        m_iListCount25 = pkt.read_byte();
        m_szNotice25 = m_iListCount25 > 0 ? Q7Lang.WireToGame(pkt.readString(pkt.read_ushort())) : "";
        var selected = m_Clans25.ElementAtOrDefault(m_iSel25)?.ID; // it may stand in another column now
        m_Clans25.Clear();
        m_Clans25.AddRange(ClanReplies.ReadWholeRows(pkt, m_iListCount25, Clan25.Read));
        m_iSel25 = m_Clans25.FindIndex(clan => clan.ID == selected);
        CGameBase.s_pPlayer!.m_iOfflineAllianceID = m_Clans25 is [var first, ..] ? first.ID : 0;
        Show25();
    }

    /// <summary>Drops what the window knows of an alliance, and closes it.</summary>
    public void Forget()
    {
        if (m_bVisible)
            SetVisible(false);
        m_Clans25.Clear();
        m_szNotice25 = "";
        m_iSel25 = -1;
        m_iListCount25 = -1;
    }

    public override void Release()
    {
        Forget();
        base.Release();
    }

    // An edit that nobody sees must not keep the keyboard.
    protected override void OnHidden25()
    {
        _notice?.Close();
        m_pGrpPurge?.SetVisible(false);
    }

    private void ResetTabs()
    {
        F("btn_clan")?.SetState(UI_STATE_BUTTON_DOWN);
        foreach (var id in (ReadOnlySpan<string>)["btn_state", "btn_friends", "btn_force"])
            F(id)?.SetState(UI_STATE_BUTTON_NORMAL);
    }

    /// <param name="Members">Their duties, as the server numbers them, and their names.</param>
    public sealed record Clan25(int ID, string Name, bool InAlliance, List<(byte Duty, string Name)> Members)
    {
        internal static Clan25 Read(Packet pkt) => new(pkt.read_ushort(), CGameProcMain.ReadWireText8(pkt), pkt.read_byte() != 0,
            ClanReplies.ReadWholeRows(pkt, pkt.read_byte(), member => (member.read_byte(), CGameProcMain.ReadWireText8(member))));
    }
}
