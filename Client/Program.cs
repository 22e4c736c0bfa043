/*
 * Runs the client from its first word to its exit code. A call for help prints the options and
 * returns 0 before the log or the engine exists. Otherwise the engine must start before GameStart
 * can join the game to it; a failure caught on the way is logged, shown and returned as 1.
 */
using System.Globalization;

NativeHeap.KeepLittle();
// Comes before the first use of Console, which opens its output once and keeps it.
CallerConsole.Join();
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
if (args.Any(word => word is "-h" or "--help" or "-help"))
{
    if (CallerConsole.IsMissing)
        Platform.Alert("Velquor", $"The list of options needs a terminal. Type this there:\n\n\"{Environment.ProcessPath}\" -help");
    StartOptions.Print(Console.Out);
    return 0;
}

using var log = new EngineLogFile();
// Mistyped options are merely logged; the game starts all the same.
foreach (var fault in StartOptions.Faults(args))
    EngineLog.Warn(fault);
try
{
    Loop.Init(new LoopOptions { Title = "Velquor", Width = 1280, Height = 800 });
}
catch (InvalidOperationException fault)
{
    EngineLog.Error(fault.Message);
    Platform.Alert("Velquor", fault.Message);
    return 1;
}
try
{
    GameStart.BeforeScene();
    GameStart.Scene();
    GameStart.AfterScene();
    var code = Loop.Run();
    GameStart.AfterEnd();
    return code;
}
catch (Exception fault) // nothing may end the game without a word to the player
{
    EngineLog.Exception(fault);
    Platform.Alert("Velquor", $"{fault.Message}\n\n{EngineLogFile.Location}");
    return 1;
}
