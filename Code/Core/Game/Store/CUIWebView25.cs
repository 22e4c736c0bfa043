using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Tells of a page that opens in the player's browser, and stays until he is done there. On small screens it is the store itself.</summary>
public sealed partial class CUIWebView25 : CUIClanSub25
{
    /// <summary>Run when the window is closed, or hidden for another one.</summary>
    public Action? OnClose;

    private CQ7UIString? m_pText;

    /// <summary>Opens an address, and shows it below a text.</summary>
    /// <param name="info">What is said when the browser has opened.</param>
    public void Open25(string address, string info)
    {
        if (m_pText?.IsBelow25(this) != true)
            m_pText = MakeText();
        if (CGameBase.HostOpenUrl?.Invoke(address) != true)
        {
            info = Q7Lang.L("Please open this page in a browser yourself. Purchased items arrive in your bag when you close this window.",
                "Lütfen bu sayfayı bir tarayıcıda kendin aç. Satın aldıkların bu pencereyi kapatınca çantana gelir.");
        }
        m_pText?.SetString($"{info}\n{address}");
        F("flash_mall")?.SetVisible(false);
        Open25();
    }

    public override void OnWorkHide25() => OnClose?.Invoke();

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || !sender.HasId("btn_close"))
            return base.ReceiveMessage(sender, message);
        SetVisible(false);
        OnClose?.Invoke();
        return true;
    }

    private CQ7UIString? MakeText()
    {
        const int side = 80, half = 60;
        const uint color = 0xFFE0E0E0;
        if (F("area_web")?.m_rcRegion is not { } area)
            return null;
        var middle = (area.top + area.bottom) / 2;
        return COfflineUI.Label(this, COfflineUI.FindString(COfflineUI.HelpTemplate(), "Page"), "",
            new _RECT(area.left + side, middle - half, area.right - side, middle + half), UISTYLE_STRING_ALIGNCENTER, color);
    }
}
