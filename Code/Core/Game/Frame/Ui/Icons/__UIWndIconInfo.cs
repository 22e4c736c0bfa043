namespace Velquor.Core;

/// <summary>A slot of an icon window.</summary>
public struct __UIWndIconInfo
{
    /// <summary>The window: one of the UIWND_ constants.</summary>
    public byte UIWnd;

    /// <summary>The group of slots in it: one of the UIWND_DISTRICT_ constants.</summary>
    public byte UIWndDistrict;

    /// <summary>The slot in the group.</summary>
    public int iOrder;
}
