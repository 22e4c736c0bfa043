using SkiaSharp;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Opens one window after the other on a phone and measures them. Pictures are taken only when asked for.</summary>
internal sealed class TouchGallery : IDisposable
{
    // Windows that have changed are arranged again four times a second.
    private const float SettlingSeconds = 0.3f;

    private const int Surroundings = 20; // pixels around the windows on a sheet

    private readonly WholeClient _client;
    private readonly HudPiece[] _hud;

    /// <param name="width">The size of the screen, in pixels.</param>
    /// <param name="height">The size of the screen.</param>
    /// <param name="left">What a cut-out covers at the left.</param>
    /// <param name="right">What a cut-out covers at the right.</param>
    public TouchGallery(int width, int height, int left, int right)
    {
        _client = new WholeClient(ClientSetup.Phone with { Size = (width, height), CutOut = (left, right) }).Start();
        _client.Until(() => UiHost.Instance!.NativeSet!.IsOpen(MobilRefHud.HudId));
        _hud = HudPiece.All(_client);
    }

    /// <summary>One line for each fault, after the name of the exhibit.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Shows exhibits in a language.</summary>
    /// <param name="exhibits">Those that phones have no window of are passed over.</param>
    /// <param name="language">"EN" or "TR".</param>
    /// <param name="folder">For pictures and sheets, below artifacts/pictures; null to measure alone.</param>
    public void Show(IEnumerable<Exhibit> exhibits, string language, string? folder)
    {
        Gallery.Clear(_client);
        Gallery.Speak(_client, language);
        using var sheets = folder == null ? null : new ContactSheets(Path.Combine(Directory.CreateDirectory(Path.Combine(ContentSources.Repository, "artifacts", "pictures", folder)).FullName, "sheet-" + language));
        foreach (var exhibit in exhibits.Where(exhibit => !exhibit.IsForDesktops && UiSetRoot.HasAddress(UiSets.AddressFor(exhibit.Phone, UiSet.Mobil))))
        {
            exhibit.Open(_client);
            _client.Wait(SettlingSeconds);
            // Before the world the HUD hides its parts.
            if (MobilRefHud.HudParcalari.Contains(exhibit.Layout))
            {
                MobilRefHud.Instance!.HudGorunur(true);
                _client.Step(2);
            }
            var open = UiHost.Instance!.NativeSet!.OpenWindows;
            var faults = open.SelectMany(TouchFaults.Of).Concat(open.Where(HudPiece.MustSpare).SelectMany(window => TouchFaults.HalfCovered(window, _hud)));
            faults = faults.Concat(BarFaults.All()).Concat(open.ToArray().Where(IsRestless).Select(static window => $"{window.Id}: arranged again and again"));
            Faults.AddRange(faults.Distinct().Select(fault => $"{exhibit.Name} ({language}): {fault}"));
            if (sheets != null)
            {
                _client.Until(() => !Assets.AnyLoading);
                using var shown = _client.Look($"{folder}/{language}/{exhibit.Name}");
                sheets.Add(exhibit.Name, shown, Around(open, shown.Info.Rect));
            }
            Gallery.Clear(_client);
        }
    }

    public void Dispose() => _client.Dispose();

    // What the windows cover of a picture, with a little around them.
    private static SKRectI Around(IEnumerable<UiWindow> windows, SKRectI picture)
    {
        var around = SKRectI.Empty;
        foreach (var window in windows.Where(static window => window && window.Id.Value != MobilRefHud.HudId))
        {
            var (box, pixels) = (TouchFaults.Place(window.Entity, window.Set!), picture.Height / window.Set!.DesignH);
            var shown = SKRectI.Round(new SKRect(box.X * pixels, box.Y * pixels, box.Max.X * pixels, box.Max.Y * pixels));
            around = around.IsEmpty ? shown : SKRectI.Union(around, shown);
        }
        around = SKRectI.Intersect(SKRectI.Inflate(around, Surroundings, Surroundings), picture);
        return around.IsEmpty ? picture : around;
    }

    // A clock that strikes has its window arranged again too, but not each time.
    private bool IsRestless(UiWindow window)
    {
        for (var look = 0; look < 3; look++)
        {
            if (!window || MobilPencereDuzen.Rests(window))
                return false;
            _client.Wait(SettlingSeconds);
        }
        return true;
    }
}
