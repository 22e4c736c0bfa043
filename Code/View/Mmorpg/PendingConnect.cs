namespace Velquor.View;

/// <summary>A connection that has been asked for and is not there yet, with the packets that wait for it.</summary>
internal sealed class PendingConnect
{
    private readonly double _start = Clock.Live;

    public required ZuNetClient Client { get; init; }
    public required bool IsLogin { get; init; }
    public required string Host { get; init; }
    public required int Port { get; init; }

    /// <summary>The address and port as the game gave them.</summary>
    public required string Ip0 { get; init; }
    public required uint Port0 { get; init; }

    /// <summary>Milliseconds since it was asked for.</summary>
    public long Age => (long)((Clock.Live - _start) * 1000);

    public List<byte[]> Queue { get; set; } = [];

    /// <summary>How many of the queue are the host's own first records, not the game's requests.</summary>
    public int FirstRecords { get; set; }

    /// <summary>What the client said when it was disconnected meanwhile.</summary>
    public string? Error { get; set; }

    /// <summary>The <see cref="Age"/> at which it was last looked at.</summary>
    public long SonPoll { get; set; }

    /// <summary>For how long no frame came meanwhile: that time is not the server's fault.</summary>
    public long Donma { get; set; }

    /// <summary>How often it was tried again.</summary>
    public int Deneme { get; set; }

    public string Name => IsLogin ? "giris" : "oyun";
}
