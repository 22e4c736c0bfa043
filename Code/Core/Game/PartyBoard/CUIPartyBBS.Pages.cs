namespace Velquor.Core;

// The newer board's messages, and the page of the server that it holds.
public sealed partial class CUIPartyBBS
{
    public const int SERVER_PAGE25 = 22;

    private const byte NewerBoard = 0, ListPage = 11, PartyKind = 3;

    public readonly List<Entry25> m_List25 = [];

    private int m_iPage25, m_iPages25 = 1;
    private bool m_bWantSecondHalf25;

    // The filters; 0 lets all pass.
    private byte m_byType25, m_byZone25, m_byLevel25;

    /// <summary>An announcement.</summary>
    public readonly record struct Entry25(string Name, string Note, int Class, int Level, int Zone, int Members, bool Party);

    /// <summary>The number (sayı) of announcements.</summary>
    public int MobilSayi25 => m_List25.Count;

    /// <summary>The server's page (sayfa).</summary>
    public int MobilSayfa25 => m_iPage25;

    /// <summary>The number of the server's pages.</summary>
    public int MobilSayfaSayisi25 => m_iPages25;

    public void Open25()
    {
        if (!m_b25)
            return;
        if (CUIMobilIlan25.MobilPano25)
        {
            CUIMobilIlan25.Open25();
            return;
        }
        Select(-1);
        SetVisible(true);
        RefreshList25(0);
    }

    /// <summary>Sends a request with the present filters. Only a registration carries its note.</summary>
    public void Send25(byte sub, int page, string? note = null)
    {
        _isUnwanted = false;
        var request = PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(NewerBoard).U8(sub);
        if (sub == Register)
            request.Text8(note);
        CGameProcMain.Send(request.I16((short)page).U8(m_byType25).U8(m_byZone25).U8(m_byLevel25));
    }

    public void MsgSend_Register25() => Send25(Register, m_iPage25, Q7Lang.L("Looking for a party", "Parti arıyorum"));

    public void MsgSend_RegisterCancel25() => Send25(Withdraw, m_iPage25);

    public void RefreshList25(int page) => Send25(ListPage, Math.Max(0, page));

    public void MsgRecv25(Packet pkt)
    {
        var board = pkt.read_byte();
        var sub = pkt.read_byte();
        var result = pkt.read_byte();
        if (board != NewerBoard || result != Succeeded)
            return;
        if (sub is Register or Withdraw)
        {
            CGameBase.s_pPlayer?.m_bRecruitParty = sub == Register;
            COffline2622Window.SystemMsg(sub == Register
                ? Q7Lang.L("You are on the party board now.", "Artık parti panosundasın.")
                : Q7Lang.L("You are not on the party board any more.", "Artık parti panosunda değilsin."));
            if (sub == Withdraw && m_bVisible)
                RefreshList25(m_iPage25);
        }
        else if (sub == ListPage)
            TakePage(pkt);
    }

    /// <summary>A row (satır) for the panel of small screens; false when there is none.</summary>
    public bool MobilSatir25(int i, out string name, out string note, out int level, out int members, out bool party)
    {
        var isThere = (uint)i < m_List25.Count;
        (name, note, _, level, _, members, party) = isThere ? m_List25[i] : new Entry25 { Name = "", Note = "" };
        return isThere;
    }

    /// <summary>A signature (imza) of the data, by which that panel knows when to draw anew.</summary>
    public string MobilImza25() =>
        $"{m_iPage25}/{m_iPages25}/{m_List25.Count}/" + (m_List25 is [var first, ..] ? $"{first.Name}|{m_List25[^1].Name}|{first.Members}" : "");

    /// <summary>Asks (iste) for a page.</summary>
    public void MobilIste25(int page)
    {
        if (m_b25)
            RefreshList25(page);
    }

    /// <summary>Sets the filters (süzgeç) of kind and zone.</summary>
    public void MobilSuzgec25(byte kind, byte zone) => (m_byType25, m_byZone25) = (kind, zone);

    private static Entry25 ReadEntry(Packet pkt)
    {
        pkt.read_ushort();
        var name = pkt.readString(pkt.read_ushort());
        var job = pkt.read_ushort();
        pkt.read_ushort();
        var level = pkt.read_short();
        var (isParty, note) = (pkt.read_byte() == PartyKind, pkt.readString(pkt.read_byte()));
        return new Entry25(name, note, job, level, Zone: pkt.read_byte(), Members: pkt.read_byte(), isParty);
    }

    private void TakePage(Packet pkt)
    {
        const int emptyEntryBytes = 12;
        m_iPage25 = pkt.read_ushort();
        var count = pkt.read_ushort();
        m_List25.Clear();
        while (m_List25.Count < count && ReadEntry(pkt) is var entry && pkt.rpos <= pkt.size)
            m_List25.Add(entry);
        pkt.rpos += Math.Max(0, SERVER_PAGE25 - count) * emptyEntryBytes + sizeof(ushort);
        m_iPages25 = Math.Max(1, pkt.read_int());

        m_iSub25 = m_bWantSecondHalf25 && m_List25.Count > ROWS25 ? 1 : 0;
        m_bWantSecondHalf25 = false;
        ShowForAnswer();
        Select(-1);
    }
}
