/*
 * Turns the state of an update into the Turkish sentences the screen shows. Refresh takes
 * ErrorText for failures and ProgressText for a running check or download, and Retry takes NoSpace
 * when the disk is too full. Numbers are formatted with the invariant culture, so they look the
 * same under any system language.
 */
using System.Globalization;

namespace Velquor.View;

public sealed partial class ContentUpdateScreen
{
    /// <summary>
    /// A double, so that dividing byte counts by it keeps the fraction.
    /// </summary>
    private const double Mb = 1 << 20;
    private const double Gb = 1 << 30;

    /// <summary>What the player is told of a failed update.</summary>
    public static string ErrorText(ContentUpdateStatus st) => st.Error switch
    {
        ContentUpdateError.Network => "Sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin.",
        ContentUpdateError.Signature => "İçerik imzası doğrulanamadı; içerik yüklenmedi (güvenlik). Sorun sürerse destekle iletişime geçin.",
        ContentUpdateError.Manifest => "İçerik bilgisi okunamadı. Yeniden deneyin.",
        ContentUpdateError.CatalogHash => "İndirilen içerik bozuk geldi (doğrulama tutmadı). Yeniden deneyin.",
        ContentUpdateError.Catalog => "İçerik kataloğu yüklenemedi. Yeniden deneyin."
            + (st.Message.StartsWith(ContentUpdateStatus.Unwritten, StringComparison.Ordinal) ? " Oyunun klasörüne yazılamıyor." : ""),
        ContentUpdateError.Config => MobileBoot.Active
            ? "Oyunun içerik adresi geçersiz; yeni sürümü kurun."
            : "Oyun yanlış başlatıldı (içerik adresi geçersiz). Oyunu başlatıcıdan açın.",
        _ => st.Message.Length > 0 ? Sentence(st.Message) : "Bilinmeyen hata.",
    };

    /// <summary>How much of a download has come, how fast, and of which version.</summary>
    public static string ProgressText(long done, long total, double bytesPerSec, string version)
    {
        var text = "";
        // An unknown total leaves out amounts, percentage and speed, and keeps the division below
        // from meeting zero.
        if (total >= 1)
        {
            // 50 of 200 MiB reads "50.0 / 200.0 MB  %25". The percentage is cut, not rounded: 199
            // of 200 gives 99.
            text = string.Create(CultureInfo.InvariantCulture, $"{done / Mb:0.0} / {total / Mb:0.0} MB  %{done * 100 / total}");
            // At 1024 bytes per second or less no speed is shown, which also covers the 0 of a
            // download not yet measured.
            if (bytesPerSec >= Mb)
                text += string.Create(CultureInfo.InvariantCulture, $"  {bytesPerSec / Mb:0.0} MB/sn");
            else if (bytesPerSec > 1024)
                text += string.Create(CultureInfo.InvariantCulture, $"  {bytesPerSec / 1024:0} KB/sn");
        }
        if (version.Length == 0)
            return text;
        // The gap is added only if something stands before the version.
        return $"{text}{(text.Length > 0 ? "  " : "")}sürüm {version}";
    }

    /// <summary>
    /// Retry asks with a need of 0, so the limit it failed is MinFreeBytes itself: 1.5 GiB free
    /// reads "1.5 GB boş; en az 2 GB".
    /// </summary>
    private static string NoSpace(long free) => string.Create(CultureInfo.InvariantCulture,
        $"Diskte yeterli yer yok ({free / Gb:0.0} GB boş; en az {MinFreeBytes / Gb:0} GB gerekli). Yer açıp yeniden deneyin.");

    // Messages of the log begin small.
    private static string Sentence(string message) => message[0] == 'i' ? "İ" + message[1..] : char.ToUpperInvariant(message[0]) + message[1..];
}
