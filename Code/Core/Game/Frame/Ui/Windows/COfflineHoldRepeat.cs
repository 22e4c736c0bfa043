namespace Velquor.Core;

/// <summary>Repeats what a window's buttons do while one of them is held.</summary>
public sealed class COfflineHoldRepeat
{
    private UiHoldRepeat _repeat;

    /// <summary>Once a frame: runs the action for the held button as often as repeats fell due.</summary>
    public void Tick(ReadOnlySpan<CQ7UIButton?> buttons, Action<CQ7UIButton> onRepeat)
    {
        CQ7UIButton? held = null;
        foreach (var button in buttons)
        {
            if (button != null && IsHeld(button))
                held = button;
        }
        for (var due = _repeat.Tick(held, CQ7Base.s_fSecPerFrm); due > 0; due--)
            onRepeat(held!);
    }

    // A button that was pressed elsewhere may only rest over this one, and who has turned to another program holds nothing.
    private static bool IsHeld(CQ7UIButton button)
    {
        if (CLocalInput.HostIsWindowActive?.Invoke() == false || !button.m_bVisible)
            return false;
        if (UiNative25.Active && !UiNative25.PortMouse)
            return UiNative25.IsPressed?.Invoke(button) == true;
        var pointer = CUIManager.MousePoint;
        return CQ7UIBase.s_pMouseCapture25 == button && button.IsIn(pointer.x, pointer.y);
    }
}
