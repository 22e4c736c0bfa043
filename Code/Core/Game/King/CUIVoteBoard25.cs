/*
 * Fills a board with a nation's king, ten ranked clans and ten ranked players. Load empties the
 * places once the layout is there. Show empties them again, picks the nation's heading, sorts the
 * entries into places by their code, counts them and then opens the board.
 */
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>The board of the nation's notables, where the content lacks the later one.</summary>
public sealed class CUIVoteBoard25 : CUIClanSub25
{
    /// <summary>
    /// A code is the first of its range plus the place: 1101 to 1110 are players 0 to 9, and 1201
    /// to 1210 clans 0 to 9.
    /// </summary>
    private const int Places = 10, KingCode = 1000, FirstUser = 1101, FirstClan = 1201;
    private const string Nobody = "-";

    /// <summary>Whether a king shows, and how many rows of clans and of players do.</summary>
    public int m_iKing, m_iClans, m_iUsers;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Clear();
        return true;
    }

    /// <summary>
    /// Touches only the texts; the three counts are set back by Show.
    /// </summary>
    public void Clear()
    {
        SetNotable("King_ID", "King_clan", Nobody, "");
        for (var i = 0; i < Places; i++)
        {
            SetNotable(Invariant($"ClanRanking_id_{i}"), Invariant($"ClanRanking_clan_{i}"), Nobody, "");
            SetNotable(Invariant($"LadderRanking_id_{i}"), Invariant($"LadderRanking_clan_{i}"), Nobody, "");
        }
        foreach (var group in (string[])["BattleKing_base", "WarHero_base"])
        {
            // A layout without the group gives an empty list, and the loop does nothing.
            foreach (var child in F(group)?.m_Children ?? [])
            {
                // The part of the id tells the kind: names get the dash, clans and work become
                // empty, and other children keep their text.
                if (child.m_szID.Contains("_id_", StringComparison.Ordinal))
                    Set(child, Nobody);
                else if (child.m_szID.Contains("_clan_", StringComparison.Ordinal) || child.m_szID.Contains("_work_", StringComparison.Ordinal))
                    Set(child, "");
            }
        }
    }

    /// <param name="nation">Whose notables they are.</param>
    /// <param name="entries">The code of each one's place, his name and his clan.</param>
    public void Show(int nation, IReadOnlyList<VoteEntry> entries)
    {
        // Needed first, because the entries need not fill each place, and names from the last
        // nation would stay in the gaps.
        Clear();
        F("str_dorv")?.SetVisible(nation == GameDef.NATION_DORVASK);
        F("str_vant")?.SetVisible(nation != GameDef.NATION_DORVASK);
        m_iKing = 0;
        m_iClans = 0;
        m_iUsers = 0;
        foreach (var (kind, name, clan) in entries)
        {
            switch (kind)
            {
                case KingCode:
                    SetNotable("King_ID", "King_clan", name, clan);
                    m_iKing = 1;
                    break;
                // Code 1203 goes to the row with the ending 2. Codes outside the ranges are passed
                // over without a message.
                case >= FirstClan and < FirstClan + Places:
                    SetNotable(Invariant($"ClanRanking_id_{kind - FirstClan}"), Invariant($"ClanRanking_clan_{kind - FirstClan}"), name, clan);
                    m_iClans++;
                    break;
                case >= FirstUser and < FirstUser + Places:
                    SetNotable(Invariant($"LadderRanking_id_{kind - FirstUser}"), Invariant($"LadderRanking_clan_{kind - FirstUser}"), name, clan);
                    m_iUsers++;
                    break;
            }
        }
        Open25();
    }

    private void SetNotable(string nameId, string clanId, string name, string clan)
    {
        Set(nameId, name);
        Set(clanId, clan);
    }
}
