namespace Velquor.Core;

/// <summary>The language of the client, and the texts that depend on it.</summary>
public static partial class Q7Lang
{
    // Texts made up at run time would fill the memory of pairs without end.
    private const int MaxPairs = 8000;

    /// <summary>The codes of the languages, by number.</summary>
    public static readonly string[] LanguageCodes = ["EN", "TR"];

    /// <summary>The Turkish text of each English one that <see cref="L"/> was given. Keys have no white space.</summary>
    public static readonly Dictionary<string, string> KodEnTr85 = new(StringComparer.Ordinal);

    /// <summary>The English text of each Turkish one that <see cref="L"/> was given. Keys have no white space.</summary>
    public static readonly Dictionary<string, string> KodTrEn85 = new(StringComparer.Ordinal);

    private static readonly HashSet<(string En, string Tr)> s_recorded = [];
    private static readonly Dictionary<string, string> s_gameForms = new(StringComparer.Ordinal);

    /// <summary>Told the old and the new language after each switch, in the order of subscription.</summary>
    public static event Action<int, int>? Changed;

    /// <summary>The Turkish text that the host's tables have for an English one of the code, null when they lack it.</summary>
    public static Func<string, string?>? HostCodeOverride;

    /// <summary>The language: 0 English, 1 Turkish.</summary>
    public static int Current { get; private set; }

    /// <summary>Whether the language is Turkish.</summary>
    public static bool IsTurkish => Current == 1;

    /// <summary>The language that a text names: 1 for "TR" in any case or "1", else 0.</summary>
    public static int ParseCode(string? text)
    {
        var code = text.AsSpan().Trim();
        return code.Equals("TR", StringComparison.OrdinalIgnoreCase) || code is "1" ? 1 : 0;
    }

    /// <summary>Switches the language; anything but 1 is English.</summary>
    public static void SetLanguage(int language)
    {
        var old = Current;
        Current = language == 1 ? 1 : 0;
        if (IsTurkish)
            EnsureTables();
        if (Current == old)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(Changed))
        {
            try
            {
                handler(old, Current);
            }
            catch (Exception e)
            {
                // The others must follow the language all the same.
                Log.error("Q7Lang: {}", e);
            }
        }
    }

    /// <summary>The text for the current language out of a pair that stands in the code, in in-game form.</summary>
    public static string L(string? en, string? tr)
    {
        if (en != null && tr != null)
            KodKaydet85(en, tr);
        if (!IsTurkish)
            return GameForm(en);
        return GameForm((en != null ? HostCodeOverride?.Invoke(en) : null) ?? tr ?? en);
    }

    /// <summary>What a switch stands at.</summary>
    public static string OnOff(bool isOn) => isOn ? L("ON", "AÇIK") : L("OFF", "KAPALI");

    /// <summary>Remembers a pair for windows whose texts are already on the screen when the language changes.</summary>
    /// <remarks>In English: "record a text of the code".</remarks>
    public static void KodKaydet85(string en, string tr)
    {
        if (en.Length is < 2 or > 200 || s_recorded.Count >= MaxPairs || !s_recorded.Add((en, tr)))
            return;
        var keyEn = WithoutSpace(en);
        var keyTr = WithoutSpace(tr);
        if (keyEn.Length < 2 || keyTr.Length < 2 || keyEn == keyTr)
            return;
        KodEnTr85.TryAdd(keyEn, tr);
        KodTrEn85.TryAdd(keyTr, en);
    }

    private static string WithoutSpace(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c)));

    // Windows ask for the same texts in every frame and tell by the object whether one has changed.
    private static string GameForm(string? text)
    {
        if (text == null || !text.AsSpan().ContainsAnyInRange('\u0080', '\u00FF'))
            return text ?? "";
        if (s_gameForms.TryGetValue(text, out var form))
            return form;
        if (s_gameForms.Count >= MaxPairs)
            s_gameForms.Clear();
        return s_gameForms[text] = ToGame(text);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Changed = null;
        (HostLoadTable, HostCodeOverride) = (null, null);
        Reset();
    }
}
