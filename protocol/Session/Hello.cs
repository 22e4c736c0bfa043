namespace Velquor.Protocol;

/// <summary>A client's first message, as the server reads it.</summary>
public sealed class Hello
{
    public required string ClientVersion { get; init; }
    public required byte[] PublicKey { get; init; }

    /// <summary>The content report of a log-in connection.</summary>
    public HelloContent? Content { get; init; }

    /// <summary>The capabilities that the client offers; null when it offers none.</summary>
    public VelquorCaps? Caps { get; init; }
}
