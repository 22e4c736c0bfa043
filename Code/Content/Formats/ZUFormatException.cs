namespace Velquor.Content.Formats;

/// <summary>A file of the desktop client that cannot be what it should be, or a record that no such file can hold.</summary>
public sealed class ZUFormatException(string message) : DataFault(message);
