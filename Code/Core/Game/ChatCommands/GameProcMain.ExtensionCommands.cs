/*
 * Matches a word, typed without its slash, first against the registered words and then against a
 * fixed list of English and Turkish ones, and starts the feature it names. HookCommand25 does the
 * matching and tells its caller by true or false whether the word was taken. The private methods
 * behind it start one feature each: some set flags and send a request through MsgSend_Hook25,
 * others show a line or ask a question first. CommandTag also reads m_szLastChatCommandLine25, so
 * the whole line has to be stored there before its words are run.
 */
using System.Globalization;

namespace Velquor.Core;

// The chat commands of the later features. Each has English and Turkish words, whatever the player's language.
public partial class CGameProcMain
{
    /// <summary>True when the word opens the panel of a feature.</summary>
    public static bool MobilCommand25(string c) => ChatCommandWords.Run(c);

    /// <summary>True when the word was a command.</summary>
    /// <param name="c">The word, without its slash.</param>
    /// <param name="szCmds">The word and its arguments, when it was typed.</param>
    public bool HookCommand25(string c, string[]? szCmds)
    {
        // AskReset puts one of these into the HOOK_RESET message, and it is the only thing there
        // that tells the two resets apart.
        const byte ResetSkills = 1, ResetStats = 2;
        // Registered words win over the cases below. Their action gets no arguments on this way,
        // since only the word is passed on.
        if (MobilCommand25(c))
            return true;
        // Empty when a button runs the word or nothing was typed behind it, so the cases need no
        // null check.
        var argument = szCmds?.ElementAtOrDefault(1) ?? "";
        // Lower ends in lower case, so a label with a capital letter would never match.
        switch (ChatCommandWords.Lower(c))
        {
            case "loot" or "toplama":
                // "/loot a b" hands over "a b", "/loot a" only "a", and "/loot" alone an empty
                // string, because Trim takes away the joining space.
                LootCommand25($"{argument} {szCmds?.ElementAtOrDefault(2)}".Trim());
                break;
            case "roulette" or "çark" or "cark":
                CommandRoulette();
                break;
            case "daily" or "gunluk" or "günlük":
                CommandDailyQuests();
                break;
            case "tezgahtc" or "tezgâhtc" or "stalltc":
                // Any other argument, and none at all, turns back to coins.
                CommandStallCurrency(ChatCommandWords.Lower(argument) is "on" or "1" or "ac" or "aç");
                break;
            case "yoklama" or "attend":
                CommandAttendance();
                break;
            case "report" or "destek" or "bildir":
                InitHookWindows25();
                COffline2622Report.Open(true);
                break;
            case "etiket" or "tag":
                CommandTag(argument.Trim());
                break;
            case "resetstat" or "statsifirla" or "statsıfırla":
                AskReset(ResetStats, Q7Lang.L("Reset stats", "Statları sıfırla"),
                    Q7Lang.L("Reset all stat points? A fee in coins applies.", "Tüm stat puanları sıfırlansın mı? Altın bedeli vardır."));
                break;
            case "resetskill" or "becerisifirla" or "becerisıfırla":
                AskReset(ResetSkills, Q7Lang.L("Reset skills", "Becerileri sıfırla"),
                    Q7Lang.L("Reset all skill points? A fee in coins applies.", "Tüm beceri puanları sıfırlansın mı? Altın bedeli vardır."));
                break;
            case "help" or "yardim" or "yardım":
                CUIGmHelp.Toggle();
                break;
            default:
                return false;
        }
        return true;
    }

    private void CommandRoulette()
    {
        const byte Status = 1;
        InitHookWindows25();
        MsgSend_Hook25(HOOK_WHEEL, [Status]);
        COffline2622Roulette.Status(0);
    }

    private void CommandDailyQuests()
    {
        const byte List = 0;
        (s_bDailyKomut25, s_bDailySessiz25) = (true, false); // Also while the viewer waits for an answer
        // Sent after the flags are set, so that they already hold when an answer comes.
        MsgSend_Hook25(HOOK_DAILYQUEST, [List]);
    }

    private void CommandStallCurrency(bool isTC)
    {
        CUIMerchant.s_bTC25 = isTC;
        MsgOutput(isTC
            ? Q7Lang.L("Stall: new items are priced in TC.", "Tezgâh: yeni eşyalar TC fiyatlı.")
            : Q7Lang.L("Stall: new items are priced in coins.", "Tezgâh: yeni eşyalar altın fiyatlı."), LineColor.Yellow);
    }

    private void CommandAttendance()
    {
        const byte Board = 0;
        InitHookWindows25();
        (m_bAttendAutoOpen25, m_bAttendAcik25) = (false, true);
        MsgSend_Hook25(HOOK_DAILY_REWARD, [Board]);
        AttendBoard25(true, true);
    }

    /// <summary>
    /// Takes the colour from the stored line, not from the parsed words: "/tag Hero 255 0 0" splits
    /// into five parts and gives red. With fewer parts, or when the second part is not the given
    /// tag, the colour is 255, 255, 0.
    /// </summary>
    private void CommandTag(string tag)
    {
        InitHookWindows25();
        if (tag.Length == 0)
        {
            MsgOutput("/tag <metin | -> [r g b]", LineColor.Loss);
            return;
        }

        // The parser hands over four words, and the colour ends with the fifth.
        var (r, g, b) = m_szLastChatCommandLine25.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [_, var typed, var red, var green, var blue, ..]
            && typed == tag ? (Part(red), Part(green), Part(blue)) : (byte.MaxValue, byte.MaxValue, byte.MinValue);
        COffline2622Tags.HostSet?.Invoke(tag, r, g, b);

        // A part that is no number from 0 to 255 counts as 0, so "300" and "abc" both give 0.
        static byte Part(string word) => byte.TryParse(word, CultureInfo.InvariantCulture, out var value) ? value : byte.MinValue;
    }

    /// <summary>
    /// Sends nothing by itself: the request goes out only when the prompt calls back.
    /// </summary>
    private void AskReset(byte what, string title, string question)
    {
        COffline2622Prompt.Choose(title, question, () => MsgSend_Hook25(HOOK_RESET, [what]), null);
    }
}
