namespace Velquor.Core;

/// <summary>A topic of the help.</summary>
[RowsOf("Help_Small_Class")]
public sealed class __TABLE_HELP_SMALL25
{
    public uint dwID;

    /// <summary>Its entry of the menu.</summary>
    public uint dwMedium;

    public string szTitle = "";

    /// <summary>"|" breaks a line. It may have one picture: &lt;imagechange=FILE&gt;.</summary>
    public string szText = "";
}
