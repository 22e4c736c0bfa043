namespace Velquor.Core;

/// <summary>An entry of the help's menu.</summary>
[RowsOf("Help_Medium_Class")]
public sealed class __TABLE_HELP_MEDIUM25
{
    public uint dwID;

    /// <summary>Its chapter.</summary>
    public uint dwLarge;

    public string szName = "";
}
