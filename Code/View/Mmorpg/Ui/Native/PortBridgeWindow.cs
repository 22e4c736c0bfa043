using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

/// <summary>Shows a window of the game, and keeps that one in step.</summary>
public sealed class PortBridgeWindow : UiWindow
{
    private static readonly string[] s_closeButtons = ["btn_close", "btn_exit"];

    /// <summary>The game's window.</summary>
    public CQ7UIBase? Port { get; internal set; }

    /// <summary>Whether it shows just as long as the game draws it, because it belongs to no parent.</summary>
    public bool Explicit { get; internal set; }

    public override bool IsAlwaysTop => Port == null ? base.IsAlwaysTop : (Port.m_dwStyle & UISTYLE_ALWAYSTOP) != 0;

    public override bool IsWorldAnchored => UiLayerRules.IsWorldAnchored(Port);

    // Whoever presses as the loading screen goes means the world, and may rest his thumb on the joystick from then on.
    protected override bool IsClicked => Port is not CUILoading;

    public override void Open()
    {
        if (Port != null)
            SetKind(UiHost.Classify(Port));
        base.Open();
        if (Port == null)
            return;
        if (!Port.m_bVisible)
            Port.SetVisible(true);
        if (Kind != WindowKind.Hud)
            PortBridge.Current?.NativeFocused(Port);
        if (UiHost.Instance)
            UiHost.Instance.RestoreWindowLayout(Port);
        FollowPort();
    }

    public override void Close()
    {
        base.Close();
        if (Port is not { m_bVisible: true })
            return;
        if (Port is COffline2622Window window)
        {
            window.Close();
            return;
        }
        // As the player closes it.
        if (CloseButton(Port) is { } button)
        {
            try
            {
                Port.ReceiveMessage(button, UIMSG_BUTTON_CLICK);
            }
            catch (Exception e)
            {
                Log.warn("PortBridgeWindow.Close {}: {}", Id, e.Message);
                Log.Fault(e);
            }
        }
        if (Port.m_bVisible)
            Port.SetVisible(false);
    }

    public override bool OnEscape()
    {
        if (!IsOpen || Kind == WindowKind.Hud || Port == null)
            return false;
        if (Port.KeyTaker.TakeKey(DInput.DIK_ESCAPE))
            return true;
        // Before the world there would be nothing left to go on with.
        if (!IsOpen || UiSets.Current != UiSet.Mobil || CGameProcedure.s_pProcActive != CGameProcedure.s_pProcMain || (Port.m_dwStyle & UISTYLE_HIDE_UNABLE) != 0)
            return false;
        Close();
        return true;
    }

    /// <summary>The player has dragged the window: the game's goes there too, and the character finds it there again.</summary>
    public void OnDragged()
    {
        if (Port == null)
            return;
        Port.SetPos((int)MathF.Round(Rect.Pos.X), (int)MathF.Round(-Rect.Pos.Y));
        if (UiHost.Instance)
            UiHost.Instance.StoreWindowLayout(Port);
    }

    /// <summary>Opens the window alone: the game draws its own already.</summary>
    public void OpenExplicit()
    {
        if (Port != null)
            SetKind(UiHost.Classify(Port));
        base.Open();
        FollowPort();
    }

    /// <summary>Closes the window alone.</summary>
    public void CloseExplicit() => base.Close();

    protected override void OnBind()
    {
        // Else the game's window manager has the mouse.
        if (UiNative25.PortMouse)
            return;
        if (Kind != WindowKind.Hud)
            UiWindowDrag.Attach(this, null);
        if (!Entity.Get<PortTapForwarder>())
            Entity.Add<PortTapForwarder>().Window = this;
    }

    // The set has put it where the character left a window of its id. The game, which has the mouse, may have this one elsewhere.
    private void FollowPort()
    {
        if (Port != null && UiNative25.PortMouse)
            PortBridge.Current?.RegionChanged(Port);
    }

    /// <summary>Whether a button closes its window, by its id.</summary>
    internal static bool IsCloseButton(CQ7UIButton button) => s_closeButtons.Contains(button.m_szID, StringComparer.OrdinalIgnoreCase);

    private static CQ7UIButton? CloseButton(CQ7UIBase window)
    {
        // There the usual button leaves the game.
        if (window is CUIExitMenu)
            return null;
        foreach (var id in s_closeButtons)
        {
            if (COfflineUI.Find<CQ7UIButton>(window, id) is { } button)
                return button;
        }
        return null;
    }
}
