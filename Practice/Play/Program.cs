using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Ombra;
using Velquor.Client;
using Velquor.Practice.Play;
using Velquor.Practice.Server;
using Velquor.Protocol;

// Plays the practice realm with nothing to prepare: its server runs in here, the game beside it, and both end together.
CallerConsole.Join(); // the game prints to the console of whoever started it, which is this program
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Log.Sink = (level, line) => Console.WriteLine($"{DateTime.Now:HH:mm:ss} {level} {line}");
const int PauseMs = 5;
var patience = TimeSpan.FromSeconds(10);
Stopwatch? asked = null;
try
{
    using var onEnd = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Ask);
    using var onCancel = PosixSignalRegistration.Create(PosixSignal.SIGINT, Ask);
    using var onClose = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Ask);
    using var server = OwnRealm.Open();
    using var game = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velquor"), [.. OwnRealm.Addresses(server), .. args]))!;
    while (!game.WaitForExit(PauseMs))
    {
        server.Poll();
        if (asked?.Elapsed > patience)
            game.Kill();
    }
    return game.ExitCode;
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException or Win32Exception)
{
    Console.Error.WriteLine(fault.Message);
    Platform.Alert("Velquor", fault.Message);
    return 1;
}

// Whoever closes the terminal or the session has asked the game too, which then ends by itself.
void Ask(PosixSignalContext signal)
{
    signal.Cancel = true;
    asked ??= Stopwatch.StartNew();
}
