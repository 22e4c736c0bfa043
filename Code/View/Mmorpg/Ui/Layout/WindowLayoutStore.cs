namespace Velquor.View;

/// <summary>Keeps where each character left its windows, in a file for each character.</summary>
public sealed partial class WindowLayoutStore : IHudPosStore25
{
    public const int Version = 1;

    /// <summary>How the ids of the HUD's windows begin, and those of all others.</summary>
    public const string HudPrefix = "hud/", WindowPrefix = "win/";

    /// <summary>The HUD's windows whose places older versions kept among the options.</summary>
    private static readonly string[] s_HudKeys = [CHudPos25.CHAT, CHudPos25.INFO, CHudPos25.HOTKEY, CHudPos25.MAP, CHudPos25.PARTY];

    private readonly Dictionary<string, Entry> _byId = new(StringComparer.Ordinal);
    private string _character = "";
    private FileData? _data;

    public static WindowLayoutStore Instance { get; private set; } = new();

    /// <summary>The height of the game's screen.</summary>
    public static int ViewH => Math.Max(1, CQ7Base.s_CameraData.vp.Height);

    public bool TryGet(string? character, string id, out Dock dock)
    {
        Use(character);
        var found = _byId.TryGetValue(id, out var entry);
        dock = found ? ToDock(entry!) : default;
        return found;
    }

    public void Put(string? character, string id, in Dock dock)
    {
        Use(character);
        var entry = ToEntry(id, dock);
        if (!_byId.TryGetValue(id, out var old))
            _data!.windows!.Add(_byId[id] = entry);
        else if (ToDock(old) == dock)
            return;
        else
            old.Take(entry);
        Write();
    }

    public void Remove(string? character, string id)
    {
        Use(character);
        if (!_byId.Remove(id))
            return;
        _data!.windows!.RemoveAll(entry => entry.id == id);
        Write();
    }

    /// <summary>How many places of a character are kept.</summary>
    public int Count(string? character)
    {
        Use(character);
        return _byId.Count;
    }

    public string? Get(string player, string window) => TryGet(player, HudPrefix + window, out var dock) ? dock.ToHudString(ViewH) : null;

    public void Set(string player, string window, string text)
    {
        if (text.Length == 0)
            Remove(player, HudPrefix + window);
        else if (Dock.TryParseHud(text, ViewH, out var dock))
            Put(player, HudPrefix + window, dock);
    }

    public void ClearAll(string player)
    {
        if (Count(player) == 0)
            return;
        UiHost.PutWindowsBack();
        _byId.Clear();
        _data!.windows!.Clear();
        Write();
    }

    public void Carry(string before, string now)
    {
        if (Count(before) == 0)
            return;
        _character = now;
        Write();
    }

    /// <summary>Forgets what it has read, for somebody else has written the file.</summary>
    public void ReadAgain() => _data = null;

    /// <summary>Turns to a character: reads its file, or takes over what older versions kept.</summary>
    public void Use(string? character)
    {
        character ??= "";
        if (_data != null && character == _character)
            return;
        _character = character;
        _data = Read();
        if (_data.windows == null)
        {
            _data.windows = [];
            if (Migrate(character))
                Write();
        }
        _data.windows.RemoveAll(static entry => entry is null); // a damaged file may have such
        _byId.Clear();
        foreach (var entry in _data.windows)
        {
            if (entry is { id.Length: > 0 })
                _byId[entry.id] = entry;
        }
    }

    private bool Migrate(string character)
    {
        if (character.Length == 0)
            return false;
        foreach (var window in s_HudKeys)
        {
            if (Dock.TryParseHud(COption25.GetText(CHudPos25.Key(window, character), ""), ViewH, out var dock))
                _data!.windows!.Add(ToEntry(HudPrefix + window, dock));
        }
        return _data!.windows!.Count > 0;
    }

    private static Entry ToEntry(string id, in Dock dock) =>
        new() { id = id, edge = (int)dock.Edge, nx = dock.Normalized.X, ny = dock.Normalized.Y, ox = dock.Offset.X, oy = dock.Offset.Y };

    private static Dock ToDock(Entry entry) => new((Edge)entry.edge, new(entry.nx, entry.ny), new(entry.ox, entry.oy));

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Instance = new WindowLayoutStore();
}
