using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The mouse. A button's flag says CLICK in the frame in which it went down, CLICKED in which it went up, DOWN while it is held.
public partial class CLocalInput
{
    // Virtual keys of the buttons
    public const int VK_LBUTTON = 1;
    public const int VK_RBUTTON = 2;
    public const int VK_MBUTTON = 4;

    // The flags are those that windows get.
    public const int MOUSE_LBCLICK = UI_MOUSE_LBCLICK;
    public const int MOUSE_LBCLICKED = UI_MOUSE_LBCLICKED;
    public const int MOUSE_LBDOWN = UI_MOUSE_LBDOWN;
    public const int MOUSE_MBCLICK = UI_MOUSE_MBCLICK;
    public const int MOUSE_MBCLICKED = UI_MOUSE_MBCLICKED;
    public const int MOUSE_MBDOWN = UI_MOUSE_MBDOWN;
    public const int MOUSE_RBCLICK = UI_MOUSE_RBCLICK;
    public const int MOUSE_RBCLICKED = UI_MOUSE_RBCLICKED;
    public const int MOUSE_RBDOWN = UI_MOUSE_RBDOWN;
    public const int MOUSE_LBDBLCLK = UI_MOUSE_LBDBLCLK;
    public const int MOUSE_MBDBLCLK = UI_MOUSE_MBDBLCLK;
    public const int MOUSE_RBDBLCLK = UI_MOUSE_RBDBLCLK;

    // How far a hand slips between the clicks of a double click, in pixels
    private const int Slip = 6;

    // When each button went up last, in milliseconds, and where. Shared, as a second click may reach another instance.
    private static uint s_dwLBCLicked, s_dwMBCLicked, s_dwRBCLicked;
    private static _POINT s_ptLBClicked, s_ptMBClicked, s_ptRBClicked;

    private int m_nMouseFlag, m_nMouseFlagOld;
    private _POINT m_ptCurMouse, m_ptOldMouse;
    private _RECT m_rcLBDrag, m_rcMBDrag, m_rcRBDrag;

    /// <summary>The pointer, in pixels of the client area.</summary>
    public static Func<_POINT>? HostGetCursorClientPos;

    /// <summary>How soon, in milliseconds, a second release of a button makes a double click. It must be near the first, or two quick choices were one.</summary>
    public static uint HostDoubleClickTime = 500;

    /// <summary>When the left, middle and right button went up last, in milliseconds.</summary>
    public static (uint Left, uint Middle, uint Right) DblClkStateGet() => (s_dwLBCLicked, s_dwMBCLicked, s_dwRBCLicked);

    /// <summary>Puts back what <see cref="DblClkStateGet"/> gave.</summary>
    public static void DblClkStateSet((uint Left, uint Middle, uint Right) clicked) =>
        (s_dwLBCLicked, s_dwMBCLicked, s_dwRBCLicked) = clicked;

    public _POINT MouseGetPos() => m_ptCurMouse;

    /// <summary>The pointer one frame before.</summary>
    public _POINT MouseGetPosOld() => m_ptOldMouse;

    public void MouseSetPos(_POINT point) => m_ptCurMouse = point;

    /// <summary>Whether a press of the left button, here and now, is the second one of a double click.</summary>
    public bool IsSecondPress() => IsSecond(s_dwLBCLicked, s_ptLBClicked);

    /// <summary>The MOUSE_ bits of this frame.</summary>
    public int MouseGetFlag() => m_nMouseFlag;

    /// <summary>The MOUSE_ bits of the frame before.</summary>
    public int MouseGetFlagOld() => m_nMouseFlagOld;

    /// <summary>Whether a button is up that was down in the frame before, by its DOWN bit. Who turns to another program lets go without a click.</summary>
    public bool HasLetGo(int down) => (m_nMouseFlagOld & ~m_nMouseFlag & down) != 0;

    /// <summary>Takes bits out of this frame's, or with -1 all, also those of the frame before.</summary>
    public void MouseRemoveFlag(int flags)
    {
        m_nMouseFlag &= ~flags;
        if (flags == -1)
            m_nMouseFlagOld = 0;
    }

    /// <summary>Where the left button went down, and the pointer while it was held.</summary>
    public _RECT MouseGetLBDragRect() => m_rcLBDrag;

    /// <summary>Where the middle button went down, and the pointer while it was held.</summary>
    public _RECT MouseGetMBDragRect() => m_rcMBDrag;

    /// <summary>Where the right button went down, and the pointer while it was held.</summary>
    public _RECT MouseGetRBDragRect() => m_rcRBDrag;

    // Nobody hears of a release in another program. The next press here is a new one, also when it brings the player back.
    private void LetGoOfMouse()
    {
        m_ptOldMouse = m_ptCurMouse;
        (m_nMouseFlagOld, m_nMouseFlag) = (m_nMouseFlag, 0);
    }

    private void KeepHeldButtons() => m_nMouseFlag &= MOUSE_LBDOWN | MOUSE_MBDOWN | MOUSE_RBDOWN;

    private void SampleMouse(bool isBack)
    {
        var before = m_ptCurMouse;
        m_ptCurMouse = HostGetCursorClientPos?.Invoke() ?? m_ptCurMouse;
        m_ptOldMouse = isBack ? m_ptCurMouse : before; // the way that the pointer went in another program turns nothing here
        m_nMouseFlagOld = m_nMouseFlag;
        if (!Win32.PtInRect(CQ7Eng.ClientRect(), m_ptCurMouse))
        {
            KeepHeldButtons(); // so that a drag survives the way around the window
            return;
        }

        m_nMouseFlag =
            Button(VK_LBUTTON, MOUSE_LBCLICK, MOUSE_LBCLICKED, MOUSE_LBDOWN, MOUSE_LBDBLCLK, ref s_dwLBCLicked, ref s_ptLBClicked, ref m_rcLBDrag)
            | Button(VK_MBUTTON, MOUSE_MBCLICK, MOUSE_MBCLICKED, MOUSE_MBDOWN, MOUSE_MBDBLCLK, ref s_dwMBCLicked, ref s_ptMBClicked, ref m_rcMBDrag)
            | Button(VK_RBUTTON, MOUSE_RBCLICK, MOUSE_RBCLICKED, MOUSE_RBDOWN, MOUSE_RBDBLCLK, ref s_dwRBCLicked, ref s_ptRBClicked, ref m_rcRBDrag);
    }

    private bool IsSecond(uint lastClicked, _POINT lastPlace) => Utilities.timeGetTime() - lastClicked < HostDoubleClickTime
        && Math.Abs(m_ptCurMouse.x - lastPlace.x) <= Slip && Math.Abs(m_ptCurMouse.y - lastPlace.y) <= Slip;

    private int Button(int virtualKey, int click, int clicked, int down, int doubleClick, ref uint lastClicked, ref _POINT lastPlace, ref _RECT drag)
    {
        var wasDown = (m_nMouseFlagOld & down) != 0;
        if (My3D._IsKeyDown(virtualKey) == 0)
        {
            if (!wasDown)
                return 0;
            var isSecond = IsSecond(lastClicked, lastPlace);
            (lastClicked, lastPlace) = (Utilities.timeGetTime(), m_ptCurMouse);
            return isSecond ? clicked | doubleClick : clicked;
        }
        (drag.right, drag.bottom) = (m_ptCurMouse.x, m_ptCurMouse.y);
        if (wasDown)
            return down;
        (drag.left, drag.top) = (m_ptCurMouse.x, m_ptCurMouse.y);
        return down | click;
    }

    [Reset(Lifetime.Client)]
    private static void ResetMouseStatics() => s_dwLBCLicked = s_dwMBCLicked = s_dwRBCLicked = 0;

    [Reset(Lifetime.Host)]
    private static void ResetMouseHooks()
    {
        HostGetCursorClientPos = null;
        HostDoubleClickTime = 500;
    }
}
