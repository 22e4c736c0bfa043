namespace Velquor.View;

/// <summary>A row of a list, which the player clicks.</summary>
public sealed class PortListRow : Component, IPointerClick
{
    public PortBridge? Bridge;
    public CQ7UIList? List;
    public int Index;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && List != null)
            Bridge?.ListRowClicked(List, Index, e.Clicks > 1);
    }
}
