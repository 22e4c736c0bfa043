using System.Globalization;

namespace Velquor.Core;

// The chat commands of the perks and of the lottery.
public partial class CGameProcMain
{
    public const int PERK_COUNT25 = 13;

    /// <summary>What a reset of the perks costs, as the server last said.</summary>
    public uint m_dwPerkResetCoins25;

    /// <summary>Whether the player has asked for the list of perks.</summary>
    public bool m_bPerkInfoShown25;

    // A reset was asked for before its price was known.
    private bool m_bPerkResetWaits;

    /// <summary>The body of a request that is a sub-code and one number.</summary>
    public static byte[] U32(byte sub, uint value) => PacketWriter.Of(sub).U32(value).ToArray();

    /// <summary>True when the word was one of theirs.</summary>
    public bool PerkCommand25(string word, string[] words)
    {
        const byte ShowLottery = 1, JoinLottery = 3;
        var argument = ChatCommandWords.Lower(words.ElementAtOrDefault(1)).Trim();
        switch (ChatCommandWords.Lower(word))
        {
            case "perk" or "perks": CommandPerk(argument); return true;
            case "lottery" or "piyango": MsgSend_Hook25(HOOK_LOTTERY25, [argument is "join" or "katil" or "katıl" ? JoinLottery : ShowLottery]); return true;
            default: return false;
        }
    }

    private void CommandPerk(string argument)
    {
        const byte List = 0, Choose = 1;
        if (argument is "reset" or "sifirla" or "sıfırla")
        {
            m_bPerkResetWaits = m_dwPerkResetCoins25 == 0;
            if (m_bPerkResetWaits)
                MsgSend_Hook25(HOOK_PERKS25, [List]);
            else
                AskPerkReset();
        }
        else if (!int.TryParse(argument, CultureInfo.InvariantCulture, out var perk))
        {
            m_bPerkInfoShown25 = true;
            MsgSend_Hook25(HOOK_PERKS25, [List]);
        }
        else if (perk is >= 1 and <= PERK_COUNT25)
        {
            MsgSend_Hook25(HOOK_PERKS25, U32(Choose, (uint)perk - 1));
        }
        else
        {
            MsgOutput(Q7Lang.Fill(Q7Lang.L("Perk number 1-{0}.", "Perk numarası 1-{0}."), PERK_COUNT25), LineColor.Loss);
        }
    }

    private void AskPerkReset()
    {
        const byte Reset = 2;
        m_bPerkResetWaits = false;
        var question = Q7Lang.L("Reset all perk points for {0} Crell?", "Bütün perk puanları {0} Crell karşılığında sıfırlansın mı?");
        COffline2622Prompt.Choose(Q7Lang.L("Perks", "Perkler"), Q7Lang.Fill(question, COffline2622Window.Num(m_dwPerkResetCoins25)),
            () => MsgSend_Hook25(HOOK_PERKS25, [Reset]), null);
    }
}
