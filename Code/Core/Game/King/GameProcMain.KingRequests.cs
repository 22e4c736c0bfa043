namespace Velquor.Core;

// What is asked of the officials, and what a king orders from his own panel.
public partial class CGameProcMain
{
    /// <summary>Sends one of the operations of <see cref="KingCode"/>, with what it needs behind its sub-code.</summary>
    public static void MsgSend_King(byte operation, byte subCode, Action<PacketWriter>? extra = null)
    {
        var request = KingCode.Of(operation, subCode);
        extra?.Invoke(request);
        Send(request);
    }

    /// <summary>Whether the own character is the king. In English: "am I the king".</summary>
    public bool BenKral25() => s_pPlayer is { } me && m_szOfflineKingName.Length > 0 && Q7Lang.SameText(m_szOfflineKingName, me.IDString());

    /// <summary>Asks whether a candidate is to be nominated.</summary>
    public void KingNominate25(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return;
        m_szOfflineKingPending = name;
        AskAbout(name, AskNominationText, BEHAVIOR_OFFLINE_KING_NOMINATE);
    }

    /// <summary>Has the whole nation gain more experience for a while.</summary>
    public void KingExpEvent25(int percent)
    {
        if (percent > 0)
            MsgSend_King(KingCode.Command, KingCode.Experience, body => body.U8(byte.CreateSaturating(percent)));
    }

    /// <summary>Tells the whole nation an order. What does not fit into the message is cut off.</summary>
    public void KingRoyalOrder25(string? text)
    {
        if (text?.Trim() is { Length: > 0 } order)
            MsgSend_King(KingCode.Command, KingCode.RoyalOrder, body => body.Text8(order));
    }

    public void MsgSend_KingBoardRead(string name)
    {
        m_szKingBoardReading25 = name;
        MsgSend_King(KingCode.Election, KingCode.Board, body => body.U8(KingCode.ReadPledges).U8(KingCode.OnePledge).Text8(name));
    }

    public static void MsgSend_KingBoardWrite(string text) =>
        MsgSend_King(KingCode.Election, KingCode.Board, body => body.U8(KingCode.WritePledge).Text16(text));

    /// <summary>Takes the answer to one of the king's message boxes.</summary>
    public void OfflineKingMsgBox(int behaviour, bool yes)
    {
        if ((byte)behaviour == BEHAVIOR_KING_IMPEACH_VOTE25)
            Judge(yes);
        else if (yes)
            SendConfirmed((byte)behaviour);
    }

    private static void Judge(bool isAgainstKing) =>
        MsgSend_King(KingCode.Impeachment, KingCode.Judge, body => body.U8(isAgainstKing ? (byte)1 : (byte)0));

    private void SendConfirmed(byte behaviour)
    {
        switch (behaviour)
        {
            case BEHAVIOR_OFFLINE_KING_NOMINATE when m_szOfflineKingPending is { } name:
                MsgSend_King(KingCode.Election, KingCode.Nominate, body => body.Text8(name));
                break;
            case BEHAVIOR_OFFLINE_KING_VOTE when m_szOfflineKingPending is { } name:
                MsgSend_King(KingCode.Election, KingCode.Ballot, body => body.U8(KingCode.Vote).Text8(name));
                break;
            case BEHAVIOR_OFFLINE_KING_RESIGN: MsgSend_King(KingCode.Election, KingCode.Withdraw); break;
            case BEHAVIOR_OFFLINE_KING_FUND: MsgSend_King(KingCode.Tax, KingCode.CollectTribute); break;
            case BEHAVIOR_KING_IMPEACH_REQUEST25: MsgSend_King(KingCode.Impeachment, KingCode.Propose); break;
        }
    }
}
