/*
 * Holds Turkish wording in two tables, Basarim by achievement id and Unvan by title id. The ids
 * have gaps, so a caller should use TryGetValue, since the indexer throws for a missing key. If an
 * id is entered twice in an initializer, the later entry silently replaces the earlier.
 */
namespace Velquor.Core;

/// <summary>Turkish texts of achievements (başarım) and titles (unvan) that the tables have in English only.</summary>
public static class BasarimTr25
{
    /// <summary>Name and description by achievement.</summary>
    public static readonly Dictionary<int, (string Name, string Description)> Basarim = new()
    {
        [1] = ("Adım Adım", "1 düşman oyuncu öldür"),
        [94] = ("Hayat Değerlidir", "Ölmeden 100 canavar öldür"),
        [385] = ("[Seviye 1] BAŞLA", "1. seviyeye ulaş"),
        [386] = ("[Seviye 10] YOLA ÇIK", "10. seviyeye ulaş"),
        [387] = ("[Seviye 20] ISIN", "20. seviyeye ulaş"),
        [388] = ("[Seviye 30] HIZLAN", "30. seviyeye ulaş"),
        [389] = ("[Seviye 40] DAYAN", "40. seviyeye ulaş"),
        [390] = ("[Seviye 50] YARIYI GEÇ", "50. seviyeye ulaş"),
        [391] = ("[Seviye 60] USTALAŞ", "60. seviyeye ulaş"),
        [392] = ("[Seviye 70] YÜKSEL", "70. seviyeye ulaş"),
        [393] = ("[Seviye 80] PARLA", "80. seviyeye ulaş"),
        [394] = ("[Seviye 83] ZİRVE", "83. seviyeye ulaş"),
        [400] = ("Klan Acemisi", "100 klan katkı puanına ulaş"),
        [429] = ("Sadece 1 Dakika", "Thessmoorland bölgesinde 1 dakika içinde 5 düşman ulus oyuncusu öldür"),
    };

    /// <summary>
    /// These ids are separate from those above: 1 is "Acemi Asker" here, but "Adım Adım" among the
    /// achievements.
    /// </summary>
    public static readonly Dictionary<int, string> Unvan = new() { [1] = "Acemi Asker", [3] = "General", [9] = "İntikamcı" };
}
