/*
 * Keeps three things in step: the loot settings held in CGameProcMain, the server's copy, and the
 * two options for consumables and price. Take stores the server's answer, and the next Tick copies
 * it to the options. A change of an option goes the other way: NoticeLootOptions marks it as
 * pending, and Tick sends it once the settings are known. Chat commands change the settings
 * directly and send them at once.
 */
using System.Globalization;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The server keeps which kinds of loot a character picks up. A chat command changes them, and two options mirror a part.</summary>
internal static class LootSettings
{
    public const string ConsumablesOption = "PetOption/PetCountLoot";

    private const byte LootSettingsChange = 0, LootSettingsRequest = 1;
    private const uint HighestLootPrice = 999_999_999;
    private const uint LootSettingsColor = 0xFFFFFF00, LootUsageColor = 0xFFFF3B3B;
    private const string LootPriceOption = "PetOption/PetLootMoney";

    // The options were read from their file again when this is another one: that is no change of the player's.
    private static int s_iLootRevision;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Show()
    {
        // The names stand in the order of LootKind, so one index serves both the name and its
        // setting.
        var kinds = string.Join(' ', Names.Select((name, i) => name + (Main.m_Loot25[i] != 0 ? "✓" : "×")));
        var price = Q7Lang.L("  min price ", "  en az fiyat ") + Main.m_dwLootPrice25;
        Main.MsgOutput(Q7Lang.L("Loot: ", "Toplama: ") + Q7Lang.ToGame(kinds) + price, LootSettingsColor);
    }

    /// <summary>The chat command that shows the settings or changes one.</summary>
    public static bool Run(string szArgs)
    {
        var words = Q7Lang.Plain(szArgs).ToLowerInvariant().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Without words the known settings are shown; otherwise they are asked for, and Take shows
        // the answer unless it was asked for silently. A setter that returns false has told the
        // player the usage, and nothing is sent.
        if (words.Length == 0 && Main.m_bLootKnown25)
            Show();
        else if (words.Length == 0)
            Ask();
        else if (words[0] is "price" or "fiyat" ? SetLootPrice(words.ElementAtOrDefault(1)) : SetLootKind(words[0], words.ElementAtOrDefault(1)))
            SendSettings();
        return true;
    }

    /// <summary>Whether the settings want an item of a class and a grade. In English: "mobile loot: is the item wanted".</summary>
    public static bool Wants(int itemClass, int grade) => !Main.m_bLootKnown25 || LootKinds.AreWanted(Main.m_Loot25, itemClass, grade);

    /// <summary>Keeps the options and the settings alike.</summary>
    [EachFrame(330)]
    public static void Tick()
    {
        // Copying comes before noticing, so that values from the server count as a first sighting
        // and are not sent back.
        if (Main.m_bLootKnown25 && (!Main.m_bLootKnownSeen25 || s_iLootRevision != COption25.Revision))
            CopyLootSettingsToOptions();
        NoticeLootOptions();
        if (!Main.m_bLootApplyPending25)
            return;
        // A pending change waits here until the settings are known, because the message carries
        // all kinds and not only the changed one. Until then the server is asked just once.
        if (Main.m_bLootKnown25)
        {
            Main.m_bLootApplyPending25 = false;
            (Main.m_Loot25[(int)LootKind.Consumable], Main.m_dwLootPrice25) = ((byte)Main.m_iLootCons25, (uint)Main.m_iLootPrice25);
            SendSettings();
        }
        else if (!Main.m_bLootAsked25)
        {
            Main.m_bLootAsked25 = true;
            Ask();
        }
    }

    [EachFrame(335)]
    public static void AskLootSettingsOnce()
    {
        // IsOwnCharacterKnown is tested before the level, since s_pPlayer is used without a null
        // check.
        if (Main.m_bLootKnown25 || Main.m_bLootAsked25 || !Main.IsOwnCharacterKnown || s_pPlayer!.m_InfoBase.iLevel <= 0)
            return;
        // Silent, as the player did not ask: Take skips Show for this answer and clears the flag.
        Main.m_bLootAsked25 = Main.m_bLootSessiz25 = true;
        Ask();
    }

    public static void Ask() => Main.MsgSend_Hook25(HOOK_LOOT, [LootSettingsRequest]);

    /// <summary>
    /// Take reads the kinds and the price in this same order, though without the leading byte.
    /// </summary>
    public static void SendSettings() => Send(Extension.Of(Extension.LootFilter).U8(LootSettingsChange).Bytes(Main.m_Loot25).U32(Main.m_dwLootPrice25));

    private static string[] Names => Q7Lang.IsTurkish ? s_LootNamesTr25 : s_LootNames25;

    [Wiring(WiringGroup.Extension)]
    private static void Wire() => ChatCommandWords.Register(words => Main.LootCommand25(string.Join(' ', words.Take(2))), "loot", "toplama");

    [ExtensionMessage(Extension.LootFilter)]
    private static void Take(Packet pkt)
    {
        // A short packet leaves the remaining kinds, and the price, as they were.
        for (var i = 0; i < Main.m_Loot25.Length && pkt.BytesLeft > 0; i++)
            Main.m_Loot25[i] = pkt.read_byte();
        if (pkt.BytesLeft >= sizeof(uint))
            Main.m_dwLootPrice25 = pkt.read_uint();
        // The looter goes by the options, so they follow every answer, also the one to a chat command.
        (Main.m_bLootKnown25, Main.m_bLootKnownSeen25) = (true, false);
        if (!Main.m_bLootSessiz25)
            Show();
        Main.m_bLootSessiz25 = false;
    }

    private static void CopyLootSettingsToOptions()
    {
        (Main.m_bLootKnownSeen25, s_iLootRevision) = (true, COption25.Revision);
        // The player's change is newer than the answer and must not be overwritten; Tick sends it
        // in this same pass.
        if (Main.m_bLootApplyPending25)
            return;
        COption25.Set(ConsumablesOption, Main.m_Loot25[(int)LootKind.Consumable] != 0 ? 1 : 0);
        // The option is an int, so a price of 3,000,000,000 is stored as 2,147,483,647 instead of
        // turning negative.
        COption25.Set(LootPriceOption, (int)Math.Min(Main.m_dwLootPrice25, int.MaxValue));
        // Makes NoticeLootOptions take the copied values as a first sighting.
        Main.m_iLootCons25 = -1;
        if (Main.m_pUIQuenbyHelper25 is { m_bVisible: true } options)
            options.ShowValues();
    }

    private static void NoticeLootOptions()
    {
        // Brought to 0 or 1 and to no less than 0, so that the casts in Tick lose nothing.
        var (consumables, price) = (COption25.On(ConsumablesOption) ? 1 : 0, Math.Max(0, COption25.Get(LootPriceOption)));
        if (consumables == Main.m_iLootCons25 && price == Main.m_iLootPrice25)
            return;
        // The first sighting is no change.
        Main.m_bLootApplyPending25 |= Main.m_iLootCons25 >= 0;
        (Main.m_iLootCons25, Main.m_iLootPrice25) = (consumables, price);
        (COffline2622Option.s_bLootConsumables, COffline2622Option.s_iLootMinPrice) = (consumables != 0, price);
    }

    private static bool SetLootPrice(string? word)
    {
        // A missing word, a negative number or one beyond uint fails here; a larger price than
        // HighestLootPrice is cut down to it.
        if (!uint.TryParse(word, CultureInfo.InvariantCulture, out var price))
        {
            Main.MsgOutput("/loot price N", LootUsageColor);
            return false;
        }
        Main.m_dwLootPrice25 = Math.Min(price, HighestLootPrice);
        return true;
    }

    private static bool SetLootKind(string name, string? word)
    {
        // Names of both languages work whatever the current one is. IndexOf gives -1 for a miss,
        // so the larger result is the match.
        var kind = Math.Max(Array.IndexOf(s_LootNames25, name), Array.IndexOf(s_LootNamesTr25, name));
        if (kind < 0 || word == null)
        {
            Main.MsgOutput(Q7Lang.ToGame($"/loot {string.Join('|', Names)} on|off  ·  /loot price N"), LootUsageColor);
            return false;
        }
        // Any word that is not listed here switches the kind off, not only "off".
        Main.m_Loot25[kind] = (byte)(word is "on" or "1" or "ac" or "aç" or "açık" ? 1 : 0);
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void Forget() => s_iLootRevision = 0;
}
