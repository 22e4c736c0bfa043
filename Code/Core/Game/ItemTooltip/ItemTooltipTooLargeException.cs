namespace Velquor.Core;

/// <summary>An item has more lines than its tooltip has room for.</summary>
public sealed class ItemTooltipTooLargeException(string message) : Exception(message);
