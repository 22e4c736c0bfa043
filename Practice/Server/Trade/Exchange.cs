/*
 * Moves money and items between the two sides and saves only when all of it has worked. Make lets
 * both give, then both receive; the first step that fails stops the rest, and the copies taken at
 * the start are put back. Trades forgets both sides before it calls Make, so bags that change here
 * find no open trade to cancel. An instance serves one trade, as _received only grows.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Makes a trade that both have confirmed: whole, or not at all.</summary>
internal sealed class Exchange(GameWorld world, params TradeSide[] sides)
{
    private readonly Dictionary<TradeSide, List<ItemRecord>> _received = sides.ToDictionary(side => side, _ => new List<ItemRecord>());

    /// <summary>
    /// Stays null when giving fails; the players then get the failure message without a reason.
    /// </summary>
    private string? _refusal;

    public void Make()
    {
        var before = Array.ConvertAll(sides, side => (side.Player, side.Player.Character.Money, Items: side.Player.Character.Items.ToArray()));

        // Both give first, so that what one gives makes room for what he gets.
        if (sides.All(Give) && sides.All(Receive))
        {
            Array.ForEach(sides, side => world.Players.Save(side.Player));
            Array.ForEach(sides, Tell);
            return;
        }
        // Both are put back, whichever side failed, since the other may have given already.
        foreach (var (player, money, items) in before)
        {
            player.Character.Money = money;
            player.Character.Items.Clear();
            Array.ForEach(items, entry => player.Character.Items.Add(entry.Key, entry.Value));
            world.Sheet.Refresh(player);
            player.Send(Trades.Message(EXCHANGE_DONE).U8(0));
            if (_refusal != null)
                Chat.Tell(player, _refusal);
        }
    }

    // It must be the very items that the partner was shown.
    private bool Give(TradeSide side) => Bags.RemoveMoney(side.Player.Character, side.Money)
        && side.Items.All(offer => world.Bags.RemoveAt(side.Player, offer.Key, offer.Value.Number, offer.Value.Count) == offer.Value);

    private bool Receive(TradeSide side)
    {
        var character = side.Player.Character;
        // Null means that he can take the sum. It is asked after he has given, so what he paid no
        // longer counts.
        _refusal = Bags.WhyNot(side.Player, side.Other.Money);
        if (_refusal != null)
            return false;
        Bags.AddMoney(character, (uint)side.Other.Money);
        foreach (var item in side.Other.Items.Values)
        {
            // What was added before a refusal stays in the bag until Make restores it.
            if (world.Bags.Add(side.Player, item) is not { } slot)
            {
                _refusal = world.Bags.WhyNot(side.Player, item);
                return false;
            }
            _received[side].Add(
                new ItemRecord { Pos = (byte)slot, Num = item.Number, Count = item.Count, Dur = item.Durability, Unique = item.Unique });
        }
        return true;
    }

    private void Tell(TradeSide side)
    {
        var done = Trades.Message(EXCHANGE_DONE).U8(1).U32(side.Player.Character.Money).I16((short)_received[side].Count);
        _received[side].ForEach(record => record.WriteExchangeDone(done));
        side.Player.Send(done);
        Bags.SendWeight(side.Player);
    }
}
