namespace Velquor.Core;

// The store in the browser. What is bought there arrives when its window in the game is closed.
public partial class CGameProcMain
{
    private const byte WebStoreClose = 2;
    private const int WebStoreRecordBytes = 15;

    public CUIWebView25? m_pUIPowerUp25;

    /// <summary>False when the content has no window for it.</summary>
    public bool OpenPowerUp25()
    {
        m_pUIPowerUp25?.Open25(
            $"{s_szSiteUrl}/pus?char={Uri.EscapeDataString(Q7Lang.Plain(s_pPlayer?.IDString()))}",
            Q7Lang.L(
                "The Power-Up Store opened in your browser. Purchased items arrive in your bag when you close this window.",
                "Power-Up Store tarayıcınızda açıldı. Satın aldıklarınız bu pencereyi kapatınca çantanıza gelir."));
        return m_pUIPowerUp25 != null;
    }

    /// <summary>Asks the server to open the store, after a warning where the content has one.</summary>
    public void OfflinePowerUpStoreButton()
    {
        const int warning = 10507;
        if (m_pUIShoppingMall == null && m_pUIPowerUp25 == null)
            return;
        if (m_pUIStoreWarning != null)
            m_pUIStoreWarning.Open(CUIWareHouseDlg.Text25(warning));
        else
            MsgSend_StoreOpen();
    }

    public void MsgSend_StoreOpen() => Send(Request(Packets.WIZ_SHOPPING_MALL).U8(Packets.STORE_OPEN));

    public void MsgSend_StoreClose25()
    {
        Send(Request(Packets.WIZ_SHOPPING_MALL).U8(WebStoreClose));
        m_pUIInventory.ExpectList();
    }

    /// <summary>Takes the whole bag: a slot without a record is empty.</summary>
    public void MsgRecv_StoreClose25(Packet pkt)
    {
        var bag = new __IconItemSkill?[CUIInventory.BagSlots];
        for (var slot = 0; slot < bag.Length && pkt.BytesLeft >= WebStoreRecordBytes; slot++)
        {
            var next = pkt.rpos + WebStoreRecordBytes;
            var (number, durability, count) = (pkt.read_uint(), pkt.read_short(), pkt.read_ushort());
            bag[slot] = MakeInvIcon25(number, count, durability);
            pkt.rpos = next;
        }
        m_pUIInventory.ReplaceInventory25(bag, hasFlags: false);
        m_pUIInventory.Settle(); // its records do not tell what is sealed, bound or rented
    }
}
