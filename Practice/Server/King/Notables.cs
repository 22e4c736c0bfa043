/*
 * Builds one message with the king, the heroes, the highest levels, the clans and the best of the
 * battle for the visitor's nation. Send gathers each line in a writer of its own, because their
 * count must stand before them, and then copies them into the board. A place number gives both
 * list and rank.
 */
namespace Velquor.Practice.Server;

/// <summary>The board of a nation's notables, from those who are in the world.</summary>
internal sealed class Notables(GameWorld world)
{
    private const byte Board = 13;
    /// <summary>
    /// Each list counts up from its first number, so the third hero gets 1001 + 2 = 1003. At most
    /// ten lines in a list keep the ranges apart.
    /// </summary>
    private const short KingPlace = 1000, HeroPlaces = 1001, LadderPlaces = 1101, ClanPlaces = 1201, BattlePlaces = 1301;
    private const int Ranked = 10, Honoured = 3;

    public void Send(Visitor visitor)
    {
        var people = world.Players.People.Where(player => player.Nation == visitor.Nation).ToList();
        var king = world.Kingdoms.Of(visitor).King;
        var entries = new List<PacketWriter>();
        // The king is listed even when Named finds nobody; his clan fields are then zero and
        // empty.
        if (king.Length > 0)
            entries.Add(Entry(KingPlace, king, world.Players.Named(king)?.Clan));
        Add(HeroPlaces, people.Where(player => player.Character.Honour > 0).OrderByDescending(player => player.Character.Honour).Take(Honoured));
        Add(LadderPlaces, people.OrderByDescending(player => player.Character.Level).Take(Ranked));
        Add(BattlePlaces, people.Where(player => world.BattleNews.KillsOf(player) > 0).OrderByDescending(world.BattleNews.KillsOf).Take(Honoured));
        var clans = world.Clans.Ranked(visitor.Nation).Take(Ranked);
        entries.AddRange(clans.Select((clan, place) => Entry((short)(ClanPlaces + place), ChiefOf(clan), clan)));

        // At most 1 + 3 + 10 + 10 + 3 = 27 lines, so the count fits a byte.
        var board = PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(Board).U8((byte)entries.Count);
        entries.ForEach(entry => board.Bytes(entry.Written));
        visitor.Send(board);

        void Add(short first, IEnumerable<Visitor> players) => entries.AddRange(players.Select((player, place) =>
            Entry((short)(first + place), player.Character.Name, player.Clan, first == BattlePlaces ? world.BattleNews.KillsOf(player) : (ushort)0)));
    }

    private static string ChiefOf(Clan clan) => clan.Members.Find(member => member.Fame == 1)?.Name ?? clan.Name;

    private static PacketWriter Entry(short place, string name, Clan? clan, ushort kills = 0) =>
        new PacketWriter().I16(place).Text16(name).I16(0).I16(clan?.Id ?? 0).I16(clan?.CrestVersion ?? 0).Text16(clan?.Name ?? "").U16(kills);
}
