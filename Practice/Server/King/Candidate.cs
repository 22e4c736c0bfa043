namespace Velquor.Practice.Server;

/// <summary>Somebody who would be king.</summary>
internal sealed class Candidate(string name, string clan, bool isResident)
{
    public string Name { get; } = name;

    public string Clan { get; } = clan;

    public bool IsResident { get; } = isResident;

    public string Pledge { get; set; } = "";

    public int Votes { get; set; }
}
