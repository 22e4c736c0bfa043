using System.Globalization;

CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
if (args.Any(word => word is "-h" or "--help" or "-help"))
{
    StartOptions.Print(Console.Out);
    return 0;
}

// Before anything else
using var log = new EngineLogFile();
UiSets.Override = string.Equals(TessunGame.CommandArg("ui-set"), "mobil", StringComparison.OrdinalIgnoreCase) ? UiSet.Mobil : UiSet.PC;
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
AppWindow.SmallestSize = (1024, 720);
ContentHost.Install();
DiagHost.Install();
HangLoopMarks.Install();
MobileBoot.TouchPlatform = Platform.Touch;
VelquorGraphics.Hooks();
VelquorSettings.AutoApply();
ComponentTypes.Register(typeof(TessunGame).Assembly);

// The first scene: the host, and the camera of the world
var host = new Entity("Velquor");
var camera = new Entity("Main Camera") { Tag = "MainCamera" };
var seen = camera.Add<Camera>();
(seen.Clear, seen.Background) = (ClearMode.Color, new Color(0.05f, 0.06f, 0.06f));
host.Add<TessunGame>();

// After it
VelquorLoadPhase.Install();
PracticeWindow.Show();

return Loop.Run();
