namespace Velquor.Core;

// The last stretch of the way in: loaded, but without the player's record yet. And the ways back when it cannot be gone.
public partial class CGameProcMain
{
    /// <summary>How long the server may take to answer the start of the game, in seconds.</summary>
    public const float EntryPatience = 20;

    // What speaks of the land and of who stands in it. Every zone tells it anew.
    private static readonly HashSet<byte> s_ofTheZone =
    [
        Packets.WIZ_USER_INOUT, Packets.WIZ_REGIONCHANGE, Packets.WIZ_REQ_USERIN, Packets.WIZ_MERCHANT_INOUT,
        Packets.WIZ_NPC_INOUT, Packets.WIZ_NPC_REGION, Packets.WIZ_REQ_NPCIN, Packets.WIZ_CORPSE, Packets.WIZ_ITEM_DROP,
        Packets.WIZ_MOVE, Packets.WIZ_NPC_MOVE, VelquorMoveCompact.Opcode, VelquorMoveBands.Opcode, Packets.WIZ_ROTATE, Packets.WIZ_WARP,
        Packets.WIZ_ATTACK, Packets.WIZ_TARGET_HP, Packets.WIZ_OBJECT_EVENT,
        Packets.WIZ_TIME, Packets.WIZ_WEATHER, Packets.WIZ_ZONEABILITY, Packets.WIZ_TERRAIN_EFFECTS,
    ];

    private float _entryDeadline;

    // What the player was told when the zone was missing; null while there is one.
    private string? _missingZoneNotice;

    /// <summary>Whether the client has asked to play and the player's record has not come yet. The loading screen stays so long.</summary>
    public bool AwaitsOwnRecord { get; private set; }

    /// <summary>Whether the player plays: the zone is there and can be seen, and the character is in it.</summary>
    public bool IsPlayed => s_pProcActive == this && m_iInitStep25 == NotStarted && m_bLoadComplete && !AwaitsOwnRecord && !AwaitsLand
        && m_iZonePending25 < 0;

    /// <summary>Whether the character runs and is seen as the player wants it. It is not yet, or no more, when the way in breaks off.</summary>
    internal bool HasPlayerSettings { get; set; }

    // Until the record has come, id and level are those of the character before.
    internal bool IsOwnCharacterKnown => !AwaitsOwnRecord && s_pPlayer is { m_InfoBase.iID: > 0 };

    /// <summary>The player's record has come: there is a character to show.</summary>
    public void OwnRecordArrived()
    {
        AwaitsOwnRecord = false;
        ArriveOnLand();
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
        if (!AwaitsOwnRecord || m_iZonePending25 >= 0 || TimeGet() < _entryDeadline)
            return;
        Log.warn("The server has not answered the start of the game in {} s", EntryPatience);
        GiveUpEntry();
    }

    private void GiveUpEntry()
    {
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

    // The server may still bring the player into another zone.
    private void ReportZoneMissing(int zone)
    {
        s_pOPMgr!.Release();
        AwaitsOwnRecord = false; // On the way to another server: nobody asks it to play now
        _missingZoneNotice = MessageBoxPost(Q7Lang.L(
                $"Zone {ZoneNumber.ToServer(zone)} is missing from your game.\nChoose another character, or start the game again to update it.",
                $"{ZoneNumber.ToServer(zone)} numaralı bölge oyununda yok.\nBaşka bir karakter seç ya da güncellemek için oyunu yeniden başlat."),
            "", Q7UIDef.MB_OK, GameDef.BEHAVIOR_RESTART_GAME);
    }

    private void ForgetMissingZone()
    {
        if (_missingZoneNotice != null)
            MessageBoxClose(_missingZoneNotice);
        _missingZoneNotice = null;
    }

    private bool IsOfMissingZone(Packet pkt) => _missingZoneNotice != null && s_ofTheZone.Contains(pkt.GetOpcode());
}
