namespace Velquor.Core;

// What the rest of the game knows of loot. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    internal static readonly string[] s_LootNames25 =
        ["weapon", "armor", "accessory", "normal", "upgrade", "craft", "rare", "magic", "unique", "consumable"];

    internal static readonly string[] s_LootNamesTr25 =
        ["silah", "zırh", "aksesuar", "normal", "yükseltme", "zanaat", "nadir", "büyülü", "eşsiz", "tüketilir"];

    /// <summary>Told the icon, name and count of each item that is looted. In English: "mobile: item taken".</summary>
    public static Action<string, string, int>? MobilEsyaAlindi25;

    /// <summary>In English: "mobile loot group".</summary>
    public static LootKind[][] MobilLootGrup25 => LootGroups.All;

    /// <summary>For each <see cref="LootKind"/>, 0 when it is left in the box.</summary>
    public readonly byte[] m_Loot25 = [1, 1, 1, 1, 1, 1, 1, 1, 1, 1];

    /// <summary>The least that an item must be worth.</summary>
    public uint m_dwLootPrice25;

    public bool m_bLootKnown25, m_bLootAsked25;

    /// <summary>Whether the answer is taken without a word to the player (sessiz: silent).</summary>
    public bool m_bLootSessiz25;

    // Whether the server's settings were copied into the options, and whether a change of the options is still to be sent.
    internal bool m_bLootKnownSeen25, m_bLootApplyPending25;

    // The two options as they were last seen, -1 for never.
    internal int m_iLootCons25 = -1, m_iLootPrice25 = -1;

    public bool LootCommand25(string szArgs) => LootSettings.Run(szArgs);

    public bool MobilLootEsyaIstenir25(int itemClass, int grade) => LootSettings.Wants(itemClass, grade);

    /// <summary>In English: "mobile loot: known".</summary>
    public bool MobilLootBilinir25() => LootGroups.AreKnown();

    /// <summary>In English: "mobile loot: on".</summary>
    public bool MobilLootAcik25(int group) => LootGroups.IsOn(group);

    /// <summary>In English: "mobile loot: set".</summary>
    public bool MobilLootAyarla25(int group, bool on) => LootGroups.Switch(group, on);

    /// <summary>Takes all that the open box holds. In English: "mobile: gather the loot".</summary>
    public void MobilGanimetTopla25() => m_pUIDroppedItemDlg?.MobilTakeAll25();

    public static string MobilEsyaAdi25(__TABLE_ITEM_BASIC? row, uint id) => Bundles.NameOf(row, id);
}
