using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Lists the chat commands with what they do. The window is put together from parts of other layouts when it is first opened.</summary>
public sealed partial class CUIGmHelp : CQ7UIBase
{
    private const int WheelStep = 3;

    /// <summary>The one window, null until it is first opened.</summary>
    public static CUIGmHelp? s_pInstance;

    public static bool IsOpen => s_pInstance is { m_bVisible: true };

    /// <summary>Opens the window, or closes it. Without the layouts that it borrows from nothing happens.</summary>
    public static void Toggle() => WindowSetUp.Toggle(ref s_pInstance, static window => window.Build(CGameProcedure.s_pUIMgr!), static window => window.Open());

    public void Open()
    {
        if (m_iLang != Q7Lang.Current)
            BuildContent();
        this.Centred();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public override void Dispose()
    {
        if (s_pInstance == this)
            s_pInstance = null;
        base.Dispose();
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pScroll)
            SetTopLine(m_pScroll!.GetCurrentPos());
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtnClose)
            SetVisible(false);
        return true;
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    public override bool OnMouseWheelEvent(int delta)
    {
        SetTopLine(m_iTopLine + ((short)delta > 0 ? -WheelStep : WheelStep));
        return true;
    }

    public override void Tick()
    {
        if (m_bVisible && m_iLang != Q7Lang.Current)
            BuildContent();
        base.Tick();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => ChatCommandWords.Register(Toggle, "help", "yardim", "yardım");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
