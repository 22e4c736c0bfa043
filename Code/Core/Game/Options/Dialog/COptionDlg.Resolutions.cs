namespace Velquor.Core;

// The sizes of the screen that are offered.
public partial class COptionDlg
{
    public static readonly Resolution MIN_RESOLUTION = new(1024, 768);

    /// <summary>No window is smaller.</summary>
    public static readonly Resolution MIN_WINDOW = new(640, 480);

    /// <summary>Offered when the host knows no sizes.</summary>
    public static readonly Resolution[] DefaultResolutions =
    [
        new(1024, 768), new(1152, 864), new(1280, 768), new(1280, 800), new(1280, 960),
        new(1280, 1024), new(1360, 768), new(1366, 768), new(1600, 1200),
    ];

    /// <summary>The offered sizes, largest first.</summary>
    public static readonly List<Resolution> s_supportedResolutions = [];

    /// <summary>The sizes that the screen can have.</summary>
    public static Func<IEnumerable<Resolution>?>? HostEnumDisplaySettings;

    /// <summary>The size that the program's window has now; null while it fills the screen, and where it always does.</summary>
    public static Func<Resolution?>? HostWindowSize;

    /// <summary>Asks the host anew which sizes there are.</summary>
    public static void LoadSupportedResolutions()
    {
        s_supportedResolutions.Clear();
        Resolution[] sizes = [.. (HostResolutions() ?? []).Distinct().Where(IsWindow)];
        s_supportedResolutions.AddRange(sizes.Where(static size => size.Width >= MIN_RESOLUTION.Width && size.Height >= MIN_RESOLUTION.Height));
        if (s_supportedResolutions.Count == 0 && sizes.Length > 0)
            s_supportedResolutions.Add(sizes.MaxBy(static size => size.Width * size.Height)); // a small screen has room for nothing else
        if (s_supportedResolutions.Count == 0)
            s_supportedResolutions.AddRange(DefaultResolutions);
        SortResolutions();
    }

    /// <summary>
    /// Offers the size that the window has, too: who changes something else keeps his window. Many a screen lists only its own size, and a window
    /// has to become smaller again.
    /// </summary>
    public static void OfferResolution(Resolution own)
    {
        if (s_supportedResolutions is [var only])
            Offer(new Resolution(Math.Min(MIN_RESOLUTION.Width, only.Width), Math.Min(MIN_RESOLUTION.Height, only.Height)));
        if (IsWindow(own))
            Offer(own);
        SortResolutions();

        static void Offer(Resolution size)
        {
            if (!s_supportedResolutions.Contains(size))
                s_supportedResolutions.Add(size);
        }
    }

    private static bool IsWindow(Resolution size) => (int)size.Width >= MIN_WINDOW.Width && (int)size.Height >= MIN_WINDOW.Height;

    private static void SortResolutions() => s_supportedResolutions.Sort(static (a, b) => (b.Width, b.Height).CompareTo((a.Width, a.Height)));

    private static IEnumerable<Resolution>? HostResolutions()
    {
        try
        {
            return HostEnumDisplaySettings?.Invoke();
        }
        catch (Exception e)
        {
            Log.warn("The screen does not say which sizes it has: {}", e.Message);
            Log.Fault(e);
            return null;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetResolutionsStatics()
    {
        HostEnumDisplaySettings = null;
        HostWindowSize = null;
        s_supportedResolutions.Clear();
    }
}
