namespace Velquor.Practice.Server;

/// <summary>Brings those who lost their connection back into their party, when they return within some minutes.</summary>
internal sealed class KeptPlaces(GameWorld world, Parties parties)
{
    public const int Seconds = 60 * Minutes;

    private const int Minutes = 5;

    private readonly List<Place> _places = [];

    /// <summary>Keeps the place of a member who is about to leave the game.</summary>
    public void Keep(Party party, Visitor lost)
    {
        var name = lost.Character.Name;
        var others = party.Members.FindAll(member => member != lost);
        _places.RemoveAll(place => place.Name == name);
        _places.Add(new Place(name, party, [.. others.Select(member => member.Character.Name)], world.Now + Seconds));
        others.ForEach(member => Chat.Tell(member, FormattableString.Invariant(
            $"{name} is gone, and joins you again when back within {Minutes} minutes. / {name} gitti. {Minutes} dakika içinde dönerse yine sizinle olur.")));
    }

    /// <summary>Who has a party is not taken back into an earlier one when that ends.</summary>
    public void Drop(Visitor member) => _places.RemoveAll(place => place.Name == member.Character.Name);

    /// <summary>Whoever goes on purpose, or is sent away, is not brought together with those who come back.</summary>
    public void PartFrom(Party party, Visitor member) =>
        _places.FindAll(place => place.Party == party).ForEach(place => place.Others.Remove(member.Character.Name));

    /// <summary>Nobody comes back into a party that its leader has ended.</summary>
    public void Drop(Party party) => _places.RemoveAll(place => place.Party == party);

    /// <summary>Whether somebody may still come back into a party.</summary>
    public bool AreIn(Party party) => _places.Exists(place => place.Party == party && world.Now < place.Until);

    /// <summary>Looks whether somebody can go back, when a player has entered the world.</summary>
    public void Reunite()
    {
        _places.RemoveAll(place => world.Now > place.Until);
        foreach (var place in _places.ToArray())
        {
            if (world.Players.Named(place.Name) is not { } lost || HostOf(place) is not { } host || !parties.TryJoin(host, lost))
                continue;
            var (earlier, party) = (place.Party, parties.Of(lost)!);
            party.IsForRift = earlier.IsForRift;
            // Others who were lost from it come back to this one.
            _places.FindAll(other => other.Party == earlier).ForEach(other => other.Party = party);
        }
    }

    // A party of two has ended meanwhile, and its other member may have been lost as well: whoever comes last brings them together. But who has
    // joined another party since isn't followed there.
    private Visitor? HostOf(Place place) => parties.Of(place.Party.Leader) == place.Party
        ? place.Party.Leader
        : place.Others.Select(world.Players.Named).FirstOrDefault(other => other != null && parties.Of(other) == null);

    private sealed class Place(string name, Party party, List<string> others, double until)
    {
        public string Name => name;

        public Party Party { get; set; } = party;

        public List<string> Others => others;

        public double Until => until;
    }
}
