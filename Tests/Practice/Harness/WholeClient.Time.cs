using System.Runtime.CompilerServices;

namespace Velquor.Tests.Practice;

// Frames. The client's time and the server's go on only here.
internal sealed partial class WholeClient
{
    // Seconds of the game. Only a test that fails waits so long.
    private const float LongestWait = 150;

    /// <summary>Called before each frame: the place to poll other players.</summary>
    public event Action? Stepping;

    /// <summary>Runs frames.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames && !_isHurried; i++)
            _round();
    }

    /// <summary>Runs the frames of some seconds, as fast as they go. What the server says and what is loaded meanwhile has arrived.</summary>
    public void Wait(float seconds) => Step((int)MathF.Ceiling(seconds / Setup.FrameTime));

    /// <summary>Runs frames until something has happened.</summary>
    public void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") => Within(LongestWait, done, what);

    /// <summary>Runs frames, as fast as they go, until something has happened that takes the game its time, or luck.</summary>
    public void Within(float seconds, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        FinishClicks();
        for (var played = 0f; !done(); played += Setup.FrameTime)
        {
            if (played > seconds)
                Fail($"It did not happen within {seconds} seconds of the game: {what}");
            Step();
            if (Setup.MeetsPrograms)
                Thread.Sleep(TimeSpan.FromSeconds(Setup.FrameTime)); // they live by the machine's clock
        }
    }

    /// <summary>Makes a procedure the active one, and runs frames until it has begun.</summary>
    public T Show<T>(T procedure) where T : CGameProcedure
    {
        CGameProcedure.ProcActiveSet(procedure);
        Until(() => CGameProcedure.s_pProcPrev == procedure);
        return procedure;
    }

    /// <summary>Runs frames until a procedure is active and has begun.</summary>
    public T Until<T>() where T : CGameProcedure
    {
        Until(() => CGameProcedure.s_pProcActive is T active && CGameProcedure.s_pProcPrev == active, typeof(T).Name);
        return (T)CGameProcedure.s_pProcActive!;
    }

    // A frame of the server and of all who play in its world.
    private void PlayRound()
    {
        _serverClock.Now += TimeSpan.FromSeconds(Setup.FrameTime);
        if (!IsServerSilent)
            Server.Poll();
        PlayFrame();
        FellowsPlay?.Invoke();
    }

    private void PlayFrame()
    {
        if (TessunGame.Instance?.Net is { } net)
            net.LoginPortOverride = Server.Port; // another one after each of its starts
        if (!Setup.Tip)
            COffline2622RookieTip.s_szShownFor = CGameBase.s_pPlayer?.m_InfoBase.szID ?? "";
        if (!Setup.Story)
            COffline2622MainStory.s_szCheckedFor = CGameBase.s_pPlayer?.m_InfoBase.szID ?? "";
        if (!Setup.Board)
            CGameProcMain.s_bAttendAutoShown25 = true;
        ListenToServers();
        Stepping?.Invoke();
        ClickAgain();
        AppWindow.TakeThread();
        if (Setup.MeetsPrograms)
            Server.StayAliveDuring(static () => Loop.Step());
        else
            Loop.Step();
        FailOnErrors();
    }
}
