namespace Velquor.UI.Mobil;

/// <summary>Does something when it is tapped. In English: "mobile genie: touch".</summary>
public sealed class MobilGenieDokun : Component, IPointerClick
{
    /// <summary>In English: "tap".</summary>
    public Action? Tik;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Tik?.Invoke();
    }
}
