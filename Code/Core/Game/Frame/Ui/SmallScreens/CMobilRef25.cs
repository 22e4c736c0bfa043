namespace Velquor.Core;

/// <summary>Dates and numbers as the designs for small screens write them.</summary>
public static class CMobilRef25
{
    private static readonly string[] s_AyTr = ["Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran", "Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım", "Aralık"];
    private static readonly string[] s_AyEn = ["January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "November", "December"];

    /// <summary>The present month.</summary>
    public static string Ay() => (Q7Lang.IsTurkish ? s_AyTr : s_AyEn)[Utilities.LocalTime().Month - 1];

    /// <summary>The first letters of a month.</summary>
    public static string ShortMonth(int month) => (Q7Lang.IsTurkish ? s_AyTr : s_AyEn)[month - 1][..3];

    /// <inheritdoc cref="Q7Lang.Number"/>
    /// <remarks>In English: "number".</remarks>
    public static string Sayi(long v) => Q7Lang.Number(v);
}
