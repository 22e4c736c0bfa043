using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window that is all buttons, whose owner says what they do.</summary>
public class CUIOfflineMenu : CQ7UIBase
{
    private const string OkButton = "btn_ok";

    /// <summary>Gets the id of each button that is clicked. Return in an edit is the OK button.</summary>
    public Action<string>? OnButton;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        var isReturn = message == UIMSG_EDIT_RETURN && COfflineUI.Find<CQ7UIButton>(this, OkButton) != null;
        if (OnButton == null || message != UIMSG_BUTTON_CLICK && !isReturn)
            return base.ReceiveMessage(sender, message);
        OnButton(isReturn ? OkButton : sender.m_szID);
        return true;
    }

    /// <summary>Escape hides the window.</summary>
    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);
}
