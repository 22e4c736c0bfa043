namespace Velquor.Protocol;

/// <summary>What follows <see cref="Packets.WIZ_KING"/>: an operation, then its sub-code.</summary>
public static class KingCode
{
    // Operations. That of the menu has the king's name in place of a sub-code.
    public const byte Election = 1, Impeachment = 2, Tax = 3, Command = 4, Menu = 5, Introduction = 6;

    /// <summary>Sub-codes of <see cref="Election"/>. <see cref="Board"/> and <see cref="Ballot"/> have a kind behind them.</summary>
    public const byte State = 1, Nominate = 2, Board = 3, Ballot = 4, Withdraw = 5;

    /// <summary>Kinds of <see cref="Board"/>; the last is followed by the part that is read.</summary>
    public const byte WritePledge = 1, ReadPledges = 2, PledgeList = 1, OnePledge = 2;

    /// <summary>Kinds of <see cref="Ballot"/>.</summary>
    public const byte Candidates = 1, Vote = 2;

    /// <summary>Sub-codes of <see cref="Impeachment"/>.</summary>
    public const byte Propose = 1, Situation = 3, Judge = 4, MayPropose = 8, MayJudge = 9;

    /// <summary>Phases of an impeachment.</summary>
    public const byte Proposing = 1, Judging = 3;

    /// <summary>Sub-codes of <see cref="Tax"/>.</summary>
    public const byte Treasury = 1, CollectTribute = 2, AskRate = 3, SetRate = 4, GiveTribute = 7;

    /// <summary>Sub-codes of <see cref="Command"/>.</summary>
    public const byte DropRate = 1, Experience = 2, Prize = 3, Reward = 4, Weather = 5, RoyalOrder = 6;

    /// <summary>Sub-codes of <see cref="Introduction"/>.</summary>
    public const byte AskIntroduction = 1, WriteIntroduction = 2;

    /// <summary>The result of a request that was granted.</summary>
    public const short Done = 1;

    public const int LongestPledge = 480, LongestIntroduction = 200, HighestRate = 10;

    public static PacketWriter Of(byte operation, byte subCode) => PacketWriter.Of(Packets.WIZ_KING).U8(operation).U8(subCode);
}
