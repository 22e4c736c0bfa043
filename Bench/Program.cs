/*
 * Runs the measurements chosen on the command line one after another, prints a line for each and
 * returns how many failed. All are constructed before the choice is made, so work in a constructor
 * is done even for those that then do not run. Every Run gives one figure, where less is better,
 * and shares the process with the runs before it, so the order of the list can matter. With the
 * argument for the empty window alone, the program only shows that window and returns its result.
 */
using System.Globalization;
using Velquor.Bench;
using Velquor.Bench.Characters;
using Velquor.Bench.Effects;
using Velquor.Bench.Engine;
using Velquor.Bench.Lasting;
using Velquor.Bench.Net;
using Velquor.Bench.Ui;
using Velquor.Bench.Zones;

if (args is [ClientStart.EmptyWindow])
    return ClientStart.ShowEmptyWindow();

// Every measurement but the long ones, or those whose name holds one of the arguments. The exit code is the number of failed ones.
Measurement[] all =
[
    new PacketReads(),
    new MapLookUps(),
    new TextsInTurkish(),
    new CoreStart(),
    new ItemLookUps(),
    new WindowFrame(), // before the whole client plays, which has the runtime compile the same code for more kinds of windows
    new ClientFrame(),
    new HostFrame(),
    new SilentMarkers(),
    new ClientStart(),
    new TouchStart(),
    new VillageMemory(),
    new EqualWrites(),
    new SearchTree(),
    new SpawnWindow(),
    new MixedQuads(),
    new WorldDraws("200 skinned characters of 8 parts", characters: 200, parts: 0),
    new WorldDraws("3,000 static parts", characters: 0, parts: 3000),
    new SteadyWorld(),
    new PresetCosts(),
    new MixedSounds(),
    new RecordedQuads(),
    new OpenWindows("frames with 45 windows open: bytes, rebuilt canvases and changed values", 0, 45, 60, ["gcAlloc", "guiRebuilds", "setterWrites"]),
    new OpenWindows("dragging a window of 300 nodes: vertices uploaded in a frame", 0, 1, 300, ["guiVertices"], static (window, i) => window.Rect!.Pos = new(i, 0)),
    new OpenAndClose(),
    new PointerOverBag(),
    new ChatFlood(),
    new UnderPointer(),
    new FittingText(),
    new ChangingText(),
    new HeightQueries(),
    new ZoneLoading(),
    new ShapeTicks(),
    new ParticleFrames(),
    new EffectAllocation(),
    new BlockDecoding(),
    new TableLoading(),
    new TablePackageOpening(),
    new PackReads(),
    new ResourceLookUps(),
    new CrowdAllocation(),
    new CrowdLabels(),
    new CrowdGrowth(),
    new CrowdDraws(),
    new CrowdInClientAllocation(),
    new CrowdArrival(),
    new MarketFrame(),
    new CrowdPresets(),
    new JointBatchSpeed(),
    new ShownModelsAllocation(),
    new SealedFrames(64),
    new SealedFrames(4096),
    new SteadyExchange(),
    new ToTheNation(),
    new IntoTheWorld(),
    new HudFrame(),
    new RestingTouchHud(),
    new FightWithBars(),
    new PhoneFight(),
    new SliderWrites(),
    new OpenBag(),
    new StorePage(),
    new PlayerRecords(),
    new HostileMessages("200,000 hostile messages: handlers that failed", UiSet.PC),
    new HostileMessages("200,000 hostile messages on a phone: the same", UiSet.Mobil),
    new LongEvenings("long evening: what the client holds after four hours, times that of the first tenth", minutesOfHunting: 12),
    new LongEvenings("long evening on a phone: the same", minutesOfHunting: 12, UiSet.Mobil),
    new LongEvenings("long evening on a bad line: the same with a tenth of loss, 200 ms and less hunting", minutesOfHunting: 2, isLineBad: true),
];

// The figures below are formatted with the current culture, and this gives them a decimal point
// whatever the machine's settings.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// An argument is a part of a name, in either case, and brings in long measurements too: "packet"
// picks both "packet reads" and "steady exchange".
var chosen = Array.FindAll(all, m => args.Length == 0 ? !m.IsLong : args.Any(name => m.Name.Contains(name, StringComparison.OrdinalIgnoreCase)));
if (chosen.Length == 0)
{
    Console.Error.WriteLine($"No measurement has {string.Join(" or ", args)} in its name.");
    return 1;
}
// Opened only once something is chosen. Without a screen the exit code is 1, the same as for one
// failure.
using var screen = BenchScreen.Open();
if (screen == null)
    return 1;
using var log = new BenchLog();
var failed = 0;
foreach (var measurement in chosen)
{
    log.Begin(measurement.Name);
    // An exception is not caught here, so it ends the program before the summary.
    var figure = measurement.Run();
    // The limit itself still passes, so a figure of 0 meets a limit of 0. Infinity and NaN fail
    // wherever there is a limit.
    var good = measurement.Limit == null || figure <= measurement.Limit;
    var limit = measurement.Limit is { } most ? $"at most {most,6:0.###}" : "no limit";
    // The remark is read only now, since Run sets it.
    Console.WriteLine($"{(good ? "ok  " : "FAIL")} {figure,10:0.###}  {limit,-14}  {measurement.Name}{(measurement.Remark.Length > 0 ? " (" + measurement.Remark + ")" : "")}");
    failed += good ? 0 : 1;
}
log.PrintSummary();
return failed;
