namespace Velquor.Practice.Server;

/// <summary>
/// The boxes of "boxes.json", which give all that they hold, the one thing that the player chooses, or one by chance; and its vouchers for premiums.
/// </summary>
internal sealed class Boxes(GameWorld world)
{
    public const byte Contents = 3, Give = 4, Draw = 5;

    private const byte List = 2, Result = 5;
    private const byte ChooseOne = 1, Voucher = 3, RandomOne = 5;
    private const byte Refused = 0, Opened = 1;

    private readonly Dictionary<uint, Box> _boxes = JsonFile.Read<Dictionary<uint, Box>>(Path.Combine(world.Realm.Folder, "boxes.json"));

    public static PacketWriter Refusal => Answer(Result).U8(Refused);

    /// <summary>What a box may give, and whether it gives all of that; null for an item that is none, or whose owner chooses.</summary>
    public (Prize[] Prizes, bool All)? ContentsOf(uint number) =>
        _boxes.GetValueOrDefault(number) is { Type: not (ChooseOne or Voucher) } box ? (box.Holds, box.Type != RandomOne) : null;

    /// <summary>Without those that a player has put on the list of what he wants from no chest: they are thrown away.</summary>
    public static Prize[] Wanted(Visitor visitor, Prize[] prizes) => Array.FindAll(prizes, prize => !visitor.Character.BlockedItems.Contains(prize.Item));

    /// <summary>Tells a client which items are boxes.</summary>
    public void SendLists(Visitor visitor)
    {
        foreach (var kind in _boxes.GroupBy(box => box.Value.Type, box => box.Key))
            visitor.Send(kind.Aggregate(Answer(List).U8(kind.Key).U16((ushort)kind.Count()), (list, item) => list.U32(item)));
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.RightExchange, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var answer = packet.read_byte() switch
        {
            Contents => ContentsOf(packet),
            Give => TakeGive(visitor, packet),
            Draw => TakeDraw(visitor, packet),
            _ => null,
        };
        if (answer != null)
            visitor.Send(answer);
    }

    private static PacketWriter Answer(byte operation) => Extension.Of(Extension.RightExchange).U8(operation);

    private PacketWriter ContentsOf(Packet packet)
    {
        var (type, number) = (packet.read_byte(), packet.read_uint());
        var box = _boxes.GetValueOrDefault(number, new Box(type, []));
        var answer = Answer(Contents).U8(box.Type).U32(number).U8((byte)box.Holds.Length);
        foreach (var prize in box.Holds)
            answer.U32(prize.Item).I32(box.Type == RandomOne ? prize.Chance : prize.Count).U32(0);
        return answer;
    }

    private PacketWriter TakeGive(Visitor visitor, Packet packet)
    {
        var type = packet.read_byte();
        var number = packet.read_uint();
        var choice = packet.read_uint();
        if (packet.IsCut() || _boxes.GetValueOrDefault(number) is not { Type: not RandomOne } box || box.Type != type)
            return Refusal;
        if (type == ChooseOne && !Array.Exists(box.Holds, prize => prize.Item == choice))
            return Refusal;
        var prizes = type == ChooseOne ? [box.Holds.First(prize => prize.Item == choice)] : Wanted(visitor, box.Holds);
        if (!world.FindsRoom(visitor, prizes) || !world.Bags.Take(visitor, number))
            return Refusal;
        if (type == Voucher)
            world.Premiums.Extend(visitor, box.Premium, box.Hours);
        return Hand(visitor, prizes);
    }

    private PacketWriter TakeDraw(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        var slot = packet.read_byte();
        packet.read_ushort();
        var count = packet.read_byte();
        if (packet.IsCut() || count != 1 || _boxes.GetValueOrDefault(number) is not { Type: RandomOne } box
            || !box.Holds.All(one => world.FindsRoom(visitor, [one])) || world.TakeAt(visitor, slot - ItemSlot.Bag, number) == null)
            return Refusal;
        var prize = Prize.Draw(box.Holds, world.Dice);
        return Hand(visitor, Wanted(visitor, [prize]));
    }

    private PacketWriter Hand(Visitor visitor, Prize[] prizes)
    {
        foreach (var prize in prizes)
            world.Award(visitor, prize);
        return Answer(Result).U8(Opened).U32(prizes is [var only] ? only.Item : 0);
    }

    /// <param name="Premium">The kind of premium that a voucher gives.</param>
    /// <param name="Hours">For how long.</param>
    private sealed record Box(byte Type, Prize[] Holds, byte Premium = 0, int Hours = 0);
}
