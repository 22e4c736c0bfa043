/*
 * Gives out monster stones through the event list and answers the packet that uses one. The three
 * dungeons are made once and used again and again. TakeUse looks for one that is not on, then
 * checks the party, then the stone and its user, and opens the dungeon for those who go along.
 */
namespace Velquor.Practice.Server;

/// <summary>Monster stones: each opens a dungeon for its user and the party that he leads, as long as one is free.</summary>
[JoinsWorld]
internal sealed class MonsterStones
{
    public const string Word = "stone";
    public const uint Stone = 300144036;

    private const byte Use = 6;
    private const byte Done = 0, NotHere = 1, TooWeak = 9;

    private readonly GameWorld _world;
    private readonly StoneDungeon[] _dungeons;

    public MonsterStones(GameWorld world)
    {
        _world = world;
        _dungeons = [new(world, 81), new(world, 82), new(world, 83)];
        world.Events.Offer(Word, "a monster stone, to be used from the bag / çantadan kullanılan bir Canavar Taşı", visitor =>
        {
            if (!world.Bags.Give(visitor, Stone))
                Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
        });
    }

    [Answers(Packets.WIZ_EVENT, Use, Stage.Playing)]
    public void TakeUse(Visitor visitor, Packet packet)
    {
        var stone = packet.read_uint();
        if (packet.IsCut())
            return;
        // Asked before the stone is touched, so that whoever finds all dungeons taken keeps his.
        if (Array.Find(_dungeons, one => !one.IsOn) is not { } dungeon)
        {
            var minutes = _dungeons.Min(one => one.MinutesLeft);
            Chat.Tell(visitor, $"Others have all the dungeons. One is free in {minutes} min at the latest. / Bütün zindanlar dolu. En geç {minutes} dk sonra biri boşalır.");
            return;
        }
        var party = _world.Parties.Of(visitor);
        if (party != null && party.Leader != visitor)
        {
            Chat.Tell(visitor, "Only your party's leader can use a Monster Stone, and takes all of you along. Leave the party to go alone."
                + " / Canavar Taşı'nı yalnız parti liderin kullanabilir ve hepinizi götürür. Tek başına gitmek için partiden ayrıl.");
            return;
        }
        // Take comes last, so the stone leaves the bag only when nothing else stands in the way.
        // With 49 of 100 health, 98 < 100 is too weak; with 50 he may go.
        var answer = stone != Stone || !visitor.IsAlive || visitor.Zone != _world.Zones[0] ? NotHere
            : 2 * visitor.Health < visitor.MaxHealth ? TooWeak
            : _world.Bags.Take(visitor, Stone) ? Done : NotHere;
        visitor.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Use).U8(answer));
        // Members in another zone stay behind; without a party the user goes alone.
        if (answer == Done)
            dungeon.Open(visitor.Character.Level, party?.Members.FindAll(member => member.Zone == visitor.Zone) ?? [visitor]);
    }
}
