namespace Velquor.Core;

/// <summary>Repeats what a window's buttons do while one of them is held.</summary>
public sealed class COfflineHoldRepeat
{
    private UiHoldRepeat _repeat;

    /// <summary>Once a frame: runs the action for the held button as often as repeats fell due.</summary>
    public void Tick(ReadOnlySpan<CQ7UIButton?> buttons, Action<CQ7UIButton> onRepeat)
    {
        CQ7UIButton? held = null;
        if (((CGameProcedure.s_pLocalInput?.MouseGetFlag() ?? 0) & Q7UIDef.UI_MOUSE_LBDOWN) != 0)
        {
            var mouse = CUIManager.MousePoint;
            foreach (var button in buttons)
            {
                if (button is { m_bVisible: true } && button.IsIn(mouse.x, mouse.y))
                    held ??= button;
            }
        }
        for (var due = _repeat.Tick(held, CQ7Base.s_fSecPerFrm); due > 0; due--)
            onRepeat(held!);
    }
}
