/*
 * Checks how item numbers turn into names and how the bag window and the item lookups read what is
 * carried. The constructor loads small item tables, and xUnit builds and disposes the class anew
 * for each case, so the stage and tables belong to one case. The name cases need just those
 * tables. The bag tests first put a CGameProcMain with an inventory into the static s_pProcMain,
 * from which the window and the lookups get the items.
 */
namespace Velquor.Tests.Core;

public sealed class ItemWindowTests : IDisposable
{
    private const uint Sword = 120010000, Bread = 389010000, Earring = 310010000;

    private readonly UiStage _stage = new();
    private readonly GameTables _game;

    /// <summary>
    /// An item number is a base number plus the dwID of an extension row: 120010007 is the sword
    /// 120010000 with row 7. The rows differ in byMagicOrRare, so the name cases reach different
    /// forms.
    /// </summary>
    public ItemWindowTests() => _game = new GameTables()
        .Add("Item_Org",
            new __TABLE_ITEM_BASIC { dwID = Sword, szName = "Sword", byAttachPoint = 3, dwIDIcon = 120010001 },
            new __TABLE_ITEM_BASIC { dwID = Bread, szName = "Bread", byAttachPoint = 15, byContable = 1, dwIDIcon = 389010001 },
            new __TABLE_ITEM_BASIC { dwID = Earring, szName = "Earring", byAttachPoint = 105, dwIDIcon = 310010001 })
        .Add("Item_Ext_0",
            new __TABLE_ITEM_EXT { dwID = 0 },
            new __TABLE_ITEM_EXT { dwID = 7, byMagicOrRare = 5 },
            new __TABLE_ITEM_EXT { dwID = 10, byMagicOrRare = 5 },
            new __TABLE_ITEM_EXT { dwID = 20 },
            new __TABLE_ITEM_EXT { dwID = 31, byMagicOrRare = 11, dwEffectID1 = 2103 },
            new __TABLE_ITEM_EXT { dwID = 42, byMagicOrRare = 4, szHeader = "<selfname>Harl's Sword " },
            new __TABLE_ITEM_EXT { dwID = 43, byMagicOrRare = 7 })
        .Start();

    /// <summary>
    /// s_pProcMain is static and would outlive the test, so it is cleared before the stage and the
    /// tables go.
    /// </summary>
    public void Dispose()
    {
        CGameProcedure.s_pProcMain = null;
        _stage.Dispose();
        _game.Dispose();
    }

    /// <summary>
    /// Row 31 shows that the grade is not simply the row number: it gives +3, with dwEffectID1 at
    /// 2103, where rows 7 and 10 give +7 and +10. Row 42 takes its name from szHeader, without the
    /// tag and the trailing blank. The earring gets no grade from row 7, and a number without a
    /// base row is shown as a number.
    /// </summary>
    [Theory]
    [InlineData(Sword, "Sword")]
    [InlineData(Sword + 7, "Sword (+7)")]
    [InlineData(Sword + 10, "Sword (+10)")]
    [InlineData(Sword + 20, "Sword")]
    [InlineData(Sword + 31, "Sword (+3)")]
    [InlineData(Sword + 42, "Harl's Sword")]
    [InlineData(Sword + 43, "Sword")]
    [InlineData(Earring + 7, "Earring")]
    [InlineData(999000001, "Item 999000001")]
    public void An_item_is_called_by_its_name_and_grade(uint item, string name) => Assert.Equal(name, COffline2622Window.ItemName(item));

    [Fact]
    public void The_bag_shows_its_items_between_their_cells_and_counts()
    {
        var bag = (CGameProcedure.s_pProcMain = new CGameProcMain()).m_pUIInventory = new CUIInventory();
        bag.m_pMyInvWnd[0] = COffline2622Window.ItemIcon(Sword + 7, 1, null, default);
        bag.m_pMyInvWnd[1] = COffline2622Window.ItemIcon(Bread, 12, null, default);
        CGameBase.s_pPlayer!.m_InfoExt.iGold = 1234;
        _stage.Layout("bag.uif", new UifNode
        {
            Region = new _RECT(0, 0, 100, 100),
            Children =
            [
                new UifNode { Type = UiNodeType.String, Id = "s_count_1" },
                new UifNode { Type = UiNodeType.String, Id = "text_gold" },
                new UifNode { Type = UiNodeType.Area, Id = "a_slot_0", Region = new _RECT(0, 0, 30, 30) },
                new UifNode { Type = UiNodeType.Area, Id = "a_slot_1", Region = new _RECT(30, 0, 60, 30) },
            ],
        });
        var window = new COffline2622BagWindow();
        Assert.True(window.Create("bag.uif", 0));
        window.FillBag();
        window.Open();

        var icon = window.m_pBag[1]!.pUIIcon!;
        Assert.Equal(("12", "1,234"), (window.Str("s_count_1")!.m_szString, window.Str("text_gold")!.m_szString));
        Assert.Equal(window.Find("a_slot_1")!.m_rcRegion, icon.m_rcRegion);
        // Children are listed front first. An icon has no id and goes in directly before its cell,
        // so it covers the cell but stays behind the count text.
        Assert.Equal(["s_count_1", "text_gold", "", "a_slot_0", "", "a_slot_1"], window.m_Children.Select(child => child.m_szID));
        Assert.Equal((1, -1), (window.BagIndexOf(icon), window.BagIndexOf(window)));
        // FillBag is not called again: drawing has to pick up the new gold.
        CGameBase.s_pPlayer.m_InfoExt.iGold = 5;
        _stage.Draw();
        Assert.Equal("5", window.Str("text_gold")!.m_szString);

        Assert.Equal((1, -1), (COffline2622Seal.FindBag(Bread), COffline2622Seal.FindBag(Earring)));
        window.m_iSelected = 1;
        window.Close();
        // Closing drops the selection and takes out the two icons, which leaves the four children
        // of the layout.
        Assert.Equal((-1, 4), (window.m_iSelected, window.m_Children.Count));
    }

    [Fact]
    public void What_a_shop_or_storage_shows_of_the_bag_is_still_carried()
    {
        var bag = (CGameProcedure.s_pProcMain = new CGameProcMain()).m_pUIInventory = new CUIInventory();
        bag.m_pMyInvWnd[1] = COffline2622Window.ItemIcon(Bread, 12, null, default);
        // The icons are lent to another window through an array as long as the bag. Count and slot
        // number must come out as if nothing had been lent.
        bag.LendBag(new CUITransactionDlg(), new __IconItemSkill?[bag.m_pMyInvWnd.Length], Q7UIDef.UI_AREA_TYPE_TRADE_MY);
        Assert.Equal((12, 1), (COffline2622Torvek.CountInBag(Bread), COffline2622Seal.FindBag(Bread)));
    }
}
