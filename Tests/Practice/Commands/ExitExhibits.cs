namespace Velquor.Tests.Practice;

/// <summary>The exit menu in both of its forms, and the death dialog.</summary>
internal static class ExitExhibits
{
    // The buttons are looked for in the window itself first, where an older layout has them.
    [Exhibit("re_exitmenu", Optional = ["btn_chr", "btn_option", "btn_exit", "btn_cancel"])]
    public static CQ7UIBase Plain(WholeClient client)
    {
        CUIExitMenu.TempItems([]);
        return Shown(new CUIExitMenu(), @"UI\re_exitmenu.uif");
    }

    [Exhibit("re_exitmenu", Optional = ["btn_chr", "btn_option", "btn_exit", "btn_cancel"])]
    public static CQ7UIBase WithItems(WholeClient client)
    {
        var now = (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        CUIExitMenu.TempItems([new(1, 810100000, 0, now + 400_000), new(0, CUIDead.LIFE_STONE_INDEX, 3, now + 5000)]);
        return Shown(new CUIExitMenu(), @"UI\re_exitmenu.uif");
    }

    [Exhibit("re_dead")]
    public static CQ7UIBase Fallen(WholeClient client) => Shown(new CUIDead(), @"UI\re_dead.uif");

    private static CQ7UIBase Shown(CQ7UIBase window, string layout)
    {
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile(layout));
        window.SetPosCenter();
        window.SetVisible(true);
        return window;
    }
}
