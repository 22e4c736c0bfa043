namespace Velquor.Core;

/// <summary>Takes along what this device keeps under a character's name, when the character gets another one.</summary>
public static class KeptByName
{
    /// <summary>Does the same outside the game's core. It gets the old name and the new one.</summary>
    public static Action<string, string>? HostCarry25;

    public static void Carry(string before, string now)
    {
        if (before.Length == 0 || before == now)
            return;
        COption25.CopyTexts(key => KeyFor(key, before, now));
        COffline2622MainStory.Carry(before, now);
        COffline2622RookieTip.Carry(before, now);
        CPmGecmis25.Carry(before, now);
        CHudPos25.s_Store?.Carry(before, now);
        HostCarry25?.Invoke(before, now);
    }

    /// <summary>A key with the other name in it; null when it has nothing to do with the old one.</summary>
    /// <remarks>
    /// Keys have the name between "_" or ".". Names may have a "_" too, so the old keys must stay: they may be those of a character whose
    /// name only begins alike.
    /// </remarks>
    public static string? KeyFor(string key, string before, string now)
    {
        for (var at = key.IndexOf(before, StringComparison.Ordinal); at >= 0; at = key.IndexOf(before, at + 1, StringComparison.Ordinal))
        {
            var end = at + before.Length;
            if (at > 0 && IsBorder(key[at - 1]) && (end == key.Length || IsBorder(key[end])))
                return key[..at] + now + key[end..];
        }
        return null;
    }

    private static bool IsBorder(char sign) => sign is '_' or '.';

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostCarry25 = null;
}
