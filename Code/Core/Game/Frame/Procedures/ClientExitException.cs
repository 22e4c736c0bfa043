namespace Velquor.Core;

/// <summary>The client has to end before it has started.</summary>
public sealed class ClientExitException(int code)
    : InvalidOperationException(FormattableString.Invariant($"Tessun client exit({code})"));
