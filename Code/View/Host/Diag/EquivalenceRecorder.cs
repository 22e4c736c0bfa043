using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Records what the client does, so that two versions can be compared: one JSON line for each event, with the frame and the time.
/// Off unless the start names a record.
/// </summary>
public static class EquivalenceRecorder
{
    private const uint HashStart = 0x811C9DC5;
    private const uint HashStep = 16777619;

    private static readonly Lock s_Lock = new();
    private static string? s_Path;
    private static long s_Tick;

    /// <summary>Whether a record is being written.</summary>
    public static bool Active => s_Path != null;

    /// <summary>Starts when the command line names a record with "-equiv", or else the environment with VELQUOR_EQUIV.</summary>
    public static void InitFromEnvironment()
    {
        if (NameFrom(Platform.CommandLine, Platform.Env) is { Length: > 0 } name)
            Start(name);
    }

    /// <summary>Starts an empty record. The game starts without one that cannot be written.</summary>
    public static void Start(string name)
    {
        var path = Path.Combine(Files.Logs, "equiv", name + ".jsonl");
        try
        {
            Directory.CreateDirectory(Path.Combine(Files.Logs, "equiv"));
            File.WriteAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            TellLost(e);
            return;
        }
        (s_Path, s_Tick) = (path, 0);
        CAPISocket.HostOnSend = OnSend;
        CharacterEquivalence.Start();
        Rec("hdr", "ombra " + Platform.Version);
    }

    public static void Stop()
    {
        CAPISocket.HostOnSend = null;
        CharacterEquivalence.Stop();
        s_Path = null;
    }

    /// <summary>Begins the next frame.</summary>
    public static void Tick()
    {
        if (Active)
            s_Tick++;
    }

    /// <summary>Adds an event; any thread may call it. A record that cannot be written ends.</summary>
    public static void Rec(string kind, string? data)
    {
        if (s_Path is not { } path)
            return;
        var escaped = data?.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\n");
        var line = string.Create(CultureInfo.InvariantCulture,
            $"{{\"t\":{s_Tick},\"k\":\"{kind}\",\"d\":\"{escaped}\",\"w\":{(long)(Clock.Real * 1000)}}}\n");
        lock (s_Lock)
        {
            try
            {
                File.AppendAllText(path, line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                TellLost(e);
                s_Path = null;
            }
        }
    }

    /// <summary>Records a packet that was sent: its opcode, size and a hash of the rest.</summary>
    public static void OnSend(byte[]? bytes, int size)
    {
        if (!Active || bytes == null || size <= 0)
            return;
        var hash = HashStart;
        foreach (var value in bytes.AsSpan(1, size - 1))
            hash = unchecked((hash ^ value) * HashStep);
        Rec("pkt", string.Create(CultureInfo.InvariantCulture, $"{bytes[0]:X2}:{size}:{hash:x8}"));
    }

    private static void TellLost(Exception e) => EngineLog.Warn("Velquor: eşdeğerlik kaydı yazılamadı " + e.Message);

    internal static string? NameFrom(ReadOnlySpan<string> commandLine, Func<string, string?> environment)
    {
        for (var i = commandLine.Length - 2; i >= 0; i--)
        {
            if (commandLine[i] == "-equiv")
                return commandLine[i + 1];
        }
        return environment("VELQUOR_EQUIV");
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Path = null;
        s_Tick = 0;
    }
}
