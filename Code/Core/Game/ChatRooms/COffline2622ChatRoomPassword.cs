namespace Velquor.Core;

/// <summary>Asks for the password of a private room.</summary>
public sealed class COffline2622ChatRoomPassword : COffline2622ChatRoomDialog
{
    private COffline2622ChatRoom.Room? m_pRoom;
    private CQ7UIEdit? m_pEdit;

    protected override string OkButton => "btn_join";

    public void Ask(COffline2622ChatRoom.Room r)
    {
        (m_pRoom, m_pEdit) = (r, Emptied("edit_password", LongestPassword));
        Text("str_input_msg", Q7Lang.L("Enter the password of ", "Şifresini yaz: ") + r.Title);
        Open();
        m_pEdit?.SetFocus();
    }

    protected override void Confirm()
    {
        var password = Typed(m_pEdit);
        Close();
        if (m_pRoom != null)
            COffline2622ChatRoom.SendJoin(m_pRoom.Id, password);
    }
}
