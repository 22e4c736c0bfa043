using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Loading a zone, at the start and at every change, and putting the player's character into it.
public partial class CGameProcMain
{
    private const int NoZone = -1;
    private const byte ZoneChangeLoaded = 1;
    private const float RogueMapZoom = 3, UsualMapZoom = 6;
    private const float FieldOfView = 70 * MathF.PI / 180, NearPlane = 0.5f, FarPlane = 512;

    /// <summary>The zone that is loaded; -1 makes the next <see cref="InitZone"/> load whichever it is given.</summary>
    public static int s_InitZone_iZonePrev = NoZone;

    /// <summary>Whether the content of a zone is here, by its file of the terrain; asked again in each frame until it is.</summary>
    public static Func<string, bool>? HostZoneContentReady25;

    /// <summary>How much of it has come, in per cent; -1 when nothing comes.</summary>
    public static Func<int>? HostZoneContentPercent25;

    /// <summary>Whether there is a world to tick and draw.</summary>
    public bool m_bLoadComplete;

    /// <summary>The zone of a change that waits for its frame or its content; -1 for none.</summary>
    public int m_iZonePending25 = NoZone;

    /// <summary>Where the player's character will stand in it.</summary>
    public __Vector3 m_vZonePending25;

    /// <summary>Whether its content is still being downloaded.</summary>
    public bool m_bZoneContentWait25;

    public static bool ZoneContentReady25(int zone) =>
        HostZoneContentReady25 == null || s_pTbl_Zones.Find((uint)zone) is not { } row || HostZoneContentReady25(row.szTerrainFN);

    public static int ZoneContentPercent25() => Math.Max(0, HostZoneContentPercent25?.Invoke() ?? 0);

    public static string ZoneContentWaitText25() => $"{Q7Lang.L("Downloading zone... ", "Bölge indiriliyor... ")}{ZoneContentPercent25()} %";

    /// <summary>
    /// Loads a zone, unless it is the loaded one, and places the player's character. Of a zone without row or terrain the player is told,
    /// and <see cref="m_bLoadComplete"/> stays false.
    /// </summary>
    public void InitZone(int zone, float x, float y, float z)
    {
        m_pSnd_Battle?.Stop();
        m_pSnd_Town?.Stop();
        if (zone != s_InitZone_iZonePrev)
        {
            CLogWriter.Write("CGameProcMain::InitZone -> Zone Change ({} -> {}) Position({:.1f}, {:.1f}, {:.1f})", s_InitZone_iZonePrev, zone, x, y, z);
            LeaveZone();
            ForgetMissingZone();
            if (!LoadZone(zone))
            {
                ReportZoneMissing(zone);
                return;
            }
        }
        m_pUIStateBarAndMiniMap.ZoneTitle25(zone);
        COffline2622HotkeyBar.ZoneLimit25();
        ResetCamera();

        CLogWriter.Write("InitPlayerPosition() Position({:.1f}, {:.1f}, {:.1f})", x, y, z);
        InitPlayerPosition(x, y, z);
        COffline2622Genie.GoOnHere();
        AwaitsArrival = false; // who left the game on his way enters it anew
        s_pPlayer!.RegenerateCollisionMesh();
        s_pOPMgr!.Release(); // The server sends them anew
        Offline2622ZoneBgm(zone);
        OfflineChallengeCloseBoxes();
    }

    /// <summary>Puts the player's character, standing and without a target, where the server says it is.</summary>
    public void InitPlayerPosition(float x, float y, float z)
    {
        var player = s_pPlayer!;
        player.PositionSet(x, FloorNear(x, y, z), z, true);
        m_vPlayerPosSended = player.m_vPosFromServer = new __Vector3(x, y, z);
        player.m_vTargetPos = player.Position(); // the way that it was on ends here
        player.m_fMoveSpeedPerSec = 0; // who has fallen in a run still has it, and the others would see him run on as the height settles
        ForgetOrderedWalk();
        m_bLastMoveSentStop25 = false;
        m_fMsgSendTimeMove = 0;

        CommandSitDown(false, false, true);
        if (player.m_bTargetOrPosMove || player.m_bMoveContinous || player.StateMove() != PSM_STOP)
            CommandMove(MD_STOP, true);
        player.Action(PSA_BASIC, true, null, true); // first: in the middle of a cast he keeps his target
        ChooseTarget(Nobody);
        UpdateCameraAndLight();
    }

    /// <summary>Does the zone change that the server has ordered, as soon as the zone's content is here.</summary>
    public void TickZonePending25()
    {
        if (m_iZonePending25 < 0)
            return;
        m_bZoneContentWait25 = !ZoneContentReady25(m_iZonePending25);
        if (m_bZoneContentWait25)
        {
            AwaitLand(true);
            return;
        }
        var zone = m_iZonePending25;
        m_iZonePending25 = NoZone;
        s_bHoldPackets25 = false;
        m_pMagicSkillMng.NoteEnds();
        InitZone(zone, m_vZonePending25.x, m_vZonePending25.y, m_vZonePending25.z);
        if (!m_bLoadComplete)
            return;
        if (_entersServer)
        {
            AskToPlay();
            return;
        }
        Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(ZoneChangeLoaded).I16(0));
        AwaitsArrival = true;
        ArriveOnLand();
    }

    /// <summary>Draws the loading screen while a zone change waits; true when it did.</summary>
    public bool RenderZonePending25()
    {
        if (m_iZonePending25 < 0)
            return false;
        if (m_bZoneContentWait25)
            s_pUILoading?.Render(ZoneContentWaitText25(), ZoneContentPercent25());
        else
            s_pUILoading?.Render("", 0);
        return true;
    }

    // The server's height only says which floor is meant: the ground, or that of a house or bridge. The highest would be a roof.
    private static float FloorNear(float x, float y, float z)
    {
        const float believable = 2, probeHeight = 1, lowestFloor = -0.5f, highestFloor = 6;
        if (ACT_WORLD is not { } world)
            return y;
        var ground = world.GetHeightWithTerrain(x, z);
        var shape = world.GetHeightNearstPosWithShape(new __Vector3(x, y, z));
        if (s_pWorldMgr!.m_bIndoor)
            return Math.Max(shape, ground);

        var floor = Math.Abs(y - shape) < Math.Abs(y - ground) ? shape : ground;
        if (y != 0 && Math.Abs(y - floor) <= believable && floor >= ground - probeHeight)
            return floor;
        shape = world.GetHeightNearstPosWithShape(new __Vector3(x, ground + probeHeight, z));
        return shape > ground + lowestFloor && shape < ground + highestFloor ? Math.Max(shape, ground) : ground;
    }

    private void LeaveZone()
    {
        ResetLights();
        m_pSubProcPerTrade.Abandon();
        m_pUIPartyOrForce.MemberDestroy();
        UpdateUI_PartyOrForceButtons();
        s_pPlayer!.m_bMoveContinous = true; // so that the toggle turns it off
        CommandToggleMoveContinous();
        m_pUIStateBarAndMiniMap.Unmark(); // somebody else may have the number in the next zone
        s_pPlayer.m_InfoExt.szOpponent = ""; // a duel takes place where the challenged one stands

        m_bLoadComplete = false;
        s_InitZone_iZonePrev = NoZone;
        m_pMagicSkillMng.ClearDurationalMagic();
        s_pFX?.ClearAll();
        s_pUILoading?.Render("", 0);
    }

    private bool LoadZone(int zone)
    {
        s_pPlayer!.m_InfoExt.iZoneCur = zone;
        if (s_pTbl_Zones.Find((uint)zone) is not { } row)
        {
            CLogWriter.Write("can't find zone data. (zone : {})", zone);
            DebugUtils.__ASSERT(false, "Zone Data Not Found!");
            return false;
        }
        s_pOPMgr!.Release();
        s_pWorldMgr!.InitWorld(zone);
        var width = ACT_WORLD!.GetWidthByMeterWithTerrain();
        if (width <= 0)
        {
            Log.warn("Zone {} has no terrain: {} is missing or damaged", zone, row.szTerrainFN);
            return false;
        }
        using (VelquorMarkers.Sample(VelquorMarkers.BolgeDiger))
        {
            m_pUIStateBarAndMiniMap.LoadMap(row.szMiniMapFN, width, width);
            m_pUIStateBarAndMiniMap.ZoomSet(GetRepresentClass(s_pPlayer.m_InfoBase.eClass) == CLASS_REPRESENT_ROGUE ? RogueMapZoom : UsualMapZoom);
            m_pLightMgr.LoadZoneLight(row.szLightObjFN);
            ZoneBgm25(row);
        }
        PreloadNpcs(zone);
        s_InitZone_iZonePrev = zone;
        return m_bLoadComplete = true;
    }

    // A zone plays without: its NPCs are then loaded as they come.
    private void PreloadNpcs(int zone)
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.BolgeOnYukle);
        try
        {
            NpcOnYukle86(zone);
        }
        catch (Exception e)
        {
            Log.warn("npc onyukleme: {}", e.Message);
            Log.Fault(e);
        }
    }

    private void ResetLights()
    {
        m_pLightMgr.Release();
        s_pEng?.SetDefaultLight(m_pLightMgr.Light(0), m_pLightMgr.Light(1), m_pLightMgr.Light(2));
    }

    private static void ResetCamera()
    {
        if (s_pEng?.CameraGetActive() is not { } camera)
            return;
        camera.m_Data.fFOV = FieldOfView;
        camera.m_Data.fNP = NearPlane;
        camera.m_Data.fFP = FarPlane;
        var target = s_pPlayer!.Position();
        camera.LookAt(target + new __Vector3(0, 0, -1), target, new __Vector3(0, 1, 0));
        camera.Tick(My3D.FRAME_SELFPLAY);
        camera.Apply();
    }

    // The zone's lights and minimap end with the procedure, so the next character loads it again even if it is the same.
    [Reset(Lifetime.Character)]
    private static void ForgetLoadedZone() => s_InitZone_iZonePrev = NoZone;
}
