/*
 * Builds one package in memory and divides the shortest of five parses by the shortest of five
 * hashes of the same bytes. A result of 1.1 means that opening took a tenth longer than hashing
 * alone.
 */
using System.Globalization;
using System.Security.Cryptography;

namespace Velquor.Bench;

/// <summary>Checks and opens a table package of 100 MB, beside the SHA-256 digest of the same bytes.</summary>
internal sealed class TablePackageOpening() : Measurement("checking and opening a table package of 100 MB: times as long as hashing it", limit: 1.1)
{
    private const int Tables = 100, Size = 1 << 20;

    public override double Run()
    {
        var writer = new TablePackageWriter(1, "en");
        for (var i = 0; i < Tables; i++)
            writer.Add(string.Create(CultureInfo.InvariantCulture, $"Table_{i}"), new byte[Size]);
        var data = writer.ToArray();
        // Computed ahead of the timing, so that only the work inside Parse counts.
        var sha256 = TablePackage.Sha256Hex(data);
        var hash = ShortestOf(5, () => SHA256.HashData(data));
        var open = ShortestOf(5, () => TablePackage.Parse(data, sha256, ""));
        Remark = string.Create(CultureInfo.InvariantCulture, $"{open * 1000:0} ms");
        return open / hash;
    }
}
