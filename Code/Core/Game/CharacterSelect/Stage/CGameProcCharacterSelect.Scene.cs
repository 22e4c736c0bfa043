using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The scene of the nation with its four places. It stays up while a character is created in it.
public sealed partial class CGameProcCharacterSelect
{
    public const float OFFLINE_2720_FAR = 500, OFFLINE_2622_NEAR = Near, OFFLINE_2622_FOV = FieldOfView;
    public const float OFFLINE_2622_CREATE_CAM_FOV = 1.2f, OFFLINE_2622_CREATE_CAM_LIFT = 0.2f;

    private const int VantielZone = 10000, DorvaskZone = 10001;
    private const float LowestGround = -1000;

    // A scene whose camera looks at the characters from the front has the next place to the left of the last. Content with this file wants them in the order in which one reads.
    private const string LeftToRightMarker = @"ChrSelect\Data\left_to_right.q7camera";

    public static readonly float[] OFFLINE_2622_SLOT_X = [142.23f, 147.79f, 153.77f, 161.43f];
    public static readonly float[] OFFLINE_2622_SLOT_Z = [160.23f, 143.89f, 128.01f, 112.32f];
    public static readonly float[] OFFLINE_2622_SLOT_YAW = [0.785398f, 0.785398f, 0.959931f, 1.13446f];
    public static readonly float[] OFFLINE_2622_SLOT_SCALE = [0.9f, 0.9f, 0.9f, 1.05f];

    /// <summary>Asks the next release to leave the scene standing.</summary>
    public static bool s_bOffline2622KeepStage;

    /// <summary>The time of day that the sky shows; without it, the device's.</summary>
    public static Func<DateTime>? HostLocalTime;

    /// <summary>What the names of the nation's files begin with; null while no scene stands.</summary>
    public string? m_szOffline2720Nation;

    public CQ7Terrain? m_pOffline2720Terrain;
    public CQ7SkyMng? m_pOffline2720Sky;
    public readonly __Vector3[] m_vOffline2720ChrPos = new __Vector3[Slots];
    public readonly float[] m_fOffline2720ChrYaw = new float[Slots];

    // While a character is created
    public bool m_bOffline2622StageKept;
    public int m_iOffline2622CreateSlot;
    public CQ7Camera? m_pOffline2622StageCam;

    /// <summary>Whether the scene stands for the creation.</summary>
    public bool Offline2622StageActive => m_bOffline2622StageKept && m_szOffline2720Nation != null;

    public static int Offline2622Index(byte position) => position is >= POS_LEFT and <= POS_OFFLINE_SLOT4 ? position - 1 : 0;

    public static byte Offline2622Pos(int slot) => slot is >= 0 and < Slots ? (byte)(slot + 1) : POS_CENTER;

    public __Vector3 Offline2622SlotPos(int slot) => m_vOffline2720ChrPos[SlotNear(slot)];

    /// <summary>The height of the ground; 0 where there is none.</summary>
    public float Offline2720Height(float x, float z) =>
        m_pOffline2720Terrain?.GetHeight(x, z) is { } height && float.IsFinite(height) && height >= LowestGround ? height : 0;

    /// <summary>Builds the scene and begins the opening flight.</summary>
    public void Offline2720Init()
    {
        var isDorvask = Nation == GameDef.NATION_DORVASK;
        m_szOffline2720Nation = isDorvask ? "ka" : "el";
        var zone = isDorvask ? DorvaskZone : VantielZone;
        var row = s_pTbl_Zones.Find((uint)zone);
        LoadGround(zone, row?.szTerrainFN ?? (isDorvask ? @"Zones\dorvask_intro.gtd" : @"Zones\vantiel_intro.gtd"));
        LoadSky(row?.szSkySetting);
        LoadSceneLights(isDorvask);
        (m_vOffline2622FixEye, m_vOffline2622FixAt) = isDorvask
            ? (new __Vector3(128.01f, 0.534f, 86.26f), new __Vector3(128.08f, 4.08f, 106.54f))
            : (new __Vector3(201.17f, 0.856f, 132.11f), new __Vector3(185.23f, 2.31f, 132.17f));
        CloseSpot();
        RestAt(0);
        Offline2622PlayCam(OpeningFlight);
        Offline2720ApplyCamera();
    }

    /// <summary>Takes the scene back from the creation; false when none was kept.</summary>
    public bool Offline2622ResumeStage()
    {
        if (!Offline2622StageActive)
            return false;
        m_bOffline2622StageKept = false;
        CloseSpot();
        RestAt(SlotNear(m_iOffline2622CreateSlot));
        Offline2720ApplyCamera();
        return true;
    }

    /// <summary>True when the scene stays, because the creation follows.</summary>
    public bool Offline2622KeepStageOnRelease()
    {
        var stays = s_bOffline2622KeepStage && m_szOffline2720Nation != null && s_pProcActive == s_pProcCharacterCreate;
        s_bOffline2622KeepStage = false;
        if (stays)
            (m_bOffline2622StageKept, m_iOffline2622CreateSlot) = (true, OfflineSlotIndex());
        return stays;
    }

    public void Offline2720Release()
    {
        if (Offline2622KeepStageOnRelease())
            return;
        m_bOffline2622StageKept = false;
        Free(ref m_pOffline2622StageCam);
        ReleaseFlights();
        ReleaseSceneLights();
        if (m_pOffline2720Sky != null)
            CQ7SkyMng.HostReset?.Invoke();
        Free(ref m_pOffline2720Sky);
        Free(ref m_pOffline2720Terrain);
        if (m_szOffline2720Nation != null)
            CQ7TerrainManager.HostLoadZoneVisual?.Invoke(-1, null);
        m_szOffline2720Nation = null;
    }

    /// <summary>Where the new character stands, and its turn in radians.</summary>
    public void Offline2622ChrPlace(out __Vector3 position, out float turn) =>
        (position, turn) = (Offline2622SlotPos(m_iOffline2622CreateSlot), m_fOffline2720ChrYaw[SlotNear(m_iOffline2622CreateSlot)]);

    public float Offline2622ChrScale() => OFFLINE_2622_SLOT_SCALE[SlotNear(m_iOffline2622CreateSlot)];

    /// <summary>The creation's frame of the lights.</summary>
    public void Offline2622TickStage()
    {
        if (!Offline2622StageActive)
            return;
        SwitchLightsOff();
        Offline2720TickLights();
    }

    /// <summary>The creation's view: a little higher and wider.</summary>
    public void Offline2622RenderStage()
    {
        if (!Offline2622StageActive)
            return;
        Offline2720ApplyCamera();
        var lift = s_up * OFFLINE_2622_CREATE_CAM_LIFT;
        Look(m_pOffline2622StageCam ??= new CQ7Camera(), CameraRigMode.Create, m_vEye + lift, m_vAt + lift, m_vUp,
            OFFLINE_2622_CREATE_CAM_FOV * OFFLINE_2622_FOV, OFFLINE_2720_FAR);
        Offline2720RenderSky();
    }

    public void Offline2720RenderSky() => m_pOffline2720Sky?.Render();

    private void LoadGround(int zone, string file)
    {
        m_pOffline2720Terrain = new CQ7Terrain { LoadStep = ZoneLoadStatus.Show };
        if (!m_pOffline2720Terrain.LoadFromFile(file))
            Free(ref m_pOffline2720Terrain);
        CQ7TerrainManager.HostLoadZoneVisual?.Invoke(zone, file);
        CGameProcMain.s_InitZone_iZonePrev = -1; // the game's zone is no longer the one that the host shows
        for (var slot = 0; slot < Slots; slot++)
        {
            var place = PlaceOf(slot);
            var (x, z) = (OFFLINE_2622_SLOT_X[place], OFFLINE_2622_SLOT_Z[place]);
            m_vOffline2720ChrPos[slot] = new __Vector3(x, Offline2720Height(x, z), z);
            m_fOffline2720ChrYaw[slot] = OFFLINE_2622_SLOT_YAW[place];
        }
    }

    private static int PlaceOf(int slot) => FileIO.Exists(LeftToRightMarker) ? Slots - 1 - slot : slot;

    private void LoadSky(string? file)
    {
        m_pOffline2720Sky = new CQ7SkyMng();
        var now = HostLocalTime?.Invoke() ?? DateTime.Now;
        if (file != null && m_pOffline2720Sky.LoadFromFile(file))
            m_pOffline2720Sky.SetGameTime(now.Year, now.Month, now.Day, now.Hour, now.Minute);
        else
            Free(ref m_pOffline2720Sky);
    }

    private void RestAt(int slot)
    {
        s_iChrSelectIndex = m_iOffline2622DestSlot = slot;
        m_eCurPos = m_eDestPos = Offline2622Pos(slot);
        m_eCurProcess = PROCESS_PRESELECT;
        m_szOffline2622InfoShown = null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetSceneClock() => HostLocalTime = null;
}
