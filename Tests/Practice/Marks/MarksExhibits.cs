using Column = Velquor.Core.COffline2622InfoColumn;

namespace Velquor.Tests.Practice;

/// <summary>The window after a death, the notices and the side column, for the gallery.</summary>
internal static class MarksExhibits
{
    private const string Buttons = "btn_*tion";

    [Exhibit("re_resurrection", Optional = ["txt_olduren"])]
    public static CQ7UIBase WithScroll(WholeClient client)
    {
        var window = client.EnterWorld().m_pOffline2622Resurrection!;
        var world = client.Server.World;
        client.Until(() => world.Zones[0].Players.Count == 1);
        var hero = world.Zones[0].Players[0];
        world.Bags.Give(hero, 389205000, 12);
        world.Fights.Damage(hero.Zone.Creatures[0], hero, hero.Health);
        client.Until(() => window.m_bVisible);
        return window;
    }

    [Exhibit("re_notice")]
    public static CQ7UIBase Titled(WholeClient client)
    {
        var window = new CUINotice().From(@"ui\re_notice.uif");
        window.m_Texts.AddRange([CUINotice.TitleLine("Exp +20%"), "The ferry leaves when you do. Nobody has fixed the weir."]);
        window.GenerateText();
        window.SetVisible(true);
        return window;
    }

    [Exhibit("re_maintopnotice")]
    public static CQ7UIBase Running(WholeClient client)
    {
        COffline2622TopNotice.Set("The ferry leaves when you do.");
        client.Wait(5);
        return COffline2622TopNotice.Instance()!;
    }

    [Exhibit("re_eventpremium", Optional = [Buttons])]
    public static CQ7UIBase InUse(WholeClient client)
    {
        Column.Create();
        Column.SetPremium(7, "");
        return Column.s_pPremium!;
    }

    [Exhibit("re_eventnotice", Optional = [Buttons])]
    public static CQ7UIBase Foldable(WholeClient client)
    {
        InUse(client);
        return Column.s_pNotice!;
    }

    [Exhibit("re_schedulerbutton", Optional = [Buttons])]
    public static CQ7UIBase Unfolded(WholeClient client)
    {
        client.EnterWorld();
        CUIScheduler25.Toggle25();
        client.Until(() => CUIScheduler25.Instance!.Str("str_title_1")!.m_szString != "");
        return CUIScheduler25.Instance!;
    }
}
