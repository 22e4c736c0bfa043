using static Velquor.Core.DInput;

namespace Velquor.Core;

// Alt by itself. With another key, a letter or a button it belongs to those, and with Tab to the system.
public partial class CLocalInput
{
    private const int AnyClick = MOUSE_LBCLICK | MOUSE_MBCLICK | MOUSE_RBCLICK;

    private bool m_bAltAlone;

    /// <summary>Whether Alt went up in this frame, and nothing else was pressed since it went down.</summary>
    public bool IsAltStruck { get; private set; }

    /// <summary>Alt has served for something else: letting it go is no command.</summary>
    public void TakeAlt() => m_bAltAlone = false;

    // A player who comes back by Alt and Tab may still hold Alt.
    private void SampleAlt(bool isBack)
    {
        var isNew = m_bKeyPresses[DIK_LMENU] || m_bKeyPresses[DIK_RMENU];
        m_bAltAlone = (m_bAltAlone || isNew && !isBack) && (m_nMouseFlag & AnyClick) == 0 && !IsAnotherPressed();
        var isUp = !IsKeyDown(DIK_LMENU) && !IsKeyDown(DIK_RMENU);
        IsAltStruck = m_bAltAlone && isUp;
        m_bAltAlone &= !isUp;
    }

    private bool IsAnotherPressed()
    {
        for (var key = 0; key < KeyCount; key++)
        {
            if (m_bKeyPresses[key] && key is not (DIK_LMENU or DIK_RMENU))
                return true;
        }
        return false;
    }
}
