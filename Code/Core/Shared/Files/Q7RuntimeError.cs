namespace Velquor.Core;

/// <summary>A loader met data that it cannot use; the message names the fault.</summary>
public sealed class Q7RuntimeError(string message) : DataFault(message);
