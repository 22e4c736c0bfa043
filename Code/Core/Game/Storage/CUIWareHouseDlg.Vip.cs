/*
 * Turns a storage window into the VIP storage: a single page of 48 slots with its own opcode,
 * usable for storing only while a key is active. VipState25 takes password, key and expiry as the
 * server tells them and redraws locks, buttons and key picture. A key dropped from the bag passes
 * through VipKeyDrop25, a question and UseKey, which notes slot and id for VipKeyUsed25 to finish
 * once the server accepts. MakeVip25 has to run before Load, which picks the layout by m_bVip25.
 */
using System.Globalization;

namespace Velquor.Core;

// The VIP storage: keys buy days of its use, and a password may guard it.
public sealed partial class CUIWareHouseDlg
{
    public const byte WIZ_VIPWAREHOUSE25 = Packets.WIZ_VIPWAREHOUSE;
    public const int VIP_SLOTS25 = 48;
    public const uint VIP_VAULT_KEY25 = 800442000, VIP_SAFE_KEY_1_25 = 810442000, VIP_SAFE_KEY_7_25 = 998019000;

    private const int TextChangeOrRelease = 1660, TextNoKey = 1674;
    private const int KeyCellLeastLeft = 350, KeyCellMostTop = 330;

    public bool m_bVip25, m_bVipKey25, m_bVipPassword25;

    /// <summary>When the key runs out, in seconds since 1970.</summary>
    public uint m_dwVipExpire25;

    private CQ7UIArea? m_pVipKeyCell25;
    private CQ7UIImage? m_pVipKeyImg25;
    /// <summary>
    /// Set together with the bag slot by UseKey; both go back to 0 and -1 once the key is accepted
    /// or the window is released.
    /// </summary>
    private uint m_dwVipPendingKey25;
    private int m_iVipKeySrc25 = -1;

    /// <summary>
    /// The player's name is part of the option's name, so each character keeps a last key of its
    /// own.
    /// </summary>
    private static string KeyOption => "VipKey." + COffline2622Window.PlayerName();

    public void MakeVip25()
    {
        m_bVip25 = true;
        m_byWiz25 = WIZ_VIPWAREHOUSE25;
        // Page and slot arithmetic reads the sizes of this array, so one row of 48 also makes
        // ShowPage25 clamp to page 0.
        m_pMyWare = new __IconItemSkill?[1, VIP_SLOTS25];
    }

    /// <summary>
    /// Overwrites all three values, so a caller that learned only one of them passes the stored
    /// fields for the rest.
    /// </summary>
    public void VipState25(bool hasPassword, bool isKeyActive, uint keyExpiry)
    {
        m_bVipPassword25 = hasPassword;
        m_bVipKey25 = isKeyActive;
        m_dwVipExpire25 = keyExpiry;
        ShowVipPart("base_lock_img", true);
        for (var slot = 0; slot < VIP_SLOTS25; slot++)
            ShowVipPart(string.Create(CultureInfo.InvariantCulture, $"lock_{slot}"), !isKeyActive);
        // The expiry counts in UTC and is shown in local time: 86400 reads 02.01.1970 00:00 on a
        // machine set to UTC.
        var until = DateTimeOffset.FromUnixTimeSeconds(keyExpiry).ToLocalTime().ToString("dd.MM.yyyy HH:mm", CultureInfo.InvariantCulture);
        COffline2622Window.Text(this, "text_message", isKeyActive ? Q7Lang.L("Key valid until: ", "Anahtar bitişi: ") + until : Text25(TextNoKey));
        ShowVipPart("btn_lock", !hasPassword);
        ShowVipPart("btn_unlock", hasPassword);
        GoldUpdate();
        VipKeyCell25();
    }

    /// <summary>The server has taken the key that was sent.</summary>
    public void VipKeyUsed25(uint expiry)
    {
        // Must come before the reset below, which loses the slot that UseKey noted.
        Inventory.SetBagSlot(m_iVipKeySrc25, null);
        // Saved before VipState25 runs, because that redraws the key picture from this option.
        // With no noted key the older entry stays.
        if (m_dwVipPendingKey25 != 0)
            COffline2622Window.SetText(KeyOption, m_dwVipPendingKey25.ToString(CultureInfo.InvariantCulture));
        (m_iVipKeySrc25, m_dwVipPendingKey25) = (-1, 0);

        // The answer names no slot, and a second key may have been sent since.
        Inventory.Settle();
        VipState25(m_bVipPassword25, true, expiry);
    }

    /// <summary>
    /// Load calls this for the VIP storage only. The notice and its text stay hidden until
    /// btn_unlock is clicked.
    /// </summary>
    private void TidyVipLayout()
    {
        foreach (var child in m_Children)
        {
            if (child.m_szID.StartsWith("str_", StringComparison.Ordinal)
                || child.m_szID is "base_notice" or "area_blocking" or "btn_pageup" or "btn_pagedown")
                child.SetVisible(false);
        }
        m_pVipKeyCell25 = VipKeyCellArea25();
    }

    /// <summary>
    /// The first area with a number for its id, at least 350 right of the window's left edge and at
    /// most 330 below its top. With the window at 100, 50 that means left from 450 and top up to
    /// 380. Null when none fits; then no picture is shown and no key can be dropped there.
    /// </summary>
    private CQ7UIArea? VipKeyCellArea25() => m_Children.OfType<CQ7UIArea>().FirstOrDefault(area =>
        int.TryParse(area.m_szID, CultureInfo.InvariantCulture, out _)
        && area.m_rcRegion.left - m_rcRegion.left >= KeyCellLeastLeft && area.m_rcRegion.top - m_rcRegion.top <= KeyCellMostTop);

    // Shows the key that this character used last.
    private void VipKeyCell25()
    {
        // The old picture goes first, so an early return below leaves the cell empty instead of
        // showing an outdated key.
        m_pVipKeyImg25?.Dispose();
        m_pVipKeyImg25 = null;
        if (!m_bVipKey25 || m_pVipKeyCell25 == null)
            return;
        // A missing, unreadable or zero entry falls back to the vault key.
        var key = uint.TryParse(COffline2622Window.GetText(KeyOption, "0"), CultureInfo.InvariantCulture, out var used) && used != 0
            ? used
            : VIP_VAULT_KEY25;
        if (CGameProcMain.MakeInvIcon25(key, 1, 1) is not { szIconFN: { Length: > 0 } picture })
            return;
        const float extent = __IconItemSkill.IconExtent;
        m_pVipKeyImg25 = COffline2622Window.Image(this, picture, m_pVipKeyCell25.m_rcRegion, 0, 0, extent, extent);
        ShowVipPart(m_pVipKeyImg25, true);
    }

    /// <summary>
    /// Tick calls this while the window is open, to bring the picture back onto a cell that has
    /// moved. A picture is only made when there is a cell, which the ! relies on.
    /// </summary>
    private void FollowKeyCell()
    {
        if (m_pVipKeyImg25 != null && m_pVipKeyImg25.m_rcRegion != m_pVipKeyCell25!.m_rcRegion)
            m_pVipKeyImg25.SetRegion(m_pVipKeyCell25.m_rcRegion);
    }

    private static bool IsVipKey(__IconItemSkill item) => item.GetItemID() is VIP_VAULT_KEY25 or VIP_SAFE_KEY_1_25 or VIP_SAFE_KEY_7_25;

    // A key may also be dropped where the used one shows.
    private Place? PlaceOfKey(__IconItemSkill item, _POINT point) =>
        m_bVip25 && IsVipKey(item) && m_pVipKeyCell25?.IsIn(point.x, point.y) == true ? new Place(false, FirstOfPage) : null;

    // True when the item is not to be stored: it is a key, or there is none.
    private bool VipKeyDrop25(__IconItemSkill item, Place from, Place to)
    {
        // Only moves from bag to storage are held up here; taking items out passes even without an
        // active key.
        if (!from.IsBag || to.IsBag)
            return false;
        // Tested before the active key is, since otherwise the first key could not be used.
        if (IsVipKey(item))
        {
            var key = item.GetItemID();
            const int week = 7;
            var question = Q7Lang.L("Do you want to add {0} days of VIP storage?", "{0} günlük VIP depo süresi eklensin mi?");
            // The days serve the question alone: 1 for 810442000, 7 for the other two keys. The
            // request carries the key's id instead.
            COffline2622Prompt.Choose(
                Q7Lang.L("VIP storage", "VIP depo"),
                Q7Lang.Fill(question, key == VIP_SAFE_KEY_1_25 ? 1 : week),
                () => UseKey(key, from, to),
                null);
            return true;
        }
        if (!m_bVipKey25)
            Warn(TextNoKey);
        return !m_bVipKey25;
    }

    private void UseKey(uint key, Place from, Place to)
    {
        // The bag may have changed while the question stood open, so the slot must still hold the
        // same key; if not, nothing is sent.
        if (!Inventory.MayAsk() || At(from)?.GetItemID() != key)
            return;
        (m_iVipKeySrc25, m_dwVipPendingKey25) = (from.Index, key);
        // VipKeyUsed25 is handed only the new expiry, so slot and id are noted before this goes
        // out.
        CGameProcMain.Send(PacketWriter.Of(WIZ_VIPWAREHOUSE25).U8(VipStorageCodes.UseKey).I32(m_iNpcID).U32(key)
            .U8(0).U8((byte)from.Index).U8((byte)to.Index));
    }

    /// <summary>
    /// False lets ReceiveMessage pass the click on to OnButton, which handles closing, money and
    /// pages.
    /// </summary>
    private bool VipMessage25(CQ7UIBase button)
    {
        switch (button.m_szID.ToLowerInvariant())
        {
            case "btn_lock": Main.m_pUIVipPw25.Open25(CUIVipPassword25.MODE_SET); break;
            case "btn_unlock":
                COffline2622Window.Text(this, "str_notice", Text25(TextChangeOrRelease));
                COffline2622Window.Show(this, "str_notice", true);
                COffline2622Window.Show(this, "btn_notice_close", false);
                break;
            case "btn_notice_ok_change": Main.m_pUIVipPw25.Open25(CUIVipPassword25.MODE_CHANGE); break;
            case "btn_notice_cancel_release": Main.MsgSend_VipPassword25(VipStorageCodes.RemovePassword, ""); break;
            case "btn_notice_close": break;
            default: return false;
        }
        // Any button handled above except btn_unlock hides the notice, which is all that
        // btn_notice_close needs.
        COffline2622Window.Show(this, "base_notice", button.HasId("btn_unlock"));
        return true;
    }

    /// <summary>
    /// Release calls this for every kind of storage, so the compact form is reset here too.
    /// m_bVip25 stays set, and a later Load still lays out the VIP storage.
    /// </summary>
    private void ForgetVip()
    {
        m_bVipKey25 = false;
        m_bVipPassword25 = false;
        m_dwVipExpire25 = 0;
        m_dwVipPendingKey25 = 0;
        m_iVipKeySrc25 = -1;
        m_pVipKeyCell25 = null;
        m_pVipKeyImg25 = null;
        m_bCompact25 = false;
        _fullWidth = 0;
        m_CompactHidden25.Clear();
    }
}
