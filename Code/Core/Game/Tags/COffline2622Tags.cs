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
        var key = Q7Lang.Plain(name);
        var character = Character(name);
        s_tags.Remove(key, out var before);
        var plain = before?.PlainColor ?? character?.m_InfoBase.crID;
        var color = plain;
        if (tag is not ("" or "-"))
        {
            s_tags.Add(key, new Tag(tag, plain));
            color = 0xFF000000 | (uint)(r << 16 | g << 8 | b);
        }
        else if (before == null)
        {
            return;
        }
        if (character != null)
            character.IDSet(character.m_InfoBase.iID, character.m_InfoBase.szID, color ?? character.m_InfoBase.crID);
    }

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

    // The colour that the name had without the tag, if its character was there.
    private sealed record Tag(string Text, uint? PlainColor);

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => s_tags.Clear();

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostSet = null;
        HostList = null;
    }
}
