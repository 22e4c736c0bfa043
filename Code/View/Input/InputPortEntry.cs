namespace Velquor.View;

/// <summary>A row of <see cref="InputPortMap"/>.</summary>
/// <param name="Action">The action with its map, as in "Move/Forward".</param>
/// <param name="Kind">What the code is.</param>
/// <param name="Code">The key or button, 0 for all else.</param>
/// <param name="Tap">A press counts even when it began and ended within one frame.</param>
/// <param name="Fixed">The player may not choose another key.</param>
/// <param name="PortEvent">What the game does then, for developers.</param>
public readonly record struct InputPortEntry(string Action, InputPortKind Kind, int Code, bool Tap, bool Fixed, string PortEvent);
