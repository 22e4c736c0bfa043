/*
 * Reads the gifts from levelgifts.json once and serves them through the mobile feature: a list, a
 * claim, and news of what waits. Whether a gift is locked, claimable or taken is worked out anew
 * each time from the character's level and GiftsTaken, so no state of a gift is stored beyond
 * that. A claim goes through Check, which changes nothing, and only then through Give. News goes
 * out on the greeting, once for each character entered, and whenever experience brings a level.
 */
namespace Velquor.Practice.Server;

/// <summary>Gives each character a gift for some of its levels, which it takes once it has reached them.</summary>
[JoinsWorld]
internal sealed class LevelGifts
{
    private const byte Feature = 2, List = 1, Take = 2, News = 3;
    private const int MaskBit = 2;
    private const byte Claimable = 1, Taken = 2, Locked = 0;
    private const byte TakenByHand = 0;
    private const byte AlreadyTaken = 11, TooMuchMoney = 12, LevelTooLow = 13;

    private readonly GameWorld _world;
    private readonly Gift[] _gifts;

    // Those who were told since they entered.
    private readonly Dictionary<Visitor, Character> _told = [];

    public LevelGifts(GameWorld world)
    {
        _world = world;
        _gifts = JsonFile.Read<Gift[]>(Path.Combine(world.Realm.Folder, "levelgifts.json"));
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, List, (visitor, _) => SendList(visitor));
        world.Mobile.Add(Feature, Take, TakeClaim);
        world.Mobile.WaitingGifts = visitor => WaitingFor(visitor.Character).Count();
        world.Mobile.Greeted += Remind;
        // Growth raises this only for levels won by experience, so a level set directly brings no
        // news.
        world.Growth.Risen += SendNews;
        world.Players.Left += visitor => _told.Remove(visitor);
    }

    /// <summary>
    /// Taken is asked first, so a gift stays taken even if the level falls again. For a gift of
    /// level 30, a character of 29 finds it locked and one of 30 can claim it.
    /// </summary>
    private static byte StateOf(Character character, Gift gift) =>
        character.GiftsTaken.Contains(gift.Level) ? Taken : character.Level < gift.Level ? Locked : Claimable;

    private IEnumerable<Gift> WaitingFor(Character character) => _gifts.Where(gift => StateOf(character, gift) == Claimable);

    // Clients learn the level of the next gift only from this.
    private void Remind(Visitor visitor)
    {
        // The character is compared, not just the visitor: one who comes back with another
        // character is told again.
        if (_told.GetValueOrDefault(visitor) == visitor.Character)
            return;
        _told[visitor] = visitor.Character;
        SendNews(visitor);
    }

    private void SendNews(Visitor visitor)
    {
        if (WaitingFor(visitor.Character).Any())
            visitor.Send(WithWaiting(visitor, Extension.OfMobile(Feature, News)));
    }

    /// <summary>
    /// Appends how many gifts wait and the level of the first of them in the file's order, or 0 and
    /// 0 when none does.
    /// </summary>
    private PacketWriter WithWaiting(Visitor visitor, PacketWriter message)
    {
        var waiting = WaitingFor(visitor.Character).ToList();
        return message.U16((ushort)waiting.Count).U8(waiting.FirstOrDefault()?.Level ?? 0);
    }

    private void SendList(Visitor visitor)
    {
        var list = Extension.OfMobile(Feature, List).U8(MobileResult.Done).U8(TakenByHand).U16((ushort)WaitingFor(visitor.Character).Count()).U8((byte)_gifts.Length);
        foreach (var gift in _gifts)
        {
            list.U8(gift.Level).U8(StateOf(visitor.Character, gift)).U32(gift.Money).U32(gift.Tc).U32(gift.Tl).U32(gift.Honour).U8((byte)gift.Items.Length);
            foreach (var item in gift.Items)
                list.U32(item.Item).U32(item.Count).U32(0);
        }
        visitor.Send(list);
    }

    private void TakeClaim(Visitor visitor, Packet packet)
    {
        // The level names the gift; a packet too short to hold it gets no answer.
        var level = packet.read_byte();
        if (packet.IsCut())
            return;
        var gift = Array.Find(_gifts, gift => gift.Level == level);
        var result = gift == null ? MobileResult.NotFound : Check(visitor, gift);
        if (result == MobileResult.Done)
            Give(visitor, gift!);
        // The waiting gifts are counted after Give, so the one just taken is no longer among them.
        visitor.Send(WithWaiting(visitor, Extension.OfMobile(Feature, Take).U8(result).U8(level)));
    }

    /// <summary>
    /// The first obstacle in this order decides the answer. Each prize needs a free slot of its
    /// own, and the money is added as long so that the sum cannot wrap around before it is compared
    /// with the limit.
    /// </summary>
    private byte Check(Visitor visitor, Gift gift)
    {
        var character = visitor.Character;
        return _world.IsBusy(visitor) ? MobileResult.Busy
            : StateOf(character, gift) == Taken ? AlreadyTaken
            : StateOf(character, gift) == Locked ? LevelTooLow
            : (long)character.Money + gift.Money > Bags.MostMoney ? TooMuchMoney
            : Bags.FreeSlots(character) < gift.Items.Length ? MobileResult.BagFull
            : !_world.HasRoom(visitor, gift.Items) ? MobileResult.TooHeavy
            : MobileResult.Done;
    }

    /// <summary>
    /// Call it only after Check has said Done: it tests nothing again, and a prize that found no
    /// slot would throw at the Value below, with the gift already marked as taken. Everything is
    /// added first and told afterwards.
    /// </summary>
    private void Give(Visitor visitor, Gift gift)
    {
        var (character, store) = (visitor.Character, _world.Store.Of(visitor));
        character.GiftsTaken.Add(gift.Level);
        store.Add(tl: false, gift.Tc);
        store.Add(tl: true, gift.Tl);
        Bags.AddMoney(character, gift.Money);
        var slots = Array.ConvertAll(gift.Items, item => _world.Bags.Add(visitor, item.Item, item.Count)!.Value);
        new ClanPoints(_world).Award(visitor, gift.Honour);
        _world.Bags.TellMoney(visitor, Packets.GOLD_CHANGE_GAIN, gift.Money);
        Array.ForEach(slots, slot => Bags.TellGain(visitor, slot));
        Bags.SendWeight(visitor);
        if (gift.Tc + gift.Tl > 0)
            _world.Store.SendBalance(visitor);
    }

    /// <summary>What a level brings.</summary>
    /// <param name="Tc">For the power-up store, as <paramref name="Tl"/>.</param>
    /// <param name="Honour">National points.</param>
    private sealed record Gift(byte Level, Prize[] Items, uint Money = 0, uint Tc = 0, uint Tl = 0, uint Honour = 0);
}
