namespace Velquor.Core;

// Where the list of small screens leads: to the nearest NPC of each trade, or to the nearest creatures.
public sealed partial class COffline2622GlobalMap
{
    private const int Nobody = -1;
    private const uint NpcColor = 0xFF5FCF6A, GoalColor = 0xFF9CDCFF, CreatureColor = 0xFFD8402F, MissingColor = 0xFF8A8A8A;

    private static readonly string[] s_ferryWords = ["salcı", "ferry"];

    // The trades with the words of their titles; a word with "^" has to begin the title. Tur: kind.
    private static readonly (string En, string Tr, string[] Words)[] s_MobilNpcTur25 =
    [
        ("Potion", "İksir", ["iksir", "potion"]),
        ("Sundries", "Hurdacı", ["hurdacı", "sundries"]),
        ("Weapons", "Silah", ["silah", "weapon"]),
        ("Armor", "Zırh", ["zırh", "armor"]),
        ("Jeweler", "Kuyumcu", ["kuyumcu", "jewel"]),
        ("Storage", "Depo", ["^depo", "innhostess", "warehouse"]),
        ("Blacksmith", "Demirci", ["demirci", "blacksmith"]),
        ("Power-up store", "Güç mağazası", ["vip", "vıp", "power"]),
        ("Enchanter", "Büyücü", ["kraliyet büyücü", "enchanter"]),
        ("Healer", "Şifacı", ["şifacı", "priest", "healer"]),
        ("Scrolls", "Parşömen", ["parşömen", "scroll"]),
        ("Ferry", "Sal", s_ferryWords),
        ("Mercenary", "Paralı asker", ["paralı asker", "mercenary"]),
        ("Vendor", "Satıcı", ["satıcı", "vendor", "peddler"]),
        ("Officer", "Subay / yönetici", ["subay", "yönetici", "officer", "manager"]),
    ];

    /// <summary>In English: "name in lower case".</summary>
    public static string AdKucuk25(string? name) => Q7Lang.LowerTr(name);

    /// <inheritdoc cref="AdKucuk25(string?)"/>
    public static string AdKucuk25(CPlayerNPC npc) => AdKucuk25(npc.IDString());

    /// <summary>What a name has in brackets, or else all of it. In English: "title".</summary>
    public static string Unvan88(string name) =>
        (name.IndexOf('['), name.IndexOf(']')) is ( >= 0 and var open, var close) && close > open ? name[(open + 1)..close].Trim() : name;

    /// <summary>In English: "the title fits" one of the words.</summary>
    public static bool UnvanUyarU88(string title, string[] words) => words.Any(word =>
        word.StartsWith('^') ? title.StartsWith(word[1..], StringComparison.Ordinal) : title.Contains(word, StringComparison.Ordinal));

    private static IEnumerable<CPlayerNPC> Living(CPlayerOtherMgr others) => others.m_NPCs.Values.Where(npc => npc.IsAlive());

    private static bool IsCreature(CPlayerNPC npc) => npc.Nation() == GameDef.NATION_NOTSELECTED;

    private List<Destination> Destinations()
    {
        if (CGameBase.s_pPlayer?.Position() is not { } here || CGameBase.s_pOPMgr is not { } others)
            return [];
        if (!HasRows)
            return [.. Wanted(here).Concat(Goals(here)).Take(MostMarks)];
        return ListsTrades ? TradesAndWanted(others, here) : NearestCharacters(others, here);
    }

    // Those whom the quests lead to come and go, so they stand at the end: in place of trades that nobody in the zone has, then of the last ones.
    private static List<Destination> TradesAndWanted(CPlayerOtherMgr others, __Vector3 here)
    {
        var places = NearestOfTrades(others, here);
        while (places.Count > MOBIL_SATIR25)
            places.RemoveAt(LeastNeeded());
        foreach (var person in Wanted(here).Concat(Goals(here)).Take(places.Count))
            places[LeastNeeded()] = person;
        return places;

        int LeastNeeded() => places.FindLastIndex(static place => place.Id < 0) is >= 0 and var missing
            ? missing : places.FindLastIndex(static place => place.Color == NpcColor);
    }

    private List<Destination> NearestCharacters(CPlayerOtherMgr others, __Vector3 here) =>
    [
        .. (from npc in Living(others)
            where IsCreature(npc) ? m_bMobilMob25 : m_bMobilNpc25
            let distance = (npc.Position() - here).Magnitude()
            orderby distance
            select new Destination(npc.IDNumber(), npc.Position(), WithDistance(Q7Lang.Plain(npc.IDString()), distance),
                IsCreature(npc) ? CreatureColor : NpcColor, IsCreature(npc))).Take(MOBIL_SATIR25),
    ];

    /// <summary>Who runs the nearest ferry of the player's zone; null when nobody knows one.</summary>
    internal static BolgeNpc25? NearestFerry()
    {
        if (CGameBase.s_pPlayer?.Position() is not { } here || CGameBase.s_pOPMgr is not { } others)
            return null;
        var people = Townsfolk(others, here);
        var ferry = people.FindIndex(static person => UnvanUyarU88(person.Title, s_ferryWords));
        return ferry < 0 ? null : people[ferry].Npc;
    }

    // The nearest first.
    private static List<(BolgeNpc25 Npc, string Title, float Distance)> Townsfolk(CPlayerOtherMgr others, __Vector3 here)
    {
        var seen = Living(others).Where(npc => !IsCreature(npc))
            .Select(npc => new BolgeNpc25(npc.IDNumber(), 0, npc.IDString(), npc.Position().x, npc.Position().z));
        return
        [
            .. (HasServerList ? s_BolgeNpc25.UnionBy(seen, npc => npc.Nid) : seen)
                .Select(npc => (Npc: npc, Title: Unvan88(AdKucuk25(npc.Ad)), Distance: float.Hypot(npc.X - here.x, npc.Z - here.z)))
                .OrderBy(entry => entry.Distance),
        ];
    }

    private static List<Destination> NearestOfTrades(CPlayerOtherMgr others, __Vector3 here)
    {
        var known = Townsfolk(others, here);
        return [.. s_MobilNpcTur25.Select(trade =>
        {
            var label = Q7Lang.Plain(Q7Lang.L(trade.En, trade.Tr));
            var found = known.FindIndex(entry => UnvanUyarU88(entry.Title, trade.Words));
            if (found < 0)
                return new Destination(Nobody, here, $"{label} · {Q7Lang.Plain(Q7Lang.L("none in zone", "bölgede yok"))}", MissingColor);
            var (npc, _, distance) = known[found];
            var text = OwnName(npc.Ad) is { Length: > 0 } name ? $"{label} · {name}" : label;
            return new Destination(npc.Nid, new __Vector3(npc.X, here.y, npc.Z), WithDistance(text, distance), NpcColor);
        })];
    }

    // Where the zone's event is decided.
    private static IEnumerable<Destination> Goals(__Vector3 here) =>
        from goal in HasServerList ? s_BolgeNpc25 : []
        where goal.IsGoal
        let distance = float.Hypot(goal.X - here.x, goal.Z - here.z)
        orderby distance
        select new Destination(goal.Nid, new __Vector3(goal.X, here.y, goal.Z), WithDistance(Q7Lang.Plain(goal.Ad), distance), GoalColor);

    // What follows the title; a name that is all title loses its brackets.
    private static string OwnName(string name)
    {
        name = Q7Lang.Plain(name).Trim();
        var after = name.LastIndexOf(']') + 1;
        return (after > 0 && after < name.Length ? name[after..] : name.Replace("[", "").Replace("]", "")).Trim();
    }

    private static string WithDistance(string text, float metres) => $"{text}  ({(int)metres} m)";

    private readonly record struct Destination(int Id, __Vector3 Place, string Text, uint Color, bool IsMonster = false);
}
