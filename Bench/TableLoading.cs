/*
 * Writes 50,000 rows to bytes once, then divides the shortest of 60 loads by the shortest of 60
 * plain walks over the same bytes. Both sides read identical cells, so the ratio shows what
 * building the rows adds.
 */
namespace Velquor.Bench;

/// <summary>Loads an item table of 50,000 rows, beside a walk over its cells that builds nothing.</summary>
internal sealed class TableLoading() : Measurement("loading a table: times the walk over its cells", limit: 3)
{
    private const int Rows = 50_000;
    private long _sum;

    public override double Run()
    {
        // Identifiers are distinct, 1,000 to 50,000,000; every third row has a remark, the others
        // an empty one.
        var bytes = TableWriter.Write(Enumerable.Range(1, Rows).Select(i => new __TABLE_ITEM_BASIC
        {
            dwID = (uint)i * 1000,
            szName = $"Sword of the {i}th Guard",
            szRemark = i % 3 == 0 ? $"Kılıç ustası {i} için dövülmüş." : "",
            siDamage = (short)(i % 300),
            iPrice = i * 7,
        }));
        var table = new CQ7TableBase<__TABLE_ITEM_BASIC>();
        using var reader = new FileReader();
        var loading = ShortestOf(60, () =>
        {
            reader.OpenMemory(bytes, "");
            table.Load(reader);
        });
        return loading / ShortestOf(60, () => _sum += TableWalk.Sum(new TableReader(bytes)));
    }
}
