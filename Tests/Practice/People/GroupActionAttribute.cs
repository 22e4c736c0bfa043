namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method of a <see cref="GroupShuffle"/>: one that takes a <see cref="Person"/> has him do a thing with his client and
/// waits for no answer; one that takes the shuffle and a visitor has something befall him.
/// </summary>
/// <param name="weight">How often it is drawn; to open or close a window has 12.</param>
[AttributeUsage(AttributeTargets.Method)]
internal abstract class GroupActionAttribute(int weight) : Attribute
{
    public int Weight { get; } = weight;
}
