using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The classic board: name, level and class of each who looks for a party.
public sealed partial class CUIPartyBBS
{
    public const int PARTY_BBS_MAXLINE = 23, PARTY_BBS_MAXSTRING = 3 * PARTY_BBS_MAXLINE;

    private const byte ClassicPage = 3;

    // The layout has one row less than a page.
    private const int RowsWithTexts = PARTY_BBS_MAXLINE - 1;
    private const double SecondsBetweenPages = 3, SecondsUntilLost = 8;

    /// <summary>The names of all rows, then their levels, then their classes.</summary>
    public readonly CQ7UIString?[] m_pText = new CQ7UIString?[PARTY_BBS_MAXSTRING];
    public readonly List<__InfoPartyBBS> m_Datas = [];
    public int m_iCurPage, m_iMaxPage, m_iCurIndex = -1;

    private CQ7UIString? m_pText_Page;
    private double m_fTime = double.NegativeInfinity, _askedAt = double.NegativeInfinity;

    /// <summary>Whether a request waits for its answer. One that is lost must not block the board for good.</summary>
    public bool m_bProcessing => Utilities.TimeGet() - _askedAt < SecondsUntilLost;

    private string? SelectedName => m_Datas.ElementAtOrDefault(m_iCurIndex)?.szID;

    public void MsgSend_RefreshData(int page)
    {
        if (m_bProcessing || Utilities.TimeGet() - m_fTime < SecondsBetweenPages)
            return;
        m_fTime = Utilities.TimeGet();
        SendClassic(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(ClassicPage).I16((short)page));
    }

    /// <summary>Notes a registration (1) or a withdrawal (2), and shows or clears the line over the player's character.</summary>
    public static void PartyStringSet(byte kind)
    {
        const int notSeeking = 1, seeking = 2;
        if (CGameBase.s_pPlayer is not { } own)
            return;
        if (kind is Register or Withdraw)
            own.m_bRecruitParty = kind == Register;
        var wish = own.m_bRecruitParty ? seeking : notSeeking;
        PlayerStates.ApplyPartyWish(own, wish);
        CGameProcedure.s_pProcMain?.MsgSend_StateChange(Q7_SP_STATE_CHANGE_RECRUIT_PARTY, wish);
    }

    public void RefreshPage()
    {
        m_pText_Page?.SetStringAsInt(m_iCurPage + 1);
        ResetContent();
        foreach (var (row, entry) in m_Datas.Take(PARTY_BBS_MAXLINE).Index())
            SetContentString(row, entry.szID, entry.iLevel, ClassText(entry.eClass));
    }

    public void ResetContent()
    {
        m_iCurIndex = m_Datas.Count > 0 ? 0 : -1;
        foreach (var text in m_pText)
            text?.SetString("");
        for (var row = 0; row < PARTY_BBS_MAXLINE; row++)
            SetStringColor(row, LineColor.White);
    }

    public void SetContentString(int row, string name, int level, string job)
    {
        m_pText[row]?.SetString(name);
        m_pText[row + PARTY_BBS_MAXLINE]?.SetStringAsInt(level);
        m_pText[row + 2 * PARTY_BBS_MAXLINE]?.SetString(job);
    }

    public void SetStringColor(int row, uint color)
    {
        for (var slot = row; slot < PARTY_BBS_MAXSTRING; slot += PARTY_BBS_MAXLINE)
            m_pText[slot]?.SetColor(color);
    }

    /// <summary>Whether a control is a text of a row that has an announcement.</summary>
    public bool SelectedString(CQ7UIBase sender, out int row)
    {
        row = Array.IndexOf(m_pText, sender) % PARTY_BBS_MAXLINE;
        return row >= 0 && row < m_Datas.Count;
    }

    public void RequestWhisper() => Whisper(SelectedName);

    public void RequestParty() => Invite(SelectedName);

    public void RenderSelectContent()
    {
        if (m_bVisible && (uint)m_iCurIndex < PARTY_BBS_MAXLINE && m_pText[m_iCurIndex] is { } name)
            UiDraw.Frame(name.m_rcRegion with { right = (m_pText[m_iCurIndex + 2 * PARTY_BBS_MAXLINE] ?? name).m_rcRegion.right }, LineColor.Green);
    }

    private void LoadClassic()
    {
        var page = GetChildByID("personal");
        Q7_VERIFY_UI_COMPONENT(out m_pText_Page, COffline2622Window.Str(page, "string_page"));
        for (var n = 0; n < 3 * RowsWithTexts; n++)
            m_pText[n / RowsWithTexts * PARTY_BBS_MAXLINE + n % RowsWithTexts] = COffline2622Window.Str(page, $"text_{n:00}");
        foreach (var child in m_Children)
        {
            if (child.HasId("party") || child.HasId("btn_party"))
                child.SetVisible(false);
        }
    }

    private void ForgetClassic()
    {
        Array.Clear(m_pText);
        m_Datas.Clear();
        m_pText_Page = null;
        m_iCurPage = 0;
        m_iMaxPage = 0;
        m_iCurIndex = -1;
        m_fTime = _askedAt = double.NegativeInfinity;
    }

    private void SendClassic(PacketWriter request)
    {
        if (m_bProcessing)
            return;
        _askedAt = Utilities.TimeGet();
        _isUnwanted = false;
        CGameProcMain.Send(request);
    }

    private void MsgRecvClassic(Packet pkt)
    {
        _askedAt = double.NegativeInfinity;
        var sub = pkt.read_byte();
        if (pkt.read_byte() != Succeeded)
            return;
        if (sub is Register or ClassicPage)
            ShowForAnswer();
        if (sub is Register or Withdraw)
            PartyStringSet(sub);
        if (sub == Withdraw && !m_bVisible)
            return;

        m_Datas.Clear();
        for (var row = 0; row < PARTY_BBS_MAXLINE; row++)
        {
            var entry = new __InfoPartyBBS { szID = pkt.readString(pkt.read_ushort()), iLevel = pkt.read_byte(), eClass = (byte)pkt.read_short() };
            if (entry.szID.Length > 0)
                m_Datas.Add(entry);
        }
        m_iCurPage = pkt.read_short();
        m_iMaxPage = (pkt.read_short() + PARTY_BBS_MAXLINE - 1) / PARTY_BBS_MAXLINE;
        RefreshPage();
    }

    private void TakeClassicButton(CQ7UIBase button)
    {
        switch (button.m_szID.ToLowerInvariant())
        {
            case "btn_refresh":
                MsgSend_RefreshData(m_iCurPage);
                break;
            case "btn_page_up" when m_iCurPage > 0:
                MsgSend_RefreshData(m_iCurPage - 1);
                break;
            case "btn_page_down" when m_iCurPage + 1 < m_iMaxPage:
                MsgSend_RefreshData(m_iCurPage + 1);
                break;
            case "btn_exit":
                (m_iCurPage, m_fTime) = (0, double.NegativeInfinity);
                SetVisible(false);
                break;
            case "btn_add":
                CGameProcedure.MessageBoxPost(fmt.format_text_resource(IDS_PARTY_BBS_REGISTER), "", Q7UIDef.MB_YESNO, BEHAVIOR_PARTY_BBS_REGISTER);
                break;
            case "btn_delete":
                CGameProcedure.MessageBoxPost(fmt.format_text_resource(IDS_PARTY_BBS_REGISTER_CANCEL), "", Q7UIDef.MB_YESNO,
                    BEHAVIOR_PARTY_BBS_CANCEL);
                break;
            case "btn_whisper":
                RequestWhisper();
                break;
            case "btn_party":
                RequestParty();
                break;
        }
    }
}
