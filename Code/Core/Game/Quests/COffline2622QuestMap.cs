namespace Velquor.Core;

/// <summary>Shows with whom and in which zone a quest goes on.</summary>
public sealed class COffline2622QuestMap : COffline2622Window
{
    private const string Layout = @"ui\re_quest_map.uif";
    private const int MoveBar = 40;

    // The share of a map's texture that holds the picture
    private const float MapHeight = 0.71875f;

    public static COffline2622QuestMap? s_pInstance;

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
            ShowQuest(quest, row.iNpcID, row.byZone);
        else
            SystemMsg(Q7Lang.L("No map information for this quest.", "Bu görev için harita bilgisi yok."));
    }

    public static void ShowQuest(int quest, int npcPrototype, int zone)
    {
        if (Get() is not { } map)
            return;
        var (npc, name) = (CGameProcMain.NpcName25(npcPrototype, QuestRequests.QuestNpcKind), CGameBase.QuestName25(quest));
        map.Text("txt_title", npc.Length == 0 ? name : npc.StartsWith('[') ? npc : $"[{npc}]");
        map.Text("txt_talk", QuestTexts.Lines(CGameBase.QuestGuide25(quest)?.szDesc) is { Length: > 0 } about ? $"{name}\n{about}" : name);
        map.Text("txt_map_desc", CUIStateBar.ZoneName25(zone) is { Length: > 0 } region ? region : Q7Lang.L("Unknown region", "Bilinmeyen bölge"));
        map.ShowPicture("img_map", MapOf(zone), MapHeight);
        var portrait = $@"npcimg\{npc.Trim().ToLowerInvariant().Replace(' ', '_')}.dxt";
        map.ShowPicture("img_npc", npc.Length > 0 && FileIO.Exists(portrait) ? portrait : null, 1);
        map.Show("img_point", false);
        map.Open();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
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
