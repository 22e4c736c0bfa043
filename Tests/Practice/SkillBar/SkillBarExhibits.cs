/*
 * Builds the windows around the skill bar, filled with example content, one method for each layout
 * named in its Exhibit attribute. The windows of presets and macros are opened by their own static
 * classes and found in their static instances, so their content is written first; the others are
 * made and loaded here by Loaded.
 */
namespace Velquor.Tests.Practice;

internal static class SkillBarExhibits
{
    // Layouts for presets that a server keeps have more; the window only hides or moves that.
    [Exhibit("re_hotkeypreset", Optional = ["base_tooltip", "Base_LinePage", "Str_select", "Str_Sub", "Btn_formal"])]
    public static CQ7UIBase Presets(WholeClient client)
    {
        StaticState.End(Lifetime.Character);
        // A cell is named by row and slot, both from 0: S2_4 is the fifth slot of the third row.
        foreach (var (cell, skill) in new[] { ("S0_0", 201001), ("S0_1", 201003), ("S0_2", 500010), ("S2_4", 201002) })
            COption25.SetText(COffline2622HotkeyPreset.OptKey($"A0_{cell}"), $"{skill}");
        COffline2622HotkeyPreset.Toggle();
        return COffline2622HotkeyPreset.s_pInstance!;
    }

    [Exhibit("co_macro")]
    public static CQ7UIBase Macros(WholeClient client)
    {
        WriteMacros();
        COffline2622Macro.ToggleList();
        return COffline2622Macro.s_pList!;
    }

    [Exhibit("re_macro_setup")]
    public static CQ7UIBase MacroSetup(WholeClient client)
    {
        WriteMacros();
        COffline2622Macro.OpenSetup();
        return COffline2622Macro.s_pSetup!;
    }

    [Exhibit("co_cmdlist")]
    public static CQ7UIBase Commands(WholeClient client)
    {
        // The names of the commands are put in place before the list is made from them; command 0
        // takes text 8000, command 5 text 8005.
        for (var i = 0; i <= UICmdListDef.CMD_INDIVIDUAL_BATTLE; i++)
            GameProcMainDef.g_szCmdMsg[i] = fmt.format_text_resource((uint)(8000 + i));
        var list = Loaded(new CUICmdList(), "co_cmdlist");
        list.CreateCategoryList();
        return list;
    }

    [Exhibit("co_cmdedit")]
    public static CQ7UIBase Argument(WholeClient client)
    {
        var dialog = Loaded(new CUICmdEdit(), "co_cmdedit");
        dialog.Open("w");
        return dialog;
    }

    [Exhibit("va_cmd")]
    public static CQ7UIBase CommandBar(WholeClient client) => Loaded(new CUICmd(), "va_cmd");

    private static void WriteMacros()
    {
        StaticState.End(Lifetime.Character);
        // Load comes before the copy, so that nothing it brings can replace the three example
        // lines.
        COffline2622Macro.Load();
        ((string[])["/town", "#Wait for me!", "@Odo I am at the ferry, and it leaves in a minute"]).CopyTo(COffline2622Macro.Lines, 0);
    }

    private static T Loaded<T>(T window, string layout) where T : CQ7UIBase
    {
        // The manager is set before the layout is loaded, and centring comes last, when the window
        // has its size.
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile($@"UI\{layout}.uif"));
        window.SetPosCenter();
        return window;
    }
}
