namespace Velquor.Core;

/// <summary>The tags that players wear before their names.</summary>
public static class COffline2622Tags
{
    // By the name as it reads, since names arrive and are typed in different forms.
    private static readonly Dictionary<string, Tag> s_tags = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Asks the server for a tag of the player's name: text, red, green, blue.</summary>
    public static Action<string, byte, byte, byte>? HostSet;

    /// <summary>Asks the server for the tags of all players.</summary>
    public static Action? HostList;

    /// <summary>Gives a name its tag, in whose colour the name is written; "" or "-" takes it away.</summary>
    public static void Set(string name, string tag, byte r, byte g, byte b)
    {
        if (tag is "" or "-")
            s_tags.Remove(Q7Lang.Plain(name));
        else
            s_tags[Q7Lang.Plain(name)] = new Tag(tag, 0xFF000000 | (uint)(r << 16 | g << 8 | b));
        if (Character(name) is { } character)
            PlayersInView.RecolorName(character);
    }

    /// <summary>The colour of a name: that of its tag, if it has one.</summary>
    public static uint ColorOf(string name, uint withoutTag) => s_tags.TryGetValue(Q7Lang.Plain(name), out var tag) ? tag.Color : withoutTag;

    /// <summary>The name with its tag in front, if it has one.</summary>
    public static string Decorate(string name) => s_tags.TryGetValue(Q7Lang.Plain(name), out var tag) ? $"[{tag.Text}] {name}" : name;

    private static CPlayerBase? Character(string name)
    {
        if (CGameBase.s_pPlayer is { } player && Q7Lang.SameText(player.m_InfoBase.szID, name))
            return player;
        foreach ((_, var other) in CGameBase.s_pOPMgr?.m_UPCs ?? [])
        {
            if (Q7Lang.SameText(other.m_InfoBase.szID, name))
                return other;
        }
        return null;
    }

    private sealed record Tag(string Text, uint Color);

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => s_tags.Clear();

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostSet = null;
        HostList = null;
    }
}
