namespace Velquor.Practice.Builder;

/// <summary>A category of the daily ranking. The game knows these columns by their places.</summary>
[RowsOf("DailyRank")]
public sealed class DailyRankRow
{
    public uint dwID;
    public string szTitle = "", szInfo0 = "", szInfo1 = "", szCondition = "";
}
