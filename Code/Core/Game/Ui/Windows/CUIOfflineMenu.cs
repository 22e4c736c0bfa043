using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window that is all buttons, whose owner says what they do.</summary>
public class CUIOfflineMenu : CQ7UIBase
{
    /// <summary>Gets the id of each button that is clicked.</summary>
    public Action<string>? OnButton;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || OnButton == null) return base.ReceiveMessage(sender, message);
        OnButton(sender.m_szID);
        return true;
    }

    /// <summary>Escape hides the window.</summary>
    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);
}
