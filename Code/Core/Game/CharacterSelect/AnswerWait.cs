namespace Velquor.Core;

/// <summary>The wait for an answer of the game server. When none comes, the player reads so and can go on.</summary>
/// <param name="goOn">What happens then. Without it, as before the game, the way leads back to the log-in.</param>
public sealed class AnswerWait(Action? goOn = null)
{
    public const float Seconds = 15;

    private float? _since;

    public bool IsOn => _since != null;

    public void Begin() => _since = CQ7Base.TimeGet();

    public void End() => _since = null;

    /// <summary>Once a frame, after the packets.</summary>
    public void Tick()
    {
        if (_since is not { } since || CQ7Base.TimeGet() - since < Seconds)
            return;
        End();
        Log.warn("The game server did not answer {} within {} s", CGameProcedure.s_pProcActive?.GetType().Name, Seconds);
        if (goOn != null)
            goOn();
        else
            BackToLogIn(Q7Lang.L("The server does not answer. Please log in again.", "Sunucu yanıt vermiyor. Lütfen yeniden giriş yap."));
    }

    /// <summary>Leaves the game server for the log-in, and tells the player why.</summary>
    public static void BackToLogIn(string why)
    {
        CGameProcedure.LeaveGameServer();
        CGameProcedure.MessageBoxPost(why, "", Q7UIDef.MB_OK);
    }
}
