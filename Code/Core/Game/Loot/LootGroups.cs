namespace Velquor.Core;

/// <summary>On small screens the kinds of loot are switched in groups.</summary>
internal static class LootGroups
{
    /// <summary>The kinds of each group.</summary>
    public static readonly LootKind[][] All =
        [[LootKind.Normal], [LootKind.Magic, LootKind.Rare], [LootKind.Craft, LootKind.Upgrade], [LootKind.Consumable], [LootKind.Unique]];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Whether the server's settings are here; asks for them once when they are not.</summary>
    public static bool AreKnown()
    {
        if (Main.m_bLootKnown25 || Main.m_bLootAsked25)
            return Main.m_bLootKnown25;
        Main.m_bLootAsked25 = true;
        LootSettings.Ask();
        return false;
    }

    /// <summary>Whether all kinds of a group are picked up.</summary>
    public static bool IsOn(int group) => (uint)group < All.Length && Array.TrueForAll(All[group], static kind => Main.m_Loot25[(int)kind] != 0);

    /// <summary>Switches a group, and tells the server; false when that is not possible, or not yet.</summary>
    public static bool Switch(int group, bool on)
    {
        if (!AreKnown() || (uint)group >= All.Length)
            return false;
        foreach (var kind in All[group])
            Main.m_Loot25[(int)kind] = on ? (byte)1 : (byte)0;
        if (All[group].Contains(LootKind.Consumable))
        {
            COption25.Set(LootSettings.ConsumablesOption, on ? 1 : 0);
            Main.m_iLootCons25 = -1; // the option follows, and needs no request of its own
        }
        LootSettings.SendSettings();
        return true;
    }
}
