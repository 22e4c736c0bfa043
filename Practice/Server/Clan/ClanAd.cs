namespace Velquor.Practice.Server;

/// <summary>A clan's text on the recruitment board, and who has answered it.</summary>
internal sealed record ClanAd(string Text, DateTimeOffset Until, List<ClanAd.Applicant> Applicants)
{
    public sealed record Applicant(string Name, byte Level, ushort Class, DateTimeOffset Until);
}
