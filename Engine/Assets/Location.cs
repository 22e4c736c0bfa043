namespace Ombra;

/// <summary>Where a catalog has an asset.</summary>
public sealed record Location(string Key, Type Type, string Catalog, string Package, IReadOnlyList<string> Labels);
