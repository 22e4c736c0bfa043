/*
 * Stores each refusal as an option text, under a key made of the player and the notice, where "1"
 * means refused. Has and Set share that key, so they act for the player whom CHudPos25.Player
 * names at the time.
 */
namespace Velquor.Core;

/// <summary>The notices of which each character wants no more. Resetting the layout brings them back.</summary>
public static class NeverAgain
{
    public const string Offers = "VanguardOffers", Wanted = "Wanted";

    public static bool Has(string notice) => COption25.GetText(Key(notice), "") == "1";

    public static void Set(string notice, bool never)
    {
        COption25.SetText(Key(notice), never ? "1" : "");
        if (never)
            COffline2622Window.SystemMsg(Q7Lang.L("You are told no more of this. \"Reset layout\" brings it back.", "Bu artık söylenmez. \"Yerleşimi sıfırla\" geri getirir."));
    }

    public static void ForgetAll()
    {
        // A new kind of notice has to be listed here too, or resetting the layout would not bring
        // it back.
        foreach (var notice in (string[])[Offers, Wanted])
        {
            if (Has(notice))
                Set(notice, never: false);
        }
    }

    private static string Key(string notice) => $"Never_{CHudPos25.Player}_{notice}";
}
