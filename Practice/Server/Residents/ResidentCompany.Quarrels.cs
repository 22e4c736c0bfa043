namespace Velquor.Practice.Server;

// Duels and reports.
internal sealed partial class ResidentCompany
{
    /// <summary>Has the nearest resident who is free to do so challenge a player.</summary>
    public void AskForDuel(Visitor player)
    {
        if (Nearest(player, other => other is { IsAlive: true, Opponent: null }) is { } challenger)
            Later(challenger, Challenge.Of(Challenge.Ask).Text8(player.Character.Name));
    }

    public void Accuse(Visitor resident, Visitor accused, string charge) =>
        Later(resident, ReportCode.Of(ReportCode.File).Text8(accused.Character.Name).Text8(charge));

    // Two bystanders vote, one on each side.
    private void Judge(Visitor accuser, Visitor accused)
    {
        var bystanders = _world.Players.InWorld.Where(other => other.IsResident && other != accuser && other != accused);
        foreach (var (voter, side) in bystanders.Zip([ReportCode.Agree, ReportCode.Disagree]))
            Later(voter, ReportCode.Of(side).Text8(accused.Character.Name));
    }
}
