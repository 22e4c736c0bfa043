/*
 * Adapts the anvil to accessories by overriding which items it takes, where they go and how
 * refusals are worded. BindSlots first tries the layout with separate places for accessories and
 * scrolls, and otherwise binds the classic one. The outcome, m_bAcc25, then decides the rules in
 * the other overrides, so it must be settled before an item is placed.
 */
namespace Velquor.Core;

/// <summary>The anvil for accessories: further ones of the same kind, and a scroll, go into the target.</summary>
public sealed class CUIRingUpgrade : CUIItemUpgrade
{
    /// <summary>
    /// Material slots 0 and 1 hold the further accessories, 2 and 3 the scrolls; the numbers match
    /// the order in which LoadAcc25 fills m_pSlotArea.
    /// </summary>
    private const int FirstScrollSlot = 2, AccessorySlots = 4;

    // The layout has places of their own for further accessories and for their scrolls.
    private bool m_bAcc25;

    public CUIRingUpgrade() => m_byOfflineUpgradeOpcode = Packets.ITEM_UPGRADE_ACCESSORIES;

    protected override bool KeepsSlotOrder => m_bAcc25;

    protected override string Question =>
        Q7Lang.L("If it fails, all three accessories are lost. Go on?", "Başarısız olursa üç takı da yok olur. Devam edilsin mi?");

    /// <summary>
    /// The two sides must agree: a scroll fits slot 2 (true == true) but not slot 1 (true ==
    /// false), and an accessory the other way round. Slots from 4 on take nothing. The classic
    /// layout has no such limit.
    /// </summary>
    public override bool ReqSlotFits25(__IconItemSkill item, int slot) =>
        !m_bAcc25 || slot < AccessorySlots && IsAccScroll25(item) == slot >= FirstScrollSlot;

    protected override bool TakesTarget(__IconItemSkill item, __TABLE_ITEM_BASIC basic) => OfflineIsAccessory(item);

    /// <summary>
    /// With the separate places a target must lie there first, since a further accessory has to
    /// have the very same item id.
    /// </summary>
    protected override bool TakesMaterial(__IconItemSkill item, __TABLE_ITEM_BASIC basic) => m_bAcc25
        ? Target is { } target && (item.GetItemID() == target.GetItemID() || IsAccScroll25(item))
        : basic.dwEffectID2 == ITEM_EFFECT2_ACCESSORY_UPGRADE_REQ && IsFirstFittingScroll(item);

    /// <summary>
    /// The reasons go from general to specific: wrong kind of item, no target yet, then either no
    /// free slot for a valid item or an accessory that differs from the target.
    /// </summary>
    protected override string WhyRefused(__IconItemSkill item)
    {
        if (!m_bAcc25 || !OfflineIsAccessory(item) && !IsAccScroll25(item))
        {
            return Q7Lang.L("Only accessories and their compound scroll can be placed here.",
                "Buraya yalnız takılar ve birleştirme parşömeni konabilir.");
        }
        if (Target == null)
            return Q7Lang.L("Place an accessory into the first slot at the left.", "Önce sol baştaki yuvaya bir takı koy.");
        return IsValidRequirementItem(item) ? NoSlotLeft
            : Q7Lang.L("All three accessories must be the same, with the same grade.", "Üç takı da aynı olmalı, dereceleri de.");
    }

    protected override void YerlesimDuzelt80() => ArrangeCopies();

    protected override void BindSlots()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pAreaUpgrade, Area("a_upgrade_0"));
        Q7_VERIFY_UI_COMPONENT(out m_pAreaResult, Area("a_result"));
        if (LoadAcc25())
            return;
        string[] classic = ["a_m_0", "a_m_1", "a_upgrade_1", "a_upgrade_2"];
        // The classic layout binds slots 0 to 3 from the list, so slot 2 is a_upgrade_1; from slot
        // 4 on the plain numbering applies, as with a_m_4.
        for (var slot = 0; slot < MaterialSlots; slot++)
            m_pSlotArea[slot] = slot < classic.Length ? Area(classic[slot]) : Numbered<CQ7UIArea>("a_m_", slot);
    }

    private CQ7UIArea? Area(string id) => GetChildByID<CQ7UIArea>(id);

    private bool LoadAcc25()
    {
        m_pGauge25 = GetChildByID<CQ7UIProgress>("UpgradeGage");
        m_pGauge25?.SetRange(0, FullGauge);
        // Both the gauge and a second accessory place are needed; with only one of them the
        // classic rules hold.
        m_bAcc25 = m_pGauge25 != null && Area("a_upgrade_1") != null;
        if (!m_bAcc25)
            return false;
        Array.ConvertAll(["a_upgrade_1", "a_upgrade_2", "a_m_0", "a_m_1"], Area).CopyTo(m_pSlotArea, 0);
        m_pResultFx25 = GetChildByID("img_result_Effect")?.Hidden();
        return true;
    }
}
