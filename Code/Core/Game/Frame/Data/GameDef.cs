namespace Velquor.Core;

/// <summary>The numbers that server, tables and client agree on.</summary>
public static partial class GameDef
{
    public const sbyte NATION_UNKNOWN = -1;
    public const sbyte NATION_NOTSELECTED = 0;
    public const sbyte NATION_DORVASK = 1;
    public const sbyte NATION_VANTIEL = 2;

    /// <summary>The race of all monsters and NPCs.</summary>
    public const sbyte RACE_NPC = 100;

    // What the server allows a character
    public const int AUTHORITY_MANAGER = 0;
    public const int AUTHORITY_LIMITED_MANAGER = 250;

    // Whom a line that the player sends is for
    public const byte Q7_CHAT_NORMAL = 1;
    public const byte Q7_CHAT_PRIVATE = 2;
    public const byte Q7_CHAT_PARTY = 3;
    public const byte Q7_CHAT_FORCE = 4;
    public const byte Q7_CHAT_SHOUT = 5;
    public const byte Q7_CHAT_CLAN = 6;
    public const byte Q7_CHAT_PUBLIC = 7;
    public const byte Q7_CHAT_WAR = 8;
    public const byte Q7_CHAT_TITLE = 9;
    public const byte Q7_CHAT_TITLE_DELETE = 10;
    public const byte Q7_CHAT_CONTINUE = 11;
    public const byte Q7_CHAT_CONTINUE_DELETE = 12;
    public const byte Q7_CHAT_UNKNOWN = 13;

    // The class that all classes of one line go back to
    public const int CLASS_REPRESENT_WARRIOR = 0;
    public const int CLASS_REPRESENT_ROGUE = 1;
    public const int CLASS_REPRESENT_WIZARD = 2;
    public const int CLASS_REPRESENT_PRIEST = 3;
    public const int CLASS_REPRESENT_UNKNOWN = 100;

    /// <summary>The two races that came later, with bodies that not everything fits.</summary>
    public static bool IsLaterRace(int race) => race is 6 or 14;

    /// <summary>An array of empty texts.</summary>
    public static string[] NewStringArray(int count)
    {
        var texts = new string[count];
        Array.Fill(texts, "");
        return texts;
    }

    /// <summary>A table of new objects.</summary>
    public static T[,] NewArray<T>(int rows, int columns) where T : new()
    {
        var cells = new T[rows, columns];
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                cells[row, column] = new T();
        return cells;
    }
}
