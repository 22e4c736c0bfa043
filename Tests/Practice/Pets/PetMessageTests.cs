/*
 * Compares the bytes that the client sends for its pet, and feeds it packets to see what it makes
 * of them. Own, Nest and Record build the packets of the server, Hear hands them to the client,
 * and SentBy gives back as hex what an action made the client send. SentBy keeps those requests
 * from the server, so the answers have to be fed in by hand. The state of the pet is static and
 * changes with each packet, so the steps within a test depend on those before them.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The bytes of requests for pets and of what the server says of them.</summary>
public sealed class PetMessageTests : IDisposable
{
    private const uint Collar = 389601000, Claws = 389602000, Food = 389570000;

    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    private static COffline2622Pet.PetStateInfo Pet => COffline2622Pet.State;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Requests_have_their_bytes_and_their_conditions()
    {
        // Without a pet no skill is asked for, so nothing may be sent.
        Assert.Equal("", Client.SentBy(() => Main.MsgSend_PetSkill25(301000, 5)));
        Hear(Record("Clicker"));
        // Gives the pet the number 10001, which stands in the requests below as 11270000, lowest
        // byte first.
        Hear(Own(7).U16(1).U16(1).U32(10001));
        (string Bytes, Action Request)[] cases =
        [
            ("76 01 05 08", () => Main.MsgSend_PetMode25(8)),
            ($"76 01 10 1B {Hex(Food)}", () => Main.MsgSend_PetFeed25(27, Food)),
            ("", () => Main.MsgSend_PetFeed25(28, Food)),
            ("76 02 03 C8970400 11270000 12270000", () => Main.MsgSend_PetSkill25(301000, 10002)),
            ($"5B 06 11270000 {Hex(CUIPetQuest25.EGG)} 03 0500 FE6B6C6961", () => Main.MsgSend_PetHatch25(10001, CUIPetQuest25.EGG, 3, "şklia")),
            ("5B 0A 11270000 01000000 02 03000000 04 00000000 00 00000000 00", () => Main.MsgSend_PetImage25(10001, 1, 2, 3, 4)),
        ];
        // The spaces in the expected bytes only part the fields for the reader. Slot 27 goes out
        // as 1B while 28 sends nothing, and the name goes out with one byte for each letter, FE
        // for the ş, after a length of 5.
        Assert.All(cases, one => Assert.Equal(one.Bytes.Replace(" ", ""), Client.SentBy(one.Request)));
    }

    [Fact]
    public void The_state_follows_what_the_server_says()
    {
        // The same 5 and 1 that bring a pet elsewhere stand here after a 2 instead of a 1, and
        // must bring none.
        Hear(PacketWriter.Of(Packets.WIZ_PET).U8(2).U8(5).U8(1));
        Assert.Equal(("", null), (Main.m_szPetLog25, Main.m_Pet25));

        // A new pet is told the last mode; five records of things are one too many
        Assert.Equal("76010504", Client.SentBy(() => Hear(Record("Clicker", Collar, Claws, Food, 0, Claws))));
        Assert.Equal((true, "Clicker", 7, 80, 4200, 130, 6),
            (Pet.Out, Pet.Name, Pet.Level, COffline2622PetHooks.PetHpPercent, Pet.Exp, Pet.Attack, Pet.Res6[5]));
        // The record held five things, but there are four places: the last Claws are dropped and
        // the 0 stays as an empty place.
        Assert.Equal([Collar, Claws, Food, 0], Pet.ItemIds);
        // A record for a pet that is already out changes its name, but sends no mode and announces
        // no second summoning.
        Assert.Equal("", Client.SentBy(() => Hear(Record("Nipper"))));
        Assert.Equal(("Nipper", 1), (Pet.Name, Client.InfoLines.Count(line => line.StartsWith("Familiar summoned", StringComparison.Ordinal))));

        // 50 of 200 must give 25 percent.
        Hear(Own(7).U16(200).U16(50).U32(10001));
        Assert.Equal((25, 10001), (COffline2622PetHooks.PetHpPercent, Pet.Nid));
        // A highest health of 0 must give -1, the value for no health to show, and not a division
        // by zero.
        Hear(Own(7).U16(0).U16(50).U32(10001));
        Assert.Equal(-1, COffline2622PetHooks.PetHpPercent);
        Hear(Own(13).U16(60).U16(40));
        Hear(Own(10).U64(1).U16(77).U8(7).I16(2000));
        // Here 77 is taken as it is, while the 42 in the record became 4200: the record counts in
        // whole percent and this message in hundredths.
        Assert.Equal((60, 40, 77, 2000), (Pet.MaxMp, Pet.Mp, Pet.Exp, Pet.Satisfaction));
        // The satisfaction goes from 2000 to 1999, and the balloon tells of the hunger.
        Hear(Own(15).I16(1999).U32(10001));
        Assert.Equal("I am hungry...", Said());
        Hear(Own(10).U64(1).U16(0).U8(8).I16(1500));
        Assert.Equal("Level up! Lv 8", Said());
        // The words follow without a length before them and run to the end of the packet.
        Hear(Own(5).U8(9).U16(0).Bytes("Clack!"u8));
        Assert.Equal("Clack!", Said());

        // The button stands for the mode until the server confirms the next
        var bar = COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal");
        Assert.Equal("76010503", Client.SentBy(() => Client.ClickIn(bar, "btn_def")));
        Assert.True(COfflineUI.Find(bar, "btn_def")!.m_bVisible);
        // What the server says decides and not what was asked for: the click asked for 3, but 8 is
        // told, so the button for looting appears.
        Hear(Own(5).U8(8).U16(0));
        Assert.Equal((true, false, true),
            (COfflineUI.Find(bar, "btn_loot")!.m_bVisible, COfflineUI.Find(bar, "btn_def")!.m_bVisible, COffline2622Pet.LootingMode));
        Hear(Own(5).U8(2).U16(0));
        Assert.Equal((null, false, -1), (Main.m_Pet25, Pet.Out, COffline2622PetHooks.PetHpPercent));
        // The mode that was told last outlives the pet, so the next one is sent 8 again.
        Assert.Equal("76010508", Client.SentBy(() => Hear(Record("Clicker"))));
    }

    [Fact]
    public void A_refused_move_puts_the_item_back_as_it_was_and_asks_for_the_bag()
    {
        _play.Give(Collar, Claws);
        // The requests count from the first slot of the bag, while SlotOf counts the worn items
        // too.
        var slot = _play.SlotOf(Collar) - Velquor.Practice.Server.ItemSlot.Bag;
        Hear(Record("Clicker", Food));
        var collar = _play.Inventory.BagSlot(slot)!;
        // An unusual durability, by which the item that comes back can be told from one that was
        // made anew.
        collar.iDurability = 55;

        // Slot 0 is taken, so the next free one it is
        Assert.Equal($"1F010C{Hex(Collar)}{slot:X2}01", Client.SentBy(() => Main.PetItemMove25(true, slot, 0)));
        // The client moves the item at once, before the server has agreed, which is why a refusal
        // has to undo it.
        Assert.Equal((null, Collar), (_play.Inventory.BagSlot(slot), Pet.ItemIds[1]));
        // While the first move waits for its answer, a second one must send nothing.
        Assert.Equal("", Client.SentBy(() => Main.PetItemMove25(true, slot + 1, 2)));
        Assert.Equal("1F04", Client.SentBy(() => Hear(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(1).U8(0))));
        Assert.Equal((collar, 55, 0u), (_play.Inventory.BagSlot(slot), collar.iDurability, Pet.ItemIds[1]));
        _play.Inventory.EsitlemeIste82(); // SentBy has kept the first request to itself
        Client.Until(() => !_play.Inventory.IsUnsettled);

        // The wanted slot holds the collar and the one after it the claws, so the food goes to the
        // third, and the request names that one.
        Assert.Equal($"1F010D{Hex(Food)}00{slot + 2:X2}", Client.SentBy(() => Main.PetItemMove25(false, 0, slot)));
        // The durability of 9 is the one that Record gives to each thing.
        Assert.Equal((Food, 9, 0u), (_play.Inventory.BagSlot(slot + 2)!.GetItemID(), _play.Inventory.BagSlot(slot + 2)!.iDurability, Pet.ItemIds[0]));
        Client.SentBy(() => Hear(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(1).U8(0)));
        Assert.Equal((null, Food), (_play.Inventory.BagSlot(slot + 2), Pet.ItemIds[0]));
    }

    [Fact]
    public void An_answer_to_a_hatching_says_why_or_changes_the_bag()
    {
        _play.Give(Collar, Claws);
        (string Line, PacketWriter Answer)[] refusals =
        [
            ("Familiar: Failed.", Nest(6).U8(0)), ("Familiar: Invalid name.", Nest(6).U8(0).U8(2)),
            ("Familiar: This familiar cannot be used.", Nest(10).U8(0).U8(3)),
            ("Familiar: Limit exceeded.", Nest(6).U8(4)), ("Familiar: Failed.", Nest(6).U8(200)),
        ];
        // An answer that ends before its reason, or names an unknown one such as 200, falls back
        // to the plain failure.
        Assert.All(refusals, one =>
        {
            Hear(one.Answer);
            Assert.Equal(one.Line, Client.InfoLines[^1]);
        });

        var (crab, slot) = (610001000u, _play.SlotOf(Collar) - Velquor.Practice.Server.ItemSlot.Bag);
        // The new pet goes into slot 20. After its data come pairs of an item and its slot, which
        // are to leave the bag: the collar's pair is whole, while that of the claws lacks the
        // slot.
        Hear(Nest(6).U8(1).U32(crab).U8(20).U32(9).Text16("Clicker").U8(3).U8(4).U16(500).I16(600).U32(Collar).U8((byte)slot).U32(Claws));
        Assert.Equal((crab, "Clicker", null), (_play.Inventory.BagSlot(20)!.GetItemID(), Main.m_PetItems25[crab].szName, _play.Inventory.BagSlot(slot)));
        Assert.Equal(Claws, _play.Inventory.BagSlot(slot + 1)!.GetItemID()); // its entry was cut short
    }

    /// <summary>
    /// Gives the bytes in the order in which they are sent, so 10001 becomes 11270000.
    /// </summary>
    private static string Hex(uint number) => Convert.ToHexString(BitConverter.GetBytes(number));

    /// <summary>
    /// Reads the words that the balloon holds now. They stay there until the next ones, so each
    /// check in the test expects other words than the one before.
    /// </summary>
    private static string Said() => COffline2622PetBalloon.s_pInstance!.Str("str")!.m_szString;

    private static PacketWriter Own(byte sub) => PacketWriter.Of(Packets.WIZ_PET).U8(1).U8(sub);

    private static PacketWriter Nest(byte sub) => PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(sub);

    /// <summary>
    /// Builds the record of a pet that is out. The client reads the fields by their position, so
    /// their order and widths must stay. Without things the record ends after the six bytes, which
    /// the client must bear as well.
    /// </summary>
    private static PacketWriter Record(string name, params uint[] things)
    {
        var record = Own(5).U8(1).U16(0).U32(99).Text16(name).U8(0).U8(7).U16(42).U16(100).U16(80).U16(50).U16(40).I16(9000).U16(130).U16(60)
            .Bytes([1, 2, 3, 4, 5, 6]);
        foreach (var thing in things)
            record.U32(thing).I16(9).U16(1).U8(0).U16(0).U32(0).U32(0);
        return record;
    }

    private void Hear(PacketWriter message) => Client.Hear(message);
}
