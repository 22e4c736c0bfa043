using System.Globalization;

namespace Velquor.Core;

/// <summary>
/// What the player has laid out for a stall that is not open yet. As a letter that was begun, it waits for him: a step closes the window, and so does
/// whatever he looks up.
/// </summary>
internal sealed class StallDraft(string kind)
{
    public static readonly StallDraft Goods = new("Goods"), Wishes = new("Wishes");

    private const char BetweenRows = '/', BetweenNumbers = ',', BeforeSign = '|';

    private string Key => $"Stall{kind}.{COffline2622Window.PlayerName()}";

    /// <summary>Keeps what was laid out, if anything was.</summary>
    /// <param name="rows">The numbers of each slot that is filled.</param>
    /// <param name="sign">What was written on the sign.</param>
    public void Keep(IEnumerable<long[]> rows, string sign = "")
    {
        var text = string.Join(BetweenRows, rows.Select(static row => string.Join(BetweenNumbers, row.Select(static number => number.ToString(CultureInfo.InvariantCulture)))));
        if (text.Length + sign.Length > 0)
            COption25.SetText(Key, text + BeforeSign + sign);
    }

    /// <summary>Hands over what was kept.</summary>
    /// <param name="width">How many numbers a row has; others are left out.</param>
    public (List<long[]> Rows, string Sign) Take(int width)
    {
        if (COption25.GetText(Key, "").Split(BeforeSign, 2) is not [var text, var sign])
            return ([], "");
        Forget();
        return ([.. text.Split(BetweenRows).Select(Numbers).Where(row => row.Length == width)], sign);
    }

    /// <summary>The stall has opened, or the player has given it up.</summary>
    public void Forget() => COption25.SetText(Key, "");

    private static long[] Numbers(string row) =>
        [.. row.Split(BetweenNumbers).Select(static text => long.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : -1)];
}
