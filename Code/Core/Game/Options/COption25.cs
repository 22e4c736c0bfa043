using System.Globalization;

namespace Velquor.Core;

/// <summary>The player's options: whole numbers, each named by its section and key in Option.ini.</summary>
public static partial class COption25
{
    /// <summary>Called at the end of <see cref="Load"/>.</summary>
    public static Action? HostAfterLoad;

    /// <summary>Another number tells a window that shows options to read them again: their file was read or written since.</summary>
    public static int Revision { get; private set; }

    /// <summary>Whether the options were loaded.</summary>
    public static bool Loaded { get; private set; }

    /// <summary>Has the windows that show options read them again, as when the program's window has another size.</summary>
    public static void ShowAgain() => Revision++;

    /// <summary>The definition of an option, null for an unknown one.</summary>
    public static Def? DefOf(string id) => s_Defs.GetValueOrDefault(id);

    /// <summary>The value of an option, 0 for an unknown one.</summary>
    public static int Get(string id) => s_Values.GetValueOrDefault(id);

    /// <summary>Whether the value of an option differs from 0.</summary>
    public static bool On(string id) => Get(id) != 0;

    /// <summary>Sets an option to the value, or to the nearest that it can have. One that the player is just changing keeps his.</summary>
    public static void Set(string id, int value)
    {
        if (DefOf(id) is { } def)
            (s_Stored.ContainsKey(id) ? s_Stored : s_Values)[id] = Math.Clamp(value, def.Min, def.Max);
    }

    /// <summary>Reads all options; what a missing or damaged file lacks gets its default.</summary>
    public static void Load(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return;
        var ini = CIni.Read(path);
        foreach (var def in Defs)
            Set(def.Id, Read(ini, def));

        // These have a second key, which other windows write; it counts when it is there.
        if (!string.IsNullOrEmpty(ini.GetRaw("Velquor", "Language")))
            Set("Language/LanguageSelect", Q7Lang.ParseCode(ini.GetRaw("Velquor", "Language")));
        if (!string.IsNullOrEmpty(ini.GetRaw("Velquor", "MouseSensitivity")))
            Set("Mouse/RoateSpeed", ini.GetInt("Velquor", "MouseSensitivity", 100));
        Set("UIScale/Scale", COptionDlgOffline.ReadUIScale(ini));

        // Before this key existed the switch meant something else.
        if (string.IsNullOrEmpty(ini.GetRaw("Graphic2", "Hdr25")))
            Set("Graphic2/Effect", MobileBoot.TouchPlatform ? 0 : 1);

        Loaded = true;
        Revision++;
        HostAfterLoad?.Invoke();
    }

    /// <summary>Writes all options and leaves the other settings of the file alone. False when it cannot be written.</summary>
    /// <param name="path">The file.</param>
    /// <param name="changes">Whether it gets what the player has changed in a window and not saved yet.</param>
    public static bool Save(string? path, bool changes = false)
    {
        if (string.IsNullOrEmpty(path))
            return false;
        var ini = CIni.Read(path);
        foreach (var def in Defs)
        {
            var value = changes ? Get(def.Id) : StoredOf(def.Id);
            ini.SetString(def.Sec, def.Key, (def.UInt ? (uint)value : (long)value).ToString(CultureInfo.InvariantCulture));
        }
        ini.SetString("Velquor", "Language", Q7Lang.LanguageCodes[ini.GetInt("Language", "LanguageSelect", 0)]);
        ini.SetString("Velquor", "MouseSensitivity", ini.GetRaw("Mouse", "RoateSpeed"));
        ini.SetString("Velquor", COptionDlgOffline.UIScaleKey, ini.GetRaw("UIScale", "Scale"));
        ini.SetString("Graphic2", "Hdr25", "1");
        Revision++;
        return ini.SaveFile(path);
    }

    /// <summary>Writes some keys of the file at once, and has the options follow. False when it cannot be written.</summary>
    public static bool Write(string? path, params ReadOnlySpan<(string Section, string Key, string Value)> keys)
    {
        if (string.IsNullOrEmpty(path))
            return false;
        var ini = new CIni();
        // A file that is missing or damaged is made anew with all options: with these keys alone the others would be lost.
        var isRead = ini.LoadFile(path) || Save(path) && ini.LoadFile(path);
        foreach (var (section, key, value) in keys)
            ini.SetString(section, key, value);
        if (!isRead || !ini.SaveFile(path))
            return false;
        Load(path);
        return true;
    }

    /// <summary>Sets an option and writes it at once, so that the next reading of the file does not lose it. It outdoes a change not saved yet.</summary>
    public static void Keep(string id, int value)
    {
        s_Stored.Remove(id);
        Set(id, value);
        if (DefOf(id) is { } def)
            Write(IniPath(), (def.Sec, def.Key, value.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>The path of Option.ini, null without a host.</summary>
    public static string? IniPath() => CUIOption.HostIniPath?.Invoke();

    /// <summary>Whether offers to trade are turned down.</summary>
    public static bool RejectTrade25() => On("TradeState/Use");

    /// <summary>Whether whispers are turned down.</summary>
    public static bool RejectWhisper25() => On("UserOption/Whisper");

    /// <summary>Whether invitations to parties are turned down.</summary>
    public static bool RejectParty25() => On("UserOption/Party");

    /// <summary>Whether the helper's hints are turned down.</summary>
    public static bool RejectQuenby25() => On("UserOption/Quenby");

    private static int Read(CIni ini, Def def)
    {
        var text = ini.GetRaw(def.Sec, def.Key);
        if (def.UInt)
            return uint.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var bits) ? (int)bits : def.Default;
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : def.Default;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_Stored.Clear();
        var none = new CIni();
        foreach (var def in Defs)
            Set(def.Id, Read(none, def));
        Loaded = false;
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostAfterLoad = null;
}
