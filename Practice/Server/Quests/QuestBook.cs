/*
 * Joins four tables into one Quest per quest number, for Quests to hold. Rows of "Quest_Helper"
 * sharing an iEventDataIndex become its steps, and their dwExchangeIndex leads to what is needed,
 * given and offered. Hunts are found by the quest number itself.
 */
namespace Velquor.Practice.Server;

/// <summary>Reads the quests from the tables that the client has too, and their order from "quests.json".</summary>
internal static class QuestBook
{
    /// <summary>
    /// QuestProgress sizes its kill counts by this and Quests indexes them by hunt, so no quest may
    /// have more hunts.
    /// </summary>
    public const int HuntGroups = 4;

    private const int GroupSize = 9, GoodsInRow = 5;

    public static Dictionary<ushort, Quest> Read(string folder)
    {
        var order = JsonFile.Read<Dictionary<ushort, ushort>>(Path.Combine(folder, "quests.json"));
        var hunts = ById("Quest_Monster_Exchange");
        var exchanges = ById("Item_Exchange");
        var options = ById("Item_Exchange_exp");
        return Rows("Quest_Helper").GroupBy(row => (ushort)row["iEventDataIndex"]).ToDictionary(rows => rows.Key, rows =>
        {
            // One exchange serves the whole quest: steps with 0, 0 and 70 use 70.
            var exchange = rows.Max(row => row["dwExchangeIndex"]);
            return new Quest(rows.Key, order.GetValueOrDefault(rows.Key), [.. rows.Select(StepOf)], [.. hunts[rows.Key].SelectMany(HuntsOf)],
                GoodsOf(exchanges[exchange], "dwOrigin", "iOriginCnt"), GoodsOf(exchanges[exchange], "dwGive", "iGiveCnt"),
                GoodsOf(options[exchange], "iItem", "dwCnt"));
        });

        IEnumerable<TableFile.Row> Rows(string table) => TableFile.Read(Path.Combine(folder, table + ".csv"));

        // A lookup allows several rows per id and yields none for an unknown one, so quests
        // without hunts need no check.
        ILookup<int, TableFile.Row> ById(string table) => Rows(table).ToLookup(row => row["dwID"]);
    }

    private static Quest.Step StepOf(TableFile.Row row) =>
        new((uint)row["dwID"], (QuestStage)row["byEventStatus"], row["iNpcID"], row["byLevel"], row["byNation"], row["byClass"], row["dwTalkIndex"]);

    /// <summary>
    /// Eight monsters, then the kills needed: 18 numbers make two hunts.
    /// </summary>
    private static IEnumerable<Quest.Hunt> HuntsOf(TableFile.Row row) =>
        row.List("aiData").Chunk(GroupSize).Select(group => new Quest.Hunt(group[..^1], group[^1]));

    /// <summary>
    /// Columns end in 0 to 4; item 0 is skipped, and a count below 1 becomes 1.
    /// </summary>
    private static Quest.Goods[] GoodsOf(IEnumerable<TableFile.Row> rows, string item, string count) =>
    [
        .. from row in rows
           from i in Enumerable.Range(0, GoodsInRow)
           where row[item + i] != 0
           select new Quest.Goods((uint)row[item + i], Math.Max(1, row[count + i])),
    ];
}
