using static Velquor.Core.OfflineRawTable;

namespace Velquor.Core;

// What there is to say, by prototype.
public static partial class COffline2622NpcShout
{
    private const int ShortestPeriod = 5, Bands = 6;
    private const int ProtoColumn = 1, WeightColumn = 2, PeriodColumn = 3, TextColumn = 5;

    private static Dictionary<int, Shout>? s_ByProto;
    private static Dictionary<int, Talk>? s_Talk;
    private static int s_tableChanges;

    /// <summary>The shouts, read when they are first needed.</summary>
    public static Dictionary<int, Shout> Load()
    {
        ForgetOtherPackage();
        return s_ByProto ??= ReadShouts(RowsOf("NPC_Shout"));
    }

    /// <summary>What monsters say of their health, read when it is first needed.</summary>
    public static Dictionary<int, Talk> LoadTalk()
    {
        ForgetOtherPackage();
        return s_Talk ??= ReadTalk(RowsOf("montalk"));
    }

    internal static Dictionary<int, Shout> ReadShouts(IEnumerable<object[]> rows)
    {
        var shouts = new Dictionary<int, Shout>();
        foreach (var row in rows)
        {
            var (proto, text) = ((int)Long(row, ProtoColumn), TextOf(row, TextColumn));
            if (proto < 1 || text.Length == 0)
                continue;
            if (!shouts.TryGetValue(proto, out var shout))
                shouts[proto] = shout = new Shout(Math.Max(ShortestPeriod, (int)Long(row, PeriodColumn)));
            shout.Add(new Line(Math.Max(1, (int)Long(row, WeightColumn)), text));
        }
        return shouts;
    }

    private static Dictionary<int, Talk> ReadTalk(IEnumerable<object[]> rows)
    {
        var talks = new Dictionary<int, Talk>();
        foreach (var row in rows.Where(row => Long(row, 0) > 0))
        {
            var talk = talks[(int)Long(row, 0)] = new Talk(new string[Bands], new int[Bands]);
            for (var band = 0; band < Bands; band++)
                (talk.Text[band], talk.Chance[band]) = (TextOf(row, 1 + 2 * band), (int)Long(row, 2 + 2 * band));
        }
        return talks;
    }

    // Each language has its own package of tables.
    private static void ForgetOtherPackage()
    {
        if (s_tableChanges != TablePackage.Changes)
        {
            s_tableChanges = TablePackage.Changes;
            s_ByProto = null;
            s_Talk = null;
        }
    }

    private static IReadOnlyList<object[]> RowsOf(string table) =>
        (OfflineRawTable.Load($@"Data\{table}_us.tbl") ?? OfflineRawTable.Load($@"Data\{table}.tbl"))?.Rows ?? [];

    private static string TextOf(object[] row, int column) => Str(row, column) is not "-" and var text ? text : "";

    public readonly record struct Line(int Weight, string Text);

    /// <summary>For each band of health a line, empty for none, and its chance in percent.</summary>
    public sealed record Talk(string[] Text, int[] Chance);

    /// <summary>The lines of a prototype, one of which it says every so many seconds.</summary>
    public sealed class Shout(int period)
    {
        public int Period => period;

        public List<Line> Lines { get; } = [];

        /// <summary>The sum of the weights.</summary>
        public int Total { get; private set; }

        public void Add(Line line)
        {
            Lines.Add(line);
            Total = (int)Math.Min(int.MaxValue, (long)Total + line.Weight);
        }

        /// <summary>The line that a lot from 0 to below <see cref="Total"/> falls on.</summary>
        public string LineAt(int lot)
        {
            var at = 0;
            for (; lot >= Lines[at].Weight; at++)
                lot -= Lines[at].Weight;
            return Lines[at].Text;
        }
    }
}
