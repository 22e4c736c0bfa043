namespace Velquor.Core;

// The last stretch of the way in: loaded, but without the player's record yet. And the ways back when it cannot be gone.
public partial class CGameProcMain
{
    /// <summary>How long the server may take to answer the start of the game, in seconds.</summary>
    public const float EntryPatience = 20;

    private float _entryDeadline;

    /// <summary>Whether the client has asked to play and the player's record has not come yet. The loading screen stays so long.</summary>
    public bool AwaitsOwnRecord { get; private set; }

    // Until the record has come, id and level are those of the character before.
    internal bool IsOwnCharacterKnown => !AwaitsOwnRecord && s_pPlayer is { m_InfoBase.iID: > 0 };

    /// <summary>The player's record has come: there is a character to show.</summary>
    public void OwnRecordArrived()
    {
        AwaitsOwnRecord = false;
        s_pUILoading?.SetVisibleWithNoSound(false); // From here on packets have a budget of time
    }

    /// <summary>Who loses the server on the way in has lost nothing else, and may log in again.</summary>
    protected override bool GoesOnWithoutServer()
    {
        if (m_iInitStep25 == NotStarted && !AwaitsOwnRecord && m_bLoadComplete)
            return false;
        BackToLogIn();
        return true;
    }

    private void AwaitOwnRecord() => (AwaitsOwnRecord, _entryDeadline) = (true, TimeGet() + EntryPatience);

    private void TickEntry()
    {
        if (!AwaitsOwnRecord || TimeGet() < _entryDeadline)
            return;
        Log.warn("The server has not answered the start of the game in {} s", EntryPatience);
        s_bNeedReportConnectionClosed = false;
        s_pSocket!.Release();
        BackToLogIn();
        MessageBoxPost(Q7Lang.L("The server did not let your character in.\nPlease log in again.",
            "Sunucu karakterini içeri almadı.\nLütfen yeniden giriş yap."), "", Q7UIDef.MB_OK);
    }

    private void BackToLogIn()
    {
        AwaitsOwnRecord = false;
        m_bLoadComplete = false;
        CQ7TerrainManager.HostLoadZoneVisual?.Invoke(NoZone, null);
        ProcActiveSet(ProcLogInActive());
    }

    // The server's messages are of a zone that is not there, so they wait until the procedure ends.
    private static void ReportZoneMissing(int zone)
    {
        s_bHoldPackets25 = true;
        MessageBoxPost(Q7Lang.L(
                $"Zone {ZoneNumber.ToServer(zone)} is missing from your game.\nChoose another character, or start the game again to update it.",
                $"{ZoneNumber.ToServer(zone)} numaralı bölge oyununda yok.\nBaşka bir karakter seç ya da güncellemek için oyunu yeniden başlat."),
            "", Q7UIDef.MB_OK, GameDef.BEHAVIOR_RESTART_GAME);
    }
}
