/*
 * Runs selection and creation on layouts that the test writes itself. UseOlderLayouts builds them
 * from JSON in a temporary folder, puts them in front of the client's usual file source and points
 * the nation's row of the UI table at them. It has to run after the client has started, which
 * loads that table, and before the selection opens its window. From then on the test plays as
 * usual, with the pointer, the arrows and Enter.
 */
using Velquor.Practice.Builder;

namespace Velquor.Tests.Practice;

/// <summary>Selection and creation with layouts of the older form, which the practice realm does not have.</summary>
public sealed class OlderLayoutTests : IDisposable
{
    /// <summary>
    /// The ids of the older controls are put together from these names, so a changed entry renames
    /// its buttons, image, area and text at once.
    /// </summary>
    private static readonly string[] s_stats = ["str", "sta", "dex", "int", "map"], s_classes = ["warrior", "rogue", "mage", "priest"];

    private readonly TempFolder _folder = new();
    private readonly WholeClient _client = new WholeClient().Start();

    public void Dispose()
    {
        _client.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void A_player_points_at_the_chairs_creates_a_character_and_enters()
    {
        UseOlderLayouts();
        var selection = _client.ReachCharacterSelect("Tilda");
        var window = selection.m_pUICharacterSelect!;
        // Write puts these buttons 100 from the top, so the heights show that the selection moves
        // them: exit to 738, back to 703, delete to 20.
        Assert.Equal((768 - 20 - 10, 768 - 20 - 10 - 20 - 15, 20), (Top("bt_exit"), Top("bt_back"), Top("bt_delete")));
        // Sideways the layout is stretched from 1024 to 1229. The second control stands at 128 and
        // so lands at 153.
        Assert.Equal(1229 * 128 / 1024, _client.Find("bt_right").m_rcRegion.left);

        PointAtChair();
        Assert.Matches("Level 1 Warrior.*Tilda", window.m_pUserInfoStr!.m_szString.ReplaceLineEndings(" "));
        _client.Point(5, 300);
        Assert.False(window.m_pUserInfoStr.m_bVisible);
        _client.Click("bt_left");
        _client.UntilCharactersStand();
        PointAtChair();
        Assert.StartsWith("This place is free.", window.m_pUserInfoStr.m_szString);

        // Enter on a free place leads to the creation, and on a taken one into the game, as at the
        // end.
        _client.Strike(Key.Enter);
        _client.Until<CGameProcCharacterCreate>();
        _client.CreateCharacter("Osric", "el_ba");
        Assert.Equal(("Osric", 11), (_client.UntilCharactersStand().m_InfoChrs[1].szID, selection.m_InfoChrs[1].eRace));
        _client.Strike(Key.Enter);
        _client.UntilInWorld();

        int Top(string id) => _client.Find(id).m_rcRegion.top;

        void PointAtChair() => _client.Point(614, 500);
    }

    private void UseOlderLayouts()
    {
        Directory.CreateDirectory(_folder["layouts"]);
        Write("older_select", ("button", ["bt_left", "bt_right", "bt_exit", "bt_delete", "bt_back"]), ("string", ["text00"]));
        Write("older_create",
            ("button",
            [
                "btn_create", "btn_cancel", "btn_race_el_ba", "btn_race_el_rm", "btn_race_el_rf", "btn_race_el_ku", "btn_class_amblet",
                .. s_classes.Select(job => $"btn_class_{job}"),
                .. s_stats.Concat(["face", "hair"]).SelectMany(id => new[] { $"btn_{id}_left", $"btn_{id}_right" }),
            ]),
            ("image", [.. s_stats.Concat(s_classes).Select(id => $"img_{id}")]),
            ("area", [.. s_stats.Append("character").Select(id => $"area_{id}")]),
            ("string", [.. s_stats.Concat(["desc", "bonus"]).Select(id => $"text_{id}")]),
            ("edit", ["edit_name"]));
        var layouts = new LayoutBuilder(_folder.Path).Layouts.ToList();
        // Only paths that end in the name of a built layout are answered here; the rest goes to
        // the usual source, which must be fetched before it is replaced.
        var usual = FileIO.FileSource!;
        FileIO.FileSource = path => layouts.Find(layout => path.EndsWith(layout.Name, StringComparison.OrdinalIgnoreCase))?.Content ?? usual(path);
        var row = CGameBase.s_pTbl_UI.Find((uint)GameDef.NATION_VANTIEL)!;
        (row.szCharSelect, row.szCharCreate) = (@"ui\older_select.uif", @"ui\older_create.uif");
        // Without the scene, the view is the one with the chairs.
        CGameProcCharacterSelect.s_iChrSelectScene = 0;
    }

    // All controls as children of the window, eight in a row.
    private void Write(string name, params (string Kind, string[] Ids)[] controls)
    {
        // The tenth control, with i = 9, gets the box 128, 130, 120, 20.
        var kids = controls.SelectMany(group => group.Ids.Select(id => (group.Kind, Id: id)))
            .Select((control, i) => $$"""{ "{{control.Kind}}": "{{control.Id}}", "box": [{{i % 8 * 128}}, {{100 + i / 8 * 30}}, 120, 20] }""");
        File.WriteAllText(_folder[$"layouts/{name}.json"], $$"""{ "size": [1024, 768], "kids": [{{string.Join(',', kids)}}] }""");
    }
}
