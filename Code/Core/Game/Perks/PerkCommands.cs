/*
 * Turns the chat words for perks and the lottery into requests to the server. Run picks the
 * command, and RunPerk tells a reset, a list and a perk number apart. A reset needs its price
 * first: s_resetWaits remembers the wish until PerkMessages has read the price and calls AskReset.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The chat commands of the perks and of the lottery.</summary>
internal static class PerkCommands
{
    // A reset was asked for before its price was known.
    public static bool s_resetWaits;

    /// <summary>
    /// Needs a live main procedure; with s_pProcMain null, the first use of a member throws.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>True when the word was one of theirs.</summary>
    public static bool Run(string word, string[] words)
    {
        const byte ShowLottery = 1, JoinLottery = 3;
        // The argument is the second word; ElementAtOrDefault gives null instead of throwing when
        // the command stands alone.
        var argument = ChatCommandWords.Lower(words.ElementAtOrDefault(1)).Trim();
        switch (ChatCommandWords.Lower(word))
        {
            case "perk" or "perks": RunPerk(argument); return true;
            case "lottery" or "piyango":
                Main.MsgSend_Hook25(HOOK_LOTTERY25, [argument is "join" or "katil" or "katıl" ? JoinLottery : ShowLottery]);
                return true;
            default: return false;
        }
    }

    public static void AskReset()
    {
        const byte Reset = 2;
        // Cleared before the question, so that the next list from the server doesn't ask again.
        s_resetWaits = false;
        var question = Q7Lang.L("Reset all perk points for {0} Crell?", "Bütün perk puanları {0} Crell karşılığında sıfırlansın mı?");
        COffline2622Prompt.Choose(Q7Lang.L("Perks", "Perkler"), Q7Lang.Fill(question, COffline2622Window.Num(Main.m_dwPerkResetCoins25)),
            () => Main.MsgSend_Hook25(HOOK_PERKS25, [Reset]), null);
    }

    private static void RunPerk(string argument)
    {
        const byte List = 0, Choose = 1;
        if (argument is "reset" or "sifirla" or "sıfırla")
        {
            // A price of 0 counts as unknown, so the list is requested first and the question
            // follows with its answer.
            s_resetWaits = Main.m_dwPerkResetCoins25 == 0;
            if (s_resetWaits)
                Main.MsgSend_Hook25(HOOK_PERKS25, [List]);
            else
                AskReset();
        }
        else if (!int.TryParse(argument, CultureInfo.InvariantCulture, out var perk))
        {
            // No number was given, as in a bare "/perk": the flag makes PerkMessages print the
            // list when it arrives.
            Main.m_bPerkInfoShown25 = true;
            Main.MsgSend_Hook25(HOOK_PERKS25, [List]);
        }
        else if (perk is >= 1 and <= PERK_COUNT25)
        {
            // Players count from 1 and the server from 0, so "/perk 3" sends 2.
            Main.MsgSend_Hook25(HOOK_PERKS25, U32(Choose, (uint)perk - 1));
        }
        else
        {
            Main.MsgOutput(Q7Lang.Fill(Q7Lang.L("Perk number 1-{0}.", "Perk numarası 1-{0}."), PERK_COUNT25), LineColor.Loss);
        }
    }

    /// <summary>
    /// A reset that one character wished for must not prompt the next one.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget() => s_resetWaits = false;
}
