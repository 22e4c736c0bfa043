namespace Velquor.Bench;

/// <summary>Finds the rows and the name of items by their number, as every window with items does.</summary>
internal sealed class ItemLookUps() : Measurement("item look-ups by number: bytes allocated for each round of 200 items", limit: 0)
{
    private int _found;

    public override double Run()
    {
        CoreStart.InstallTables();
        var items = Enumerable.Range(0, 200).Select(i => CGameBase.s_pTbl_Items_Basic.GetIndexedData(i * 200)!.dwID + (uint)i % 20).ToArray();
        var allocated = AllocatedBy(() =>
        {
            foreach (var item in items)
            {
                var basic = CGameBase.s_pTbl_Items_Basic.Find(item / 1000 * 1000);
                if (CGameBase.FindItemExt25(basic, item) != null && ContentText.ItemName(item).Length > 0)
                    _found++;
            }
        });
        CoreStart.RemoveTables();
        return allocated;
    }
}
