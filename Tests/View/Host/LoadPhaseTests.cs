/*
 * Drives the main loop by hand and checks when VelquorLoadPhase counts the client as loading, what
 * it raises in Assets meanwhile and what it puts back. A phase begins when the active procedure
 * differs from the previous one and ends some frames after both agree and no zone request is
 * fresh. The procedures, Assets and the statistics are static, so the constructor and Dispose
 * reset them around each test.
 */
namespace Velquor.Tests.View;

public sealed class LoadPhaseTests : IDisposable
{
    private readonly CGameProcedure _stage = new();

    public LoadPhaseTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        VelquorPerfStats.Reset();
        VelquorLoadPhase.Install();
    }

    public void Dispose()
    {
        CGameProcedure.s_pProcActive = CGameProcedure.s_pProcPrev = CGameProcedure.s_pProcMain = null;
        // Answering null to each option switches the full preload off again.
        VelquorLoadPhase.ReadOptions(_ => null);
        Loop.Init(new LoopOptions { Headless = true });
    }

    [Fact]
    public void While_the_client_loads_its_loads_get_more_of_each_frame()
    {
        // Taken before the first step, since the values to be restored are those from before the
        // phase.
        var usual = (Assets.Priority, Assets.UploadMs, Assets.UploadMb);
        Loop.Step();
        Assert.False(VelquorLoadPhase.Active);

        CGameProcedure.s_pProcActive = _stage;
        Loop.Step();
        Assert.True(VelquorLoadPhase.Active);
        Assert.Equal((1, 16, 64), (Assets.Priority, Assets.UploadMs, Assets.UploadMb));

        // Active and previous now agree, so the change of procedure is over, but the phase does
        // not end within the next step.
        CGameProcedure.s_pProcPrev = _stage;
        Loop.Step();
        // A request for a zone keeps the phase going by itself, and the report later names both
        // causes, prosedur+bolge.
        VelquorPerfStats.ZoneMark("istek", 21);
        Loop.Step();
        Assert.True(VelquorLoadPhase.Active);
        // Wipes the zone mark, so nothing holds the phase any longer and two steps end it.
        VelquorPerfStats.Reset();
        Loop.Step(2);
        Assert.False(VelquorLoadPhase.Active);
        Assert.Equal(usual, (Assets.Priority, Assets.UploadMs, Assets.UploadMb));
        Assert.StartsWith("evre=prosedur+bolge sure=", VelquorLoadPhase.LastReport);
    }

    [Fact]
    public void What_somebody_else_sets_meanwhile_stays()
    {
        CGameProcedure.s_pProcActive = _stage;
        Loop.Step();
        // At the end only values that still are what the phase set go back: UploadMs returns from
        // 16 to 2, while this 100 stays.
        Assets.UploadMb = 100;
        CGameProcedure.s_pProcPrev = _stage;
        Loop.Step(2);
        Assert.Equal((2, 100), (Assets.UploadMs, Assets.UploadMb));
    }

    [Fact]
    public void The_way_into_the_game_gives_back_what_it_left_however_fast_it_was()
    {
        var before = GC.CollectionCount(GC.MaxGeneration);
        CGameProcedure.s_pProcActive = CGameProcedure.s_pProcMain = new CGameProcMain();
        Loop.Step();
        CGameProcedure.s_pProcPrev = CGameProcedure.s_pProcActive;
        Loop.Step(2);
        Assert.StartsWith("evre=giris sure=", VelquorLoadPhase.LastReport);
        // Leaving the phase must run a collection of the oldest generation, even after a single
        // frame of loading.
        Assert.True(GC.CollectionCount(GC.MaxGeneration) > before);
    }

    [Theory]
    [InlineData("FULL", "20", true, 20)]
    [InlineData("lazy", "-3", false, 12)]
    [InlineData(null, null, false, 12)]
    public void The_start_options_steer_the_start_of_the_game(string? preload, string? budget, bool all, int milliseconds)
    {
        // A known start value shows whether the option was taken: 20 replaces it, -3 and a missing
        // option leave 12.
        CGameProcMain.s_iInitBudgetMs25 = 12;
        VelquorLoadPhase.ReadOptions(name => name switch { "content-preload" => preload, "init-budget-ms" => budget, _ => null });
        Assert.Equal((all, milliseconds), (CGameProcMain.s_bPreloadAll25, CGameProcMain.s_iInitBudgetMs25));
        // Dispose does not do this, because a missing option leaves the budget as it is.
        CGameProcMain.s_iInitBudgetMs25 = 12;
    }
}
