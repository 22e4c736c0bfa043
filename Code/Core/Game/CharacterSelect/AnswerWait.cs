namespace Velquor.Core;

/// <summary>The wait for an answer of the game server, before the game. When none comes, the way leads back to the log-in.</summary>
public sealed class AnswerWait
{
    public const float Seconds = 15;

    private float? _since;

    public void Begin() => _since = CQ7Base.TimeGet();

    public void End() => _since = null;

    /// <summary>Once a frame, after the packets.</summary>
    public void Tick()
    {
        if (_since is not { } since || CQ7Base.TimeGet() - since < Seconds)
            return;
        End();
        Log.warn("The game server did not answer {} within {} s", CGameProcedure.s_pProcActive?.GetType().Name, Seconds);
        CGameProcedure.LeaveGameServer();
        CGameProcedure.MessageBoxPost(
            Q7Lang.L("The server does not answer. Please log in again.", "Sunucu yanıt vermiyor. Lütfen yeniden giriş yap."), "", Q7UIDef.MB_OK);
    }
}
