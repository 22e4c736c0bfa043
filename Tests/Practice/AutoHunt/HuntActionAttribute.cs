namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method that takes a <see cref="HuntShuffle"/>: the hunter does a thing beside the hunt, without waiting for answers, or
/// something befalls him.
/// </summary>
/// <param name="weight">How often it is drawn; a change of Ridod's settings has 12.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class HuntActionAttribute(int weight) : Attribute
{
    public int Weight { get; } = weight;
}
