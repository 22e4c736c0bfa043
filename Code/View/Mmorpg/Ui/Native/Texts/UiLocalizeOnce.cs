namespace Velquor.View;

/// <summary>Writes the texts of a window's template in the player's language: when the window first shows, and after the language has changed.</summary>
/// <remarks>Without it each text does so by itself, whenever it is switched on.</remarks>
public sealed class UiLocalizeOnce : Component
{
    /// <summary>Whether windows get one; the start option "ui-loc-once 0" forbids it.</summary>
    public static new readonly bool Enabled = TessunGame.CommandArg("ui-loc-once") != "0";

    private static readonly List<GuiLocalized> s_found = [];
    private static readonly List<UiLocalizeOnce> s_All = [];
    private static int s_Version;
    private static bool s_Hooked;

    private GuiLocalized?[] _events = [];
    private int _version = -1;

    /// <summary>How many texts were written.</summary>
    public static long Resolved { get; private set; }

    /// <summary>Takes the texts of a window over.</summary>
    public static void Attach(Entity? root)
    {
        if (!root)
            return;
        try
        {
            MobilEtiketDil.Attach(root);
        }
        catch (Exception e)
        {
            Log.warn("MobilEtiketDil: {}", e.Message);
            Log.Fault(e);
        }
        if (!Enabled || root.Get<UiLocalizeOnce>())
            return;
        root.All(s_found, inactive: true);
        if (s_found.Count == 0)
            return;
        foreach (var text in s_found)
            text.Enabled = false;
        Hook();
        var once = root.Add<UiLocalizeOnce>();
        once._events = [.. s_found];
        s_found.Clear();
        if (once.Running)
            once.Resolve();
    }

    /// <summary>The game writes this object's text from now on.</summary>
    public static void PortOwned(Entity node) => PortOwned(node.Get<GuiLocalized>());

    /// <inheritdoc cref="PortOwned(Entity)"/>
    public static void PortOwned(GuiLocalized? text)
    {
        if (!text)
            return;
        text.Enabled = false;
        if (text.Entity.Up<UiLocalizeOnce>() is { } once && Array.IndexOf(once._events, text) is >= 0 and var at)
            once._events[at] = null;
    }

    protected override void OnCreate() => s_All.Add(this);

    protected override void OnEnable()
    {
        if (_version != s_Version)
            Resolve();
    }

    protected override void OnDestroy() => s_All.Remove(this);

    private static void Hook()
    {
        if (s_Hooked)
            return;
        s_Hooked = true;
        Locale.Switched.Add(OnLocaleChanged);
    }

    private static void OnLocaleChanged(string locale)
    {
        s_Version++;
        foreach (var once in s_All)
        {
            if (once.Running)
                once.Resolve();
        }
    }

    // Small screens have shorter wordings of some texts.
    // In English: "mobile counterpart".
    private static string? MobilKarsilik(string key) => Q7Lang.MobilTabloMetni(key) is { } wording ? Q7Lang.FromGame(wording) : null;

    private void Resolve()
    {
        _version = s_Version;
        for (var i = 0; i < _events.Length; i++)
        {
            if (_events[i] is not { } text)
                continue;
            try
            {
                if (text.FullKey is not { } key || (MobilKarsilik(key) ?? Locale.Find(text.Table, key)) is not { } wording)
                    continue;
                text.Write(wording);
                Resolved++;
            }
            catch (Exception e)
            {
                Log.warn("UiLocalizeOnce: {} çözülemedi — {}", text.Name, e.Message);
                Log.Fault(e);
                _events[i] = null;
            }
        }
    }
}
