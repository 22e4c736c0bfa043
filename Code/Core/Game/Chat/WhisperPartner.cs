namespace Velquor.Core;

/// <summary>Whom the player has chosen to whisper to.</summary>
/// <remarks>Menus name the player on whom they act to the server in the same way, which would then send him the next whispers.</remarks>
internal static class WhisperPartner
{
    // Named beside the chosen one and not answered yet, each with what was whispered to him
    private static readonly List<(string Name, string? Text)> s_named = [];
    // Said to the chosen one before the server has told whether he hears it
    private static readonly List<string> s_said = [];
    private static string s_chosen = "";

    // What he was told last. He may have left since he was chosen.
    private static string? s_last;

    public static bool IsChosen => s_chosen.Length > 0;

    /// <summary>His name as the server writes it, as soon as it has answered; empty without one.</summary>
    public static string Chosen => s_chosen;

    /// <summary>Whether the server has still to tell if the chosen partner hears whispers.</summary>
    public static bool IsAwaited { get; private set; }

    /// <summary>Whether a name can be asked for.</summary>
    public static bool IsName(string? name) => name is { Length: > 0 and <= CGameProcMain.LongestName };

    /// <summary>Names the player whom the next whispers are for.</summary>
    public static void Choose(string name)
    {
        s_named.RemoveAll(other => Q7Lang.SameText(other.Name, name));
        (s_chosen, s_last) = (name, null);
        s_said.Clear();
        IsAwaited = true;
        Ask(name);
    }

    /// <summary>Keeps a whisper for the chat until the awaited answer is there.</summary>
    public static void Keep(string text) => s_said.Add(text);

    /// <summary>Remembers what the chat has shown already, since the partner was there.</summary>
    public static void Remember(string text) => s_last = text;

    /// <summary>The whispers that waited for the answer, once.</summary>
    public static string[] TakeSaid()
    {
        string[] said = [.. s_said];
        s_said.Clear();
        return said;
    }

    /// <summary>Names the player on whom a menu acts or whose window is answered, and after that the chosen partner again.</summary>
    /// <param name="name">The player.</param>
    /// <param name="act">What is for him.</param>
    /// <param name="text">What the chat shows if he hears it.</param>
    public static void DoBeside(string? name, Action act, string? text = null)
    {
        Name(name, text);
        act();
        Name(s_chosen);
    }

    /// <summary>Takes the server's answer; false when it isn't for the chosen partner.</summary>
    /// <param name="name">Whom it is about.</param>
    /// <param name="isHeard">Whether he hears whispers.</param>
    /// <param name="text">What was whispered to him beside the chosen one.</param>
    public static bool IsAnswered(string name, bool isHeard, out string? text)
    {
        var place = s_named.FindIndex(other => Q7Lang.SameText(other.Name, name));
        text = place >= 0 ? s_named[place].Text : null;
        if (place >= 0)
            s_named.RemoveAt(place);
        var isChosen = Q7Lang.SameText(name, s_chosen);
        if (place < 0 && isChosen && !isHeard && !IsAwaited && s_last != null)
            s_said.Add(s_last);
        IsAwaited &= !isChosen && name.Length > 0;
        if (isChosen)
            s_chosen = isHeard ? name : "";
        return place < 0 || isChosen && !isHeard;
    }

    private static void Name(string? name, string? text = null)
    {
        if (!IsName(name))
            return;
        s_named.Add((name!, text));
        Ask(name!);
    }

    private static void Ask(string name) => CGameProcMain.Send(CGameProcedure.s_pProcMain!.Request(Packets.WIZ_CHAT_TARGET).U8(1).Text16(name));

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_named.Clear();
        s_said.Clear();
        (s_chosen, s_last) = ("", null);
        IsAwaited = false;
    }
}
