namespace Velquor.Core;

/// <summary>An option with more than two values, as a row offers it.</summary>
/// <param name="Value">Its present value.</param>
/// <param name="Step">From one value to the next.</param>
/// <param name="Names">What the values are called, from 0 on; null for numbers.</param>
/// <param name="Changed">Told each value that the player chooses.</param>
public readonly record struct SettingsChoice(int Min, int Max, int Value, int Step, string[]? Names, Action<int> Changed);
