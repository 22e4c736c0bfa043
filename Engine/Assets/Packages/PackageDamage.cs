namespace Ombra;

/// <summary>A package that does not hold what its catalog says.</summary>
/// <param name="Package">Its name in the catalog.</param>
/// <param name="IsFetched">It came from a server, and the next start fetches it anew.</param>
public sealed record PackageDamage(string Package, bool IsFetched);
