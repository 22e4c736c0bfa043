using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The base of small windows that belong to a feature, as those of clans.</summary>
public class CUIClanSub25 : CQ7UIBase
{
    /// <summary>Shows the window in the middle of the screen.</summary>
    public virtual void Open25()
    {
        SetPosCenter();
        SetVisible(true);
    }

    /// <summary>Shows the window with the focus, or hides it and gives the focus back. A board of the HUD leaves the focus where it is.</summary>
    public override void SetVisible(bool visible)
    {
        var wasVisible = m_bVisible;
        base.SetVisible(visible);
        if (visible)
            CGameProcedure.s_pUIMgr?.RaiseUI(this);
        else if (wasVisible)
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    /// <summary>Closes at a click on "btn_close"; everything else is for the classes that derive from this.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || !sender.HasId("btn_close"))
            return false;
        SetVisible(false);
        return true;
    }

    /// <summary>A control of the window by its id, at any depth.</summary>
    public CQ7UIBase? F(string id) => F(this, id);

    public static CQ7UIBase? F(CQ7UIBase? window, string id) => COfflineUI.Find(window, id);

    /// <summary>Sets the text of a control that is a text.</summary>
    public static void Set(CQ7UIBase? control, string? text) => (control as CQ7UIString)?.SetString(text);

    public void Set(string id, string? text) => Set(F(id), text);

    /// <summary>A numbered text of the game.</summary>
    public static string T(uint id) => OfflineUI.Text(id);

    /// <summary>Sends a clan request: each part is a byte, or a number that takes 32 bits.</summary>
    public static void Send25(params ReadOnlySpan<object> parts)
    {
        var packet = PacketWriter.Of(Packets.WIZ_KNIGHTS_PROCESS);
        foreach (var part in parts)
        {
            if (part is byte small)
                packet.U8(small);
            else
                packet.U32(Convert.ToUInt32(part, CultureInfo.InvariantCulture));
        }
        CGameProcMain.Send(packet);
    }

    /// <summary>Sends a clan request that is a single byte. In English: "mobile: request".</summary>
    public static void MobilIste25(byte request) => Send25(request);
}
