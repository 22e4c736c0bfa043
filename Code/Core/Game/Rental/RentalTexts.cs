/*
 * Names the text resource numbers of the rental and turns two kinds of value into texts: a number
 * of hours into a sentence, and the server's refusal of an offer into the number of its reason. A
 * result without a reason of its own, such as -3, becomes NotRegistered.
 */
namespace Velquor.Core;

/// <summary>The numbers of the rental's texts.</summary>
internal static class RentalTexts
{
    public const uint AskFee = 10701, Registered = 10702, NoVoucher = 10703, TooMany = 10704, EmptyBoard = 10705, Closed = 10706;
    public const uint NotRegistered = 10707, NotLendable = 10708, BadFee = 10709, NoHours = 10712, AskRegister = 10715, Minutes = 10717;
    public const uint Rented = 10718, AskCancel = 10719, Cancelled = 10720, NoneChosen = 10725, VoucherIsLost = 10726, NotCancelled = 10727;
    public const uint StillRented = 10728, NoneLent = 10729, NoItem = 10732, Period = 10734, Hours = 10739, NotRented = 10743;
    public const uint Damaged = 10745, CannotTake = 10752;

    /// <summary>
    /// One text is set into another: Hours formats the number, and Period takes the result as its
    /// argument.
    /// </summary>
    public static string PeriodText(int hours) => fmt.format_text_resource(Period, fmt.format_text_resource(Hours, hours));

    /// <summary>Why an item was not taken for lending.</summary>
    public static uint OfRefusal(int result) => result switch
    {
        -1 => NoVoucher,
        -2 => TooMany,
        -4 => NotLendable,
        -5 => Damaged,
        -6 => BadFee,
        -7 => NoHours,
        _ => NotRegistered,
    };
}
