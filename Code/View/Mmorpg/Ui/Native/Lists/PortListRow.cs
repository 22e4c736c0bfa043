namespace Velquor.View;

/// <summary>A row of a list, which the player clicks.</summary>
public sealed class PortListRow : Component, IPointerClick
{
    public PortBridge? Bridge;
    public CQ7UIList? List;
    public int Index;

    private int _changed = -1;

    /// <summary>Notes that it says something else from the end of this frame on. A click that has begun was for what stood there before.</summary>
    public void Change() => _changed = Clock.Frame;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && List != null && e.PressFrame > _changed)
            Bridge?.ListRowClicked(List, Index, e.Clicks > 1);
    }
}
