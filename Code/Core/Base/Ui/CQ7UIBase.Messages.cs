namespace Velquor.Core;

/// <remarks>Messages, keys, the wheel and the language.</remarks>
public partial class CQ7UIBase
{
    /// <summary>Lets a control's message pass; null lets all pass.</summary>
    public static Func<CQ7UIBase, uint, bool>? s_MessageFilter25;

    /// <summary>Gets the messages of the children; the base passes them on to its own parent.</summary>
    public virtual bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        m_pParent?.ReceiveMessage(sender, message);
        return true;
    }

    /// <summary>Reports a message to the parent. The receiver may release this control.</summary>
    public void NotifyParent25(uint message)
    {
        if (s_MessageFilter25?.Invoke(this, message) != false)
            m_pParent?.ReceiveMessage(this, message);
    }

    /// <summary>A key went down, by its scan code; true when the window used it.</summary>
    public virtual bool OnKeyPress(int key) => false;

    /// <summary>A key went up, by its scan code; true when the window used it.</summary>
    public virtual bool OnKeyPressed(int key) => false;

    /// <summary>The wheel turned; the low 16 bits tell by how much, above 0 forward. The base asks the children under the pointer, and then scrolls what the control has a bar for.</summary>
    public virtual bool OnMouseWheelEvent(int delta)
    {
        foreach (var child in m_Children)
        {
            if (!child.m_bVisible || !child.IsIn(s_ptMouse25.x, s_ptMouse25.y))
                continue;
            // The engine's lists scroll themselves.
            if (child.NativeInputSkip25 ? child is CQ7UIList { HasMore: true } : child.OnMouseWheelEvent(delta))
                return true;
        }
        return FirstShown<CQ7UIScrollBar>(static bar => bar.ScrollsList)?.OnMouseWheelEvent(delta) == true;
    }

    /// <summary>A button that only the phone's layout has was pressed; true when the window handled it.</summary>
    public virtual bool MobilButton25(string? id, string? act) => false;

    /// <summary>Brings what only the phone's layout shows of the window up to date; called in every frame of the game.</summary>
    /// <remarks>In English: "mobile: update".</remarks>
    public virtual void MobilGuncelle25()
    {
    }

    /// <summary>Shows the layout's texts in the present language; a text that the game has set since stays.</summary>
    public virtual void ReapplyLanguage(int oldLanguage)
    {
        if (m_szToolTip.Length > 0 && m_szToolTip == Q7Lang.Ui(_toolTipUif, oldLanguage))
            m_szToolTip = Q7Lang.Ui(_toolTipUif);
        foreach (var child in m_Children)
            child.ReapplyLanguage(oldLanguage);
        _language = Q7Lang.Current;
        if (m_pChildUI is { m_pParent: null } opened)
            opened.ReapplyLanguage(oldLanguage);
    }

    /// <summary>Called on each window a moment after <see cref="ReapplyLanguage"/>, when the tables have the new language too: the place to show again what comes from them.</summary>
    public virtual void RenewTableTexts()
    {
    }

    /// <summary>Reports a message; false when the receiver released this control, which then does nothing more.</summary>
    protected bool Report(uint message)
    {
        var life = _life;
        NotifyParent25(message);
        return life == _life;
    }

    /// <summary>Has the wheel turn pages: forward presses the button for the earlier one. False where the buttons do not show.</summary>
    protected bool TurnPages(int delta, string earlier, string later)
    {
        var id = (short)delta > 0 ? earlier : later;
        if (FirstShown<CQ7UIButton>(button => button.HasId(id)) is not { } button)
            return false;
        if (button.m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE)
            button.NotifyParent25(Q7UIDef.UIMSG_BUTTON_CLICK);
        return true;
    }

    /// <summary>How many lines a wheel message scrolls, one for each notch: below 0 when it turned forward, towards the start.</summary>
    internal static int WheelLines(int delta)
    {
        const int notch = 120;
        int turned = (short)delta;
        // Fine wheels send less than a notch at a time.
        return Math.Abs(turned) < notch ? -Math.Sign(turned) : -turned / notch;
    }

    // The first that shows; a list has its parts for itself.
    private T? FirstShown<T>(Func<T, bool> isWanted) where T : CQ7UIBase
    {
        foreach (var child in m_Children)
        {
            if (!child.m_bVisible || child is CQ7UIList)
                continue;
            if ((child is T wanted && isWanted(wanted) ? wanted : child.FirstShown(isWanted)) is { } found)
                return found;
        }
        return null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetMessagesStatics() => s_MessageFilter25 = null;
}
