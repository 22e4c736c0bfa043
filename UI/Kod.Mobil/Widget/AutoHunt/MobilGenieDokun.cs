namespace Velquor.UI.Mobil;

/// <summary>Does something when it is tapped. In English: "mobile genie: touch".</summary>
/// <remarks>As for any control, the second tap of two is neither for what it has opened nor for what it has left behind.</remarks>
public sealed class MobilGenieDokun : GuiSelectable, IPointerClick
{
    /// <summary>In English: "tap".</summary>
    public Action? Tik;

    protected override void OnCreate()
    {
        base.OnCreate();
        Look = GuiLook.None;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Tik?.Invoke();
    }
}
