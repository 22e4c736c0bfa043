/*
 * Checks that game records survive writing and reading, and that short or damaged messages still
 * give usable records. Write turns a record's writer method into a packet, and AssertWhole reads
 * it back and compares every value and the final position. Read serves the notices, which are
 * built by hand and compared only in chosen fields. Hero supplies a filled character for the first
 * and last tests.
 */
namespace Velquor.Tests.Protocol;

public class RecordTests
{
    [Fact]
    public void The_own_character_is_read_back_as_it_was_written()
    {
        var info = Hero();
        info.KnightsId = 0;
        info.Premiums.Clear();
        Assert.Equal(1972 + info.Name.Length, Write(info.Write).size);

        info.KnightsId = 7;
        info.AllianceId = 8;
        info.KnightsName = "Clan";
        info.CapeId = -1;
        info.CapeB = 9;
        info.Premiums.Add((3, 720));
        // The clan makes the record four bytes longer, 18 in place of 14, and the one premium
        // entry adds three.
        Assert.Equal(1972 + info.Name.Length + 18 - 14 + 3, Write(info.Write).size);
        AssertWhole(info, Write(info.Write), MyInfo.Read);
    }

    [Fact]
    public void Another_player_is_read_back_as_it_was_written()
    {
        var user = new UserInfo { Name = "Aylin", Nation = 2, Class = 201, X = 5000, Direction = -314, Zone = 21, ReturnSymbol = 5 };
        // One worn item is enough to show that its slot, number, durability and flag come back in
        // the right place.
        user.Equipment[16] = new UserInfo.Worn { ItemId = 120010001, ItemDur = 500, ItemFlag = 1 };
        Assert.Equal(203 + user.Name.Length, Write(user.Write).size);
        AssertWhole(user, Write(user.Write), UserInfo.Read);

        // With a KnightsId the record also carries clan and cape, so the round trip is repeated
        // for that form.
        user.KnightsId = 4;
        user.KnightsName = "Clan";
        user.CapeFlag = 1;
        user.CapeId = 12;
        AssertWhole(user, Write(user.Write), UserInfo.Read);
    }

    [Fact]
    public void An_item_is_read_back_from_each_message_that_carries_it()
    {
        var familiar = new ItemUnique { Kind = 1, Id = 7, Name = "Rex", Attack = 3, Level = 40, Exp = 9999, Satisfaction = -1 };
        var item = new ItemRecord { Num = 5, Dur = -2, Count = 3, Unique = familiar };
        // Each writer is paired with the reader of the same message. The layouts differ, but all
        // of them must return number, durability, count and the familiar.
        foreach (var (write, read) in new (Action<PacketWriter>, Func<ByteBuffer, ItemRecord>)[]
        {
            (item.WriteInventory, ItemRecord.ReadInventory),
            (item.WriteWarehouse, ItemRecord.ReadWarehouse),
            (item.WriteMerchant, ItemRecord.ReadMerchant),
            (item.WriteExchangeDone, ItemRecord.ReadExchangeDone),
            (item.WriteExchangeOtherAdd, ItemRecord.ReadExchangeOtherAdd),
        })
            AssertWhole(item, Write(write), read);

        // The name "Rex" accounts for three of these 17 bytes. A record with Id 0 and no name
        // stops after the first five.
        Assert.Equal(5 + 2 + 3 + 7, Write(familiar.Write).size);
        Assert.Equal(5, Write(new ItemUnique { Kind = 1 }.Write).size);
        // Kind 2 carries Class and Race, where the familiar of kind 1 above carried Attack, Level,
        // Exp and Satisfaction.
        AssertWhole(new ItemUnique { Kind = 2, Id = 1, Name = "Kara", Class = 1, Race = 11 }, Write(new ItemUnique { Kind = 2, Id = 1, Name = "Kara", Class = 1, Race = 11 }.Write), ItemUnique.Read);
    }

    [Fact]
    public void A_list_ends_with_the_message_whatever_it_announced()
    {
        var bytes = Write(writer => StackChange.Write(writer, [new StackChange { Num = 9, Unique = { Kind = 3 } }])).contents.ToArray();
        // The first byte is the number of entries. It now announces three while the bytes hold
        // one, and the reader must not invent the other two.
        bytes[0] = 3;
        var buffer = Packet.Wrap(bytes, 0, bytes.Length);
        Assert.Equal(9u, Assert.Single(StackChange.Read(buffer)).Num);
        Assert.Equal(buffer.size, buffer.rpos);
        Assert.Empty(StackChange.Read(new Packet()));
        // Of 28 slots asked for, 21 bytes yield two items; the list ends where the bytes do.
        Assert.Equal(2, ItemRecord.ReadInventoryList(Packet.Wrap(new byte[21], 0, 21), 28).Count);

        // The list announces 500 users and holds one.
        var users = PacketWriter.Of(3).U8(0).U16(21).U8(0).U16(500).Text8("Ada").U8(1).U16(0).U16(10).U16(20).U32(4).U16(1).U16(0).ToArray();
        var list = MapUserList.Read(Packet.Wrap(users, 0, users.Length));
        Assert.Equal(("Ada", (ushort)20, 4u), (Assert.Single(list.Users).Name, list.Users[0].Z, list.Users[0].ClanId));
    }

    [Fact]
    public void Notices_are_read_by_their_kind()
    {
        Assert.Equal(("Ada", 100, 40), Read(PacketWriter.Of(0).Text16("Ada").I32(100).I32(40), PartyHp.Read, r => (r.Name, r.HpMax, r.Hp)));
        // The second byte decides whether a nation is given: with 1 Nation stays 0, with 0 it is
        // the 2 that follows the name.
        Assert.Equal((0, "Ada", (ushort)5), Read(PacketWriter.Of(1).U8(1).U32(0).Text16("Ada").U8(2).U16(5), KillAssist.Read, r => (r.Nation, r.Name, r.Count)));
        Assert.Equal((2, "Ada", (ushort)5), Read(PacketWriter.Of(1).U8(0).U32(0).Text16("Ada").U8(2).U16(5), KillAssist.Read, r => (r.Nation, r.Name, r.Count)));
        // A first byte of 2 selects another layout, with the count in 16 bits and the type after
        // it.
        Assert.Equal((5, 3), Read(PacketWriter.Of(2).U8(0).Skip(3).U16(5).U8(3), KillAssist.Read, r => (r.Count, r.Type)));
        Assert.Equal((9u, 7u, "Clan", "Ada"), Read(PacketWriter.Of(1).U32(9).Skip(4).U32(7).U32(8).Text16("Clan").Text16("Ada"), Rival.Read, r => (r.Id, r.Coins, r.Clan, r.Name)));
        // The message ends after its first byte, so Gauge reads as 0.
        Assert.Equal((5, 0), Read(PacketWriter.Of(5), Rival.Read, r => (r.Op, r.Gauge)));
        // The second byte selects the layout: 1 carries a text, 5 carries a result, name, item and
        // rank. Fields of the other layout keep their defaults, such as Rank 0 here.
        Assert.Equal((3, "hey", 0), Read(PacketWriter.Of(2).U8(1).U8(1).U8(2).U8(3).U8(0).Text8("hey"), ZivadShout.Read, r => (r.B, r.Text, r.Rank)));
        Assert.Equal((1, "Ada", 77u, 2), Read(PacketWriter.Of(2).U8(5).U8(1).Text8("Ada").U32(77).U8(2), ZivadShout.Read, r => (r.Result, r.Name, r.Item, r.Rank)));
        // The jackpot bodies have no leading kind byte. ReadExp expects the id first and a 32-bit
        // multiplier, ReadCoin a 16-bit multiplier before the id.
        Assert.Equal((3u, 5, 900ul), Read(new PacketWriter().U32(3).I32(5).U64(900), Jackpot.ReadExp, r => (r.Id, r.Multiplier, r.Exp)));
        Assert.Equal((3u, 5), Read(new PacketWriter().Skip(8).U16(5).U32(3), Jackpot.ReadCoin, r => (r.Id, r.Multiplier)));
    }

    [Fact]
    public void A_truncated_record_keeps_what_came_and_is_empty_behind_it()
    {
        var whole = Write(Hero().Write).contents.ToArray();
        // Seven bytes hold the id, the length of the name and two of its four letters, so "Kara"
        // becomes "Ka" and the rest reads as zero.
        var info = MyInfo.Read(Packet.Wrap(whole, 0, 4 + 1 + 2));
        Assert.Equal((1001u, "Ka", 0, 0u), (info.Id, info.Name, info.Level, info.Gold));
        // The item slots exist even when no bytes came for them, so callers can index them without
        // a null check.
        Assert.All(info.Items, item => Assert.Equal((0u, 0u), (item.Num, item.Unique.Id)));
        Assert.Empty(info.Premiums);
        Fuzz.Run<InvalidOperationException>(whole, copy => MyInfo.Read(Packet.Wrap(copy, 0, copy.Length)));
        Fuzz.Run<InvalidOperationException>(Write(new UserInfo { Name = "Ada" }.Write).contents.ToArray(), copy =>
        {
            var buffer = Packet.Wrap(copy, 0, copy.Length);
            UserInfo.Read(buffer);
            // The position goes back to the start so that each reader meets the same damaged
            // bytes.
            buffer.rpos = 0;
            MapUserList.Read(buffer);
            buffer.rpos = 0;
            StackChange.Read(buffer);
        });
    }

    private static MyInfo Hero()
    {
        var info = new MyInfo
        {
            Id = 1001, Name = "Kara", X = 1, Z = 2, Y = 3, Nation = 1, Level = 59, Points = -3, Exp = ulong.MaxValue, HpMax = 900, RPoison = 6,
            Gold = 123456789, Authority = 1, PersonalRankC = -1, GenieTime = 4, SealedExp = 5, ReturnSymbol = 6,
        };
        // Single entries inside the arrays are set so that a shifted index shows up in the
        // comparison. Items[89] already holds a record, so only its number is assigned.
        info.Skill[8] = 80;
        info.RebStat[4] = 2;
        info.Items[0] = new ItemRecord { Num = 1, Dur = 2, Count = 3, Flag = 4, Rental = 5, Expire = 6 };
        info.Items[89].Num = 900_000_000;
        return info;
    }

    private static Packet Write(Action<PacketWriter> write)
    {
        var writer = new PacketWriter();
        write(writer);
        return Packet.Wrap(writer.ToArray(), 0, writer.Length);
    }

    /// <summary>
    /// The position check finds bytes left over and also reads past the end, since those move rpos
    /// beyond size.
    /// </summary>
    private static void AssertWhole<T>(T expected, Packet packet, Func<ByteBuffer, T> read)
    {
        Assert.Equivalent(expected, read(packet), strict: true);
        Assert.Equal(packet.size, packet.rpos);
    }

    /// <summary>
    /// Does not check the final position, so a notice may leave bytes unread.
    /// </summary>
    private static TResult Read<T, TResult>(PacketWriter body, Func<ByteBuffer, T> read, Func<T, TResult> pick) =>
        pick(read(Packet.Wrap(body.ToArray(), 0, body.Length)));
}
