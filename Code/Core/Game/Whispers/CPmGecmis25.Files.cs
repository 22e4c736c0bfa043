using System.Globalization;

namespace Velquor.Core;

// The two files of a character. UserFiles replaces a file whole or not at all, and never one that could not be read.
public static partial class CPmGecmis25
{
    private const int Fields = 4;

    // The history may end in half a line, which the next one must not go on with.
    private static bool s_endsOpen;

    /// <summary>The folder (klasör) of all characters' files.</summary>
    public static string Klasor => UserFiles.Native(UserFiles.DataFolder() + "pm");

    private static string HistoryFile => Path.Combine(Klasor, Guvenli(s_szKarakter) + ".txt");

    private static string BlockFile => Path.Combine(Klasor, Guvenli(s_szKarakter) + ".engel");

    /// <summary>A name that is safe (güvenli) as that of a file.</summary>
    public static string Guvenli(string? name) =>
        string.IsNullOrEmpty(name) ? "_" : UserFiles.NoDevice(string.Concat(name.Select(letter => char.IsLetterOrDigit(letter) || letter == '-' ? letter : '_')));

    /// <summary>Loads the files of the player's character, unless they are ready (hazır); false while it has no name.</summary>
    public static bool Hazir()
    {
        var name = Q7Lang.Plain(COffline2622Window.PlayerName());
        if (name.Length == 0 || name == s_szKarakter)
            return name.Length > 0;
        ResetStatics();
        s_szKarakter = name;
        var history = Read(HistoryFile);
        s_endsOpen = history is not ("" or [.., '\n']);
        foreach (var fields in Lines(history).Select(line => line.Split('\t', Fields)))
        {
            if (fields is [var time, var partner, var incoming, var text] && uint.TryParse(time, NumberStyles.None, null, out var seconds))
                s_Satirlar.Add(new Satir(seconds, partner, incoming == "1", text));
        }
        s_Engel.UnionWith(Lines(Read(BlockFile)).Select(line => line.Trim()).Where(line => line.Length > 0));
        Trim();
        return true;
    }

    /// <summary>Gives the files to another name. Whoever takes the old one must not read them.</summary>
    public static void Carry(string before, string now)
    {
        var (old, its) = (Path.Combine(Klasor, Guvenli(Q7Lang.Plain(before))), Path.Combine(Klasor, Guvenli(Q7Lang.Plain(now))));
        UserFiles.Move(old + ".txt", its + ".txt");
        UserFiles.Move(old + ".engel", its + ".engel");
    }

    /// <summary>Writes (yaz) the whole history.</summary>
    public static void Yaz()
    {
        if (MakeFolder() && UserFiles.WriteText(HistoryFile, string.Concat(s_Satirlar.Select(line => line.ToFileLine()))))
            s_endsOpen = false;
        else
            Log.warn("[pm] geçmiş yazılamadı: {}", HistoryFile);
    }

    private static void Append(Satir line)
    {
        s_endsOpen = !(MakeFolder() && UserFiles.AppendText(HistoryFile, (s_endsOpen ? "\n" : "") + line.ToFileLine()));
        if (s_endsOpen)
            Log.warn("[pm] geçmiş yazılamadı: {}", HistoryFile);
    }

    private static void WriteBlockList()
    {
        if (!MakeFolder() || !UserFiles.WriteText(BlockFile, string.Concat(s_Engel.Select(name => name + "\n"))))
            Log.warn("[pm] engel listesi yazılamadı: {}", BlockFile);
    }

    // Null when the file is there and cannot be read.
    private static string? Read(string file)
    {
        var text = UserFiles.ReadText(file) ?? (File.Exists(file) ? null : "");
        if (text == null)
            Log.warn("[pm] geçmiş okunamadı: {}", file);
        return text;
    }

    private static string[] Lines(string? text) => text?.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries) ?? [];

    // Whispers are private: other users of the device cannot look into the folder.
    private static bool MakeFolder()
    {
        try
        {
            if (!OperatingSystem.IsWindows())
                Directory.CreateDirectory(Klasor, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("{} could not be made: {}", Klasor, e.Message);
            return false;
        }
    }
}
