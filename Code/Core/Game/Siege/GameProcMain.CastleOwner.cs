namespace Velquor.Core;

// Who holds the castle, and how the clans fight for it.
public partial class CGameProcMain
{
    private const int FirstCastleZone = 300, LastCastleZone = 309;
    private const int SiegeInfoFromRight = 230, SiegeInfoTop = 56;
    private const float SecondsBetweenOwnerRequests = 10;

    /// <summary>The clan that holds the castle; below 1 for none.</summary>
    public int m_iCastleOwner25;

    /// <summary>The names of clans, as rankings, players in view and the server told them.</summary>
    public readonly Dictionary<int, string> m_ClanNames25 = [];

    /// <summary>The real time from which on the owner's name may be asked for again. In English: "owner's name, request".</summary>
    public float m_fSahipAdIstek25;

    public static bool InMirvane25() => s_pPlayer is { m_InfoExt.iZoneCur: >= FirstCastleZone and <= LastCastleZone };

    /// <summary>Opens the ranking of the siege, empty until the server answers.</summary>
    public void Rank25_SiegeRankOpen()
    {
        if (m_pUISiegeRank25 is not { } ranking)
            return;
        ranking.SetRows([], -1);
        ranking.Open25();
        MsgSend_Siege(SiegeCode.Ranking, SiegeCode.Clans);
    }

    /// <summary>Shows the state of the siege beside its ranking.</summary>
    public void SiegeSituation25()
    {
        UpdateSiegeInfo25();
        if (m_pUISiegeInfo25 is { m_bVisible: false } info)
            info.At(WindowSetUp.Screen.Width - info.GetWidth() - SiegeInfoFromRight, SiegeInfoTop).SetVisible(true);
        m_pUISiegeRank25?.SetRows([], -1);
        m_pUISiegeRank25?.Open25();
        MsgSend_Siege(SiegeCode.Ranking, SiegeCode.Clans);
    }

    public void UpdateSiegeInfo25()
    {
        if (m_pUISiegeInfo25 is not { } info)
            return;
        info.Set("str_info_3", Q7Lang.L("Castle owner: ", "Kale sahibi: ") + (m_iCastleOwner25 < 1 ? "-" : ClanName25(m_iCastleOwner25)));
        info.Set("str_info_1", Q7Lang.L("Siege time [--:--]", "Kuşatma süresi [--:--]"));
        info.Set("str_info_2", Q7Lang.L("Occupation time [--:--]", "İşgal süresi [--:--]"));
    }

    /// <summary>The name of a clan, "#" and its number while it is unknown. That of the castle's owner is asked for.</summary>
    public string ClanName25(int clan)
    {
        if (clan < 1)
            return "";
        if (clan == COffline2622Window.PlayerClanID() && COffline2622Window.PlayerClan() is { Length: > 0 } own)
            return own;
        foreach (var (_, player) in s_pOPMgr!.m_UPCs)
        {
            if (player.m_InfoBase.iKnightsID == clan && player.m_InfoExt.szKnights.Length > 0)
                return m_ClanNames25[clan] = player.m_InfoExt.szKnights;
        }
        if (m_ClanNames25.TryGetValue(clan, out var known))
            return known;
        if (clan == m_iCastleOwner25 && Utilities.RealTime() >= m_fSahipAdIstek25)
        {
            m_fSahipAdIstek25 = (float)Utilities.RealTime() + SecondsBetweenOwnerRequests;
            AskForOwner();
        }
        return FormattableString.Invariant($"#{clan}");
    }

    /// <summary>Takes the name of the clan that holds the castle. In English: "owner's name".</summary>
    public void SahipAdi25(string name)
    {
        if (m_iCastleOwner25 < 1 || name.Length == 0)
            return;
        m_ClanNames25[m_iCastleOwner25] = COffline2622Siege.OwnerName = name;
        UpdateSiegeInfo25();
    }

    /// <summary>True when the answer was the ranking or the castle's owner.</summary>
    public bool MsgRecv_Siege25(byte operation, byte type, Packet pkt)
    {
        if (operation == SiegeCode.Flag)
        {
            TakeOwner(pkt);
            return true;
        }
        if (operation != SiegeCode.Ranking || type != SiegeCode.Clans)
            return false;
        ReadSiegeRanking(pkt);
        return true;
    }

    private void TakeOwner(Packet pkt)
    {
        if (pkt.BytesLeft < sizeof(ushort))
            return;
        var owner = pkt.read_ushort();
        var version = pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0;
        m_iCastleOwner25 = owner; // Whose name may have to be asked for now
        COffline2622Siege.OnFlag25(owner, version);
        UpdateSiegeInfo25();
    }

    private void ReadSiegeRanking(Packet pkt)
    {
        var (rows, own) = (new List<SiegeRank>(), -1);
        for (int left = pkt.read_ushort(); left > 0 && pkt.BytesLeft >= sizeof(int); left--)
        {
            int clan = pkt.read_ushort();
            pkt.read_ushort();
            var name = pkt.readString(pkt.read_ushort());
            pkt.read_byte();
            int kills = pkt.read_ushort();
            pkt.read_byte();
            int rank = pkt.read_byte();
            if (clan > 0 && clan == COffline2622Window.PlayerClanID())
                own = rows.Count;
            m_ClanNames25[clan] = name;
            rows.Add(new(rank, name, kills));
        }
        m_pUISiegeRank25?.SetRows(rows, own);
        UpdateSiegeInfo25();
    }
}
