using System.Globalization;
using System.Text;

namespace Velquor.View;

/// <summary>
/// Watches how much memory textures take, where that is scarce: on devices with a touch screen, and with the start option
/// "texbudget". Above the budget it names the largest in a report, and loading screens give back what nobody uses.
/// </summary>
public static class VelquorTextureBudget
{
    public const double PollSeconds = 10, TrimMinInterval = 60;
    public const string ReportFile = "tex_report.txt";

    private const int MbShift = 20;
    private const int Named = 3;
    private const double Never = -1000;

    private static double s_next;
    private static double s_lastTrim = Never;
    private static long s_warnedAt;

    /// <summary>The budget: 0 for none, -1 before the first look.</summary>
    public static long BudgetBytes { get; private set; } = -1;

    /// <summary>What the textures took at the last look.</summary>
    public static long LastBytes { get; private set; }

    /// <summary>How often they took too much.</summary>
    public static int OverEvents { get; private set; }

    /// <summary>Looks at the textures when it is time to; called once a frame.</summary>
    public static void Tick()
    {
        var now = Clock.Live;
        if (now < s_next)
            return;
        s_next = now + PollSeconds;
        if (BudgetBytes < 0)
            BudgetBytes = ResolveBudget();
        LastBytes = Graphics.TextureBytes; // shown without a budget too
        if (BudgetBytes == 0 || LastBytes <= BudgetBytes)
            return;
        OverEvents++;
        if (LastBytes > s_warnedAt + s_warnedAt / 4)
            Warn();
        if (IsLoading && now - s_lastTrim >= TrimMinInterval)
        {
            s_lastTrim = now;
            Assets.UnloadUnused();
        }
    }

    /// <summary>The budget of this device; 0 for none.</summary>
    public static long ResolveBudget()
    {
        if (int.TryParse(TessunGame.CommandArg("texbudget"), CultureInfo.InvariantCulture, out var asked) && asked > 0)
            return (long)asked << MbShift;
        if (!VelquorGraphics.Mobile)
            return 0;
        return (long)(VelquorGraphics.G is { texBudget: > 0 and var chosen } ? chosen : AutoBudgetMB(Platform.MemoryMb)) << MbShift;
    }

    /// <summary>The budget that suits a device with this much memory.</summary>
    public static int AutoBudgetMB(int systemMemoryMB) => systemMemoryMB switch { < 3073 => 384, <= 4096 => 512, <= 6144 => 768, _ => 1024 };

    /// <summary>Writes a list of the largest textures into a folder. Gives the first of them in one line, or why there is no list.</summary>
    public static string WriteReport(string dir, int top)
    {
        var textures = new List<(long Bytes, string Line)>();
        World.Each(o =>
        {
            if (o is Texture { Width: > 0, Height: > 0 } texture)
                textures.Add((texture.MemoryBytes, Describe(texture)));
        });
        textures.Sort(static (a, b) => b.Bytes.CompareTo(a.Bytes));
        var text = new StringBuilder();
        text.AppendLine(CultureInfo.InvariantCulture,
            $"# BB13 C-72 doku raporu {DateTime.Now:yyyy-MM-dd HH:mm:ss} — {textures.Count} doku, tahmini {textures.Sum(static t => t.Bytes) >> MbShift} MB; kartta {Graphics.TextureBytes >> MbShift} MB; bütçe {BudgetBytes >> MbShift} MB; {Platform.DeviceModel} / {Graphics.DeviceName}");
        foreach (var (_, line) in textures.Take(top))
            text.AppendLine(line);
        try
        {
            File.WriteAllText(Path.Combine(dir, ReportFile), text.ToString());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "rapor yazılamadı: " + e.Message;
        }
        return string.Join("; ", textures.Take(Named).Select(static t => t.Line));
    }

    private static bool IsLoading => VelquorPerfStats.ZoneLoading || CGameProcedure.s_pUILoading is { m_bVisible: true };

    private static string Describe(Texture texture) => string.Create(CultureInfo.InvariantCulture,
        $"{texture.MemoryBytes >> 10} KB  {texture.Width}x{texture.Height} {texture.Format} mip {texture.Mips}  {texture.GetType().Name}  {texture.Name}");

    private static void Warn()
    {
        s_warnedAt = LastBytes;
        var largest = WriteReport(VelquorSettings.UserDataDir, VelquorAppLifecycle.ReportedTextures);
        EngineLog.Warn(string.Create(CultureInfo.InvariantCulture,
            $"[Velquor] doku belleği bütçeyi aştı (C-72): {LastBytes >> MbShift} / {BudgetBytes >> MbShift} MB; en büyükler: {largest}"));
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        BudgetBytes = -1;
        LastBytes = 0;
        OverEvents = 0;
        s_next = 0;
        s_lastTrim = Never;
        s_warnedAt = 0;
    }
}
