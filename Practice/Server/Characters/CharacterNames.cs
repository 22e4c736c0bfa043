namespace Velquor.Practice.Server;

/// <summary>Who is called what. Everybody is known by his name alone, so no two may share one, and nothing stays behind under a name that is given up.</summary>
internal sealed class CharacterNames(GameWorld world)
{
    private readonly HashSet<string> _reserved = []; // by PersonName.KeyOf

    /// <summary>A name is nobody's any more. Its bearer has the other now, or is gone.</summary>
    public event Action<string, string?>? GivenUp;

    /// <summary>Keeps names for those whom the server plays, whether they are there or not.</summary>
    public void Reserve(IEnumerable<string> names) => _reserved.UnionWith(names.Select(PersonName.KeyOf));

    /// <summary>Whether a character may be called so. Clans list residents who never come.</summary>
    public bool IsFree(string name) =>
        !_reserved.Contains(PersonName.KeyOf(name)) && !world.Players.Accounts.HasCharacter(name) && world.Players.Named(name) == null
        && !world.Kingdoms.Involves(name) && !world.Clans.Store.All.Exists(clan => clan.Member(name) != null);

    /// <summary>Whether a character may give up its name for another one, or for the same in other letters.</summary>
    public bool IsFreeFor(Character bearer, string name) =>
        IsFree(name) || (name != bearer.Name && world.Players.Accounts.FindCharacter(name)?.Character == bearer);

    public void GiveUp(string name, string? now = null) => GivenUp?.Invoke(name, now);
}
