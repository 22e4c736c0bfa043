using System.Globalization;
using System.Runtime.InteropServices;
using Velquor.Practice.Server;

// The server of the practice realm. It listens on this machine only, and stops on Ctrl+C, on a request to end, with its terminal and, when told so, with its input.
if (ServerSettings.Parse(args) is not { } settings)
{
    Console.Error.WriteLine("Usage: PracticeServer [--port 15100] [--game-port 15001] [--data FOLDER] [--content FOLDER] [--content-port 15180]"
        + " [--site-port PORT] [--game-data FOLDER] [--residents on] [--words on] [--end-with input]");
    return 2;
}
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Log.Sink = (level, line) => Console.WriteLine($"{DateTime.Now:HH:mm:ss} {level} {line}");
try
{
    using var stop = new ManualResetEventSlim();
    using var onEnd = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    using var onCancel = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var onClose = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Stop);
    if (settings.EndsWithInput)
        new Thread(WaitForEndOfInput) { IsBackground = true }.Start();
    using var server = new PracticeServer(settings);
    const int PauseMs = 5;
    while (!stop.Wait(PauseMs))
        server.Poll();
    return 0;

    void Stop(PosixSignalContext signal)
    {
        signal.Cancel = true;
        stop.Set();
    }

    void WaitForEndOfInput()
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        stop.Set();
    }
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
