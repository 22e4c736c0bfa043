/*
 * Deals blows and gifts of fate to the hunter, mostly straight in the server's world rather than
 * through the client's window. The marked methods take the shuffle, draw what chance they need
 * from it and act on its Hero. Hero can be null, so he is matched before anything is done to him,
 * and without him an action passes with no effect. Hurt and Die both end in Wound and differ only
 * in the share of health they take.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What befalls the player of the <see cref="HuntShuffle"/>.</summary>
internal static class LifeHunt
{
    private const int Wood = 71;
    private const uint Shove = 205003;

    private static readonly uint[] s_supplies = [BagPlay.Broth, HuntShuffle.Dew, HuntShuffle.Arrow];

    [HuntAction(6)]
    public static void Hurt(HuntShuffle shuffle) => Wound(shuffle, shuffle.Dice.NextSingle());

    [HuntAction(1)]
    public static void Die(HuntShuffle shuffle) => Wound(shuffle, 1);

    [HuntAction(3)]
    public static void Stun(HuntShuffle shuffle)
    {
        if (shuffle.Hero is { IsAlive: true } hero)
            shuffle.World.Magic.Effects.Apply(hero, shuffle.World.Realm.Skills[Shove]!, new MagicRecord(Shove, hero.Id, hero.Id));
    }

    [HuntAction(1)]
    public static void CarryOff(HuntShuffle shuffle)
    {
        // He must be alive and fully in play, so that he is not sent off again in the middle of a
        // change of zone.
        if (shuffle.Hero is not { Stage: Stage.Playing, IsAlive: true } hero)
            return;
        var (home, wood) = (shuffle.World.Zones[0], shuffle.World.ZoneOf(Wood)!);
        // One draw in three leads to the wood, the other two to the first zone.
        if (shuffle.Dice.Next(3) == 0)
            shuffle.World.Travel.Send(hero, wood, new Spot(129, 78));
        else
            shuffle.World.Travel.Send(hero, home, new Spot(815, 537));
    }

    [HuntAction(3)]
    public static void RunOut(HuntShuffle shuffle)
    {
        // The item is picked before the hero is looked at, so a pick is spent even when he is
        // absent.
        var item = shuffle.Pick(s_supplies);
        if (shuffle.Hero is { } hero)
            shuffle.World.Bags.Take(hero, item, Bags.CountOf(hero.Character, item));
    }

    [HuntAction(6)]
    public static void Supply(HuntShuffle shuffle)
    {
        if (shuffle.Hero is { } hero)
            shuffle.World.Bags.Give(hero, shuffle.Pick(s_supplies), 20);
    }

    [HuntAction(1)]
    public static void LoseLine(HuntShuffle shuffle)
    {
        if (shuffle.Hero is { } hero)
            shuffle.World.Players.Kick(hero.Account);
    }

    [HuntAction(1)]
    public static void TimeEnds(HuntShuffle shuffle)
    {
        // Only a hunt under way is cut down to its last second; otherwise the remaining time stays
        // as it was.
        if (shuffle.Hero is { IsHunting: true } hero)
            hero.Character.HuntSeconds = 1;
    }

    [HuntAction(8)]
    public static void BeAsked(HuntShuffle shuffle)
    {
        if (shuffle.Hero is not { } hero)
            return;
        // Party and challenge name the hunter, trade and clan give his id, which is why he must be
        // present first.
        shuffle.Neighbour.Ask(shuffle.Dice.Next(4) switch
        {
            0 => Party.Message(Packets.PARTY_CREATE).Text16(HuntShuffle.Name).U8(0),
            1 => Trades.Message(Packets.EXCHANGE_REQ).U16(hero.Id),
            2 => Challenge.Of(Challenge.Ask).Text8(HuntShuffle.Name),
            _ => ClanCode.Of(Packets.KNIGHTS_JOIN).U32(hero.Id),
        });
    }

    private static void Wound(HuntShuffle shuffle, float share)
    {
        // A monster of his own zone has to be the striker, so in a zone without one even Die does
        // nothing. Rounding up lets any share above zero cost at least 1: health 101 with share
        // 0.5 gives 50.5, thus 51, and share 1 takes all.
        if (shuffle.Hero is { IsAlive: true } hero && hero.Zone.Creatures.Find(static one => one.Breed.IsMonster) is { } monster)
            shuffle.World.Fights.Damage(monster, hero, (int)Math.Ceiling(hero.Health * share));
    }
}
