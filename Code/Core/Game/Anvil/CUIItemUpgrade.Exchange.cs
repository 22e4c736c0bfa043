/*
 * Sends the chosen target and materials to the server, and applies the answer to the bag and the
 * window. SendUpgrade builds the same request for an upgrade and its preview, apart from the type
 * byte, and Ask locks the window. MsgRecv_ItemUpgrade then opens the lock, has Parse25 store type
 * and result in m_iLastType25 and m_iLastResult25, and branches on them: TakePreview only shows an
 * item, TakeOutcome changes the bag's records, TakeRefusal empties the slots. The bag is changed
 * before the window's copies are remade, because those are made from the bag.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The upgrade and its preview on the wire.
public partial class CUIItemUpgrade
{
    public const byte UPGRADE_TYPE_NORMAL25 = 1, UPGRADE_TYPE_PREVIEW25 = 2;
    public const int ITEM_UPGRADE_RESULT_FAILED = 0, ITEM_UPGRADE_RESULT_SUCCEEDED = 1, ITEM_UPGRADE_RESULT_TRADING = 2;
    public const int ITEM_UPGRADE_RESULT_NEED_COINS = 3, ITEM_UPGRADE_RESULT_NO_MATCH = 4, ITEM_UPGRADE_RESULT_ITEM_RENTED = 5;

    public int m_iLastResult25 = -1, m_iLastType25 = -1;

    /// <summary>The item of the last failure was protected.</summary>
    public bool m_bLastZivad25;

    private __IconItemSkill? m_pPreview25;

    public uint PreviewItemId25 => m_pPreview25?.GetItemID() ?? 0;

    /// <summary>Whether the request names the materials in the order of their slots, each of which has its own kind.</summary>
    protected virtual bool KeepsSlotOrder => false;

    /// <summary>The rows and the icon file of an item number; false when it cannot be shown.</summary>
    public static bool MakeItem25(uint number, out __TABLE_ITEM_BASIC? basic, out __TABLE_ITEM_EXT? ext, out string icon)
    {
        basic = CGameBase.BasicRowOf(number);
        ext = CGameBase.FindItemExt25(basic, number);
        var kind = CGameBase.MakeResrcFileNameForUPC(basic, ext, out _, out icon, out _, out _, OwnRace);
        // && binds tighter than ||, so a missing basic row fails in any case, while an unknown
        // kind still passes for a talisman with a row in ext.
        if (basic == null || kind == GameDef.ITEM_TYPE_UNKNOWN && (ext == null || basic.byAttachPoint != TalismanAttachPoint))
            return false;
        if (icon.Length == 0)
            icon = CGameBase.ItemIconFN(basic.dwIDIcon);
        return true;
    }

    public void SendToServerUpgradeMsg() => SendUpgrade(UPGRADE_TYPE_NORMAL25);

    /// <summary>Takes the answer, from behind its sub-code.</summary>
    public void MsgRecv_ItemUpgrade(Packet pkt)
    {
        if (Inventory == null || pkt.BytesLeft < 2)
            return;
        NoteAnswer();
        var (target, materials) = Parse25(pkt);
        // The type is tested first: a successful preview carries the same result as a successful
        // upgrade, and in TakeOutcome it would cost materials and change the bag.
        if (m_iLastType25 == UPGRADE_TYPE_PREVIEW25)
            TakePreview(target.ID);
        else if (m_iLastResult25 is ITEM_UPGRADE_RESULT_FAILED or ITEM_UPGRADE_RESULT_SUCCEEDED)
            TakeOutcome(target, materials);
        else
            TakeRefusal();
        GoldUpdate();
    }

    /// <summary>Shows in grey what the target would become.</summary>
    public void ShowPreview25(uint number)
    {
        ClearPreview25();
        if (Target?.Clone(this) is not { } preview)
            return;
        if (m_pAreaResult == null || !Become(preview, number))
        {
            preview.ReleaseIcon();
            return;
        }
        preview.ShowIcon(this, m_pAreaResult);
        preview.pUIIcon!.SetStyle(preview.pUIIcon.m_dwStyle | UISTYLE_DISABLE_SKILL);
        m_pPreview25 = preview;
    }

    public void ClearPreview25()
    {
        m_pResultFx25?.SetVisible(false);
        ClearIcon25(ref m_pPreview25);
    }

    /// <summary>Makes a record that of a new item of a number, without an icon; false, and no change, for an unknown one.</summary>
    protected static bool Become(__IconItemSkill item, uint number)
    {
        if (!MakeItem25(number, out var basic, out var ext, out var icon))
            return false;
        // The old icon must go, since EnsureIcon25 keeps one that exists and the new file name
        // would have no effect. The lookup above comes before any write, so a failure leaves the
        // record whole.
        item.ReleaseIcon();
        item.m_pUnionPtr0 = basic;
        item.pItemExt = ext;
        item.szIconFN = icon;
        item.iDurability = item.MaxDurability;
        return true;
    }

    private static void ShowResultMessage25(int result) => Tell(result switch
    {
        ITEM_UPGRADE_RESULT_NEED_COINS => IDS_ITEM_UPGRADE_NEED_COINS25,
        ITEM_UPGRADE_RESULT_NO_MATCH => IDS_ITEM_UPGRADE_NO_MATCH25,
        _ => IDS_ITEM_UPGRADE_CANNOT_PERFORM25,
    }, RefusalColor);

    /// <summary>
    /// A success passes evenIfSame, so the record is rebuilt with full durability even under an
    /// unchanged number. After a protected failure an unchanged number leaves the record and its
    /// durability alone. An unknown number changes nothing, and the item stays in the bag either
    /// way.
    /// </summary>
    private static void ApplyNewItemId25(uint number, int position, bool evenIfSame) => ChangeBagItem(position, item =>
    {
        if (evenIfSame || item.GetItemID() != number)
            Become(item, number);
        return true;
    });

    private void AskForPreview()
    {
        if (HasTarget())
            SendUpgrade(UPGRADE_TYPE_PREVIEW25);
    }

    /// <summary>Whether an item lies on the anvil; else the player is told to put one there.</summary>
    protected bool HasTarget()
    {
        if (Target == null)
            COffline2622Window.SystemMsg(Q7Lang.L("Put an item in first.", "Önce bir eşya koy."));
        return Target != null;
    }

    private void SendUpgrade(byte type)
    {
        if (Target == null)
            return;
        // Empty slots are dropped and the list is padded at its end with pairs of 0 and -1, so the
        // request has a fixed length. With numbers 5, none and 9 in the first three slots, 9, 5
        // and then empty pairs are sent; with KeepsSlotOrder it is 5, 9 and then empty pairs.
        var materials = m_iRequirementSlotInvPos.Where(position => position != None).Select(PairAt).ToList();
        materials.AddRange(Enumerable.Repeat(PairAt(None), MaterialSlots - materials.Count));
        var request = PairAt(m_iUpgradeItemSlotInvPos).WriteTo(Request().U8(type).I32(m_iNpcID));
        foreach (var material in KeepsSlotOrder ? materials : [.. materials.OrderByDescending(material => (int)material.ID)])
            material.WriteTo(request);
        Ask(request);
    }

    private (ItemPosPair Target, ItemPosPair[] Materials) Parse25(Packet pkt)
    {
        (m_iLastType25, m_iLastResult25) = (pkt.read_byte(), pkt.read_sbyte());
        // The extra byte is read only after a failure outside the accessory anvil. The order of
        // the tests matters, because reading it in another case would shift the pairs that follow.
        m_bLastZivad25 = m_iLastResult25 == ITEM_UPGRADE_RESULT_FAILED && m_byOfflineUpgradeOpcode != Packets.ITEM_UPGRADE_ACCESSORIES
            && pkt.BytesLeft > 0 && pkt.read_byte() != 0;
        return (ItemPosPair.Read(pkt), [.. Enumerable.Range(0, MaterialSlots).Select(_ => ItemPosPair.Read(pkt))]);
    }

    private void TakePreview(uint number)
    {
        m_bUpgradeInProgress = false;
        if (m_iLastResult25 == ITEM_UPGRADE_RESULT_SUCCEEDED)
            ShowPreview25(number);
        else
            ShowResultMessage25(m_iLastResult25);
    }

    private void TakeRefusal()
    {
        // This also clears m_bUpgradeInProgress, which CopyInventoryItems leaves as it is.
        ResetUpgradeInventory();
        if (m_bVisible)
            CopyInventoryItems(); // the reason may be that the bag has changed under the copies
        ShowResultMessage25(m_iLastResult25);
    }

    // The answer may lack the item's number.
    private static void LoseTarget(ItemPosPair target)
    {
        var number = target.ID;
        ChangeBagItem(target.Pos, item =>
        {
            number = item.GetItemID();
            return false;
        });
        Main?.MsgOutput(ContentText.ItemName(number) + Q7Lang.L(" broke.", " kırıldı."), LineColor.Loss);
    }

    private void TakeOutcome(ItemPosPair target, ItemPosPair[] materials)
    {
        // Each pair takes one piece, so a stack named by two slots loses two. Pairs without a
        // position, or whose number no longer matches the bag, take nothing.
        foreach (var material in materials)
            Deduct25(material, 1);
        var succeeded = m_iLastResult25 == ITEM_UPGRADE_RESULT_SUCCEEDED;
        if (succeeded || m_bLastZivad25)
            ApplyNewItemId25(target.ID, target.Pos, evenIfSame: succeeded);
        else
            LoseTarget(target);
        Tell(succeeded ? IDS_ITEM_UPGRADE_SUCCEEDED : IDS_ITEM_UPGRADE_FAILED, succeeded ? SuccessColor : RefusalColor);
        if (!m_bVisible)
            return;
        // None leaves the window without a target, as the item of a failure does not go to the
        // result area even when it was protected.
        RetakeTarget(succeeded ? target.Pos : None, m_pAreaResult);
        Animate(succeeded);
        if (m_pFx25 != null && m_bUpgradeInProgress)
            Target?.pUIIcon?.SetVisible(false); // until the effect has played
    }
}
