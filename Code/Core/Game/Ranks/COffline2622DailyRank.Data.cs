/*
 * Fills the two stores that the window draws from: the categories out of a table, and the server's
 * answers by category type. Recv has Read take a message apart and gives the result to Feed25,
 * which stores it and redraws the window if that category is showing. ParseFont separates a
 * category's condition text from its colour.
 */
using System.Globalization;

namespace Velquor.Core;

// The categories of the table, and the answers of the server.
public sealed partial class COffline2622DailyRank
{
    private const int ColorDigits = 6;

    public sealed class Category
    {
        /// <summary>
        /// The key into m_Answers, and the byte that a request for this list carries.
        /// </summary>
        public int Type;
        public string Title = "", Info0 = "", Info1 = "", Cond = "";
        public uint CondColor = 0xFF5CD1E5;
    }

    public sealed class Answer
    {
        /// <summary>
        /// 0 means that the player has no rank.
        /// </summary>
        public uint Rank;
        public int Change;
        public List<string> Names = [];
        /// <summary>
        /// The time of arrival in seconds, from which Select tells the answer's age.
        /// </summary>
        public float Time;
    }

    public void LoadCategories()
    {
        m_Cats.Clear();
        // The second table is tried only when the first gives null. With neither, the loop has
        // nothing to run over and the fallback below fills the list.
        foreach (var row in (OfflineRawTable.Load(@"Data\DailyRank_us.tbl") ?? OfflineRawTable.Load(@"Data\DailyRank.tbl"))?.Rows ?? [])
        {
            var category = new Category { Type = (int)OfflineRawTable.Long(row, 0), Title = OfflineRawTable.Str(row, 1) };
            (category.Info0, category.Info1) = (OfflineRawTable.Str(row, 2), OfflineRawTable.Str(row, 3));
            ParseFont(OfflineRawTable.Str(row, 4), category);
            m_Cats.Add(category);
        }
        if (m_Cats.Count > 0)
            return;
        foreach (var type in (int[])[0, 1, 2, 4, 5, 6, 8])
            m_Cats.Add(new Category { Type = type, Title = $"Rank {type}" });
    }

    /// <summary>Takes the condition line, and its colour from a font tag around it.</summary>
    public static void ParseFont(string? text, Category category)
    {
        text ??= "";
        var hash = text.IndexOf('#');
        // At least six characters must follow the '#'. A '#' at 3 in a text of 10 just passes, as
        // 10 - 3 is 7.
        if (text.StartsWith("<font", StringComparison.OrdinalIgnoreCase) && hash > 0 && text.Length - hash > ColorDigits)
        {
            // The digits FF8000 become 0xFFFF8000, fully opaque. Unreadable digits leave the
            // default colour, but the tag is still removed.
            if (uint.TryParse(text.AsSpan(hash + 1, ColorDigits), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color))
                category.CondColor = 0xFF000000 | color;
            // Without a closing tag, end is -1 and everything after the '>' is kept.
            var (start, end) = (text.IndexOf('>') + 1, text.LastIndexOf("</font>", StringComparison.OrdinalIgnoreCase));
            if (start > 0)
                text = end >= start ? text[start..end] : text[start..];
        }
        category.Cond = text.Trim();
    }

    public static void Recv(Packet pkt)
    {
        if (Read(pkt) is var (type, answer))
            Feed25(type, (int)answer.Rank, answer.Change, answer.Names);
    }

    public static void Feed25(int type, int iMyRank, int iChange, IEnumerable<string> names)
    {
        // Answers are stored in the window, so one that comes while there is none is dropped.
        if (s_pInstance is not { } window)
            return;
        window.m_Answers[type] = new Answer
        {
            Rank = (uint)Math.Max(0, iMyRank), Change = iChange, Names = [.. names.Select(Trimmed)], Time = (float)Utilities.RealTime(),
        };
        if (window.ShownType == type)
            window.Refresh();
    }

    public static string ReadSStr(Packet pkt) => Trimmed(pkt.readString(pkt.read_byte()));

    /// <summary>An answer with its names as they came; null when the message is no list.</summary>
    internal static (int Type, Answer Answer)? Read(Packet pkt)
    {
        if (pkt.read_byte() != DailyRank.DailyRankList)
            return null;
        var type = pkt.read_byte();
        // The message of this type has no change in it; reading one would eat into the names that
        // follow.
        var answer = new Answer { Rank = pkt.read_uint(), Change = type == TYPE_TORVEK ? 0 : pkt.read_int() };
        answer.Names = pkt.ReadRows(pkt.read_ushort(), 1, row => row.readString(row.read_byte()));
        return (type, answer);
    }

    private static string Trimmed(string name) => name.TrimEnd(' ', '\0');
}
