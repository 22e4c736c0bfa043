namespace Velquor.Core;

// On small screens the kinds of loot are switched in groups.
public partial class CGameProcMain
{
    /// <summary>The kinds of each group. In English: "mobile loot group".</summary>
    public static readonly LootKind[][] MobilLootGrup25 =
        [[LootKind.Normal], [LootKind.Magic, LootKind.Rare], [LootKind.Craft, LootKind.Upgrade], [LootKind.Consumable], [LootKind.Unique]];

    /// <summary>Whether the server's settings are here; asks for them once when they are not. In English: "mobile loot: known".</summary>
    public bool MobilLootBilinir25()
    {
        if (m_bLootKnown25 || m_bLootAsked25)
            return m_bLootKnown25;
        m_bLootAsked25 = true;
        MsgSend_Hook25(HOOK_LOOT, [LootSettingsRequest]);
        return false;
    }

    /// <summary>Whether all kinds of a group are picked up. In English: "mobile loot: on".</summary>
    public bool MobilLootAcik25(int group) =>
        (uint)group < MobilLootGrup25.Length && Array.TrueForAll(MobilLootGrup25[group], kind => m_Loot25[(int)kind] != 0);

    /// <summary>Switches a group, and tells the server; false when that was not possible yet. In English: "mobile loot: set".</summary>
    public bool MobilLootAyarla25(int group, bool on)
    {
        if (!MobilLootBilinir25() || (uint)group >= MobilLootGrup25.Length)
            return false;
        foreach (var kind in MobilLootGrup25[group])
            m_Loot25[(int)kind] = on ? (byte)1 : (byte)0;
        if (MobilLootGrup25[group].Contains(LootKind.Consumable))
        {
            COption25.Set(LootConsumablesOption, on ? 1 : 0);
            m_iLootCons25 = -1; // the option follows, and needs no request of its own
        }
        MsgSend_LootSettings25();
        return true;
    }
}
