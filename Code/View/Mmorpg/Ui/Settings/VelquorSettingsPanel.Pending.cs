namespace Velquor.View;

// Until the panel is built, UiHost leaves CUIOption.HostOpenGameSettings25 unset, so that the options window has no button for it.
public sealed partial class VelquorSettingsPanel : Component
{
    public bool IsOpen;

    public static VelquorSettingsPanel Create(RectNode parent, int layer) => new Entity("Settings", parent.Entity, rect: true, layer).Add<VelquorSettingsPanel>();

    public void Open()
    {
    }

    public void Close() => IsOpen = false;

    public bool Escape()
    {
        Close();
        return true;
    }
}
