/*
 * Opens each appearance window on its own for the exhibits, filled with just enough made-up data
 * to show something. Every method names its layout in the attribute and again in Shown, and both
 * must agree.
 */
using static Velquor.Tests.Practice.Exhibit;

namespace Velquor.Tests.Practice;

/// <summary>The windows that change how a character looks.</summary>
internal static class AppearanceExhibits
{
    [Exhibit("co_hair")]
    public static CQ7UIBase Mirror(WholeClient client)
    {
        var mirror = Shown(new CUIHair25(), "co_hair");
        mirror.Open25();
        return mirror;
    }

    [Exhibit("re_change_race")]
    public static CQ7UIBase Race(WholeClient client)
    {
        var window = Shown(new CUIChangeRace25(), "re_change_race");
        window.Open25();
        return window;
    }

    [Exhibit("re_change_race")]
    public static CQ7UIBase Nation(WholeClient client)
    {
        var window = Shown(new CUINationTransfer25(), "re_change_race");
        // Two races are offered, so the race buttons have something to switch between.
        window.Open25([new() { name = "Wilhelmina_of_Sedge1", nation = 1, cls = 103, face = 1, races = [3, 4] }]);
        return window;
    }

    [Exhibit("co_disguisering")]
    public static CQ7UIBase Ring(WholeClient client)
    {
        var window = Shown(new CUIDisguiseRing(), "co_disguisering");
        window.Open(500060);
        return window;
    }
}
