namespace Velquor.Core;

/// <summary>Knows the stones that roll and the woods that move, and could report to the server when one of them hits the player.</summary>
public static class COffline2622Rolling
{
    public const int NPC_ROLLINGSTONE = 181, NPC_OBJECT_WOOD = 54;

    /// <summary>How near is a hit, in metres.</summary>
    public const float CONTACT = 2;

    private const float LeastMove = 0.02f;
    private const double SecondsBetweenReports = 1;

    /// <summary>Whether hits are reported. Servers count them themselves, so nothing switches this on.</summary>
    public static bool s_bSend2622;

    public static readonly Dictionary<int, int> s_Types = [];
    public static readonly Dictionary<int, __Vector3> s_LastPos = [];
    public static readonly Dictionary<int, double> s_LastHit = [];

    public static void OnNpcIn(int id, int type)
    {
        if (type is NPC_ROLLINGSTONE or NPC_OBJECT_WOOD)
            s_Types[id] = type;
        else
            s_Types.Remove(id);
        s_LastPos.Remove(id);
    }

    [EachFrame(210)]
    public static void Tick(CGameProcMain? main)
    {
        if (!s_bSend2622 || main == null || s_Types.Count == 0 || CGameBase.s_pPlayer is not { } me || me.IsDead())
            return;
        var now = Utilities.RealTime();
        foreach (var id in s_Types.Keys)
        {
            if (CGameBase.s_pOPMgr?.NPCGetByID(id, true) is not { } npc)
                continue;
            var place = npc.Position();
            var hasMoved = s_LastPos.TryGetValue(id, out var last) && Flat(place, last) > LeastMove * LeastMove;
            s_LastPos[id] = place;
            if (!hasMoved || Flat(place, me.Position()) > CONTACT * CONTACT || (s_LastHit.TryGetValue(id, out var hit) && now - hit < SecondsBetweenReports))
                continue;
            s_LastHit[id] = now;
            main.MsgSend_NPCEvent(id);
        }
    }

    private static float Flat(__Vector3 a, __Vector3 b) => (a.x - b.x) * (a.x - b.x) + (a.z - b.z) * (a.z - b.z);

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_bSend2622 = false;
        s_Types.Clear();
        s_LastPos.Clear();
        s_LastHit.Clear();
    }
}
