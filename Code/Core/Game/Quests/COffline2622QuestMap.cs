namespace Velquor.Core;

/// <summary>Shows with whom and in which zone a quest goes on and, when that is another zone, the ferry there.</summary>
public sealed class COffline2622QuestMap : COffline2622Window
{
    private const string Layout = @"ui\re_quest_map.uif";
    private const int MoveBar = 40;

    // The share of a map's texture that holds the picture
    private const float MapHeight = 0.71875f;

    public static COffline2622QuestMap? s_pInstance;

    private const float LookEvery = 0.5f;

    // Whom it shows, for which quest, in which zone by the server's number, and when to look for him again
    private int _npc, _quest, _zone;
    private double _nextLook;

    // Whether the picture is that of the player's zone, with the ferry; null before there is one
    private bool? _showsFerry;

    public static COffline2622QuestMap? Get() => s_pInstance = Made(s_pInstance, Layout, MoveBar);

    [Reset(Lifetime.Character)]
    public static void Reset25() => WindowSetUp.Drop(ref s_pInstance);

    public static void ShowHelper25(uint id)
    {
        if (CGameProcMain.QuestHelperByIndex25(id) is { } row)
            ShowQuest(row.iEventDataIndex, row.iNpcID, row.byZone);
        else
            CLogWriter.Write("QuestMap25 - helper {} not in Quest_Helper.tbl", id);
    }

    public static void ShowByQuest(int quest)
    {
        if (CGameProcMain.QuestHelperRow25(0, quest) is { } row)
            ShowQuest(quest, QuestData.GoalsOf(row).First(), row.byZone);
        else
            SystemMsg(Q7Lang.L("No map information for this quest.", "Bu görev için harita bilgisi yok."));
    }

    public static void ShowQuest(int quest, int npcPrototype, int zone)
    {
        var name = CGameBase.QuestName25(quest);
        Show(name, QuestTexts.Lines(CGameBase.QuestGuide25(quest)?.szDesc) is { Length: > 0 } about ? $"{name}\n{about}" : name, npcPrototype, zone, quest);
    }

    /// <summary>Shows where somebody is whom the character needs for something that is no quest.</summary>
    /// <param name="zone">As the server numbers it.</param>
    public static void ShowPerson(string purpose, int npcPrototype, int zone) => Show(purpose, purpose, npcPrototype, zone);

    private static void Show(string name, string text, int npcPrototype, int zone, int quest = 0)
    {
        if (Get() is not { } map)
            return;
        var npc = CGameProcMain.NpcName25(npcPrototype, QuestRequests.QuestNpcKind);
        map.Text("txt_title", npc.Length == 0 ? name : npc.StartsWith('[') ? npc : $"[{npc}]");
        map.Text("txt_talk", text);
        var portrait = PortraitOf(npc);
        map.ShowPicture("img_npc", npc.Length > 0 && FileIO.Exists(portrait) ? portrait : null, 1);
        (map._npc, map._quest, map._zone, map._showsFerry) = (npcPrototype, quest, zone, null);
        if (map.Goal == null)
            COffline2622GlobalMap.AskForNpcs();
        map.ShowPoint();
        map.Open();
    }

    /// <summary>The file with the picture of one of the townsfolk, whose title is a part of the name.</summary>
    internal static string PortraitOf(string npc) => $@"npcimg\{Q7Lang.Plain(npc).Trim().ToLowerInvariant().Replace(' ', '_')}.dxt";

    private static int OwnZone => ZoneNumber.ToServer(PlayerZone());

    private bool IsInZone => OwnZone == _zone;

    // Where the player has to go, as far as that is known.
    private BolgeNpc25? Goal => _npc <= 0 ? null : IsInZone ? COffline2622GlobalMap.PlaceOf(_npc) : Ferry;

    // The quest may name the one of the player's nation.
    private BolgeNpc25? Ferry =>
        (QuestData.HelperOnWay(_quest, OwnZone) is { } ferryman ? COffline2622GlobalMap.PlaceOf(ferryman.iNpcID) : null) ?? COffline2622GlobalMap.NearestFerry();

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || Utilities.RealTime() < _nextLook)
            return;
        _nextLook = Utilities.RealTime() + LookEvery;
        ShowPoint();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_hedefe_git" && Goal is { } place)
        {
            Close();
            COffline2622QuestView.s_pInstance?.Close();
            COffline2622GlobalMap.WalkTo(new __Vector3(place.X, CGameBase.s_pPlayer!.Position().y, place.Z), IsInZone && QuestData.IsMonster(_npc));
            return true;
        }
        if (id != "btn_back")
            return base.OnButton(id, sender);
        Close();
        return true;
    }

    private static string MapOf(int zone)
    {
        var file = MapFile(zone switch
        {
            1 => "base_dorvask",
            2 => "base_vantiel",
            10 => "quellmar_dorv",
            11 => "quellmar_vant",
            >= 21 and <= 25 => "pellisar",
            30 => "mirvane",
            71 => "thessmoorland_base",
            72 => "warzone_a",
            73 => "warzone_b",
            _ => "base",
        });
        return FileIO.Exists(file) ? file : MapFile("base");

        static string MapFile(string key) => $@"ui\quest_mini_map_{key}.dxt";
    }

    private void ShowZone(bool showsFerry)
    {
        if (_showsFerry == showsFerry)
            return;
        _showsFerry = showsFerry;
        var region = CUIStateBar.ZoneName25(_zone) is { Length: > 0 } name ? name : Q7Lang.L("Unknown region", "Bilinmeyen bölge");
        Text("txt_map_desc", showsFerry ? Q7Lang.Fill(Q7Lang.L("{0}: take the ferry", "{0}: sala bin"), region) : region);
        ShowPicture("img_map", MapOf(showsFerry ? OwnZone : _zone), MapHeight);
    }

    // Where the player has to go, once that is known. The picture shows the part of the zone's map that it is in.
    private void ShowPoint()
    {
        var size = CGameBase.ACT_WORLD?.GetWidthByMeterWithTerrain() ?? 0;
        var place = size > 0 ? Goal : null;
        ShowZone(showsFerry: place != null && !IsInZone);
        Show("img_point", place != null);
        if (COfflineUI.Mobil25)
            Show("btn_hedefe_git", place != null);
        if (place is not { } npc || Find("img_point") is not { } point || Find<CQ7UIImage>("img_map") is not { } map)
            return;
        var (u, v) = (Math.Clamp(npc.X / size, 0, 1), 1 - Math.Clamp(npc.Z / size, 0, 1));
        var top = v > MapHeight ? 1 - MapHeight : 0;
        map.SetUVRect(0, top, 1, top + MapHeight);
        point.SetPos(map.m_rcRegion.left + (int)(u * map.GetWidth()) - point.GetWidth() / 2,
            map.m_rcRegion.top + (int)((v - top) / MapHeight * map.GetHeight()) - point.GetHeight() / 2);
    }

    private void ShowPicture(string id, string? file, float height)
    {
        var image = Find<CQ7UIImage>(id);
        image?.SetVisible(file != null);
        if (file == null)
            return;
        image?.SetTex(file);
        image?.SetUVRect(0, 0, 1, height);
    }
}
