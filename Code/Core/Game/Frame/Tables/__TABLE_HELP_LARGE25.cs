namespace Velquor.Core;

/// <summary>A chapter of the help.</summary>
[RowsOf("Help_Large_Class")]
public sealed class __TABLE_HELP_LARGE25
{
    public uint dwID;
    public string szName = "";

    /// <summary>2 for the questions and answers.</summary>
    public byte byType;
}
