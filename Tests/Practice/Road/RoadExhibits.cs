/*
 * Brings windows into the state in which the gallery shows them. Each method names its layout in
 * the attribute, gets a running client and returns the root control of the window. Some windows
 * are created directly, others come from a game procedure that client.Show makes active; the
 * log-in pictures share OpenLogIn and differ in how far they go from there.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows before the game, for the gallery.</summary>
internal static class RoadExhibits
{
    private const string LogIn = "re_login_intro";

    [Exhibit("co_usa_logo", Optional = ["group_vornu", "group_publisher"])]
    public static CQ7UIBase Maker(WholeClient client)
    {
        // A second of frames runs after the creation, so the logo is not returned as it looks at
        // its very start.
        var logo = new COffline2622Logo();
        Assert.True(logo.Create());
        client.Wait(1);
        return logo;
    }

    [Exhibit("co_languageselect")]
    public static CQ7UIBase Asked(WholeClient client) => COffline2622LanguageSelect.Make()!;

    [Exhibit(LogIn, Optional = ["logo"])]
    public static CQ7UIBase Typed(WholeClient client)
    {
        var window = OpenLogIn(client);
        window.m_pEdit_id!.SetString(WholeClient.Account);
        window.m_pEdit_pw!.SetString(ServerHost.Password);
        return window;
    }

    [Exhibit(LogIn, Optional = ["logo"])]
    public static CQ7UIBase News(WholeClient client)
    {
        // The order matters: the log-in waits until the server list has entries, and the window is
        // returned only when the first notice is visible.
        var window = OpenLogIn(client);
        client.Until(() => window.ServerInfoCount() > 0);
        client.LogIn();
        client.Until(() => window.GetChildByID("Group_Notice_1")!.m_bVisible);
        return window;
    }

    [Exhibit(LogIn, Optional = ["logo"])]
    public static CQ7UIBase Servers(WholeClient client)
    {
        var window = OpenLogIn(client);
        client.ReachServers();
        return window;
    }

    [Exhibit("re_login", Optional = ["Img_*", "Group_Notice_*", "premium"])]
    public static CQ7UIBase Older(WholeClient client)
    {
        // This window is not reached through a procedure, so it is attached to the manager, loaded
        // and centred by hand.
        var window = new CUILogIn_1098();
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile(@"ui\re_login.uif"));
        window.SetPosCenter();
        window.m_pEdit_id!.SetString(WholeClient.Account);
        return window;
    }

    [Exhibit("re_nation_select")]
    public static CQ7UIBase Nations(WholeClient client) => client.Show(CGameProcedure.s_pProcNationSelect!).m_pUINationSelectDlg!;

    [Exhibit("re_loadingscreen2022", Optional = ["img_3"])] // its pictures are counted until one is missing
    public static CQ7UIBase Halfway(WholeClient client) => client.Show(new Loading()).Screen;

    [Exhibit("options")]
    public static CQ7UIBase Opened(WholeClient client)
    {
        // Open returns no window, so it is looked up among the manager's children. Single fails if
        // there is none or more than one.
        CUIOption.Open();
        return CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIOption>().Single();
    }

    private static CUILogIn_1298 OpenLogIn(WholeClient client) => client.Show(CGameProcedure.s_pProcLogIn!).m_pUILogIn!;

    /// <summary>
    /// The smallest procedure that lets client.Show draw a loading screen: it loads the layout,
    /// renders a fixed state in each call and disposes the screen on release.
    /// </summary>
    private sealed class Loading : CGameProcedure
    {
        public CUILoading Screen { get; } = new();

        public override void Init() => Assert.True(Screen.LoadFromFile(CUILoading.FN_LOADINGSCREEN25));

        public override void Render() => Screen.Render("Loading data...", 55);

        public override void Release() => Screen.Dispose();
    }
}
