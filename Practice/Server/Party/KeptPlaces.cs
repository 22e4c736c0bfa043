namespace Velquor.Practice.Server;

/// <summary>Brings those who lost their connection back into their party, when they return within some minutes.</summary>
internal sealed class KeptPlaces(GameWorld world, Parties parties)
{
    private const int Minutes = 5;

    private readonly List<Place> _places = [];

    /// <summary>Keeps the place of a member who is about to leave the game.</summary>
    public void Keep(Party party, Visitor lost)
    {
        var name = lost.Character.Name;
        var others = party.Members.FindAll(member => member != lost);
        _places.RemoveAll(place => place.Name == name);
        _places.Add(new Place(name, [.. others.Select(member => member.Character.Name)], world.Now + 60 * Minutes));
        others.ForEach(member => Chat.Tell(member, FormattableString.Invariant(
            $"{name} is gone, and joins you again when back within {Minutes} minutes. / {name} gitti. {Minutes} dakika içinde dönerse yine sizinle olur.")));
    }

    /// <summary>Looks whether somebody can go back, when a player has entered the world.</summary>
    /// <remarks>A party of two has ended meanwhile, and its other member may have been lost as well: whoever comes last brings them together.</remarks>
    public void Reunite()
    {
        _places.RemoveAll(place => world.Now > place.Until);
        foreach (var place in _places.ToArray())
        {
            if (world.Players.Named(place.Name) is { } lost
                && place.Others.Select(world.Players.Named).FirstOrDefault(other => other != null) is { } other
                && parties.TryJoin(parties.Of(other)?.Leader ?? other, lost))
                _places.Remove(place);
        }
    }

    private sealed record Place(string Name, string[] Others, double Until);
}
