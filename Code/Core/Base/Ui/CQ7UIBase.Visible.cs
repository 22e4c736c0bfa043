namespace Velquor.Core;

/// <remarks>Showing and hiding, state and style.</remarks>
public partial class CQ7UIBase
{
    // Hidden for a while, and not closed since.
    private bool _isSetAside;

    /// <summary>Whether the window shows again after one beside which nothing else shows.</summary>
    public virtual bool ComesBack => false;

    /// <summary>Sets one of the UI_STATE_ constants.</summary>
    public virtual void SetState(byte state)
    {
        m_eState = state;
        UiNative25.Sink?.StateChanged(this);
    }

    /// <summary>Sets all bits of the style.</summary>
    public virtual void SetStyle(uint style) => m_dwStyle = style;

    /// <summary>Shows or hides the control with its sound. Nothing happens when it is so already.</summary>
    public virtual void SetVisible(bool visible)
    {
        if (visible != m_bVisible)
            (visible ? m_pSnd_OpenUI : m_pSnd_CloseUI)?.Play();
        // Not through SetVisibleWithNoSound: windows override both, and would act twice.
        ShowOrHide(visible, work: false, silent: false);
    }

    /// <summary>Shows or hides the control in silence.</summary>
    /// <param name="visible">Whether to show it.</param>
    /// <param name="work">Hiding is forced: the window also ends what it was doing.</param>
    /// <param name="refocus">For windows that give the focus back when they are hidden.</param>
    public virtual void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false) => ShowOrHide(visible, work, silent: true);

    /// <summary>Hides the window in silence until <see cref="ShowAgain"/>.</summary>
    public void SetAside()
    {
        SetVisibleWithNoSound(false);
        _isSetAside = true;
    }

    /// <summary>Shows a window that was set aside, unless it has been closed since: what it was for may be over.</summary>
    public void ShowAgain()
    {
        if (_isSetAside)
            SetVisibleWithNoSound(true);
    }

    /// <summary>Ends what the window was doing, when something else has hidden it.</summary>
    public virtual void OnWorkHide25()
    {
    }

    /// <summary>Called after the control was hidden.</summary>
    protected virtual void OnHidden25()
    {
    }

    private void ShowOrHide(bool visible, bool work, bool silent)
    {
        _isSetAside = false;
        if (visible == m_bVisible)
            return;
        m_bVisible = visible;
        UiNative25.VisibleChanged(this);
        if (visible)
            return;

        _asked = float.MinValue; // the player himself may open it the next time
        EndInputBelow();
        if (m_eState == Q7UIDef.UI_STATE_COMMON_MOVE)
            SetState(Q7UIDef.UI_STATE_COMMON_NONE);
        Unanswer();
        if (m_pChildUI is { } opened)
        {
            opened.Unanswer();
            if (silent)
                opened.SetVisibleWithNoSound(false, work);
            else
                opened.SetVisible(false);
        }
        OnHidden25();
        if (work)
            OnWorkHide25();
    }

    // What is hidden or gone takes neither keys nor the mouse.
    private void EndInputBelow()
    {
        CQ7UIEdit.ForgetReturnBelow(this);
        if (s_pFocusedEdit?.IsBelow25(this) == true)
            s_pFocusedEdit.KillFocus();
        if (s_pMouseCapture25?.IsBelow25(this) == true)
            EndCapture25();
    }
}
