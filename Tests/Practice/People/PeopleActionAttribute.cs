namespace Velquor.Tests.Practice;

/// <summary>An action of the <see cref="PeopleShuffle"/>.</summary>
internal sealed class PeopleActionAttribute(int weight) : GroupActionAttribute(weight);
