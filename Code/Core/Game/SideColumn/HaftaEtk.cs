namespace Velquor.Core;

/// <summary>An event of the weekly schedule. In English: "event of the week".</summary>
/// <param name="Ad">Its name.</param>
/// <param name="Gunler">Its days: a bit for each, the lowest for Sunday.</param>
/// <param name="Saat">The hours at which it starts.</param>
/// <param name="Dakika">The minutes of those hours.</param>
/// <param name="MinSv">The lowest level that may take part.</param>
public sealed record HaftaEtk(string Ad, int Gunler, int[] Saat, int[] Dakika, int MinSv);
