namespace Velquor.Core;

// The start, in steps: one a frame, so that the loading screen moves.
public partial class CGameProcMain
{
    private const int NotStarted = -1;
    private const int StepInterface = 0, StepZone = 1, StepAnimations = 2, StepTextures = 3, StepJoints = 4, StepSkins = 5, StepMeshes = 6;
    private const int PercentInterface = 10, PercentZone = 40, PercentDone = 100;
    private const int PrefetchEvery = 48, PrefetchAhead = 96;
    private const int UsualBudgetMs = 12;
    private const int DeviceLights = 8;
    private const byte GameStartLoaded = 1;

    // The texts that hold the words of the chat commands, in the order of the commands.
    private static readonly (uint First, uint Last)[] s_commandTexts =
        [(8000, 8011), (8200, 8203), (8400, 8404), (8600, 8608), (8800, 8804), (9000, 9020), (9200, 9206), (9400, 9407)];

    /// <summary>How long a frame of the start may load files, in milliseconds.</summary>
    public static int s_iInitBudgetMs25 = UsualBudgetMs;

    /// <summary>Whether the start loads the whole folders of characters and items. Otherwise a file stays once it has been used.</summary>
    public static bool s_bPreloadAll25;

    /// <summary>Tells the host which files come next: their folder, its list, the first of them and how many.</summary>
    public static Action<string, string[]?, int, int>? HostPrefetchFiles25;

    /// <summary>The next step of the start; -1 when none is under way.</summary>
    public int m_iInitStep25 = NotStarted;

    // The folder that is being loaded, and its next file
    private string[]? m_InitFiles25;
    private int m_iInitFile25;

    private bool m_bFxPreloadStep25;

    /// <summary>Runs the whole start in one call.</summary>
    public override void Init()
    {
        m_iInitStep25 = NotStarted;
        while (!InitStepped25())
        {
        }
    }

    public override void InitAbort25()
    {
        m_iInitStep25 = NotStarted;
        Release();
    }

    /// <summary>Does the next step; true when the server has been told that the client is loaded, or the player that it cannot be.</summary>
    public override bool InitStepped25()
    {
        if (m_iInitStep25 < 0)
            BeginStart();
        var step = m_iInitStep25++;
        switch (step)
        {
            case StepInterface:
                InitStepBase25();
                s_pUILoading?.Render("Loading interface...", PercentInterface);
                return false;
            case StepZone:
                return InitStepZone();
            case StepAnimations:
                if (m_InitFiles25 == null)
                {
                    InitStepSounds25();
                    OgrenKur88();
                }
                InitStepFiles25(step, "Chr", "*.Q7Anim", s_MngAniCtrl, PercentZone, 55);
                return false;
            case StepTextures:
                InitStepFiles25(step, "Item", "*.dxt", s_MngTex, 55, 70);
                return false;
            case StepJoints:
                InitStepFiles25(step, "Chr", "*.Q7Joint", s_MngJoint, 70, 80);
                return false;
            case StepSkins:
                InitStepFiles25(step, "Item", "*.Q7CSkins", s_MngSkins, 80, 90);
                return false;
            default:
                return InitStepLast();
        }
    }

    /// <summary>The first step: lights, command words and windows.</summary>
    public void InitStepBase25()
    {
        base.Init();
        ResetLights();
        for (var light = 0; light < DeviceLights; light++)
            s_lpD3DDev?.LightEnable(light, false);
        FillCommandWords();
        s_SndMgr.ReleaseStreamObj(ref s_pSnd_BGM);
        m_pWarMessage.InitFont();
        HangWatchdog.Mark("main init: InitUI");
        InitUI();
    }

    /// <summary>Tells the server that the client is loaded. It answers with the player's record.</summary>
    public void MsgSend_GameStart() => Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(GameStartLoaded).Text8(s_pPlayer!.IDString()));

    /// <summary>Has the chat commands go by the words of the present language.</summary>
    internal void RenewCommandWords()
    {
        FillCommandWords();
        m_pUICmdList.CreateCategoryList();
    }

    private void BeginStart()
    {
        m_iInitStep25 = StepInterface;
        m_InitFiles25 = null;
        m_bFxPreloadStep25 = false;
        DuyuruGirisSifirla81();
    }

    private static void FillCommandWords()
    {
        for (var command = 0; command < GameProcMainDef.g_szCmdMsg.Length; command++)
            GameProcMainDef.g_szCmdMsg[command] = fmt.format_text_resource(TextOfCommand(command));
    }

    // The text that holds the word of a chat command.
    private static uint TextOfCommand(int command)
    {
        if (SheriffTextOf(command) is { } text)
            return text;
        foreach (var (first, last) in s_commandTexts)
        {
            var count = (int)(last - first) + 1;
            if (command < count)
                return first + (uint)command;
            command -= count;
        }
        return 0;
    }

    // True when the start ends here, because the zone cannot be loaded.
    private bool InitStepZone()
    {
        var (zone, place) = (s_pPlayer!.m_InfoExt.iZoneCur, s_pPlayer.Position());
        if (!ZoneContentReady25(zone))
        {
            m_iInitStep25 = StepZone;
            s_pUILoading?.Render(ZoneContentWaitText25(), PercentInterface + ZoneContentPercent25() * (PercentZone - PercentInterface) / 100);
            return false;
        }
        HangWatchdog.Mark("main init: InitZone");
        InitZone(zone, place.x, place.y, place.z);
        HangWatchdog.Mark("main init: after InitZone");
        s_pUILoading?.Render("Loading zone...", PercentZone);
        if (!m_bLoadComplete)
            m_iInitStep25 = NotStarted;
        return !m_bLoadComplete;
    }

    private bool InitStepLast()
    {
        if (!m_bFxPreloadStep25)
        {
            if (!InitStepFiles25(StepMeshes, "Item", "*.Q7PMesh", s_MngPMesh, 90, PercentDone))
                return false;
            m_bFxPreloadStep25 = true;
            RequestSkillFxPreload25();
        }
        if (s_pFX?.PreloadStep25(s_iInitBudgetMs25) == false || !CQ7MngOgren88.IsitAdim(s_iInitBudgetMs25))
        {
            m_iInitStep25 = StepMeshes;
            ShowCharacterData(PercentDone, PercentDone);
            return false;
        }
        m_bFxPreloadStep25 = false;
        m_iInitStep25 = NotStarted;
        AskToPlay();
        return true;
    }

    // Loads files of a folder for as long as the budget lasts, one at least; false when the step has to come again.
    private bool InitStepFiles25<T>(int step, string folder, string pattern, CQ7Mng<T> manager, int startPercent, int endPercent)
        where T : CQ7BaseFileAccess, new()
    {
        if (!s_bPreloadAll25)
        {
            manager.PinFolderOnLoad25(folder, pattern);
            ShowCharacterData(endPercent, endPercent);
            return true;
        }
        if (m_InitFiles25 == null)
            (m_InitFiles25, m_iInitFile25) = (GameProcMainDef.s_pfnFindFiles(folder, pattern) ?? [], 0);

        var files = m_InitFiles25;
        var slice = new FrameSlice(Math.Max(1, s_iInitBudgetMs25));
        while (m_iInitFile25 < files.Length)
        {
            if (m_iInitFile25 % PrefetchEvery == 0)
                HostPrefetchFiles25?.Invoke(folder, files, m_iInitFile25, PrefetchAhead);
            manager.Get($@"{folder}\{files[m_iInitFile25++]}");
            if (m_iInitFile25 < files.Length && slice.IsUsedUp)
            {
                m_iInitStep25 = step;
                ShowCharacterData(endPercent, startPercent + (endPercent - startPercent) * m_iInitFile25 / files.Length);
                return false;
            }
        }
        m_InitFiles25 = null;
        ShowCharacterData(endPercent, endPercent);
        return true;
    }

    private static void ShowCharacterData(int stepEnd, int percent) => s_pUILoading?.Render($"Loading Character Data... {stepEnd} %", percent);

    // Lets the managers learn which files are used, so that the next start has them ready (öğren, kur: learn, set up).
    private static void OgrenKur88()
    {
        CQ7MngOgren88.Kur(s_MngAniCtrl, "anim");
        CQ7MngOgren88.Kur(s_MngTex, "tex");
        CQ7MngOgren88.Kur(s_MngJoint, "joint");
        CQ7MngOgren88.Kur(s_MngSkins, "skins");
        CQ7MngOgren88.Kur(s_MngPMesh, "pmesh");
        CQ7MngOgren88.s_bKayit = true;
        CQ7CPlug.s_fnFxOgren88 = CQ7FXMgr.OgrenAd88;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStartOptions()
    {
        s_bPreloadAll25 = false;
        s_iInitBudgetMs25 = UsualBudgetMs;
        HostPrefetchFiles25 = null;
    }
}
