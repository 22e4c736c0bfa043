/*
 * Offers a talk option at the tinker that opens the machine, then answers the request to break a
 * piece. The piece must have an entry in the crafting plan, and it is taken from the bag before a
 * prize is drawn by weight and awarded.
 */
namespace Velquor.Practice.Server;

/// <summary>The tinker's machine, which breaks a piece into a prize.</summary>
[JoinsWorld]
internal sealed class Generator
{
    private const int AskForGenerator = 3300;
    private const byte Refused = 0, Broken = 1, NoPiece = 4;
    private const byte Rare = 1, Good = 2, Plain = 3;
    private const int RareChance = 2, GoodChance = 10;

    private readonly GameWorld _world;
    private readonly Dictionary<uint, Prize[]> _pieces;

    public Generator(GameWorld world)
    {
        (_world, _pieces) = (world, CraftingPlan.Of(world.Realm).Pieces);
        world.NpcTalk.Offer(NpcRole.Tinker, AskForGenerator, (visitor, npc) => visitor.Send(Forge.Answer(Packets.ITEM_KELVARET_REQ).U16(npc.Id)),
            place: 1);
    }

    [Answers(Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_KELVARET_EXCHANGE, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var npc = packet.read_uint();
        var piece = packet.read_uint();
        var slot = packet.read_byte();
        if (packet.IsCut())
            return;
        var answer = Forge.Answer(Packets.ITEM_KELVARET_EXCHANGE);
        if (!_pieces.TryGetValue(piece, out var prizes))
        {
            visitor.Send(answer.U8(NoPiece));
            return;
        }
        // The order matters: TakeAt removes the piece, so it comes last, after the tinker and the
        // room are checked. Room is tested for each prize by itself, since just one of them will
        // be drawn.
        if (!_world.NpcTalk.Hears(visitor, npc, NpcRole.Tinker) || !prizes.All(one => _world.FindsRoom(visitor, [one]))
            || _world.TakeAt(visitor, slot, piece) == null)
        {
            visitor.Send(answer.U8(Refused));
            return;
        }
        var prize = Prize.Draw(prizes, _world.Dice);
        _world.Award(visitor, prize);
        // Goes by the prize's bare weight, not its share of the sum: 2 is Rare, 10 is Good, 11 is
        // Plain.
        var praise = prize.Chance <= RareChance ? Rare : prize.Chance <= GoodChance ? Good : Plain;
        visitor.Send(answer.U8(Broken).U32(prize.Item).U8(0).U32(piece).U8(slot).U8(praise));
    }
}
