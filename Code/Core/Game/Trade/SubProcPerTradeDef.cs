namespace Velquor.Core;

/// <summary>The numbers of a trade between two players.</summary>
public static class SubProcPerTradeDef
{
    /// <summary>The item that stands for money in offers.</summary>
    public const uint dwGold = 900_000_000;

    public const int MAX_ITEM_PER_TRADE = 12;

    public const byte PER_TRADE_STATE_NONE = 0;
    public const byte PER_TRADE_STATE_WAIT_FOR_REQ = 1;
    public const byte PER_TRADE_STATE_WAIT_FOR_MY_DECISION_AGREE_OR_DISAGREE = 2;
    public const byte PER_TRADE_STATE_NORMAL = 3;

    /// <summary>Never entered: the windows' lock stands for it.</summary>
    public const byte PER_TRADE_STATE_ADD_AND_WAIT_FROM_SERVER = 4;

    /// <summary>The money dialog is open.</summary>
    public const byte PER_TRARE_STATE_EDITTING = 5;

    public const byte PER_TRADE_STATE_MY_TRADE_DECISION_DONE = 6;

    // Why a trade begins
    public const int PER_TRADE_RESULT_MY_AGREE = 0, PER_TRADE_RESULT_OTHER_AGREE = 1;

    // Why it is left
    public const int PER_TRADE_RESULT_MY_DISAGREE = 0, PER_TRADE_RESULT_OTHER_DISAGREE = 1, PER_TRADE_RESULT_MY_CANCEL = 2;
}
