namespace Velquor.Core;

/// <summary>One of the next events.</summary>
/// <param name="Ad">Its name.</param>
/// <param name="Yarin">Whether it starts tomorrow.</param>
/// <param name="Saat">The hour at which it starts.</param>
/// <param name="Dakika">The minute of that hour.</param>
public sealed record NextEvent(string Ad, bool Yarin, int Saat, int Dakika);
