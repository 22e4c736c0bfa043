namespace Velquor.Tests.Practice;

/// <summary>Marks a static method that takes an <see cref="ItemShuffle"/> and does one thing with items, without waiting for its answer.</summary>
/// <param name="weight">How often it is drawn; a drag in the bag has 30.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ShuffleActionAttribute(int weight) : Attribute
{
    public int Weight { get; } = weight;

    /// <summary>Who can do it: with a mouse, unless it says otherwise.</summary>
    public ShuffleHand By { get; init; }
}

/// <summary>What a player of the <see cref="ItemShuffle"/> has in his hand.</summary>
internal enum ShuffleHand
{
    Mouse,
    Finger,
    Any,
}
