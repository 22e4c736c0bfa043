namespace Velquor.Core;

/// <summary>A text by its number.</summary>
public sealed class __TABLE_TEXTS
{
    public uint dwID;
    public string szText = "";
}
