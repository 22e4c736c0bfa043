/*
 * Holds the content versions that a client reports and condenses them into one line of text.
 */
using System.Globalization;

namespace Velquor.Protocol;

/// <summary>What game content the client runs with; the log-in hello reports it.</summary>
public sealed class HelloContent
{
    public const int MaxVersionLen = 64;
    public const int MaxHashLen = 128;
    public const int MaxZones = 128;

    public string CatalogVersion { get; init; } = "";
    public string CatalogHash { get; init; } = "";
    public long TablesVersion { get; init; }
    public ZoneBakeHash[] Zones { get; init; } = [];

    /// <summary>One line for the log.</summary>
    public override string ToString()
    {
        var version = string.IsNullOrEmpty(CatalogVersion) ? "-" : CatalogVersion;
        // Min keeps the range inside a hash shorter than 12 characters; an empty or null hash
        // drops the brackets too.
        var hash = string.IsNullOrEmpty(CatalogHash) ? "" : $" ({CatalogHash[..Math.Min(12, CatalogHash.Length)]})";
        // Zones can be set to null, which counts as 0.
        return string.Create(CultureInfo.InvariantCulture, $"katalog {version}{hash}, tablo {TablesVersion}, bolge {Zones?.Length ?? 0}");
    }
}
