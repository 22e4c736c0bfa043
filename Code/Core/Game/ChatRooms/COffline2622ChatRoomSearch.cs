namespace Velquor.Core;

/// <summary>Asks for a part of a room's title.</summary>
public sealed class COffline2622ChatRoomSearch : COffline2622ChatRoomDialog
{
    private COffline2622ChatRoom? m_pOwner;
    private CQ7UIEdit? m_pEdit;

    protected override string OkButton => "btn_enter";

    public void Show(COffline2622ChatRoom owner)
    {
        (m_pOwner, m_pEdit) = (owner, Emptied("edit_title", LongestTitle));
        Open();
        m_pEdit?.SetFocus();
    }

    protected override void Confirm()
    {
        var search = Typed(m_pEdit);
        Close();
        m_pOwner?.Search(search);
    }
}
