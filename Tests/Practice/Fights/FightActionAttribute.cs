namespace Velquor.Tests.Practice;

/// <summary>An action of the <see cref="FightShuffle"/>.</summary>
internal sealed class FightActionAttribute(int weight) : GroupActionAttribute(weight);
