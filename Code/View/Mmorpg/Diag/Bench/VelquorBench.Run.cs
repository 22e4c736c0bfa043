/*
 * Drives a bench run as a chain of coroutines: Run measures each preset, makes the journey through
 * two zones, opens the windows and then writes the report, leaving out what Wants declines. The
 * steps leave their results in static fields that Run empties first, so two runs must not overlap;
 * Begin sees to that through Busy. Within a step the order is fixed: GoTo moves the character and
 * lets the scene settle, then Sample collects frames. End runs from a finally block, and clears
 * Busy so that another run can begin.
 */
using System.Collections;
using System.Text;

namespace Velquor.View;

// The run, step by step. However it ends, the player's settings are back afterwards.
public static partial class VelquorBench
{
    private const string LongStay = "sn4";

    // Places of the starting town, and what the character walks towards
    private const int TownX = 811, TownZ = 603, FarX = 780, FarZ = 560;

    private const int OtherZone = 71, TownZone = 21;
    private const double ZoneLimit = 120;
    private const float LongStaySettling = 70, LongStaySeconds = 110, TripSeconds = 5;
    private const int MostDifferences = 30, Openings = 5;

    private static readonly StringBuilder s_runs = new(), s_zones = new(), s_windows = new();
    /// <summary>
    /// Finished JSON, not plain text: the literal null stands until Travel puts an object in its
    /// place.
    /// </summary>
    private static string s_census = "null";

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>
    /// Gives -1 without a player, which matches neither target zone, so ChangeZone goes on waiting.
    /// </summary>
    private static int Zone => CGameBase.s_pPlayer is { } player ? ZoneNumber.ToServer(player.m_InfoExt.iZoneCur) : -1;

    private static IEnumerator Run()
    {
        // Read before VelquorFrameRate.Apply, which lifts the limits: level is what gets restored,
        // vsync and rate only go to the report.
        var level = Graphics.Quality;
        var vsync = Loop.VSync;
        var rate = Loop.TargetRate;
        var isDone = false;
        VelquorPerfStats.Acquire();
        VelquorFrameRate.Apply(); // without limits from now on
        try
        {
            s_runs.Clear();
            s_zones.Clear();
            s_windows.Clear();
            s_census = "null";
            ClearScreen();
            if (Wants("sn1") || Wants("sn2") || Wants(LongStay))
            {
                foreach (var preset in Presets())
                    yield return MeasurePreset(preset);
            }
            // The presets have changed the quality; the journey and the windows are measured at
            // the player's own level.
            RestoreGraphics(level);
            if (Wants("sn3"))
                yield return Travel();
            if (Wants("sn5"))
                yield return OpenWindows();
            WriteReport(vsync, rate);
            isDone = true;
        }
        finally
        {
            End(level, isDone);
        }
    }

    private static void End(int level, bool isDone)
    {
        VelquorPerfStats.Release();
        (Busy, s_run) = (false, null);
        // Needed here too, because a run that breaks off within a preset never reaches the call in
        // Run.
        RestoreGraphics(level);
        if (!isDone)
            EngineLog.Error("VelquorBench: the run broke off");
        // Exit code 0 takes a finished run, a report with a path and at least one known scenario;
        // anything else gives 1.
        if (s_quitAtEnd && Active)
            Win32.PostQuitMessage(isDone && LastPath.Length > 0 && MeasuresAnything ? 0 : 1);
    }

    private static void ClearScreen()
    {
        // A failure here is only logged, since a window left open need not cost the whole run.
        try
        {
            Main?.m_pUIHelp.SetVisible(false);
            CGameProcedure.s_pMsgBoxMgr?.MessageBoxCloseAll();
        }
        catch (Exception e)
        {
            EngineLog.Warn("VelquorBench: " + e.Message);
            Log.Fault(e);
        }
    }

    private static IEnumerator MeasurePreset(string preset)
    {
        // An unknown preset is skipped with a warning, and the others are still measured.
        if (!SetQuality(preset))
        {
            EngineLog.Warn("VelquorBench: kalite yok " + preset); // there is no such quality
            yield break;
        }
        yield return Wait.Real(2);
        if (Wants("sn1"))
        {
            yield return GoTo(TownX, TownZ, 6, 3);
            ClientProf.Reset();
            yield return Measure("sn1", preset, s_seconds);
        }
        if (Wants("sn2"))
        {
            // The walk begins right before the measurement, so its frames are those of a moving
            // character. From (811, 603) to (780, 560) it is 31 by 43, about 53 units.
            yield return GoTo(TownX, TownZ, 4, 1);
            if (CGameBase.s_pPlayer is { } player)
                Main?.WalkTo25(new __Vector3(FarX, player.Position().y, FarZ));
            yield return Measure("sn2", preset, s_seconds);
        }
        if (Wants(LongStay))
        {
            // The place comes from -benchPoint, or is the town's. With 4 + 70 seconds of waiting
            // and 110 of measuring, each preset takes over three minutes.
            yield return GoTo(s_px, s_pz, 4, LongStaySettling);
            yield return Measure(LongStay, preset, LongStaySeconds);
        }
    }

    private static IEnumerator Travel()
    {
        // Both samples are taken at the same place and for the same time, so that what differs
        // between them comes from the journey. The censuses lie outside the samples, so their own
        // cost is not measured.
        yield return GoTo(FarX, FarZ, 6, 2);
        var before = Census("pellisar_once"); // before
        var first = new Acc();
        yield return Sample(TripSeconds, first);
        yield return ChangeZone(OtherZone);
        yield return ChangeZone(TownZone);
        yield return GoTo(FarX, FarZ, 8, 2);
        var second = new Acc();
        yield return Sample(TripSeconds, second);
        var after = Census("pellisar_sonra"); // after
        s_census = $$"""
            {"before":{{before.SummaryJson()}},"after":{{after.SummaryJson()}},"diff":{{VelquorZoneCensus.DiffJson(before, after, MostDifferences)}},"returnRuns":[{{RunJson("sn3_once", "", TripSeconds, first)}},{{RunJson("sn3_sonra", "", TripSeconds, second)}}]}
            """;
    }

    private static VelquorZoneCensus Census(string label)
    {
        if (s_snap)
            VelquorZoneCensus.TakeSnapshot(Path.Combine(Files.Logs, "snap"), label);
        return VelquorZoneCensus.Capture(label);
    }

    private static IEnumerator ChangeZone(int target)
    {
        // Both waits share one limit counted from the request: if the zone changes after 30
        // seconds, loading has 90 left. Running out of time is no error; the time so far is
        // recorded and the run goes on. The five seconds afterwards are not counted.
        var (from, start) = (Zone, Clock.Live);
        Say($"+zone {target}");
        while (Clock.Live - start < ZoneLimit && Zone != target)
            yield return null;
        while (Clock.Live - start < ZoneLimit && VelquorPerfStats.ZoneLoading)
            yield return null;
        AddZone(from, target, Clock.Live - start);
        yield return Wait.Real(5);
    }

    // Jumps to a place of this zone, and has the camera stand as always.
    private static IEnumerator GoTo(int x, int z, float arriving, float settling)
    {
        Say($"+goto {x} {z}");
        yield return Wait.Real(arriving);
        // Set after the arrival and before the settling time, so that every measurement starts
        // with the same view.
        if (CGameProcedure.s_pEng is { } camera)
        {
            camera.m_fRotPitchThirdFirson = float.DegreesToRadians(25);
            camera.m_fOffsetVPGod = 7;
            camera.m_fRotYawVPGod = 0;
        }
        yield return Wait.Real(settling);
    }

    private static void Say(string line) => Main?.MsgSend_Chat(GameDef.Q7_CHAT_NORMAL, line);

    private static IEnumerator Measure(string scenario, string preset, float seconds)
    {
        var acc = new Acc();
        yield return Sample(seconds, acc);
        Separate(s_runs).Append(RunJson(scenario, preset, seconds, acc));
        EngineLog.Info($"VelquorBench: {scenario} {preset} bitti"); // is done
    }

    private static IEnumerator Sample(float seconds, Acc acc)
    {
        // The first frame is let pass without being added, as it still contains the work done
        // before sampling. The end is checked before each wait, so the last frame added may finish
        // slightly after it.
        var end = Clock.Live + seconds;
        yield return null;
        for (; Clock.Live < end; acc.Add())
            yield return null;
    }

    private static IEnumerator OpenWindows()
    {
        if (Main is not { } main)
            yield break;
        (string Name, CQ7UIBase? Window)[] windows =
        [
            (nameof(main.m_pUIInventory), main.m_pUIInventory), (nameof(main.m_pUIVar), main.m_pUIVar),
            (nameof(main.m_pUISkillTreeDlg), main.m_pUISkillTreeDlg), (nameof(main.m_pUIQuestMenu), main.m_pUIQuestMenu),
            (nameof(main.m_pUIClan25), main.m_pUIClan25),
        ];
        foreach (var (name, window) in windows)
        {
            if (window != null)
                yield return OpenWindow(name, window);
        }
    }

    private static IEnumerator OpenWindow(string name, CQ7UIBase window)
    {
        const float pause = 0.3f;
        var (opening, frames) = (new List<double>(Openings), new List<double>(Openings));
        for (var i = 0; i < Openings; i++)
        {
            // A window that is already visible is closed first, otherwise nothing would be opened
            // and timed.
            if (window.m_bVisible)
            {
                window.SetVisible(false);
                yield return Wait.Real(pause);
            }
            // Times the call alone. Work that the window leaves to the following frames shows in
            // the frame time, read two frames later.
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            if (window is CUIClanSub25 small)
                small.Open25();
            else
                window.SetVisible(true);
            opening.Add(System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            yield return Wait.Frames(2);
            frames.Add(VelquorPerfStats.LastFrameMs);
            yield return Wait.Real(pause);
            // The window ends up closed, even if the player had it open before the run.
            window.SetVisible(false);
            yield return Wait.Real(pause);
        }
        AddWindow(name, opening, frames);
    }
}
