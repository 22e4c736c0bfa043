namespace Velquor.Core;

/// <summary>A cell of an icon window.</summary>
public struct __UIWndIconInfo
{
    /// <summary>The window: one of the UIWND_ constants.</summary>
    public byte UIWnd;

    /// <summary>The group of cells in it: one of the UIWND_DISTRICT_ constants.</summary>
    public byte UIWndDistrict;

    /// <summary>The cell in the group.</summary>
    public int iOrder;
}
