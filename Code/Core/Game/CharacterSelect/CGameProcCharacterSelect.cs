using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

/// <summary>Shows the characters of the account, and leads into the game with one of them.</summary>
/// <remarks>They stand in a scene of their nation when the content has one, else on three chairs.</remarks>
public sealed partial class CGameProcCharacterSelect : CGameProcedure
{
    private const string Music = @"Snd\Portu_bgm.ogg";
    private const string SceneMarker = @"ChrSelect\Data\el_lording_camera.q7camera";
    private const int RotateSound = 2501;
    private const int Undecided = -1;
    private const float FieldOfView = 0.96f, Near = 0.1f, ChairsFar = 100;

    private static readonly __Vector3 s_up = new(0, 1, 0);
    private static readonly Func<int, bool> s_isCostumeShown = kind => CPlayerBase.OfflineCosChrShown(kind, own: true);

    /// <summary>1 for the scene, 0 for the chairs; -1 until somebody asks.</summary>
    public static int s_iChrSelectScene = Undecided;

    // By slot
    public readonly CQ7Chr?[] m_pChrs = new CQ7Chr?[Slots];
    public readonly __CharacterSelectInfo[] m_InfoChrs = Yeni25<__CharacterSelectInfo>();
    public readonly COfflineCosChrs[] m_Cos25 = NewCosChrs();
    public readonly __D3DLight9[] m_lgt = new __D3DLight9[Slots];

    public CQ7Camera? m_pCamera;
    public __Vector3 m_vEye, m_vAt, m_vUp;
    public CUICharacterSelect? m_pUICharacterSelect;
    /// <summary>The turn of the view, looked up each time, because the player may switch the sounds on at any moment.</summary>
    public CQ7SndObj? m_pSnd_Rotate => s_SndMgr.CreateObj(RotateSound, CQ7SndObj.SNDTYPE_3D);
    public byte m_eCurPos = POS_CENTER, m_eDestPos = POS_CENTER;
    public byte m_eCurProcess = PROCESS_PRESELECT;

    /// <summary>Whether the characters stand in a scene. The content decides, once for the whole run.</summary>
    public static bool Offline2720Active
    {
        get
        {
            if (s_iChrSelectScene == Undecided)
                s_iChrSelectScene = FileIO.FileSource?.Invoke(SceneMarker) != null ? 1 : 0;
            return s_iChrSelectScene == 1;
        }
    }

    public static bool ChrSelectSceneActive => Offline2720Active;

    private static sbyte Nation => s_pPlayer!.m_InfoBase.eNation;

    /// <summary>The slot from which the player was led to an empty one to create a character, and to which he returns without one.</summary>
    public int? SlotBeforeCreation { get; set; }

    /// <summary>The slot that the view rests on.</summary>
    public int OfflineSlotIndex() => Offline2720Active ? SlotNear(s_iChrSelectIndex) : Offline2622Index(m_eCurPos);

    public override void Init()
    {
        CGameProcMain.SessionReset25();
        m_eCurPos = m_eDestPos = POS_CENTER;
        m_eCurProcess = PROCESS_PRESELECT;
        m_fCurTheta = m_fFadeOut = 0;
        m_bFadeOutRender = m_bReceivedCharacterSelect = false;
        m_szOffline2622InfoShown = null;
        s_iChrSelectIndex = 0;
        base.Init();

        s_SndMgr.Preload25(RotateSound);
        CUIMessageBox.s_Behaviors25[GameDef.BEHAVIOR_DELETE_CHR] = (yes, code) => MsgSend_DeleteChr(yes ? code : "");
        s_pUIMgr!.m_bEnableOperation = false;
        m_pCamera = new CQ7Camera();
        OpenWindow();
        PlayMusic(Music);
        InitChairs();
        if (Offline2720Active && !Offline2622ResumeStage())
            Offline2720Init();
        AskServer();
    }

    public override void Tick()
    {
        base.Tick();
        TickRequests();
        var ahead = s_CameraData.vAt - s_CameraData.vEye;
        ahead.Normalize();
        CQ7SndObj.SetListenerPos(s_CameraData.vEye);
        CQ7SndObj.SetListenerOrientation(ahead, s_up);
        m_pActiveBg?.Tick(My3D.FRAME_SELFPLAY);
        TickPointer();

        SwitchLightsOff();
        if (Offline2720Active)
            Offline2720TickLights();
        else
            TickChairLights();
        CheckJobState();
        if (!IsUIKeyOperated() && s_pLocalInput!.IsKeyPress(DInput.DIK_RETURN))
            ProcessOnReturn();
    }

    /// <summary>The frame's step of the present process.</summary>
    public void CheckJobState()
    {
        switch (m_eCurProcess)
        {
            case PROCESS_ROTATEING when Offline2720Active:
                Offline2720TickRotate();
                break;
            case PROCESS_ROTATEING:
                TickChairTurn();
                break;
            case PROCESS_PRESELECT when m_bReceivedCharacterSelect:
                CharacterSelect();
                break;
            case PROCESS_PRESELECT:
                DoProcPreselect();
                break;
            case PROCESS_SELECTED:
                DoSelectedChrProc();
                break;
        }
    }

    /// <summary>A frame in which the view rests and the player may choose.</summary>
    public void DoProcPreselect()
    {
        if (Offline2720Active)
            Offline2622Preselect();
        else
            PreselectOnChair();
    }

    /// <summary>Whether there is another place to the left (-1) or right (1) of the one that the view rests on.</summary>
    public bool LeadsOn(int direction) => m_eCurProcess == PROCESS_PRESELECT
        && (Offline2720Active ? Offline2622ScreenNeighbor(direction) >= 0 : m_eCurPos != (direction < 0 ? POS_LEFT : POS_RIGHT));

    public void DoJobLeft() => MoveView(-1);

    public void DojobRight() => MoveView(1);

    public override void Render()
    {
        CQ7Eng.Clear(0);
        s_lpD3DDev?.BeginScene();
        s_lpD3DDev?.SetTransform(D3D9.D3DTS_WORLD, __Matrix44.GetIdentity());
        if (Offline2720Active)
        {
            Offline2720ApplyCamera();
            Look(m_pCamera!, CameraRigMode.Select, m_vEye, m_vAt, m_vUp, OFFLINE_2622_FOV, OFFLINE_2720_FAR);
            Offline2720RenderSky();
        }
        else
        {
            Look(m_pCamera!, CameraRigMode.Select, m_vEye, m_vAt, s_up, FieldOfView, ChairsFar);
            m_pActiveBg?.Render();
        }
        RenderModels(Offline2720Active ? Slots : Chairs);
        base.Render();
        if (m_bFadeOutRender)
            FadeOutRender();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    public override void OnViewportChanged(int oldWidth, int oldHeight)
    {
        base.OnViewportChanged(oldWidth, oldHeight);
        m_pUICharacterSelect?.FollowScreen();
    }

    public override void Release()
    {
        base.Release();
        ReleaseOwned();
    }

    public override void Dispose()
    {
        ReleaseOwned();
        base.Dispose();
    }

    /// <summary>Without its server the way leads back to the log-in.</summary>
    protected override bool GoesOnWithoutServer()
    {
        s_bIsRestarting = false;
        ProcActiveSet(s_pProcLogIn);
        return true;
    }

    /// <summary>One new object for each slot. In English: "new".</summary>
    private static T[] Yeni25<T>() where T : new() => [.. Enumerable.Range(0, Slots).Select(_ => new T())];

    private static COfflineCosChrs[] NewCosChrs() => Yeni25<COfflineCosChrs>();

    private static int SlotNear(int slot) => Math.Clamp(slot, 0, Slots - 1);

    private static void SwitchLightsOff()
    {
        for (var light = 0; light < D3D9.MaxLights; light++)
            s_lpD3DDev?.LightEnable(light, false);
    }

    // The host's camera has the last word.
    private static void Look(CQ7Camera camera, CameraRigMode mode, __Vector3 eye, __Vector3 at, __Vector3 up, float fieldOfView, float far)
    {
        CameraRigHost.Rig?.Resolve(mode, ref eye, ref at, ref up, ref fieldOfView, Near, far, collide: false);
        camera.LookAt(eye, at, up);
        camera.m_Data.fFOV = fieldOfView;
        camera.m_Data.fNP = Near;
        camera.m_Data.fFP = far;
        camera.Tick(My3D.FRAME_SELFPLAY);
        camera.Apply();
    }

    private static void Free<T>(ref T? owned) where T : CQ7Base
    {
        owned?.Dispose();
        owned = null;
    }

    // The part of the screen in which the character stands.
    private static (float Left, float Top, float Right, float Bottom) CharacterArea()
    {
        var screen = s_CameraData.vp;
        return (0.36f * screen.Width, 0.44f * screen.Height, 0.64f * screen.Width, 0.86f * screen.Height);
    }

    private void OpenWindow()
    {
        m_pUICharacterSelect = new CUICharacterSelect();
        m_pUICharacterSelect.Init(s_pUIMgr);
        if (s_pTbl_UI.Find((uint)Nation) is { } layouts)
            m_pUICharacterSelect.LoadFromFile(layouts.szCharSelect);
        m_pUICharacterSelect.SetPos(0, 0);
        s_pUIMgr!.SetFocusedUI(m_pUICharacterSelect);
    }

    // A click on the character starts it.
    private void TickPointer()
    {
        if (s_pUIMgr is not { m_bDoneSomething: false, m_bEnableOperation: true } windows || COffline2622CharDelete.AnyOpen)
            return;
        if (windows.m_pUIFocused != m_pUICharacterSelect)
            windows.SetFocusedUI(m_pUICharacterSelect);
        if ((s_pLocalInput!.MouseGetFlag() & CLocalInput.MOUSE_LBCLICK) == 0 || m_eCurProcess == PROCESS_ROTATEING)
            return;
        var (pointer, area) = (s_pLocalInput.MouseGetPos(), CharacterArea());
        if (pointer.x >= (int)area.Left && pointer.x < (int)area.Right && pointer.y >= (int)area.Top && pointer.y < (int)area.Bottom)
            CharacterSelectOrCreate();
    }

    private void MoveView(int direction)
    {
        if (Offline2720Active)
            Offline2622FlyTo(Offline2622ScreenNeighbor(direction));
        else
            TurnToChair(direction < 0 ? POS_LEFT : POS_RIGHT);
    }

    private void RenderModels(int slots)
    {
        for (var slot = 0; slot < slots; slot++)
        {
            if (m_pChrs[slot] is not { } model)
                continue;
            model.m_nLOD = 0;
            model.Render();
            m_Cos25[slot].Render(model, s_isCostumeShown);
        }
    }

    private void ReleaseOwned()
    {
        ForgetRequests();
        COffline2622CharDelete.ReleaseAll();
        for (var slot = 0; slot < Slots; slot++)
            EmptySlot(slot);
        ReleaseChairs();
        Free(ref m_pCamera);
        Free(ref m_pUICharacterSelect);
        Offline2720Release();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStageChoice() => (s_iChrSelectScene, s_bOffline2622KeepStage) = (Undecided, false);
}
