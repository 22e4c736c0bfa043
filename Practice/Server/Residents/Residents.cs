/*
 * Creates the scripted players and runs them at each tick of the world. Settled residents, crowd
 * guests and those enlisted for events all pass through BringIn, which builds a character, adds it
 * to the world's players and wraps it in a Resident. The constructor reserves names and connects
 * the helpers; Settle, Gather and Enlist then fill one list each, and Tick runs all three.
 */
namespace Velquor.Practice.Server;

/// <summary>The players whom scripts play. Their messages go through the same table as a client's, so the same rules hold for them.</summary>
internal sealed class Residents
{
    public const int LargestCrowd = 200;

    private const float CrowdWithin = 14;
    private const int Faces = 5, HairStyles = 3, HonourOfLevel = 40;

    private readonly GameWorld _world;
    private readonly MessageTable _messages;
    private readonly ResidentPlan[] _plans;
    private readonly List<Resident> _settled = [], _crowd = [], _enlisted = [];

    public Residents(GameWorld world, MessageTable messages)
    {
        (_world, _messages) = (world, messages);
        _plans = JsonFile.Read<ResidentPlan[]>(Path.Combine(world.Realm.Folder, "residents.json"));
        world.Names.Reserve(_plans.Select(plan => plan.Name).Concat(Enumerable.Range(0, LargestCrowd).Select(GuestName)));
        Company = new ResidentCompany(world, messages);
        // Market gets only the Visitor. The Resident around it sends its entry messages but is put
        // in no list, so Tick runs no script for it.
        Market = new Market(world, messages, plan => BringIn(plan).Visitor);
        world.Ticked += Tick;
        world.Events.Enlist = Enlist;
        world.Chat.Whispered += new ResidentReplies(world, messages).Hear;
        ResidentWords.AddTo(world.TryingWords, this);
    }

    public ResidentCompany Company { get; }

    public Market Market { get; }

    /// <summary>Brings in those who live in the realm.</summary>
    public void Settle()
    {
        Company.FoundClans();
        if (_world.Sieges.Owner == null && _world.Clans.Store.All.Find(clan => clan.Flag >= Clan.FirstAccreditedFlag) is { } lords)
            _world.Sieges.GiveCastle(lords);
        _settled.AddRange(_plans.Select(Admit));
        if (_settled is [var first, .., var last])
            Company.Accuse(first.Visitor, last.Visitor, "Crabs! Yengeç!"); // a charge is short, and the same for all
    }

    /// <summary>Sends the last crowd away, and has a new one stroll around a player, who may form a party with them.</summary>
    public void Gather(int count, Visitor host)
    {
        // The old guests leave first, because the new ones are again named from Guest1 on.
        foreach (var guest in _crowd)
            _world.Players.Leave(guest.Visitor);
        _crowd.Clear();
        for (var i = 0; i < count; i++)
        {
            // Only race and class come from a plan, and the plans are used in turn: with three of
            // them, Guest4 looks to the first again. Level and zone are the host's.
            var like = _plans[i % _plans.Length];
            _crowd.Add(Admit(new ResidentPlan(GuestName(i), like.Race, like.Class, host.Character.Level, host.Zone.Number, [Near(host.Place), Near(host.Place)])));
        }
    }

    private static string GuestName(int number) => $"Guest{number + 1}";

    /// <summary>
    /// Each axis is drawn by itself from -14 to 14, so the places fill a square: a draw of 0.75
    /// gives +7.
    /// </summary>
    private Spot Near(Spot middle) =>
        new(middle.X + (_world.Dice.NextSingle() * 2 - 1) * CrowdWithin, middle.Z + (_world.Dice.NextSingle() * 2 - 1) * CrowdWithin);

    private Resident Admit(ResidentPlan plan)
    {
        var resident = BringIn(plan);
        Company.Advertise(resident.Visitor, plan.Hunts ? "Crabs? Yengeç?" : "Party? Parti?");
        return resident;
    }

    private Visitor Enlist(ResidentPlan plan, Orders orders)
    {
        var resident = BringIn(plan, orders);
        _enlisted.Add(resident);
        return resident.Visitor;
    }

    private Resident BringIn(ResidentPlan plan, Orders? orders = null)
    {
        // The sum of the letters gives a name the same looks each time: "Ab" is 65 + 98 = 163, so
        // face 3 and hair 1, and at level 10 an honour of 563.
        var looks = plan.Name.Sum(letter => letter);
        var character = new Character
        {
            Name = plan.Name, Race = plan.Race, Class = plan.Class, Level = plan.Level, Face = (byte)(looks % Faces), Hair = (uint)(looks % HairStyles),
            Honour = (uint)(plan.Level * HonourOfLevel + looks),
        };
        var nation = NewCharacters.NationOf(character);
        _world.Realm.NewCharacters.GiveStartingPoints(character);
        _world.Realm.NewCharacters.Equip(character, nation);
        character.Zone = plan.Zone;
        character.HonourOfMonth = MonthlyHonour.In(_world.LocalTime, character.Honour);

        var visitor = new Visitor(null) { Character = character, Place = plan.Way[0] };
        _world.Players.Add(visitor, new Account { Name = plan.Name, Nation = (byte)nation });
        // The stage has to be set before the Resident is made, since its constructor sends the
        // entry messages at once.
        visitor.Stage = Stage.Loading;
        return new Resident(_world, _messages, visitor, plan, orders);
    }

    private void Tick()
    {
        _enlisted.RemoveAll(resident => resident.Visitor.Stage == Stage.Stranger);
        foreach (var resident in _settled.Concat(_crowd).Concat(_enlisted))
            resident.Tick();
    }
}
