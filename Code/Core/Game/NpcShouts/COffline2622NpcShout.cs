using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Has NPCs call out now and then, and monsters say how they fare, in balloons over their heads.</summary>
public static partial class COffline2622NpcShout
{
    /// <summary>How near the player's character has to be for a shout; height does not count.</summary>
    public const float RANGE = 30;

    private const uint ShoutColor = 0xFFFFFFFF, TalkColor = 0xFFFFC060;
    private const float CheckEvery = 1;

    // By the id of a character: its prototype, when it shouts next, and the band of health that it was last seen in
    private static readonly Dictionary<int, int> s_ProtoOf = [];
    private static readonly Dictionary<int, float> s_Next = [];
    private static readonly Dictionary<int, int> s_Band = [];

    private static readonly Random s_Rand = new();
    private static float s_fCheck;

    /// <summary>Says what a character that has come into view is; 0 forgets it.</summary>
    public static void Proto(int clientId, int proto)
    {
        s_Next.Remove(clientId);
        s_Band.Remove(clientId);
        if (proto > 0)
            s_ProtoOf[clientId] = proto;
        else
            s_ProtoOf.Remove(clientId);
    }

    [EachFrame(140)]
    public static void Tick()
    {
        var now = (float)Utilities.RealTime();
        if (now < s_fCheck)
            return;
        s_fCheck = now + CheckEvery;
        var shouts = Load();
        if (s_pPlayer is not { } me || s_pOPMgr is not { } others)
            return;
        foreach (var (id, proto) in s_ProtoOf)
        {
            // NPCs leave the registry in many ways: by a message, with their region, as corpses.
            if (others.NPCGetByID(id, false) is not { } npc)
                Proto(id, 0);
            else if (!npc.IsDead() && shouts.TryGetValue(proto, out var shout) && IsWithinEarshot(npc, me) && IsDue(id, shout, now) && MaySpeak(proto))
                npc.BalloonStringSet(shout.LineAt(s_Rand.Next(shout.Total)).Replace(OFFLINE_SELFNAME, me.IDString()), ShoutColor);
        }
    }

    /// <summary>The server has told a character's health. It may speak once in each band.</summary>
    public static void MonsterHp(int clientId, CPlayerBase? npc, int hp, int hpMax)
    {
        if (npc == null || hpMax <= 0 || !s_ProtoOf.TryGetValue(clientId, out var proto) || !LoadTalk().TryGetValue(proto, out var talk))
            return;
        var percent = (int)(hp * 100.0 / hpMax);
        var band = percent switch { >= 80 => 0, >= 60 => 1, >= 40 => 2, >= 20 => 3, >= 1 => 4, _ => 5 };
        if (percent > 99 || s_Band.GetValueOrDefault(clientId, -1) == band)
            return;
        s_Band[clientId] = band;
        if (talk.Text[band].Length > 0 && s_Rand.Next(100) < talk.Chance[band] && MaySpeak(proto))
            npc.BalloonStringSet(talk.Text[band], TalkColor);
    }

    // The player can do without the balloons of monsters. Townsfolk call out all the same.
    private static bool MaySpeak(int proto) => COption25.On("MopBalloon/BalloonVisible") || !QuestData.IsMonster(proto);

    private static bool IsWithinEarshot(CPlayerBase npc, CPlayerBase me)
    {
        var way = npc.Position() - me.Position();
        return way.x * way.x + way.z * way.z <= RANGE * RANGE;
    }

    // The first shout comes after a random share of the period, so that neighbours do not speak in chorus.
    private static bool IsDue(int id, Shout shout, float now)
    {
        var isKnown = s_Next.TryGetValue(id, out var next);
        if (isKnown && now < next)
            return false;
        s_Next[id] = now + shout.Period * (isKnown ? 1 : s_Rand.NextSingle());
        return isKnown;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_ProtoOf.Clear();
        s_Next.Clear();
        s_Band.Clear();
        s_fCheck = 0;
        s_ByProto = null;
        s_Talk = null;
    }
}
