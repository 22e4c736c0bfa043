using System.Globalization;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The server keeps which kinds of loot a character picks up. A chat command changes them, and two options mirror a part.
public partial class CGameProcMain
{
    private const byte LootSettingsChange = 0, LootSettingsRequest = 1;
    private const uint HighestLootPrice = 999_999_999;
    private const uint LootSettingsColor = 0xFFFFFF00, LootUsageColor = 0xFFFF3B3B;
    private const string LootConsumablesOption = "PetOption/PetCountLoot", LootPriceOption = "PetOption/PetLootMoney";

    private static readonly string[] s_LootNames25 =
        ["weapon", "armor", "accessory", "normal", "upgrade", "craft", "rare", "magic", "unique", "consumable"];

    private static readonly string[] s_LootNamesTr25 =
        ["silah", "zırh", "aksesuar", "normal", "yükseltme", "zanaat", "nadir", "büyülü", "eşsiz", "tüketilir"];

    /// <summary>For each <see cref="LootKind"/>, 0 when it is left in the box.</summary>
    public readonly byte[] m_Loot25 = [1, 1, 1, 1, 1, 1, 1, 1, 1, 1];

    /// <summary>The least that an item must be worth.</summary>
    public uint m_dwLootPrice25;

    public bool m_bLootKnown25, m_bLootAsked25;

    /// <summary>Whether the answer is taken without a word to the player (sessiz: silent).</summary>
    public bool m_bLootSessiz25;

    // Whether the server's settings were copied into the options, and whether a change of the options is still to be sent.
    private bool m_bLootKnownSeen25, m_bLootApplyPending25;

    // The two options as they were last seen, -1 for never.
    private int m_iLootCons25 = -1, m_iLootPrice25 = -1;

    // The options were read from their file again when this is another one: that is no change of the player's.
    private int m_iLootRevision;

    private static string[] LootNames => Q7Lang.IsTurkish ? s_LootNamesTr25 : s_LootNames25;

    [ExtensionMessage(HOOK_LOOT)]
    public void MsgRecv_LootSettings25(Packet pkt)
    {
        for (var i = 0; i < m_Loot25.Length && pkt.BytesLeft > 0; i++)
            m_Loot25[i] = pkt.read_byte();
        if (pkt.BytesLeft >= sizeof(uint))
            m_dwLootPrice25 = pkt.read_uint();
        // The looter goes by the options, so they follow every answer, also the one to a chat command.
        (m_bLootKnown25, m_bLootKnownSeen25) = (true, false);
        if (!m_bLootSessiz25)
            LootShow25();
        m_bLootSessiz25 = false;
    }

    public void LootShow25()
    {
        var kinds = string.Join(' ', LootNames.Select((name, i) => name + (m_Loot25[i] != 0 ? "✓" : "×")));
        MsgOutput($"{Q7Lang.L("Loot: ", "Toplama: ")}{Q7Lang.ToGame(kinds)}{Q7Lang.L("  min price ", "  en az fiyat ")}{m_dwLootPrice25}", LootSettingsColor);
    }

    /// <summary>The chat command that shows the settings or changes one.</summary>
    public bool LootCommand25(string szArgs)
    {
        var words = Q7Lang.Plain(szArgs).ToLowerInvariant().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 && m_bLootKnown25)
            LootShow25();
        else if (words.Length == 0)
            MsgSend_Hook25(HOOK_LOOT, [LootSettingsRequest]);
        else if (words[0] is "price" or "fiyat" ? SetLootPrice(words.ElementAtOrDefault(1)) : SetLootKind(words[0], words.ElementAtOrDefault(1)))
            MsgSend_LootSettings25();
        return true;
    }

    public void MsgSend_LootSettings25() => Send(Hook(HOOK_LOOT).U8(LootSettingsChange).Bytes(m_Loot25).U32(m_dwLootPrice25));

    /// <summary>Whether the settings want an item of a class and a grade. In English: "mobile loot: is the item wanted".</summary>
    public bool MobilLootEsyaIstenir25(int itemClass, int grade)
    {
        if (!m_bLootKnown25)
            return true;
        if (grade == ITEM_ATTRIB_UNIQUE && !Wanted(LootKind.Unique))
            return false;
        return LootKinds.OfClass(itemClass) is not { } kind || Wanted(kind) && Wanted(LootKinds.OfGrade(grade));

        bool Wanted(LootKind? asked) => asked == null || m_Loot25[(int)asked] != 0;
    }

    /// <summary>Keeps the options and the settings alike.</summary>
    public void LootSyncTick25()
    {
        if (m_bLootKnown25 && (!m_bLootKnownSeen25 || m_iLootRevision != COption25.Revision))
            CopyLootSettingsToOptions();
        NoticeLootOptions();
        if (!m_bLootApplyPending25)
            return;
        if (m_bLootKnown25)
        {
            m_bLootApplyPending25 = false;
            (m_Loot25[(int)LootKind.Consumable], m_dwLootPrice25) = ((byte)m_iLootCons25, (uint)m_iLootPrice25);
            MsgSend_LootSettings25();
        }
        else if (!m_bLootAsked25)
        {
            m_bLootAsked25 = true;
            MsgSend_Hook25(HOOK_LOOT, [LootSettingsRequest]);
        }
    }

    private void CopyLootSettingsToOptions()
    {
        (m_bLootKnownSeen25, m_iLootRevision) = (true, COption25.Revision);
        if (m_bLootApplyPending25)
            return;
        COption25.Set(LootConsumablesOption, m_Loot25[(int)LootKind.Consumable] != 0 ? 1 : 0);
        COption25.Set(LootPriceOption, (int)Math.Min(m_dwLootPrice25, int.MaxValue));
        m_iLootCons25 = -1;
        if (m_pUIQuenbyHelper25 is { m_bVisible: true } options)
            options.ShowValues();
    }

    private void NoticeLootOptions()
    {
        var (consumables, price) = (COption25.On(LootConsumablesOption) ? 1 : 0, Math.Max(0, COption25.Get(LootPriceOption)));
        if (consumables == m_iLootCons25 && price == m_iLootPrice25)
            return;
        // The first sighting is no change.
        m_bLootApplyPending25 |= m_iLootCons25 >= 0;
        (m_iLootCons25, m_iLootPrice25) = (consumables, price);
        (COffline2622Option.s_bLootConsumables, COffline2622Option.s_iLootMinPrice) = (consumables != 0, price);
    }

    private bool SetLootPrice(string? word)
    {
        if (!uint.TryParse(word, CultureInfo.InvariantCulture, out var price))
        {
            MsgOutput("/loot price N", LootUsageColor);
            return false;
        }
        m_dwLootPrice25 = Math.Min(price, HighestLootPrice);
        return true;
    }

    private bool SetLootKind(string name, string? word)
    {
        var kind = Math.Max(Array.IndexOf(s_LootNames25, name), Array.IndexOf(s_LootNamesTr25, name));
        if (kind < 0 || word == null)
        {
            MsgOutput(Q7Lang.ToGame($"/loot {string.Join('|', LootNames)} on|off  ·  /loot price N"), LootUsageColor);
            return false;
        }
        m_Loot25[kind] = (byte)(word is "on" or "1" or "ac" or "aç" or "açık" ? 1 : 0);
        return true;
    }

    private void AskLootSettingsOnce()
    {
        if (m_bLootKnown25 || m_bLootAsked25 || !IsOwnCharacterKnown || s_pPlayer!.m_InfoBase.iLevel <= 0)
            return;
        m_bLootAsked25 = m_bLootSessiz25 = true;
        MsgSend_Hook25(HOOK_LOOT, [LootSettingsRequest]);
    }
}
