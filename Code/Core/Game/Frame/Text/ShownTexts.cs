namespace Velquor.Core;

/// <summary>Has numbered texts follow the language that are on the screen already.</summary>
/// <remarks>Each is known by its object, as <see cref="Q7Lang.IsOfCode"/> tells why.</remarks>
public static class ShownTexts
{
    // The numbers of the texts as the other language has them.
    private static readonly Dictionary<object, uint> s_numbers = new(ReferenceEqualityComparer.Instance);
    private static int s_language = -1;

    /// <summary>What a numbered text says in the current language; null for all other objects, and for texts with their values filled in.</summary>
    public static string? Follow(string text)
    {
        if (s_language != Q7Lang.Current)
            Read();
        return s_numbers.TryGetValue(text, out var id) ? fmt.format_text_resource(id) : null;
    }

    /// <summary>A numbered text as the other language has it; null when there is none.</summary>
    public static string? InOtherLanguage(uint id) => Q7Lang.IsTurkish ? CGameBase.s_pTbl_Texts.Find(id)?.szText : Q7Lang.Turkish(id);

    /// <summary>Shows the texts and tips below a control in the current language that the code has set, of which the layouts know nothing.</summary>
    public static void FollowBelow(CQ7UIBase control)
    {
        if (control is CQ7UIString shown && FollowAny(shown.m_szString) is { } wording)
            shown.SetString(wording);
        if (FollowAny(control.m_szToolTip) is { } tip)
            control.m_szToolTip = tip;
        if (control is CQ7UIEdit)
            return; // what was typed stays
        foreach (var row in (control as CQ7UIList)?.m_ListString ?? [])
            FollowBelow(row);
        foreach (var child in control.m_Children)
            FollowBelow(child);

        static string? FollowAny(string text) => Follow(text) ?? Q7Lang.Follow(text, inGameForm: true);
    }

    private static void Read()
    {
        s_language = Q7Lang.Current;
        s_numbers.Clear();
        foreach (var (id, _) in CGameBase.s_pTbl_Texts)
        {
            if (InOtherLanguage(id) is { Length: > 0 } other)
                s_numbers.TryAdd(other, id);
        }
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_numbers.Clear();
        s_language = -1;
    }
}
