namespace Velquor.Core;

/// <summary>One line of a text.</summary>
/// <param name="Start">Its first character.</param>
/// <param name="Length">Its characters.</param>
internal readonly record struct UiTextLine(int Start, int Length);
