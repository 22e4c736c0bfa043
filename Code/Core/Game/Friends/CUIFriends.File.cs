using System.Text;

namespace Velquor.Core;

// The copy of the list in the player's folder. UserFiles replaces a file whole or not at all, and never one that could not be read.
public sealed partial class CUIFriends
{
    /// <summary>Where the file lies; empty for the working folder.</summary>
    public static string s_szFriendsDir = "";

    // The map has all friends, so writing it loses none.
    private bool _isWhole;

    public static string FriendsFileName()
    {
        // The server names itself. Both separators count on every system.
        char[] forbidden = [.. Path.GetInvalidFileNameChars(), '\\', '/'];
        var name = $"{CGameProcedure.s_szAccount}_{CGameProcedure.s_szServer}.txt";
        return Path.Combine(UserFiles.Native(s_szFriendsDir), string.Concat(name.Select(letter => forbidden.Contains(letter) ? '_' : letter)));
    }

    /// <summary>The next line of at most 255 characters, with its line feed but no return before that; null at the end.</summary>
    public static string? Fgets(byte[] bytes, ref int position)
    {
        if (position >= bytes.Length)
            return null;
        var line = new StringBuilder();
        while (position < bytes.Length && line.Length < byte.MaxValue && line is not [.., '\n'])
        {
            if (bytes.AsSpan(position++) is not [(byte)'\r', (byte)'\n', ..] and [var letter, ..])
                line.Append((char)letter); // as names are in messages
        }
        return line.ToString();
    }

    /// <summary>Adds a name to the file or, for an empty one, writes the whole list if that has come.</summary>
    public void SaveListToTextFile(string name)
    {
        if (CGameProcedure.s_szAccount.Length == 0 || (name.Length == 0 && !_isWhole))
            return;
        var file = FriendsFileName();
        var before = UserFiles.ReadBytes(file) ?? [];
        var names = (name.Length == 0 ? Names25 : [name]).Where(one => !one.Any(letter => letter is '\r' or '\n'));
        var lines = ClientCodePage.GetBytes(string.Concat(names.Select(one => one + "\r\n")));
        UserFiles.WriteBytes(file, name.Length == 0 ? lines : [.. before, .. lines]);
    }

    /// <summary>Adds the names in the file. Nothing in the game calls it: the server's list is the one that counts.</summary>
    public void LoadListFromTextFile()
    {
        const int shortestLine = 4, longestLine = 22;
        var (bytes, position) = (UserFiles.ReadBytes(FriendsFileName()) ?? [], 0);
        while (Fgets(bytes, ref position) is { } line)
        {
            if (line.Length is >= shortestLine and <= longestLine)
                MemberAdd(line.Split('\r', '\n')[0], -1, false, false);
        }
        UpdateList();
    }
}
