using static Velquor.Core.COffline2622ChatRoom;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The members of the room that the player is in. Its close button leaves the room, so no key closes it.</summary>
public sealed class COffline2622ChatRoomIn : COffline2622Window
{
    private const int Rows = 10, Margin = 8, Top = 400;

    public int m_iSel = -1;

    public void Show()
    {
        m_iSel = -1;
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
        for (var row = 0; row < Rows; row++)
        {
            var member = Members.ElementAtOrDefault(row);
            RowText(row)?.SetString(member is { Admin: true } ? member.Name + Q7Lang.L(" (leader)", " (yönetici)") : member?.Name);
            Show($"img_{row:00}", member != null);
        }
        var selected = m_iSel >= 0 && m_iSel < Members.Count ? RowText(m_iSel) : null;
        Show("img_select", selected != null);
        if (selected != null && Find("img_select") is { } selection)
            selection.SetPos(selection.m_rcRegion.left, selected.m_rcRegion.top);
        ShowAll(Members.Exists(member => member.Admin && Q7Lang.SameText(member.Name, PlayerName())), "btn_handover", "btn_kickout");
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        for (var row = 0; IsPress(flags) && row < Math.Min(Rows, Members.Count); row++)
        {
            if (RowText(row)?.IsIn(current.x, current.y) != true)
                continue;
            m_iSel = row;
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

    public override bool OnKeyPress(int key) => false;

    private CQ7UIString? RowText(int row) => Str($"str_{row:00}");
}
