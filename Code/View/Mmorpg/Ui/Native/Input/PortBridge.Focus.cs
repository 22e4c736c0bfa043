namespace Velquor.View;

// Which window is in front: the game's manager and the engine's set follow each other.
public sealed partial class PortBridge
{
    // Set while one side copies the focus of the other, so that the event which this raises is not sent back.
    private bool _focusSync;

    /// <summary>The game has brought a window to the front, and with it what it asks: a question without a parent is a window of its own here.</summary>
    private void PortFocused(CQ7UIBase ui)
    {
        if (_focusSync)
            return;
        _focusSync = true;
        try
        {
            for (var shown = ui; shown != null; shown = shown.m_pChildUI is { m_bVisible: true, m_pParent: null } question ? question : null)
            {
                if (Find(shown, out var node) && node.Window is { IsOpen: true } window)
                    Set.BringToFront(window);
            }
        }
        finally
        {
            _focusSync = false;
        }
    }

    /// <summary>The engine has opened a window.</summary>
    internal void NativeFocused(CQ7UIBase port)
    {
        if (_focusSync || !UiNative25.PortMouse || port.m_pParent is not CUIManager manager || manager != CGameProcedure.s_pUIMgr)
            return;
        _focusSync = true;
        try
        {
            manager.SetFocusedUI(port);
        }
        finally
        {
            _focusSync = false;
        }
    }
}
