namespace Velquor.View;

/// <summary>Fits the windows of a set to the device. All but the first two may do nothing.</summary>
public interface IPlatformUi
{
    /// <summary>The set that it is for.</summary>
    UiSet Set { get; }

    /// <summary>Whether fingers operate the windows, and not a mouse.</summary>
    bool TouchFirst { get; }

    void OnSetRootCreated(Entity root)
    {
    }

    /// <summary>A window came into the set.</summary>
    void OnWindowAdopted(UiWindow window)
    {
    }

    void OnWindowOpened(UiWindow window)
    {
    }

    void OnWindowClosed(UiWindow window)
    {
    }

    /// <summary>The game moved an open window; true when this put it elsewhere.</summary>
    bool OnWindowMoved(UiWindow window) => false;

    /// <summary>The game moved a window inside a window; true when this put it elsewhere.</summary>
    bool OnSubWindowMoved(UiWindowRoot root, RectNode rect, CQ7UIBase control, int width, int height) => false;
}
