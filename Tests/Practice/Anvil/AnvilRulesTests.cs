/*
 * Checks which items the anvil takes together and what it says when it refuses one. The first test
 * fills the bag with records made by Record, so that grade, class and kind can be chosen freely,
 * and right-clicks them in order. The second drags items on a small screen, reads each refusal,
 * and follows an accepted pair up to the request it sends.
 */
namespace Velquor.Tests.Practice;

public sealed class AnvilRulesTests
{
    private const uint Talisman = 811001000, Helper = 379258000, Stone = 811032000, OtherStone = 811055000;
    private const uint MiddleScroll = 379205000, LowScroll = 379221000, AnyScroll = 379021000, Charm = 379031000;
    private const uint PlainGear = 110001000, LowGear = 210001001, MiddleGear = 210002001, HighGear = 210003001, OddGear = 210004001;

    // The items in the order of their right clicks, and those of them that stay in the bag.
    public static TheoryData<uint[], uint[]> Cases => new()
    {
        { [OddGear, LowGear, MiddleGear], [OddGear, MiddleGear] },
        { [MiddleGear, LowScroll, MiddleScroll], [LowScroll] },
        { [HighGear, MiddleScroll, AnyScroll], [MiddleScroll] },
        { [LowScroll, MiddleGear, LowGear], [MiddleGear] },
        { [LowGear, AnyScroll, LowScroll, Charm, Charm], [LowScroll, Charm] },
        { [LowGear, Stone], [Stone] },
        { [Talisman, AnyScroll, Stone, OtherStone, Helper, Helper], [AnyScroll, OtherStone, Helper] },
        { [AnyScroll, Talisman], [Talisman] },
        { [OtherStone, Talisman], [] },
    };

    [Fact]
    public void The_anvil_takes_what_goes_together()
    {
        using var play = new BagPlay();
        var anvil = play.Main.m_pUIItemUpgrade;
        Assert.All(Cases, row =>
        {
            var (clicked, refused) = row.Data;
            // Each item lies at the position of its index in the row, which is how the clicks
            // below find it.
            foreach (var (position, number) in clicked.Index())
                play.Inventory.SetBagSlot(position, Record(number));
            // The window is not closed between rows, so showing it again has to clear the slots of
            // the row before.
            anvil.SetVisible(true);
            // Each click changes what the next one may do, so ToArray runs them exactly once and
            // in order before the comparison.
            Assert.Equal(refused, clicked.Where((_, position) => !anvil.RightClickInv25(position)).ToArray());
        });
    }

    [Fact]
    public void A_small_screen_tells_why_an_item_is_refused_and_asks_with_the_shared_prompt()
    {
        using var play = new BagPlay(new ClientSetup { Set = UiSet.Mobil, Size = (1600, 720) });
        play.Give(BagPlay.Claw, BagPlay.Sword + 11, PlainGear, LowGear, AnyScroll);
        // The 77 stands for the forgemaster and has to come back in the request at the end.
        play.Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(Packets.ITEM_UPGRADE_REQ).I16(77));
        play.Client.Step(2);
        play.Client.Picture("anvil/small-menu");
        play.Client.Click("upgrade_1");
        var anvil = play.Main.m_pUIItemUpgrade;
        CQ7UIArea Cell(uint number) => anvil.m_pAreaInv[play.PositionOf(number)]!;
        play.Client.Drag(Cell(BagPlay.Claw), anvil.m_pAreaUpgrade!);
        Assert.StartsWith("This item cannot be upgraded.", play.LastLine);
        play.Client.Drag(Cell(BagPlay.Sword + 11), anvil.m_pAreaUpgrade!);
        Assert.StartsWith("Magic and rare items cannot be upgraded.", play.LastLine);
        play.Client.Picture("anvil/small-refused");
        play.Client.Drag(Cell(PlainGear), anvil.m_pAreaUpgrade!);
        Assert.StartsWith("Only gear of +1 or higher can be upgraded here.", play.LastLine);
        play.Client.Drag(Cell(LowGear), anvil.m_pAreaUpgrade!);
        play.Client.Drag(Cell(AnyScroll), anvil.m_pSlotArea[0]!);
        play.Client.Click("btn_ok");
        play.Client.Picture("anvil/small-question");
        // 5B is 91, the code of the upgrade message, and 4D000000 is 77 with its lowest byte
        // first. Single also makes sure that only one such request is sent.
        Assert.StartsWith("5B02014D000000", play.Client.SentBy(() => play.Client.Click("Btn_Yes")).Split(' ').Single(sent => sent.StartsWith("5B")));
    }

    /// <summary>
    /// The number is taken apart by its digits: 210002001 gives the basic number 210002000, grade 2
    /// from the last digit of its thousands, and the extension of Sword + 1 from its last three
    /// digits.
    /// </summary>
    private static __IconItemSkill Record(uint number)
    {
        var (record, isGear) = (CGameProcMain.MakeInvIcon25(BagPlay.Sword + (number % 1000), 1, 1)!, number < 300000000);
        // The changes go into a clone, so the table entry behind the record stays as it was.
        var basic = record.pItemBasic!.Clone();
        basic.dwID = number / 1000 * 1000;
        basic.byGrade = (byte)(number / 1000 % 10);
        basic.byClass = (byte)(number == Charm ? 255 : 21);
        (basic.byAttachPoint, basic.dwEffectID2) = ((byte)(isGear ? 1 : number == Talisman ? 113 : 15), isGear || number == Talisman ? 0u : 255);
        record.m_pUnionPtr0 = basic;
        record.pItemExt = number == OddGear ? new __TABLE_ITEM_EXT { dwID = 1, byMagicOrRare = 6 } : record.pItemExt;
        return record;
    }
}
