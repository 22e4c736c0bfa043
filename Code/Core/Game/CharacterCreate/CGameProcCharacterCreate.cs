using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcCharacterCreateDef;

namespace Velquor.Core;

/// <summary>Makes a new character for the selected slot. What is chosen so far stands in the records of the player's character.</summary>
public sealed partial class CGameProcCharacterCreate : CGameProcedure
{
    /// <summary>By how many degrees a pixel of a finger's drag turns the preview. In English: "mobile turn, degrees".</summary>
    public const float MOBIL_DONUS_DERECE25 = 0.3f;

    private const string StartValueFile = @"Data\NewChrValue.tbl";
    private const int RaceKey = 10000;

    public readonly CQ7TableBase<__TABLE_NEW_CHR> m_Tbl_InitValue = new();
    public CUICharacterCreate? m_pUICharacterCreate;

    /// <summary>Where the preview is drawn when there is no scene for it.</summary>
    public _RECT m_rcChr;

    /// <summary>Whether a finger turns the preview. In English: "mobile drag".</summary>
    public bool m_bMobilSurukle25;

    /// <summary>Whether the preview stands in the scene of the selection.</summary>
    public static bool OfflineStage => CGameProcCharacterSelect.ChrSelectSceneActive && s_pProcCharacterSelect is { Offline2622StageActive: true };

    /// <summary>What the chosen race and class start with; null while they are no pair.</summary>
    public __TABLE_NEW_CHR? StartValues => m_Tbl_InitValue.Find((uint)(Player.m_InfoBase.eRace * RaceKey + Player.m_InfoBase.eClass));

    private static CPlayerMySelf Player => s_pPlayer!;

    // A message box has the touches on it for itself, and the stage behind it turns by none of them.
    private static bool IsAsked => s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true };

    public override void Init()
    {
        base.Init();
        m_rcChr = default;
        m_bMobilSurukle25 = false;
        CQ7TableBaseImpl.LoadFromFile(m_Tbl_InitValue, StartValueFile);
        ForgetChoices();
        Player.OfflineCospreRelease(); // the last character's hat would stay on the new one's head
        EmptyPreview();
        m_pUICharacterCreate = new CUICharacterCreate();
        m_pUICharacterCreate.Init(s_pUIMgr);
        if (s_pTbl_UI.Find((uint)Player.m_InfoBase.eNation) is { } layouts)
            m_pUICharacterCreate.LoadFromFile(layouts.szCharCreate);
    }

    /// <summary>Builds the preview for the chosen race.</summary>
    public void SetChr()
    {
        if (s_pTbl_UPC_Looks.Find((uint)Player.m_InfoBase.eRace) is not { } looks)
            return;
        Player.InitChr(looks);
        Player.m_ChrInv.ScaleSet(1, 1, 1);
        foreach (var part in (ReadOnlySpan<int>)[PART_POS_UPPER, PART_POS_LOWER, PART_POS_HANDS, PART_POS_FEET])
            Player.PartSet(part, looks.szPartFNs[part], null, null);
        Player.InitFace();
        Player.InitHair();
        m_pUICharacterCreate?.Reset();
        m_pUICharacterCreate?.UpdateRaceAndClassButtons(Player.m_InfoBase.eRace);
        m_pUICharacterCreate?.UpdateClassButtons(Player.m_InfoBase.eClass);
        Player.InventoryChrAnimationInitialize();
        Player.Action(PSA_BASIC, bLooping: true, null, bForceSet: true);
    }

    /// <summary>Gives the stats and the points that the chosen race and class start with.</summary>
    public void SetStats()
    {
        if (m_pUICharacterCreate is not { } window)
            return;
        if (StartValues is { } start)
        {
            foreach (var stat in CreationStat.All)
                stat.Of(Player.m_InfoExt) = stat.StartIn(start);
            window.m_iBonusPoint = window.m_iMaxBonusPoint = start.iBonus;
        }
        window.UpdateStats();
    }

    /// <remarks>The base gives the window its tick and the mouse, after the message boxes.</remarks>
    public override void Tick()
    {
        base.Tick();
        _answer.Tick();
        if (UiNative25.Active && !UiNative25.PortMouse)
            TickFingers(s_pLocalInput!.MouseGetFlag());
        m_pUICharacterCreate!.Offline2622SlideTick();
        if (OfflineStage)
            TickOnStage(s_pProcCharacterSelect!);
        else
            Player.InventoryChrTick();
    }

    /// <summary>A drag that begins beside the controls turns the preview. In English: "mobile: turn".</summary>
    public void MobilDondur25(int flags)
    {
        var input = s_pLocalInput!;
        if ((flags & CLocalInput.MOUSE_LBCLICK) != 0)
            m_bMobilSurukle25 = !IsAsked && m_pUICharacterCreate!.MobilBosAlan25(input.MouseGetPos()); // its last place is that of another touch
        else if ((flags & CLocalInput.MOUSE_LBDOWN) == 0)
            m_bMobilSurukle25 = false;
        else if (m_bMobilSurukle25)
            CPlayerMySelf.s_fOfflineInvChrYawDeg -= MOBIL_DONUS_DERECE25 * (input.MouseGetPos().x - input.MouseGetPosOld().x);
    }

    public override void Render()
    {
        CQ7Eng.Clear(0);
        s_lpD3DDev?.BeginScene();
        if (OfflineStage)
            RenderOnStage();
        s_pUIMgr?.Render();
        if (!OfflineStage && Player.m_ChrInv.AniCtrl() != null)
            Player.InventoryChrRender(m_rcChr);
        s_pMsgBoxMgr?.Render();
        s_pGameCursor?.Render();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    public override void OnViewportChanged(int oldWidth, int oldHeight)
    {
        base.OnViewportChanged(oldWidth, oldHeight);
        m_pUICharacterCreate?.FollowScreen();
    }

    public override void Release()
    {
        base.Release();
        _answer.End();
        CloseWindow();
        m_rcChr = default;
        m_Tbl_InitValue.Release();
        EmptyPreview();
        CPlayerMySelf.s_fOfflineInvChrYawDeg = 0;
        Player.m_dwOfflineHairColor = 0;
        if (s_pProcActive != s_pProcCharacterSelect)
            s_pProcCharacterSelect?.Offline2720Release(); // the next account may be of the other nation
    }

    public override void Dispose()
    {
        CloseWindow();
        base.Dispose();
    }

    /// <summary>Without its server the way leads back to the log-in.</summary>
    protected override bool GoesOnWithoutServer()
    {
        ProcActiveSet(s_pProcLogIn);
        return true;
    }

    private static void ForgetChoices()
    {
        (Player.m_InfoBase.eRace, Player.m_InfoBase.eClass) = (NoRace, NoClass);
        Player.m_InfoExt.iFace = Player.m_InfoExt.iHair = 0;
        foreach (var stat in CreationStat.All)
            stat.Of(Player.m_InfoExt) = 0;
    }

    private static void EmptyPreview()
    {
        Player.m_ChrInv.Release();
        Player.m_ChrInv.PartAlloc(PART_POS_COUNT);
        Player.m_ChrInv.PlugAlloc(PLUG_POS_COUNT);
    }

    private static void TickOnStage(CGameProcCharacterSelect selection)
    {
        selection.Offline2622TickStage();
        selection.Offline2622ChrPlace(out var place, out var turn);
        var (preview, scale) = (Player.m_ChrInv, selection.Offline2622ChrScale());
        preview.PosSet(place);
        preview.RotSet(new __Vector3(0, 1, 0), turn + MathUtils.DegreesToRadians(CPlayerMySelf.s_fOfflineInvChrYawDeg));
        preview.ScaleSet(scale, scale, scale);
        preview.Tick();
    }

    private static void RenderOnStage()
    {
        s_lpD3DDev?.SetTransform(D3D9.D3DTS_WORLD, __Matrix44.GetIdentity());
        s_pProcCharacterSelect!.Offline2622RenderStage();
        if (Player.m_ChrInv.AniCtrl() == null)
            return;
        Player.m_ChrInv.m_nLOD = 0;
        Player.m_ChrInv.Render();
    }

    private void TickFingers(int flags)
    {
        m_pUICharacterCreate!.MobilPaletDokunus25(flags, s_pLocalInput!.MouseGetPos());
        if (!COfflineUI.Mobil25)
            return;
        if (OfflineStage)
            MobilDondur25(flags);
        m_pUICharacterCreate.MobilSinifCerceve25();
    }

    private void CloseWindow()
    {
        m_pUICharacterCreate?.Dispose();
        m_pUICharacterCreate = null;
    }
}
