namespace Velquor.Practice.Server;

/// <summary>Somebody who would be king.</summary>
internal sealed class Candidate(Character character, string clan, bool isResident)
{
    public Character Character { get; } = character;

    public string Name => Character.Name;

    public string Clan { get; } = clan;

    public bool IsResident { get; } = isResident;

    /// <summary>Whose player has nominated him.</summary>
    public Account? Nominator { get; init; }

    public string Pledge { get; set; } = "";

    public int Votes { get; set; }
}
