using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What is asked of the officials, and what a king orders from his own panel.</summary>
internal static class KingRequests
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Sends one of the operations of <see cref="KingCode"/>, with what it needs behind its sub-code.</summary>
    public static void Ask(byte operation, byte subCode, Action<PacketWriter>? extra = null)
    {
        var request = KingCode.Of(operation, subCode);
        extra?.Invoke(request);
        Send(request);
    }

    /// <summary>Asks whether a candidate is to be nominated.</summary>
    public static void Nominate(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            ElectionWindows.AskAbout(name, ElectionWindows.AskNominationText, BEHAVIOR_OFFLINE_KING_NOMINATE);
    }

    /// <summary>Has the whole nation gain more experience for a while.</summary>
    public static void RaiseExperience(int percent)
    {
        if (percent > 0)
            Ask(KingCode.Command, KingCode.Experience, body => body.U8(byte.CreateSaturating(percent)));
    }

    /// <summary>Tells the whole nation an order. What does not fit into the message is cut off.</summary>
    public static void Proclaim(string? text)
    {
        if (text?.Trim() is { Length: > 0 } order)
            Ask(KingCode.Command, KingCode.RoyalOrder, body => body.Text8(order));
    }

    public static void ReadPledge(string name)
    {
        Main.m_szKingBoardReading25 = name;
        Ask(KingCode.Election, KingCode.Board, body => body.U8(KingCode.ReadPledges).U8(KingCode.OnePledge).Text8(name));
    }

    /// <summary>Takes the answer to one of the king's message boxes.</summary>
    public static void TakeAnswer(int behaviour, bool yes)
    {
        if ((byte)behaviour == BEHAVIOR_KING_IMPEACH_VOTE25)
            Judge(yes);
        else if (yes)
            SendConfirmed((byte)behaviour);
    }

    public static void Judge(bool isAgainstKing) =>
        Ask(KingCode.Impeachment, KingCode.Judge, body => body.U8(isAgainstKing ? (byte)1 : (byte)0));

    private static void SendConfirmed(byte behaviour)
    {
        switch (behaviour)
        {
            case BEHAVIOR_OFFLINE_KING_NOMINATE when Main.m_szOfflineKingPending is { } name:
                Ask(KingCode.Election, KingCode.Nominate, body => body.Text8(name));
                break;
            case BEHAVIOR_OFFLINE_KING_VOTE when Main.m_szOfflineKingPending is { } name:
                Ask(KingCode.Election, KingCode.Ballot, body => body.U8(KingCode.Vote).Text8(name));
                break;
            case BEHAVIOR_OFFLINE_KING_RESIGN: Ask(KingCode.Election, KingCode.Withdraw); break;
            case BEHAVIOR_OFFLINE_KING_FUND: Ask(KingCode.Tax, KingCode.CollectTribute); break;
            case BEHAVIOR_KING_IMPEACH_REQUEST25: Ask(KingCode.Impeachment, KingCode.Propose); break;
        }
    }
}
