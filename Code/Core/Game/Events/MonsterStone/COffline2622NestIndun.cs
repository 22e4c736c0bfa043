/*
 * Shows a single shared window that asks before a monster stone is used. Open loads it on first
 * use, stores the item and shows it centred; the enter button then checks the character and hands
 * the item to HostEnter. The two hooks are set from outside and connect the window to the request
 * and to the state of other dungeons.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Asks whether to go into the dungeon of a monster stone.</summary>
public sealed class COffline2622NestIndun : CQ7UIBase
{
    private const int DragStrip = 60;
    private const uint DeadText = 9918, ElsewhereText = 9914;

    /// <summary>Sends the request for a stone.</summary>
    public static Action<uint>? HostEnter;

    /// <summary>Whether the character takes part in something else already.</summary>
    public static Func<bool>? HostInInstance;

    /// <summary>
    /// Kept between openings and used again while it has a parent.
    /// </summary>
    public static COffline2622NestIndun? s_pInstance;

    /// <summary>The stone that is being used.</summary>
    public int m_iItem;

    public static void Open(int iItemID)
    {
        if (CGameProcedure.s_pUIMgr is not { } manager)
            return;
        // The pattern fails for null and for a window without a parent, so both lead to a new one.
        if (s_pInstance is not { m_pParent: not null })
        {
            var made = new COffline2622NestIndun();
            // A window that fails to load is released and not stored, so the next Open tries
            // again.
            if (!made.TryFrom(@"ui\re_nestindun.uif"))
            {
                made.Release();
                return;
            }
            s_pInstance = made;
        }
        s_pInstance.m_iItem = iItemID;
        // Centred, but not beyond the left or top edge: 1280 wide with a window of 400 gives 440,
        // and a window wider than the screen starts at 0.
        s_pInstance.At(Math.Max(0, (WindowSetUp.Screen.Width - s_pInstance.GetWidth()) / 2), Math.Max(0, (WindowSetUp.Screen.Height - s_pInstance.GetHeight()) / 2));
        s_pInstance.SetVisible(true);
        manager.SetFocusedUI(s_pInstance);
    }

    /// <summary>A numbered text, or the default when the table has none.</summary>
    public static string T(uint id, string text) => OfflineUI.TextOr(id, text);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        COffline2622Window.FixShortStrings(this);
        COffline2622Window.Text(this, "text_title", "Monster Stone");
        COffline2622Window.Text(this, "text_explain", "The Monster Stone opens a nest dungeon for your level. Defeat its monsters and their boss within the time limit; "
            + "the members of your party enter with you when the party leader uses it.");
        COffline2622Window.Show(this, "btn_Exp", false);
        // Only the top 60 pixels can be dragged; a region from 100 downwards is movable down to
        // 160.
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + DragStrip };
        // Loading leaves the window hidden, and Open shows it once the item and the place are set.
        SetVisibleWithNoSound(false);
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        switch (sender.m_szID)
        {
            case "btn_enter":
                // The window closes even when Enter refuses, and the reason appears in the message
                // output.
                Enter();
                SetVisible(false);
                return true;
            case "btn_cancel":
                SetVisible(false);
                return true;
            default:
                return false;
        }
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    /// <summary>
    /// Death is checked first, then another dungeon, and only then is the request made. An unset
    /// HostInInstance counts as no, and with HostEnter unset nothing is sent.
    /// </summary>
    private void Enter()
    {
        if (CGameBase.s_pPlayer?.IsDead() == true)
            CGameProcedure.s_pProcMain?.MsgOutput(T(DeadText, "Monster's Stone cannot be used in death."), LineColor.Loss);
        else if (HostInInstance?.Invoke() == true)
            CGameProcedure.s_pProcMain?.MsgOutput(T(ElsewhereText, "Currently participating another instanced dungeon"), LineColor.Loss);
        else
            HostEnter?.Invoke((uint)m_iItem);
    }

    /// <summary>
    /// The next character starts without this window, and so without the item stored in it.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetWindow() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// After this both hooks have to be set again before a stone can be requested.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks() => (HostEnter, HostInInstance) = (null, null);
}
