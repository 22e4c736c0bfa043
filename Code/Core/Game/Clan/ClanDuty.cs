namespace Velquor.Core;

/// <summary>The duties that have rights in a clan. <see cref="__KnightsMemberInfo.eDuty"/> lists all.</summary>
public static class ClanDuty
{
    public const byte None = 0, Chief = 1, ViceChief = 2;

    public static byte Own => CGameBase.s_pPlayer?.m_InfoExt.eKnightsDuty ?? None;

    /// <summary>Its name, or a word for an unknown one.</summary>
    public static string Name(byte duty)
    {
        CGameBase.GetTextByKnightsDuty(duty, out var text);
        return text;
    }
}
