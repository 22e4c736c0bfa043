namespace Velquor.Core;

/// <summary>Objects by their number, walked in ascending order of the numbers. In English: "map of ids".</summary>
public sealed class CIdHarita87<T> : CSiraliHarita88<int, T>;
