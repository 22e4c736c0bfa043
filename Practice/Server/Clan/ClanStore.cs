namespace Velquor.Practice.Server;

/// <summary>All clans, in one file beside the accounts. It alone knows who belongs to which.</summary>
internal sealed class ClanStore(KeptFiles files)
{
    private const string FileName = "clans.json";

    public List<Clan> All { get; } = Path.Exists(files.PathOf(FileName)) ? JsonFile.ReadKept<List<Clan>>(files.PathOf(FileName)) : [];

    public Clan? Named(string name) => All.Find(clan => clan.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public Clan? WithId(int id) => All.Find(clan => clan.Id == id);

    /// <summary>Whether a player's character is in a clan, in the world or not.</summary>
    public bool HasMember(Character character) => All.Exists(clan => clan.Member(character.Name) is { IsResident: false });

    public bool HasChief(Character character) => All.Exists(clan => clan.Member(character.Name) is { IsResident: false, Fame: ClanMember.Chief });

    public void Add(Clan clan)
    {
        clan.Id = (short)(All.Select(other => other.Id).DefaultIfEmpty().Max() + 1);
        All.Add(clan);
    }

    /// <summary>Keeps the clans, with all else that changes at the same time.</summary>
    public void Save() => files.Change(FileName, All);
}
