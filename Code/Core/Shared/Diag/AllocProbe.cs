using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Core;

/// <summary>Tells which steps of a frame allocate memory, while a developer has it open.</summary>
public static class AllocProbe
{
    /// <summary>The bytes that the running frame has allocated so far.</summary>
    public static Func<long>? HostAllocated;

    /// <summary>The bytes of each step since the probe was opened.</summary>
    public static readonly Dictionary<string, long> Bayt = new(StringComparer.Ordinal);

    private static long _son; // In English: "last".
    private static int _kare; // In English: "frame".

    /// <summary>Whether the probe is open. In English: "open, switched on".</summary>
    public static bool Acik { get; private set; }

    /// <summary>Opens the probe and forgets what it had.</summary>
    public static void Ac()
    {
        Bayt.Clear();
        _kare = 0;
        _son = Allocated();
        Acik = true;
    }

    /// <summary>Books what was allocated since the last mark to the step that ends here. In English: "mark".</summary>
    public static void Isaret(string label)
    {
        if (!Acik)
            return;
        var now = Allocated();
        var bytes = now < _son ? now : now - _son; // the count starts anew with each frame
        if (bytes > 0)
            CollectionsMarshal.GetValueRefOrAddDefault(Bayt, label, out _) += bytes;
        _son = now;
    }

    /// <summary>Marks the start of a frame. In English: "frame".</summary>
    public static void Kare()
    {
        if (!Acik)
            return;
        Isaret("(kare disi)");
        _kare++;
    }

    /// <summary>Closes the probe; gives the bytes of each step in a frame, the largest first. In English: "report".</summary>
    public static string Rapor()
    {
        Acik = false;
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"kare {_kare} | ");
        foreach (var (label, bytes) in Bayt.OrderByDescending(step => step.Value))
            text.Append(CultureInfo.InvariantCulture, $"{label} {(_kare < 1 ? 0 : bytes / _kare)} B; ");
        return text.ToString();
    }

    private static long Allocated() => HostAllocated?.Invoke() ?? 0;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostAllocated = null;
        _son = 0;
        _kare = 0;
        Acik = false;
    }
}
