/*
 * Builds the help windows one by one in a running client, so that each can be shown and checked as
 * an exhibit. The large help window and the plain one are loaded from their layouts and centred,
 * independently of those that the main procedure owns. The picture options and the list of
 * commands come from their own static entry points and are returned through the static instance.
 */
namespace Velquor.Tests.Practice;

/// <summary>The help and its windows as a player finds them.</summary>
internal static class HelpExhibits
{
    private const string HelperLayout = @"UI\re_quenbyhelper.uif";

    [Exhibit("re_quenbyhelper", Optional = ["*"])]
    public static CQ7UIBase Options(WholeClient client) => Opened(CUIQuenbyHelper25.TAB_OPTION);

    [Exhibit("re_quenbyhelper", Optional = ["*"])]
    public static CQ7UIBase Topic(WholeClient client)
    {
        var window = Opened(CUIQuenbyHelper25.TAB_HELP);
        // HelpRowID25 turns the place of a row in the list into the id of its topic, which is what
        // the page is opened by.
        window.ShowHelpContent25(window.HelpRowID25(0));
        return window;
    }

    [Exhibit("re_quenbyhelper", Optional = ["*"])]
    public static CQ7UIBase Questions(WholeClient client)
    {
        var window = Opened(CUIQuenbyHelper25.TAB_HELP);
        window.SelectMenu(9);
        return window;
    }

    [Exhibit("re_dxtypeoptioin", Optional = ["btn_dx*", "btn_bump", "base_imgCover"])]
    public static CQ7UIBase Picture(WholeClient client)
    {
        // Sets s_pDxOption25, so it has to come before Open. The virtual screen gives the sizes.
        CUIQuenbyHelper25.CreateSubWindows25(CGameProcedure.s_pUIMgr!, new __TABLE_UI_RESRC(), VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        CUIQuenbyHelper25.s_pDxOption25!.Open();
        return CUIQuenbyHelper25.s_pDxOption25;
    }

    [Exhibit("re_help")]
    public static CQ7UIBase Plain(WholeClient client)
    {
        var window = new CUIHelp();
        window.Init(CGameProcedure.s_pUIMgr);
        // A layout that fails to load ends the exhibit here, before an empty window could pass for
        // one.
        Assert.True(window.LoadFromFile(@"UI\re_help.uif"));
        window.SetPosCenter();
        return window;
    }

    [Exhibit("commands")]
    public static CQ7UIBase Commands(WholeClient client)
    {
        CUIGmHelp.Toggle();
        return CUIGmHelp.s_pInstance!;
    }

    private static CUIQuenbyHelper25 Opened(int tab)
    {
        var window = new CUIQuenbyHelper25();
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile(HelperLayout));
        window.SetPosCenter();
        // Open comes last because it fills the page of the tab from controls that the layout has
        // brought.
        window.Open(tab);
        return window;
    }
}
