using static Velquor.Core.COffline2622ChatRoom;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The members of the room that the player is in. Its close button leaves the room, so no key closes it.</summary>
public sealed class COffline2622ChatRoomIn : COffline2622Window
{
    private const int Rows = 10, Margin = 8, Top = 400;

    public int m_iSel = -1;

    // The member in the first row.
    private int _top;

    private CQ7UIScrollBar? Bar => Find<CQ7UIScrollBar>("scroll_members");

    public void Show()
    {
        (m_iSel, _top) = (-1, 0);
        Refresh();
        SetPos((int)s_CameraData.vp.Width - GetWidth() - Margin, Top);
        Movable();
        Open();
    }

    public void Refresh()
    {
        Text("str_title", CurrentTitle);
        Text("str_user_count", $"{Members.Count}/{s_iSeats}");
        Text("str_userlistoutput", "");
        var lastTop = Math.Max(0, Members.Count - Rows);
        _top = Math.Min(_top, lastTop);
        Bar?.SetRange(0, lastTop);
        Bar?.SetCurrentPos(_top);
        for (var row = 0; row < Rows; row++)
        {
            var member = Members.ElementAtOrDefault(_top + row);
            RowText(row)?.SetString(member is { Admin: true } ? member.Name + Q7Lang.L(" (leader)", " (yönetici)") : member?.Name);
            Show($"img_{row:00}", member != null);
        }
        var selected = m_iSel >= _top && m_iSel < Math.Min(_top + Rows, Members.Count) ? RowText(m_iSel - _top) : null;
        Show("img_select", selected != null);
        if (selected != null && Find("img_select") is { } selection)
            selection.SetPos(selection.m_rcRegion.left, selected.m_rcRegion.top);
        ShowAll(Members.Exists(member => member.Admin && IsOwnName(member.Name)), "btn_handover", "btn_kickout");
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        for (var row = 0; IsPress(flags) && row < Math.Min(Rows, Members.Count); row++)
        {
            if (RowText(row)?.IsIn(current.x, current.y) != true)
                continue;
            m_iSel = _top + row;
            Refresh();
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        return base.MouseProc(flags, current, previous);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_close")
            SendLeave();
        if (id is not ("btn_handover" or "btn_kickout"))
            return base.OnButton(id, sender);
        if (Members.ElementAtOrDefault(m_iSel) is not { } member)
            Tell("Select a member first.", "Önce bir üye seç.");
        else if (id == "btn_handover")
            SendHandover(member.Key);
        else
            SendKick(member.Key);
        return true;
    }

    /// <summary>Shows the members so many rows further down, or up for a negative number.</summary>
    public void Scroll(int rows)
    {
        _top = Math.Max(0, _top + rows);
        Refresh();
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        Scroll(bar.GetCurrentPos() - _top);
        return true;
    }

    public override bool OnKeyPress(int key) => false;

    private CQ7UIString? RowText(int row) => Str($"str_{row:00}");
}
