namespace Velquor.Core;

/// <summary>Where a window stands, and whether it is shown.</summary>
public sealed class __WndInfo
{
    public string szName = "";
    public bool bVisible;
    public _POINT ptPosition;
}
