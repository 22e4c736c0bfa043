namespace Velquor.Core;

/// <summary>
/// Has a block hold its player when he takes another name before the eyes of whoever has blocked him. No message tells of that: he leaves
/// the view, and is there again as he was.
/// </summary>
internal static class RenamedPlayers
{
    private const float SecondsBetween = 1, StepsBetween = 1;

    // Whoever was blocked and has left the view last, and when.
    private static (string Name, object Looks, __Vector3 Place, float At)? s_left;

    public static void NoteLeaving(CPlayerOther player)
    {
        if (COffline2622Whisper.IsBlocked(player.IDString()))
            s_left = (player.IDString(), LooksOf(player), player.Position(), CQ7Base.TimeGet());
    }

    public static void NoteComing(CPlayerOther player)
    {
        if (s_left is not var (before, looks, place, at) || CQ7Base.TimeGet() - at > SecondsBetween || !looks.Equals(LooksOf(player))
            || player.Distance(place) > StepsBetween)
            return;
        s_left = null;
        var now = player.IDString();
        if (COffline2622Whisper.IsBlocked(now))
            return;
        COffline2622Window.SystemMsg(Q7Lang.Fill(Q7Lang.L("{0} is called {1} now.", "{0} artık {1} adını taşıyor."), before, now));
        COffline2622Whisper.BlockName(now);
    }

    // The number alone may be another's by now.
    private static object LooksOf(CPlayerOther player) =>
        (player.IDNumber(), player.m_InfoBase.eRace, player.m_InfoBase.eClass, player.m_InfoBase.iLevel);

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_left = null;
}
