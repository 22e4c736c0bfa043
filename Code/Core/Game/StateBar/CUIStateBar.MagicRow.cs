using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Where the icons of lasting effects stand, and how the player drags them.
public sealed partial class CUIStateBar
{
    // The auto-hunt bar is in the row's way when it reaches into a corner of this side.
    private const int RowCorner = 40, RowGap = 2;
    private const int RowClickSlack = 4;

    // The side column begins at the top of the screen too.
    private const int SideColumnRoom = 164;

    private CUIMagicRow? _magicRow;
    private bool m_bOfflineIconDrag;
    private _POINT m_ptOfflineIconPress;

    /// <summary>Whether the left button went down on an icon and is still held.</summary>
    internal bool m_bOfflineIconPress { get; private set; }

    /// <summary>The option that has the row's "Right" or "Top" for the player's character.</summary>
    public static string BuffKey25(string key) => $"BuffIcons_{CHudPos25.Player}_{key}";

    /// <summary>Lines the icons up, leftwards from where the player left the row or from the upper right corner.</summary>
    public void OfflineRepositionMagicIcons()
    {
        if (_magicRow is not { m_pParent: not null } row)
            return;
        row.SetVisibleWithNoSound(m_pMagic.Count > 0);
        if (m_pMagic.Count == 0)
            return;
        var (right, top) = SavedRowEnd() ?? UsualRowEnd();
        var (width, height) = (m_pMagic.Sum(magic => magic.pIcon.GetWidth()), m_pMagic.Max(magic => magic.pIcon.GetHeight()));
        row.SetPos(right - width, top);
        row.SetSize(width, height);
        foreach (var magic in m_pMagic)
        {
            right -= magic.pIcon.GetWidth();
            magic.pIcon.SetPos(right, top);
        }
    }

    /// <summary>Forgets where the player left the row. The next <see cref="OfflineRepositionMagicIcons"/> brings it back.</summary>
    internal static void ForgetMagicPlace()
    {
        COption25.SetText(BuffKey25("Right"), "");
        COption25.SetText(BuffKey25("Top"), "");
    }

    /// <summary>Moves the row with the pointer; true when that used the event up.</summary>
    public bool OfflineDragMagicIcons(int dwFlags, _POINT ptCur, _POINT ptOld)
    {
        if ((dwFlags & UI_MOUSE_LBCLICK) != 0)
        {
            m_bOfflineIconPress = IsOnMagic(ptCur);
            m_bOfflineIconDrag = false;
            m_ptOfflineIconPress = ptCur;
            return false;
        }
        if (!m_bOfflineIconPress)
            return false;
        if ((dwFlags & UI_MOUSE_LBDOWN) == 0)
            return DropRow();
        m_bOfflineIconDrag |= Math.Abs(ptCur.x - m_ptOfflineIconPress.x) + Math.Abs(ptCur.y - m_ptOfflineIconPress.y) > RowClickSlack;
        if (m_bOfflineIconDrag)
            _magicRow?.MoveOffset(ptCur.x - ptOld.x, ptCur.y - ptOld.y);
        return m_bOfflineIconDrag;
    }

    private static (int Right, int Top) UsualRowEnd() =>
        COffline2622Genie.s_pBar is { m_bVisible: true, m_rcRegion: { top: < RowCorner } bar } && bar.right > CHudPos25.FrameR - RowCorner
            ? (Math.Min(bar.left - RowGap, CHudPos25.FrameR - SideColumnRoom), 0)
            : (CHudPos25.FrameR - SideColumnRoom, 0);

    private static (int Right, int Top)? SavedRowEnd()
    {
        var (right, top) = (StoredNumber(BuffKey25("Right"), -1), StoredNumber(BuffKey25("Top"), -1));
        return right < 1 || top < 0 ? null : OnScreen(right, top);
    }

    private static (int Right, int Top) OnScreen(int right, int top)
    {
        var (width, height) = WindowSetUp.Screen;
        return (Math.Min(Math.Max(right, IconSide), width), Math.Max(0, Math.Min(top, height - IconSide)));
    }

    private static int StoredNumber(string key, int otherwise) =>
        int.TryParse(COption25.GetText(key, ""), CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    private static void StoreNumber(string key, int number) => COption25.SetText(key, number.ToString(CultureInfo.InvariantCulture));

    private bool IsOnMagic(_POINT point) => m_pMagic.Exists(magic => magic.pIcon.m_bVisible && magic.pIcon.IsIn(point.x, point.y));

    private bool DropRow()
    {
        var wasDragged = m_bOfflineIconDrag;
        m_bOfflineIconPress = m_bOfflineIconDrag = false;
        if (!wasDragged || m_pMagic.Count == 0)
            return wasDragged;
        // A place beyond the upper edge would count as none.
        var (right, top) = OnScreen(m_pMagic[0].pIcon.m_rcRegion.right, m_pMagic[0].pIcon.m_rcRegion.top);
        StoreNumber(BuffKey25("Right"), right);
        StoreNumber(BuffKey25("Top"), top);
        OfflineRepositionMagicIcons();
        return true;
    }

    // Without its layout the row has the icons alone, and no clocks on them.
    private CUIMagicRow MagicRow()
    {
        if (_magicRow?.m_pParent == null)
            _magicRow = new CUIMagicRow(this).From(CUIMagicRow.Layout).Styled(UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE).Hidden();
        return _magicRow;
    }

    private void ReleaseMagicRow()
    {
        ClearMagic();
        _magicRow?.Dispose();
        _magicRow = null;
        m_bOfflineIconPress = m_bOfflineIconDrag = false;
    }
}
