/*
 * Turns an entry of the command list into what the player types. BuildContent calls Typed for the
 * command and Parameters for what follows it, and joins the two into one line.
 */
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

// The list names the commands; what is typed for them are words of the text table, in the player's language.
public sealed partial class CUIGmHelp
{
    /// <summary>
    /// Maps a command of the list to its index in g_szCmdMsg. Keys are matched exactly, slash and
    /// case included.
    /// </summary>
    private static readonly Dictionary<string, byte> s_commands = new()
    {
        ["/whisper"] = CMD_WHISPER, ["/town"] = CMD_TOWN, ["/exit"] = CMD_EXIT, ["/greeting"] = CMD_GREETING, ["/save"] = CMD_GAME_SAVE,
        ["/trade"] = CMD_TRADE, ["/merchant"] = CMD_MERCHANT,
        ["/party"] = CMD_PARTY, ["/leaveparty"] = CMD_LEAVEPARTY, ["/recruitparty"] = CMD_RECRUITPARTY,
        ["/joinclan"] = CMD_JOINCLAN, ["/withdrawclan"] = CMD_WITHDRAWCLAN, ["/fireclan"] = CMD_FIRECLAN,
        ["/appointvicechief"] = CMD_APPOINTVICECHIEF, ["/clanbattle"] = CMD_CLAN_BATTLE,
        ["/confederacy"] = CMD_CONFEDERACY, ["/banclan"] = CMD_BAN_KNIGHTS, ["/quitconfederacy"] = CMD_QUIT_KNIGHTS,
        ["/royalorder"] = CMD_ROYALORDER, ["/prize"] = CMD_PRIZE, ["/experience"] = CMD_EXPERIENCEPOINT, ["/droprate"] = CMD_DROPRATE,
        ["/rain"] = CMD_RAIN, ["/snow"] = CMD_SNOW, ["/clear"] = CMD_CLEAR,
        ["/visible"] = CMD_VISIBLE, ["/invisible"] = CMD_INVISIBLE, ["/clean"] = CMD_CLEAN, ["/raining"] = CMD_RAINING, ["/snowing"] = CMD_SNOWING,
        ["/time"] = CMD_TIME, ["/count"] = CMD_CU_COUNT, ["/notice"] = CMD_NOTICE,
        ["/arrest"] = CMD_ARREST, ["/forbidconnect"] = CMD_FORBIDCONNECT, ["/forbidchat"] = CMD_FORBIDCHAT, ["/permitchat"] = CMD_PERMITCHAT,
    };

    // What follows a command, as the list has it and in Turkish.
    private static readonly (string En, string Tr)[] s_parameters =
        [("name", "ad"), ("text", "metin"), ("coins", "para"), ("percent", "yüzde"), ("hour", "saat"), ("minute", "dakika")];

    /// <summary>
    /// Each pair replaces its word in the result of the one before, also inside longer words:
    /// {name} [coins] becomes {ad} [para]. A new pair must not match what an earlier one has put
    /// in.
    /// </summary>
    private static string Parameters(string usage) =>
        Q7Lang.L(usage, s_parameters.Aggregate(usage, static (text, word) => text.Replace(word.En, word.Tr, StringComparison.Ordinal)));

    /// <summary>
    /// Falls back to the list's own command when it has no number here, or when its word in the
    /// table is null or empty.
    /// </summary>
    private static string Typed(string command) =>
        s_commands.TryGetValue(command, out var number) && GameProcMainDef.g_szCmdMsg[number] is { Length: > 0 } word ? $"/{word}" : command;
}
