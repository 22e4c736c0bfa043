/*
 * Feeds hand-made requests to the server's move handler and hand-made messages to the client, then
 * plays the cases around destroying an item that depend on screen, pet or death. Each test that
 * needs a game makes its own BagPlay, since the setups differ, and has to call OpenBag before it
 * uses the cells. The class rule at the end is a plain function and needs no game.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Requests and messages that no honest click brings about, and the rules behind a click.</summary>
public sealed class ItemRequestTests
{
    [Fact]
    public void The_server_refuses_moves_that_do_not_fit_what_the_player_has()
    {
        using var play = new BagPlay();
        play.Give(Staff, GreatSword, Shield, Wings);
        play.OpenBag();
        // Puts the shield on, so that the left hand is taken when the rows below try the great
        // sword.
        play.RightClick(play.SlotOf(Shield));
        play.Settle();
        // A handler of the test's own over the same world takes the requests directly, past the
        // client and its checks.
        var (moves, before) = (new ItemMoves(play.World), play.OnServer.Character.Items.ToArray());
        List<byte[]> heard = [];
        play.OnServer.Hears = heard.Add;
        // The bag holds broth, staff, great sword, shield and wings from slot 0 on, with the
        // shield now worn. So the first row names the sword for a slot that holds broth, and the
        // second moves the broth onto itself.
        foreach (var (direction, item, from, to) in new (byte, uint, byte, byte)[]
        {
            (3, Sword, 0, 5), (3, Broth, 0, 0), (3, Broth, 0, 28), (1, Broth, 0, 6), (1, Staff, 1, 6), (1, GreatSword, 2, 6), (1, GreatSword, 2, 14),
            (2, Sword, 6, 0), (4, Sword, 6, 8), (7, Wings, 4, 1), (7, Wings, 4, 6), (9, Broth, 0, 0), (14, Broth, 0, 1), (5, Broth, 0, 5),
        })
        {
            var request = PacketWriter.Of(direction).U32(item).U8(from).U8(to).ToArray();
            var packet = Packet.Wrap(request, 0, request.Length);
            // No opcode stands in front of these bytes, so reading has to begin at the direction.
            packet.rpos = 0;
            moves.TakeMove(play.OnServer, packet);
            Assert.Equal([Packets.WIZ_ITEM_MOVE, 1, 0], heard[^1]);
            Assert.Equal(before, play.OnServer.Character.Items);
        }
    }

    [Fact]
    public void Wear_and_money_and_stray_changes_are_taken_as_told()
    {
        using var play = new BagPlay();
        var client = play.Client;
        client.Hear(PacketWriter.Of(Packets.WIZ_DURATION).U8(WornSlot.RightHand).I16(0));
        Assert.Contains("Ferryman's Sword is worn out. Have it repaired.", client.InfoLines);
        Assert.NotEqual(0u, play.At(WornSlot.RightHand)!.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_DURABILITY_EXHAUST);

        // The first amount is the gain and the second the new total; the panel shows the total as
        // told and adds nothing up.
        client.Hear(PacketWriter.Of(Packets.WIZ_GOLD_CHANGE).U8(Packets.GOLD_CHANGE_GAIN).U32(1234).U32(1734));
        Assert.Equal("1,734", play.Inventory.GetChildByID<CQ7UIString>("text_gold")!.m_szString);

        // A count that is not set is 0 and empties the slot, even if the number is another item's:
        // the axe entry removes the broth from slot 0. Slot 28 must put nothing into the bag, and
        // 70,000 is cut to 65,535, the most a ushort holds.
        var changes = PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE);
        StackChange.Write(changes,
        [
            new StackChange { Section = 1, Slot = 3, Num = Claw }, new StackChange { Section = 1, Slot = 28, Num = Claw, Count = 1 },
            new StackChange { Section = 4, Slot = 36, Num = Claw, Count = 1 }, new StackChange { Section = 4, Slot = 0, Num = Claw, Count = 70_000 },
            new StackChange { Section = 1, Slot = 0, Num = Axe },
        ]);
        client.Hear(changes);
        Assert.All(play.Inventory.Bag, Assert.Null);
        Assert.Equal(ushort.MaxValue, play.Inventory.m_pMyMagicBag[0]!.iCount);
    }

    [Fact]
    public void On_a_small_screen_the_shared_prompt_asks_before_an_item_is_destroyed()
    {
        using var play = new BagPlay(new ClientSetup { Set = UiSet.Mobil, Size = (1600, 720) });
        play.OpenBag();
        // No comes first, because Yes destroys the whole stack of 10 and leaves nothing to drag.
        foreach (var (button, left) in new[] { ("Btn_No", 10), ("Btn_Yes", 0) })
        {
            play.Client.Drag(play.Cell(ItemSlot.Bag), play.Inventory.m_pArea_Destroy!);
            play.Client.Picture("inventory/small-destroy");
            play.Client.Click(button);
            play.Settle();
            Assert.Equal((left, false), (play.Inventory.GetCountInInvByID(Broth), play.Inventory.m_bDestoyDlgAlive));
        }
    }

    [Fact]
    public void On_a_small_screen_the_question_goes_with_the_bag()
    {
        using var play = new BagPlay(new ClientSetup { Set = UiSet.Mobil, Size = (1600, 720) });
        play.OpenBag();
        play.Client.Drag(play.Cell(ItemSlot.Bag), play.Inventory.m_pArea_Destroy!);
        Assert.True(play.Client.Shows("Btn_Yes"));
        play.Inventory.Close();
        play.Client.Wait(1);
        Assert.False(play.Client.Shows("Btn_Yes"));
        // A second round shows that the question dropped with the panel does not stand in the way
        // of a new one.
        play.OpenBag();
        play.Client.Drag(play.Cell(ItemSlot.Bag), play.Inventory.m_pArea_Destroy!);
        play.Client.Click("Btn_Yes");
        play.Settle();
        Assert.Equal(0, play.Inventory.GetCountInInvByID(Broth));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_pet_that_carries_things_comes_back_from_the_bin_and_says_why(UiSet set)
    {
        const uint crab = 610001000, collar = 389601000;
        using var play = new BagPlay(ClientSetup.On(set));
        var life = new PetLife { Id = 1, Name = "Clicker" };
        // One thing in the pet's keeping is enough to make the server refuse.
        life.Items[0] = play.World.Bags.Make(collar);
        Assert.True(play.World.Bags.Give(play.OnServer, play.World.Bags.Make(crab) with { Pet = life }));
        play.Settle();
        play.OpenBag();
        play.Client.Wait(1);
        play.Client.Drag(play.Cell(play.SlotOf(crab)), play.Inventory.m_pArea_Destroy!);
        if (set == UiSet.PC)
            play.Client.Click(CUIItemDestroyConfirm25.Instance!.Find("btn_ok")!);
        else
            play.Client.Click("Btn_Yes");
        // The reason appears in the chat on the PC set and among the notices on the mobile one.
        play.Client.Until(() => (set == UiSet.PC ? play.Client.ChatLines : play.Client.Notices)
            .Any(line => line.StartsWith("Tame Crab stays with you: it carries things.", StringComparison.Ordinal)));
        play.Client.Picture($"pets/laden-{set}");
        play.Settle();
        // The name shows that the pet came back with its own data and not as a bare item.
        Assert.Equal("Clicker", play.At(play.SlotOf(crab))!.pUnique25!.Name);
    }

    [Fact]
    public void What_the_dead_answer_destroys_nothing()
    {
        using var play = new BagPlay();
        play.OpenBag();
        play.Client.Drag(play.Cell(ItemSlot.Bag), play.Inventory.m_pArea_Destroy!);
        Assert.True(play.Inventory.m_bDestoyDlgAlive);
        // Damage as high as the player's whole health kills at once, while the question is still
        // open.
        play.World.Fights.Damage(play.OnServer.Zone.Creatures.First(creature => creature.Breed.IsMonster), play.OnServer, play.OnServer.Health);
        play.Client.Until(() => play.Main.m_pOffline2622Resurrection!.m_bVisible);
        play.Client.Picture("inventory/destroy-dead");
        play.Client.Wait(1);
        // Enter must answer the window of the dead and not the question beneath: the player lives
        // again and all 10 broths are left.
        play.Client.Strike(Key.Enter);
        play.Client.Until(() => BagPlay.Me.IsAlive());
        play.Settle();
        Assert.Equal((10, false), (play.Inventory.GetCountInInvByID(Broth), play.Inventory.m_bDestoyDlgAlive));
    }

    /// <summary>
    /// The same class can pass one row and fail another: 109 fits rows 0, 16 and 3 but not 1, and
    /// 215 fits 6 but not 7.
    /// </summary>
    [Theory]
    [InlineData(0, 109, true)]
    [InlineData(16, 109, true)]
    [InlineData(1, 109, false)]
    [InlineData(3, 109, true)]
    [InlineData(6, 215, true)]
    [InlineData(7, 215, false)]
    public void An_item_fits_the_classes_of_its_row(int itemClass, int ownClass, bool fits) =>
        Assert.Equal(fits, CUIInventory.ItemClassAvailable25(itemClass, ownClass));
}
