/*
 * Records how long each frame takes over a chosen time and turns that into one line of text. Begin
 * creates the single component when needed, empties its lists and sets the end; OnUpdate then adds
 * a value per frame until that time has passed, and stores and logs the Summary. The sign of
 * _until is the state that Busy and OnUpdate go by.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>Samples the frame times for some seconds and logs a summary, for developers.</summary>
public sealed class FrameSampler : Component
{
    private const string UiLayer = "Gui";
    private const double Settling = 0.25; // the frame that starts the sampler is not a usual one

    private static FrameSampler? s_inst;

    /// <summary>
    /// Room for about 136 seconds at 60 frames a second before the list must grow during a
    /// measurement.
    /// </summary>
    private readonly List<float> _ms = new(8192);
    private readonly List<float> _uiMs = new(8192);
    /// <summary>
    /// The Clock.Live time at which sampling ends; -1 while idle.
    /// </summary>
    private double _until = -1;
    private double _started;
    private UiOverlayRenderer? _uiRenderer;

    /// <summary>The last summary, empty while sampling.</summary>
    public static string Report { get; private set; } = "";

    /// <summary>Whether a sampling runs.</summary>
    public static bool Busy => s_inst && s_inst._until > 0;

    /// <summary>Starts sampling, anew when it already runs.</summary>
    public static string Begin(float seconds)
    {
        if (!s_inst)
        {
            var entity = new Entity("MmorpgFrameSampler") { KeepAcrossScenes = true };
            s_inst = entity.Add<FrameSampler>();
        }
        s_inst._ms.Clear();
        s_inst._uiMs.Clear();
        Report = "";
        s_inst._started = Clock.Live;
        s_inst._until = s_inst._started + seconds;
        return string.Create(CultureInfo.InvariantCulture, $"olcum basladi {seconds} sn");
    }

    protected override void OnUpdate()
    {
        if (_until < 0)
            return;
        var now = Clock.Live;
        // The part left out counts towards the requested time: 10 seconds give about 9.75 of
        // samples, and 0.2 give none.
        if (now - _started > Settling)
        {
            _ms.Add(Clock.RealDelta * 1000);
            // Looked up again each frame until it is found, so _uiMs may hold fewer values than
            // _ms.
            if (!_uiRenderer)
                _uiRenderer = TessunGame.Instance?.Entity.Get<UiOverlayRenderer>();
            if (_uiRenderer)
                _uiMs.Add((float)_uiRenderer.LastMs);
        }
        if (now < _until)
            return;
        _until = -1;
        Report = Summary(_ms, _uiMs);
        EngineLog.Info("FrameSampler: " + Report);
    }

    internal static string Summary(List<float> ms, List<float> uiMs)
    {
        // Average would throw on an empty list.
        if (ms.Count == 0)
            return "kare yok";
        var avg = ms.Average();
        // The rate comes from the average time: frames of 10 and 30 ms average 20, hence 50 fps.
        var text = string.Create(CultureInfo.InvariantCulture,
            $"{ms.Count} kare, fps {1000 / avg:0.0}, kare ort {avg:0.00} ms, p95 {P(ms, 0.95f):0.00}, p99 {P(ms, 0.99f):0.00}, en uzun {P(ms, 1):0.0} ms");
        if (uiMs.Count > 0)
            text += string.Create(CultureInfo.InvariantCulture, $" | {UiLayer} kurulum ort {uiMs.Average():0.000} ms, p95 {P(uiMs, 0.95f):0.000}");
        return text + $" | arayuz yolu {UiLayer} (model)";
    }

    private static float P(List<float> list, float share)
    {
        // Sorts a copy, which leaves the list in the order of recording. Of 100 values, share 0.95
        // picks index 94 and share 1 index 99, the longest.
        var sorted = CollectionsMarshal.AsSpan(list).ToArray();
        Array.Sort(sorted);
        return FrameTimeList.Percentile(sorted, share);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_inst = null;
        Report = "";
    }
}
