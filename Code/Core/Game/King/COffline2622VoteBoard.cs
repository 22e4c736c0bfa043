using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The nation's notables: its king, the best of the ladder and of the clans, its war heroes and battle kings.</summary>
public sealed class COffline2622VoteBoard : COffline2622Window
{
    private const byte SUB_RANK_BOARD = 13;
    private const uint TEXT_EMPTY = 15900, TEXT_KILLS = 15901;
    private const int MoveBar = 40, Ranked = 10, Honoured = 3, Gap = 4;

    public static COffline2622VoteBoard? s_pInstance;

    /// <summary>The clans whose crests were asked for.</summary>
    public static readonly HashSet<int> s_Requested = [];

    public Row m_King = new();
    public Row[] m_Ladder = NewRows(Ranked), m_Clans = NewRows(Ranked), m_Heroes = NewRows(Honoured), m_Battle = NewRows(Honoured);

    /// <summary>Shows the board that a battle event may carry. True when it did; else the packet is as before.</summary>
    public static bool Recv(Packet pkt)
    {
        var start = pkt.rpos;
        if (pkt.read_byte() == SUB_RANK_BOARD)
        {
            int count = pkt.read_byte();
            if (count == 0)
            {
                SystemMsg(OfflineUI.Text(TEXT_EMPTY));
                return true;
            }
            if (Board() is { } board)
            {
                board.Parse(pkt, count);
                board.Refresh();
                board.Open();
                return true;
            }
        }
        pkt.rpos = start;
        return false;
    }

    /// <summary>A clan's crest has come.</summary>
    public static void OnMarkReceived(int iClan)
    {
        s_Requested.Remove(iClan);
        if (s_pInstance is { m_bVisible: true } board)
            board.Refresh();
    }

    public static void RequestMark(int iClan)
    {
        if (s_Requested.Add(iClan))
            ClanMarks.Ask(iClan);
    }

    public static Row[] NewRows(int n) => [.. Enumerable.Range(0, n).Select(_ => new Row())];

    /// <summary>Reads a text behind its length of two bytes, without the blanks that pad it.</summary>
    public static string ReadStr2(Packet pkt) => pkt.readString(pkt.read_ushort()).TrimEnd(' ', '\0');

    /// <summary>Makes texts smaller that would run into the one at their right, at every depth.</summary>
    public static void FitBeforeNeighbour(CQ7UIBase pRoot)
    {
        var texts = pRoot.m_Children.OfType<CQ7UIString>().Where(text => text.m_szString.Length > 0).ToList();
        foreach (var text in texts.Where(text => (text.m_dwStyle & (UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNCENTER)) == 0))
        {
            var own = text.m_rcRegion;
            var room = texts.Select(other => other.m_rcRegion)
                .Where(other => other.left > own.left && other.left < own.right && other.top < own.bottom && other.bottom > own.top)
                .Select(other => other.left - own.left - Gap).DefaultIfEmpty().Min();
            if (room > 0)
                OfflineUI.Fit(text, room);
        }
        foreach (var child in pRoot.m_Children)
        {
            if (child is not CQ7UIString)
                FitBeforeNeighbour(child);
        }
    }

    public void Parse(Packet pkt, int count)
    {
        m_King = new();
        m_Ladder = NewRows(Ranked);
        m_Clans = NewRows(Ranked);
        m_Heroes = NewRows(Honoured);
        m_Battle = NewRows(Honoured);
        for (; count > 0 && pkt.BytesLeft >= sizeof(short); count--)
        {
            int code = pkt.read_short();
            var name = ReadStr2(pkt);
            pkt.read_short();
            var clan = pkt.read_short();
            var version = pkt.read_short();
            var clanName = ReadStr2(pkt);
            var kills = pkt.read_short();
            if (RowOf(code) is not { } row)
                continue;
            row.Name = name;
            row.Clan = clanName;
            row.ClanID = clan;
            row.Version = version;
            row.Work = kills != 0 && m_Battle.Contains(row) ? COffline2622Merchant.Printf(TEXT_KILLS, kills) : "";
        }
    }

    public void Refresh()
    {
        var isDorvask = PlayerIsDorvask();
        ShowAll(isDorvask, "str_dorv", "dorvask");
        ShowAll(!isDorvask, "str_vant", "vant");
        SetRow("King_ID", "King_clan", "King_mark", null, m_King);
        ShowRows("LadderRanking", m_Ladder, withWork: false);
        ShowRows("ClanRanking", m_Clans, withWork: false);
        ShowRows("WarHero", m_Heroes, withWork: true);
        ShowRows("BattleKing", m_Battle, withWork: true);
    }

    public void SetRow(string szID, string szClan, string szMark, string? szWork, Row r)
    {
        SetStr(szID, r.Name);
        SetStr(szClan, r.Clan);
        if (szWork != null)
            SetStr(szWork, r.Work);
        SetMark(szMark, r.ClanID, r.Version);
    }

    /// <summary>Shows a text, or hides its control when it is empty.</summary>
    public void SetStr(string szID, string sz)
    {
        if (sz.Length > 0)
            Text(szID, sz);
        Show(szID, sz.Length > 0);
    }

    /// <summary>Shows a clan's crest. One that is not here yet is asked for.</summary>
    public void SetMark(string szID, int iClan, int iVersion)
    {
        if (Find<CQ7UIImage>(szID) is not { } image)
            return;
        var hasCrest = iClan > 0 && iVersion > 0;
        var isHere = hasCrest && CGameProcedure.s_pProcMain?.m_OfflineMarkVersions.GetValueOrDefault(iClan) == iVersion;
        if (isHere)
        {
            image.SetTex(CGameProcMain.OfflineMarkTexName(iClan));
            image.SetUVRect(0, 0, 1, 1);
        }
        image.SetVisible(isHere);
        if (hasCrest && !isHere)
            RequestMark(iClan);
    }

    private static COffline2622VoteBoard? Board()
    {
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        var board = new COffline2622VoteBoard();
        if (!board.Create(@"ui\re_voteboard.uif", MoveBar))
            return null;
        board.FitStrings();
        FitBeforeNeighbour(board);
        return s_pInstance = board;
    }

    private void ShowRows(string kind, Row[] rows, bool withWork)
    {
        for (var i = 0; i < rows.Length; i++)
            SetRow($"{kind}_id_{i}", $"{kind}_clan_{i}", $"{kind}_mark_{i}", withWork ? $"{kind}_work_{i}" : null, rows[i]);
    }

    // The last three digits of a code say the place; their last one the row, where 0 stands for the tenth.
    private Row? RowOf(int code)
    {
        var place = (code % 10 + Ranked - 1) % Ranked;
        return (code % 1000) switch
        {
            _ when code < 0 => null,
            0 => m_King,
            >= 1 and <= 33 => m_Heroes[Math.Min(place, Honoured - 1)],
            >= 34 and <= 110 => m_Ladder[place],
            >= 111 and <= 210 => m_Clans[place],
            >= 301 and <= 333 => m_Battle[Math.Min(place, Honoured - 1)],
            _ => null,
        };
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_Requested.Clear();
    }

    public sealed class Row
    {
        public string Name = "", Clan = "";

        /// <summary>What a battle king has done.</summary>
        public string Work = "";

        /// <summary>Whose crest it shows, and which version of it.</summary>
        public int ClanID, Version;
    }
}
