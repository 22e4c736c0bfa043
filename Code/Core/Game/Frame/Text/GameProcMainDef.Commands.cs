namespace Velquor.Core;

public static partial class GameProcMainDef
{
    /// <summary>The words of the chat commands in the player's language; the main procedure fills them in.</summary>
    public static readonly string[] g_szCmdMsg = GameDef.NewStringArray(71);
}
