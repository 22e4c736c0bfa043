namespace Velquor.Core;

// The tick of a frame. The words given to the allocation probe name the step before them.
public partial class CGameProcMain
{
    private const float SaveEvery = 1200, TipEvery = 20, ChatNoticeEvery = 5;
    private const int LastLevelWithTips = 11;
    private const uint TipHeading = 5034, FirstTip = 5001, TipCount = 33;
    private const uint TipColor = 0xFFFFFF00;
    private const int SkyLights = 3;

    // The time of the last tick, and the seconds towards the next save, tip and repeated chat notice. They run on between characters.
    private static bool s_bTick_TimePrevInit;
    private static float s_fTick_TimePrev, s_fTick_Interval2, s_fTick_Interval4, s_fTick_Interval5;

    public override void Tick()
    {
        AllocProbe.Kare();
        TickZonePending25();
        base.Tick();
        AllocProbe.Isaret("taban tick");
        TickEntry();
        if (!m_bLoadComplete || !s_pSocket!.IsConnected())
            return;

        ProcessLocalInput(s_pLocalInput!.MouseGetFlag());
        AllocProbe.Isaret("girdi");
        MsgSend_Continous();
        FlushInRequests25();
        AllocProbe.Isaret("gonder");
        TickWorld();
        TickHud();
        TickFeatures();
        TickSurroundings();
        TickTimers();
        TickHalfTurn();
    }

    /// <summary>Lets the camera follow the player's character, and lights the world as its sky says.</summary>
    public void UpdateCameraAndLight()
    {
        if (ACT_WORLD is not { } world || s_pEng == null)
            return;
        var player = s_pPlayer!;
        var place = player.Position();
        if (player.State() == GameDef.PSA_SITDOWN)
            place.y += player.RootPosition().y - player.Height() / 2;

        Span<uint> diffuse = stackalloc uint[SkyLights], ambient = stackalloc uint[SkyLights];
        for (var light = 0; light < SkyLights; light++)
            (diffuse[light], ambient[light]) = (world.GetLightDiffuseColorWithSky(light), world.GetLightAmbientColorWithSky(light));
        s_pEng.Tick(diffuse, ambient, world.GetFogColorWithSky(), place, player.Rotation(), player.Height(), world.GetSunAngleByRadinWithSky());
        AllocProbe.Isaret("eng tick son");
        s_pEng.ApplyCameraAndLight();
        AllocProbe.Isaret("kam uygula");
    }

    private static void TickWorld()
    {
        var player = s_pPlayer!;
        var lap = ClientProf.Begin(Slot.OwnTick);
        player.Tick();
        AllocProbe.Isaret("oyuncu");
        lap = ClientProf.Lap(Slot.OwnTick, lap, Slot.WorldTick);
        s_pWorldMgr!.Tick();
        AllocProbe.Isaret("dunya");
        lap = ClientProf.Lap(Slot.WorldTick, lap, Slot.OthersTick);
        s_pOPMgr!.Tick(player.Position());
        AllocProbe.Isaret("digerleri tick");
        ClientProf.Lap(Slot.OthersTick, lap, Slot.None);

        CQ7SndObj.SetListenerPos(player.Position());
        CQ7SndObj.SetListenerOrientation(player.Direction(), new __Vector3(0, 1, 0));
    }

    private void TickHud()
    {
        UpdateUI_MiniMap();
        AllocProbe.Isaret("minimap");
        UpdateUI_TargetBar();
        AllocProbe.Isaret("hedef cubugu");
        m_pUIMsgDlg.UstSatirBosalt80();
    }

    private void TickSurroundings()
    {
        UpdateBGM();
        AllocProbe.Isaret("bgm");
        UpdateCameraAndLight();
        AllocProbe.Isaret("kamera");
        var place = s_pPlayer!.Position();
        m_pUIStateBarAndMiniMap.UpdatePosition(place.x, place.y, place.z, s_pPlayer.Yaw());
        AllocProbe.Isaret("konum");
        m_pMagicSkillMng.Tick();
        AllocProbe.Isaret("beceri");
        m_pWarMessage.Tick();
        AllocProbe.Isaret("savas iletisi");
        m_pLightMgr.Tick();
        AllocProbe.Isaret("beceri isik");
    }

    private void TickTimers()
    {
        var now = TimeGet();
        var seconds = s_bTick_TimePrevInit ? now - s_fTick_TimePrev : 0;
        (s_bTick_TimePrevInit, s_fTick_TimePrev) = (true, now);
        TickCombatTimer(seconds);
        TickExitCountdown();

        m_fRequestGameSave += seconds;
        if ((s_fTick_Interval2 += seconds) > SaveEvery)
        {
            Send(PacketWriter.Of(Packets.WIZ_DATASAVE));
            s_fTick_Interval2 = 0;
        }
        if ((s_fTick_Interval4 += seconds) > TipEvery && s_pPlayer!.m_InfoBase.iLevel <= LastLevelWithTips && UiSets.Current != UiSet.Mobil)
        {
            m_pUIMsgDlg.AddMsg(fmt.format_text_resource(TipHeading), TipColor);
            m_pUIMsgDlg.AddMsg(fmt.format_text_resource(FirstTip + (uint)rand() % TipCount), TipColor);
            s_fTick_Interval4 = 0;
        }
        if ((s_fTick_Interval5 += seconds) > ChatNoticeEvery)
        {
            m_pUIChatDlg.ShowContinueMsg();
            s_fTick_Interval5 = 0;
        }
    }

    [Reset(Lifetime.Client)]
    private static void ResetTimers()
    {
        s_bTick_TimePrevInit = false;
        s_fTick_TimePrev = s_fTick_Interval2 = s_fTick_Interval4 = s_fTick_Interval5 = 0;
    }

    // The slots of the client's profiler
    private static class Slot
    {
        public const int None = -1, OwnTick = 0, WorldTick = 1, OthersTick = 2, Land = 3, Others = 4, EffectsToWeather = 5, Interface = 6;
        public const int EffectTick = 7, EffectsAndBirds = 8, Alpha = 9, Weather = 10;
    }
}
