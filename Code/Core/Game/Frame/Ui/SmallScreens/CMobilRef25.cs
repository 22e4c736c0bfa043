using System.Globalization;

namespace Velquor.Core;

/// <summary>Dates and numbers as the designs for small screens write them.</summary>
public static class CMobilRef25
{
    private static readonly string[] s_AyTr = ["Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran", "Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım", "Aralık"];
    private static readonly string[] s_AyEn = ["January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "November", "December"];
    private static readonly NumberFormatInfo s_grouped = new() { NumberGroupSeparator = ".", NumberDecimalDigits = 0 };

    /// <summary>The present month.</summary>
    public static string Ay() => (Q7Lang.IsTurkish ? s_AyTr : s_AyEn)[Utilities.LocalTime().Month - 1];

    /// <summary>The first letters of a month.</summary>
    public static string ShortMonth(int month) => (Q7Lang.IsTurkish ? s_AyTr : s_AyEn)[month - 1][..3];

    /// <summary>A whole number with a dot between each three digits. In English: "number".</summary>
    public static string Sayi(long v) => v.ToString("N", s_grouped);
}
