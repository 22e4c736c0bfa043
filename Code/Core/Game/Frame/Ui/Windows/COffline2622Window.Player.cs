namespace Velquor.Core;

// Texts, and what windows ask of the player. Without a character the answers are those of nobody.
public partial class COffline2622Window
{
    private const uint SystemColor = 0xFFFFFF00;

    /// <inheritdoc cref="Q7Lang.Number"/>
    public static string Num(long number) => Q7Lang.Number(number);

    /// <summary>Shows a line among the messages of the game.</summary>
    public static void SystemMsg(string? text) => CGameProcedure.s_pProcMain?.Reply(text ?? "", SystemColor);

    /// <summary>Drops the oldest lines beyond a number from the list, and joins the rest.</summary>
    public static string Join(List<string> lines, int max)
    {
        if (lines.Count > max)
            lines.RemoveRange(0, lines.Count - Math.Max(0, max));
        return string.Join('\n', lines);
    }

    /// <summary>A text that the player's windows remember.</summary>
    public static string GetText(string key, string defaultText) => COption25.GetText(key, defaultText);

    public static bool SetText(string key, string? value) => COption25.SetText(key, value);

    public static string PlayerName() => CGameBase.s_pPlayer?.m_InfoBase.szID ?? "";

    /// <summary>Whether a name is the player's, in whichever form.</summary>
    public static bool IsOwnName(string? name) => Q7Lang.SameText(name, PlayerName());

    public static int PlayerZone() => CGameBase.s_pPlayer?.m_InfoExt.iZoneCur ?? 0;

    public static int PlayerClanID() => CGameBase.s_pPlayer?.m_InfoBase.iKnightsID ?? 0;

    public static string PlayerClan() => CGameBase.s_pPlayer?.m_InfoExt.szKnights ?? "";

    public static bool PlayerIsDorvask() => CGameBase.s_pPlayer?.m_InfoBase.eNation == GameDef.NATION_DORVASK;
}
