using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>
/// The way home out of an event. Elsewhere the same command leads to the camp of the zone, so it asks here: an event pays those who stay
/// until it is decided, and few of them let anybody in again.
/// </summary>
internal static class EventExit
{
    public const int BEHAVIOR_LEAVE_EVENT = 123;

    /// <summary>Whether the character is in a zone that is there for an event. The tower has a question of its own.</summary>
    public static bool IsNeeded => s_pPlayer?.m_InfoExt.iZoneCur is { } zone
        && (InTempleZone25(zone) || IsTournamentZone25(zone) || InCalvere25 || CUIMonsterStone25.MsBolgesi(zone));

    // A dungeon of the monster stones has nothing but what lies in it.
    private static string Question => CUIMonsterStone25.MsBolgesi(s_pPlayer!.m_InfoExt.iZoneCur)
        ? Q7Lang.L("Leave the dungeon? You cannot come back in.", "Zindandan ayrılmak istiyor musun? Geri dönüş yok.")
        : Q7Lang.L("Leave the event? If you leave before it is decided, you get no reward.", "Etkinlikten ayrılmak istiyor musun? Sonuç belli olmadan ayrılan ödül alamaz.");

    public static void Ask() => CGameProcedure.MessageBoxPost(Question, "", Q7UIDef.MB_YESNO, BEHAVIOR_LEAVE_EVENT);

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => CUIMessageBox.s_Behaviors25[BEHAVIOR_LEAVE_EVENT] = static (yes, _) =>
    {
        if (yes && IsNeeded) // else it has ended meanwhile
            CGameProcedure.s_pProcMain!.GoHome();
    };
}
