namespace Velquor.Tests.Practice;

/// <summary>The windows that change how a character looks.</summary>
internal static class AppearanceExhibits
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Exhibit("co_hair")]
    public static CQ7UIBase Mirror(WholeClient client)
    {
        Main.m_pUIHair25!.Open25();
        return Main.m_pUIHair25;
    }

    [Exhibit("re_change_race")]
    public static CQ7UIBase Race(WholeClient client)
    {
        Main.m_pUIChangeRace25!.Open25();
        return Main.m_pUIChangeRace25;
    }

    [Exhibit("re_change_race")]
    public static CQ7UIBase Nation(WholeClient client)
    {
        Main.m_pUINationTransfer25!.Open25([new() { name = "Wilhelmina_of_Sedge1", nation = 1, cls = 103, face = 1, races = [3, 4] }]);
        return Main.m_pUINationTransfer25;
    }

    [Exhibit("co_disguise_ring")]
    public static CQ7UIBase Ring(WholeClient client)
    {
        Main.m_pUIDisguiseRing!.Open(500060);
        return Main.m_pUIDisguiseRing;
    }
}
