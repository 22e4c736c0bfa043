namespace Velquor.Core;

// Destroying an item: it waits on the destroy cell for the player's answer, and then for the server's.
public sealed partial class CUIInventory
{
    /// <summary>The player is being asked.</summary>
    public bool m_bDestoyDlgAlive;

    /// <summary>The server is being asked. In English: "deleting waits".</summary>
    public bool m_bSilmeBekliyor80;

    // By place and number: the selection and the record itself may be replaced while the answers take their time.
    private (byte District, int Slot, uint Number)? _doomed;

    private __IconItemSkill? Doomed =>
        _doomed is var (district, slot, number) && ItemAt(district, slot) is { } item && item.GetItemID() == number ? item : null;

    public void ItemDestroyOK()
    {
        const byte fromEquipment = 1, fromBag = 2;
        if (!m_bDestoyDlgAlive || Doomed == null || !MayAsk())
        {
            ItemDestroyCancel();
            return;
        }
        var (district, slot, number) = _doomed!.Value;
        EndDestroyQuestion();
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_ITEM_REMOVE).U8(district == InBag ? fromBag : fromEquipment).U8((byte)slot).U32(number));
        m_bSilmeBekliyor80 = true;
        s_bWaitFromServer = true;
    }

    public void ItemDestroyCancel()
    {
        if (!m_bDestoyDlgAlive)
            return;
        PutDoomedBack();
        _doomed = null;
        EndDestroyQuestion();
    }

    /// <summary>The answer to the request to destroy: 1 when the item is gone.</summary>
    public void ReceiveResultItemRemoveFromServer(int result)
    {
        if (m_bDestoyDlgAlive || _doomed is not var (district, slot, _))
        {
            Settle();
            return;
        }
        _lists.EndRequest();
        if (m_bSilmeBekliyor80)
            s_bWaitFromServer = m_bSilmeBekliyor80 = false;
        if (result != 1)
        {
            PutDoomedBack();
            Warn(Q7Lang.L("The server refused to destroy the item.", "Sunucu eşyayı silmeyi reddetti."));
        }
        else if (Doomed is { } item)
        {
            BeforeServerWrites(district, slot);
            EmptySlot(district, slot);
            if (district == Worn)
                ItemDelete(item.pItemBasic, item.pItemExt, slot);
        }
        _doomed = null;
        Main?.GreyUnusableSkills();
        TasimaYanitiSonrasi82();
    }

    private bool AskToDestroy(__IconItemSkill item)
    {
        Rest();
        if (!MayAsk())
            return false;
        ItemDestroyCancel(); // an earlier question may still be open: the bag takes drops while the server's answer is awaited
        COffline2622Prompt.MakeWay();
        var from = s_sSelectedIconInfo.UIWndSelect;
        (_doomed, m_bDestoyDlgAlive) = ((from.UIWndDistrict, from.iOrder, item.GetItemID()), true);
        item.PlaceIcon(m_pArea_Destroy!.m_rcRegion);
        item.pUIIcon?.m_rcMovable = default;
        m_pDlg_Destroy25?.SetVisible(true);
        CUIItemDestroyConfirm25.Open25(this, item.pItemBasic?.szName);
        return true;
    }

    private void EndDestroyQuestion()
    {
        m_bDestoyDlgAlive = false;
        m_pDlg_Destroy25?.SetVisible(false);
        CUIItemDestroyConfirm25.Close25();
    }

    private void PutDoomedBack()
    {
        if (_doomed is var (district, slot, _))
            ShowSlot(district, slot);
    }
}
