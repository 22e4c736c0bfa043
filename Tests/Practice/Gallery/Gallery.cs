using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>Opens one window after the other in one client, photographs each and notes what is wrong with it.</summary>
internal sealed class Gallery : IDisposable
{
    private const int Surroundings = 10;
    private const float SettlingSeconds = 0.5f;

    // A late answer to the exhibit before says nothing about this one.
    private const string PacketWarning = "[paket]";

    private readonly WholeClient _client = new WholeClient().Start();

    public Gallery()
    {
        CQ7Base.s_Options!.bWindowCursor = true; // the game's own would be in the pictures
    }

    /// <summary>One line for each fault, after the name of the exhibit.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Shows exhibits in a language. Pictures and sheets go into artifacts/pictures/FOLDER.</summary>
    public void Show(IEnumerable<Exhibit> exhibits, string language, string folder)
    {
        Clear(_client);
        Speak(_client, language);
        var sheetFolder = Directory.CreateDirectory(Path.Combine(ContentSources.Repository, "artifacts", "pictures", folder));
        using var sheets = new ContactSheets(Path.Combine(sheetFolder.FullName, "sheet-" + language));
        foreach (var exhibit in exhibits)
        {
            var faults = Show(exhibit, $"{folder}/{language}/{exhibit.Name}", sheets);
            Faults.AddRange(faults.Distinct().Select(fault => $"{exhibit.Name} ({language}): {fault}"));
            Clear(_client);
        }
    }

    public void Dispose() => _client.Dispose();

    // A missing text or texture is a warning in the log.
    private List<string> Show(Exhibit exhibit, string picture, ContactSheets sheets)
    {
        var faults = new List<string>();
        var warnings = _client.Warnings.Count();
        CQ7UIBase.LookupMissed = (_, id) =>
        {
            if (!exhibit.DoesWithout(id))
                faults.Add($"the code asks for \"{id}\", which the layout lacks");
        };
        var window = exhibit.Open(_client);
        _client.Wait(SettlingSeconds);
        _client.Until(() => !Assets.AnyLoading); // that of the last frame comes with the next
        CQ7UIBase.LookupMissed = null;

        using var shown = _client.Look(picture);
        var box = window.m_rcRegion;
        sheets.Add(exhibit.Name, shown, SKRectI.Inflate(new SKRectI(box.left, box.top, box.right, box.bottom), Surroundings, Surroundings));
        faults.AddRange(WindowFaults.Of(window));
        faults.AddRange(BarFaults.All());
        faults.AddRange(_client.Warnings.Skip(warnings).Where(line => !line.Contains(PacketWarning, StringComparison.Ordinal)));
        if (IsBlank(shown))
            faults.Add("nothing shows");
        return faults;
    }

    private static bool IsBlank(SKBitmap picture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        return !pixels.ContainsAnyExcept(pixels[0]);
    }

    /// <summary>Has a client speak a language.</summary>
    public static void Speak(WholeClient client, string language)
    {
        var code = Q7Lang.ParseCode(language);
        if (code == Q7Lang.Current)
            return;
        var tables = TablePackage.Current;
        Q7Lang.SetLanguage(code);
        client.Until(() => TablePackage.Current != tables);
    }

    /// <summary>Takes all windows off a client's screen.</summary>
    public static void Clear(WholeClient client)
    {
        client.Show(new CGameProcedure());
        Camera.Main!.Background = new Color(0.34f, 0.39f, 0.31f); // the character selection leaves a black one
        CGameProcedure.s_pSocket!.Disconnect(); // the server would refuse what the next window asks of it
        client.Point(0, 0);
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        foreach (var window in CGameProcedure.s_pUIMgr!.m_Children.ToArray())
            window.Dispose();
    }
}
