namespace Velquor.Core;

/// <summary>A question that players often ask.</summary>
[RowsOf("FAQ")]
public sealed class __TABLE_FAQ25
{
    public uint dwID;
    public string szQuestion = "";

    /// <summary>"|" breaks a line.</summary>
    public string szAnswer = "";
}
