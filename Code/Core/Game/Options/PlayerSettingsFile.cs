namespace Velquor.Core;

/// <summary>Keeps the settings of each character in a file, from one run to the next.</summary>
/// <remarks>A key holds the names of account and server, as somebody typed them: in the file they are escaped.</remarks>
public sealed class PlayerSettingsFile(string path)
{
    /// <summary>Makes the game keep its settings here.</summary>
    public void Install()
    {
        CGameProcedure.HostRegQueryValue = Query;
        CGameProcedure.HostRegSetValue = Set;
    }

    /// <summary>The bytes of a value, null when there are none.</summary>
    public byte[]? Query(string key, string name)
    {
        var hex = Load().GetRaw(Escape(key), Escape(name));
        try
        {
            return hex == null ? null : Convert.FromHexString(hex);
        }
        catch (FormatException)
        {
            Log.warn("{}: the value {} is damaged", path, name);
            return null;
        }
    }

    /// <summary>Keeps a value.</summary>
    public void Set(string key, string name, byte[] bytes)
    {
        var file = Load(); // another client may have written meanwhile
        file.SetString(Escape(key), Escape(name), Convert.ToHexString(bytes));
        file.SaveFile(path);
    }

    private CIni Load() => CIni.Read(path);

    private static string Escape(string text) => Uri.EscapeDataString(text);
}
