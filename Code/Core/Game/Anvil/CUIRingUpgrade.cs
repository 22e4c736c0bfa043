namespace Velquor.Core;

/// <summary>The anvil for accessories: further ones of the same kind, and a scroll, go into the target.</summary>
public sealed class CUIRingUpgrade : CUIItemUpgrade
{
    public CUIRingUpgrade() => (m_byOfflineUpgradeOpcode, m_bOfflineAccessoryMode) = (Packets.ITEM_UPGRADE_ACCESSORIES, true);

    protected override void BindSlots()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pAreaUpgrade, Area("a_upgrade_0"));
        Q7_VERIFY_UI_COMPONENT(out m_pAreaResult, Area("a_result"));
        if (LoadAcc25())
            return;
        string[] classic = ["a_m_0", "a_m_1", "a_upgrade_1", "a_upgrade_2"];
        for (var slot = 0; slot < MaterialSlots; slot++)
            m_pSlotArea[slot] = slot < classic.Length ? Area(classic[slot]) : Numbered<CQ7UIArea>("a_m_", slot);
    }

    private CQ7UIArea? Area(string id) => GetChildByID<CQ7UIArea>(id);

    private bool LoadAcc25()
    {
        m_pGauge25 = GetChildByID<CQ7UIProgress>("UpgradeGage");
        m_pGauge25?.SetRange(0, FullGauge);
        m_bAcc25 = m_pGauge25 != null && Area("a_upgrade_1") != null;
        if (!m_bAcc25)
            return false;
        Array.ConvertAll(["a_upgrade_1", "a_upgrade_2", "a_m_0", "a_m_1"], Area).CopyTo(m_pSlotArea, 0);
        m_pResultFx25 = GetChildByID("img_result_Effect")?.Hidden();
        return true;
    }
}
