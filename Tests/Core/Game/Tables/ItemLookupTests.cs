/*
 * Checks how an item number leads to a template row and an extension row, and what is worked out
 * from the two: name, icon, model file, durability and prices. The last three digits of a number
 * choose the extension, and the rest, with zeros in their place, is the template's id. Basic and
 * Ext do these two steps for the tests, with the template's byExtIndex telling which Item_Ext
 * table is searched. All tests read the same few rows, so a changed value there can move results
 * in several of them.
 */
namespace Velquor.Tests.Core;

public sealed class ItemLookupTests : IDisposable
{
    private const uint Sword = 120010000, Plate = 201010000, Potion = 389010000;

    /// <summary>
    /// The sword has no byExtIndex and so uses Item_Ext_0, the plate uses 1 and the potion 2. Item
    /// 390000000 points at table 45, for which no rows are given. In Item_Ext_0 the rows with a
    /// dwBaseID belong to that item alone, and those without one are shared.
    /// </summary>
    private readonly GameTables _game = new GameTables()
        .Add("Item_Org",
            new __TABLE_ITEM_BASIC { dwID = Sword, szName = "Sword", byAttachPoint = 3, dwIDResrc = 120010001, dwIDIcon = 120010001, iPrice = 100, siMaxDurability = 50 },
            new __TABLE_ITEM_BASIC { dwID = Plate, byExtIndex = 1, byAttachPoint = 5, dwIDResrc = 123456789, dwIDIcon = 7, iPrice = int.MaxValue },
            new __TABLE_ITEM_BASIC { dwID = Potion, byExtIndex = 2, byAttachPoint = 15, byContable = 1, iPrice = 100, iSaleType = 1 },
            new __TABLE_ITEM_BASIC { dwID = 390000000, byExtIndex = 45 },
            new __TABLE_ITEM_BASIC { dwID = CGameBase.UNKNOWN_ITEM_TEMPLATE25, szName = "?", iPrice = 5, byExtIndex = 2 })
        .Add("Item_Ext_0",
            new __TABLE_ITEM_EXT { dwID = 0, siPriceMultiply = 1, siMaxDurability = 5 },
            new __TABLE_ITEM_EXT { dwID = 7, dwBaseID = Plate },
            new __TABLE_ITEM_EXT { dwID = 8, dwBaseID = Sword, szHeader = "first" },
            new __TABLE_ITEM_EXT { dwID = 1008, dwBaseID = Sword, szHeader = "second" },
            new __TABLE_ITEM_EXT { dwID = 1009, siPriceMultiply = 3, dwIDIcon = 110000012 })
        .Add("Item_Ext_1", new __TABLE_ITEM_EXT { dwID = 0, siPriceMultiply = 3 })
        .Add("Item_Ext_2", new __TABLE_ITEM_EXT { dwID = 0, siPriceMultiply = 3 })
        .Start();

    public void Dispose()
    {
        _game.Dispose();
        CGameProcedure.s_pProcMain = null;
    }

    /// <summary>
    /// Integer division drops the last three digits: 120010009 / 1000 * 1000 is 120010000.
    /// </summary>
    private static __TABLE_ITEM_BASIC Basic(uint item) => CGameBase.s_pTbl_Items_Basic.Find(item / 1000 * 1000)!;

    private static __TABLE_ITEM_EXT? Ext(uint item) => CGameBase.FindItemExt25(Basic(item), item);

    [Fact]
    public void An_item_number_gives_its_name_icon_and_durability()
    {
        var item = CGameBase.OfflineItemSpec(Sword + 9, 2)!;
        // The icon comes from extension row 1009, whose 110000012 is split into 11, 0000, 01 and 2
        // and wins over the template's own icon. That row sets no durability, so the 50 is the
        // template's.
        Assert.Equal(@"UI\ItemIcon_11_0000_01_2.dxt", item.szIconFN);
        Assert.Equal((Sword + 9, 2, 50), (item.GetItemID(), item.iCount, item.iDurability));
        Assert.Equal("Sword (+9)", ContentText.ItemName(item.GetItemID()));
        Assert.Null(CGameBase.OfflineItemSpec(0, 1));
        Assert.Null(CGameBase.OfflineItemSpec(999000000, 1));
        // This template exists, but without an extension row there is still no item.
        Assert.Null(CGameBase.OfflineItemSpec(390000000, 1));
    }

    [Fact]
    public void The_own_extension_row_comes_before_shared_ones_and_a_copy_of_the_plain_one()
    {
        // Rows 8 and 1008 both belong to the sword and both end in 008, and the first one wins.
        Assert.Equal("first", Ext(Sword + 8)!.szHeader);
        // No row has the id 9, so the shared row 1009 is found by its last three digits.
        Assert.Equal(1009u, Ext(Sword + 9)!.dwID);
        Assert.Equal(0u, Ext(Sword)!.dwID);

        var copy = Ext(Sword + 7)!; // row 7 belongs to the plate
        // The copy takes the wanted number as its id, and its durability of 5 shows that it was
        // made from row 0.
        Assert.Equal((7u, 5), (copy.dwID, copy.siMaxDurability));
        // The copy is made once and kept, but outside the table, which still has its five rows.
        Assert.Same(copy, Ext(Sword + 7));
        Assert.Equal(5, CGameBase.s_pTbl_Items_Exts[0].GetSize());
    }

    [Fact]
    public void Looking_up_an_item_by_number_allocates_nothing()
    {
        uint[] items = [Sword, Sword + 7, Sword + 8, Sword + 9, Potion];
        // The first round makes the copy for Sword + 7 and does other one-time work, so that only
        // repeated lookups are measured.
        Look();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Look();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Look()
        {
            foreach (var item in items)
                Ext(item);
        }
    }

    /// <summary>
    /// A race is added to the second group of the resource number: 123456789 gives 3456, and race
    /// 12 makes it 3468. Race 255 leaves the number as it is. Attach point 3 gives a plug and 5 a
    /// part, and the index that does not apply is -1. The potion has only an icon, so its file name
    /// is empty.
    /// </summary>
    [Theory]
    [InlineData(Sword, 255, GameDef.ITEM_TYPE_PLUG, @"Item\12_0010_00_1.q7cplug", -1, 0)]
    [InlineData(Plate, 12, GameDef.ITEM_TYPE_PART, @"Item\12_3468_78_9.q7cpart", 0, -1)]
    [InlineData(Plate, 255, GameDef.ITEM_TYPE_PART, @"Item\12_3456_78_9.q7cpart", 0, -1)]
    [InlineData(Potion, 1, GameDef.ITEM_TYPE_ICONONLY, "", -1, -1)]
    public void A_model_is_named_after_its_resource_and_race(uint item, byte race, int kind, string file, int part, int plug)
    {
        var found = CGameBase.MakeResrcFileNameForUPC(Basic(item), Ext(item), out var model, out _, out var partAt, out var plugAt, race);
        Assert.Equal((kind, file, part, plug), (found, model, partAt, plugAt));
    }

    [Fact]
    public void A_model_made_for_the_zone_of_the_item_is_taken_when_it_exists()
    {
        // Only the model with the prefix 05 exists. Item 120050000 asks for that one, while
        // 120060000 asks for 06 and keeps the plain name.
        FileIO.ExistsSource = path => path == @"Item\05_12_0010_00_1.q7cplug";
        var model = @"Item\12_0010_00_1.q7cplug";
        CGameBase.ModelPrefix25(new() { dwID = 120050000 }, ref model);
        Assert.Equal(@"Item\05_12_0010_00_1.q7cplug", model);
        model = @"Item\12_0010_00_1.q7cplug";
        CGameBase.ModelPrefix25(new() { dwID = 120060000 }, ref model);
        Assert.Equal(@"Item\12_0010_00_1.q7cplug", model);
    }

    [Fact]
    public void An_unknown_item_gets_a_row_that_says_so()
    {
        // Number 0 means no item, so it gets no substitute row.
        Assert.Null(CGameBase.UnknownItem25(0));
        Assert.Same(Basic(Sword), CGameBase.UnknownItem25(Sword));
        var row = CGameBase.UnknownItem25(555000000)!;
        // The row is made from the UNKNOWN_ITEM_TEMPLATE25 row, but with the number in its name
        // and a price of 0 instead of the template's 5.
        Assert.Equal(("Unknown item (555000000)", 0), (row.szName, row.iPrice));
        Assert.Same(row, CGameBase.UnknownItem25(555000000));
        // Once the row has been made, the number gives an item like a known one, whereas
        // 999000000, for which none was made, gives null.
        Assert.NotNull(CGameBase.OfflineItemSpec(555000000, 1));
    }

    [Fact]
    public void Prices_follow_multiplier_sale_type_premium_and_tariff_and_never_wrap()
    {
        var sword = CGameBase.OfflineItemSpec(Sword + 9, 1)!;
        // The price is 100 times the 3 of row 1009. Selling gives a sixth of it, 50, and a
        // quarter, 75, with premium.
        Assert.Equal((300, 50, 75), (sword.GetBuyPrice(), sword.GetSellPrice(false), sword.GetSellPrice(true)));
        var potion = CGameBase.OfflineItemSpec(Potion, 1)!;
        // With iSaleType 1 the full price of 100 * 3 is paid back.
        Assert.Equal((300, true), (potion.GetSellPrice(false), potion.IsStackable()));
        var plate = CGameBase.OfflineItemSpec(Plate, 1)!;
        // Buying is capped at int.MaxValue. The selling price is a sixth of the uncapped product,
        // and int.MaxValue * 3 / 6 is int.MaxValue / 2. Capping before the division would give far
        // less.
        Assert.Equal((int.MaxValue, int.MaxValue / 2), (plate.GetBuyPrice(), plate.GetSellPrice(false)));
        // Even an item without a price sells for 1.
        Assert.Equal(1, new __IconItemSkill { m_pUnionPtr0 = new __TABLE_ITEM_BASIC(), pItemExt = new() }.GetSellPrice(true));

        // The tariff is a percentage on buying: 300 becomes 330, and three pieces at 1000 become
        // 3300.
        CGameBase.s_pPlayer!.m_InfoExt.sZoneTariff = 10;
        Assert.Equal((330, 3300), (sword.GetBuyPrice(), CGameBase.ZoneBuyLine25(1000, 3)));
        CGameBase.s_pPlayer.m_InfoExt.sZoneTariff = -10;
        // A negative count costs nothing rather than giving money back.
        Assert.Equal((2700, 0), (CGameBase.ZoneBuyLine25(1000, 3), CGameBase.ZoneBuyLine25(1000, -3)));
    }

    [Fact]
    public void Small_numbers_come_out_as_told()
    {
        Assert.Equal((1890u, 999u), (CGameBase.OfflineItemExtKey(1234567890), CGameBase.OfflineItemExtKey(999)));
        Assert.Equal((0, 6, 0), (CGameBase.ItemRace25(5), CGameBase.ItemRace25(6), CGameBase.ItemRace25(15)));
        // The last two digits come first in the file name: 107645 gives 45 and 1076.
        Assert.Equal(@"UI\skillicon_45_1076.dxt", CGameBase.OfflineSkillIconFN(107645));
        // Slot 23 is the last one, and an index behind it reads as 0 instead of failing.
        Assert.Equal(0u, new __TABLE_ITEM_SELL25 { dwItem23 = 5 }.Item(24));
        Assert.Equal(5u, new __TABLE_ITEM_SELL25 { dwItem23 = 5 }.Item(23));
        Assert.Equal(9u, new __TABLE_ITEM_EXCHANGE25 { dwGive4 = 9 }.Give(7));
        Assert.Null(CGameBase.CharacterGetByID(-1, false));
        Assert.Same(CGameBase.s_pPlayer, CGameBase.CharacterGetByID(0, false));
    }
}
