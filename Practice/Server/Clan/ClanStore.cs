namespace Velquor.Practice.Server;

/// <summary>All clans, in one file beside the accounts. It alone knows who belongs to which.</summary>
internal sealed class ClanStore
{
    public ClanStore(string folder)
    {
        File = Path.Combine(folder, "clans.json");
        All = Path.Exists(File) ? JsonFile.ReadKept<List<Clan>>(File) : [];
    }

    public string File { get; }

    public List<Clan> All { get; }

    /// <summary>Whether the last change is in the file.</summary>
    public bool IsKept { get; private set; } = true;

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

    /// <summary>Writes the file if that has failed before.</summary>
    public void SaveAgain()
    {
        if (!IsKept)
            Save();
    }

    public void Save()
    {
        try
        {
            JsonFile.Write(File, All);
            IsKept = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            IsKept = false;
            Log.error("{} could not be written: {}", File, e.Message);
        }
    }
}
