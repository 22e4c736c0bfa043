/*
 * Advances the game by one frame. Tick first runs what must go on even while loading or
 * disconnected: the pending zone, the base tick, the entry and the land. If the zone is loaded, no
 * change is pending and the socket is connected, it then runs three lists in order: input, sending
 * and movement, then the methods marked for each frame, then camera, display and timers. The
 * timers keep their state in static fields, which TickTimers advances and ResetTimers clears.
 */
namespace Velquor.Core;

// The tick of a frame.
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

    /// <summary>
    /// The player ticks before the others, whose manager is handed the player's position, and
    /// before the listener, minimap and target bar, so these work with this frame's place and not
    /// the last one's.
    /// </summary>
    private static readonly FrameStep[] s_ticksBeforeFeatures =
    [
        new("girdi", static main => main.TakeNextTarget()), // first, or a skill that is asked for now would still go to the last one
        new("girdi", static main => main.StartOrderedAttack()),
        new("girdi", static main => main.ProcessLocalInput(s_pLocalInput!.MouseGetFlag())),
        new("gonder", static main => main.MsgSend_Continous()),
        new("gonder", static main => main.FlushInRequests25()),
        new("oyuncu", static _ => s_pPlayer!.Tick(), Slot.OwnTick),
        new("oyuncu", static main => main.StartOrderedWalk()),
        new("dunya", static _ => s_pWorldMgr!.Tick(), Slot.WorldTick),
        new("digerleri tick", static _ => s_pOPMgr!.Tick(s_pPlayer!.Position()), Slot.OthersTick),
        new("minimap", static _ => PlaceListener()),
        new("minimap", static main => main.UpdateUI_MiniMap()),
        new("hedef cubugu", static main => main.UpdateUI_TargetBar()),
        new("offlineB", static main => main.m_pUIMsgDlg.UstSatirBosalt80()),
    ];

    private static readonly FrameStep[] s_ticksAfterFeatures =
    [
        new("bgm", static main => main.UpdateBGM()),
        new("kamera", static main => main.UpdateCameraAndLight()),
        new("konum", static main => main.ShowPlace()),
        new("beceri", static main => main.m_pMagicSkillMng.Tick()),
        new("savas iletisi", static main => main.m_pWarMessage.Tick()),
        new("beceri isik", static main => main.m_pLightMgr.Tick()),
        new("tick sonu + gok", static main => main.TickTimers()),
        new("tick sonu + gok", static main => main.TickHalfTurn()),
    ];

    public override void Tick()
    {
        AllocProbe.Kare();
        // Stands ahead of the test below, because that test stops the frame for as long as a zone
        // is pending.
        TickZonePending25();
        base.Tick();
        AllocProbe.Isaret("taban tick");
        TickEntry();
        TickLand();
        // Who is on the way to another zone has left this one, however long the way takes.
        if (!m_bLoadComplete || m_iZonePending25 >= 0 || !s_pSocket!.IsConnected())
            return;

        RunSteps(s_ticksBeforeFeatures);
        RunSteps(MarkedMethods.EachFrame);
        RunSteps(s_ticksAfterFeatures);
    }

    /// <summary>Lets the camera follow the player's character, and lights the world as its sky says.</summary>
    public void UpdateCameraAndLight()
    {
        if (ACT_WORLD is not { } world || s_pEng == null)
            return;
        var player = s_pPlayer!;
        var place = player.Position();
        // Sitting shifts the target by the root's height less half the body height: a root at 0.5
        // on a body of 1.8 gives 0.5 - 0.9, so 0.4 lower.
        if (player.State() == GameDef.PSA_SITDOWN)
            place.y += player.RootPosition().y - player.Height() / 2;

        // From lower down each rail and counter would catch the eye, and it would jump into whoever sits beside one or goes on four legs.
        const float lowestTarget = 1.3f;
        // Solved for place.y, so that place.y plus the target's share of the height ends at least
        // 1.3 above the player's position. If that share comes to 1.0 for a standing player, place
        // rises by 0.3; from 1.3 on, nothing changes. First person is left out.
        if (s_pEng.ViewPoint() != GameEngDef.VP_FIRST_PERSON)
            place.y = MathF.Max(place.y, player.Position().y + lowestTarget - CGameEng.TargetShareOfHeight * player.Height());

        Span<uint> diffuse = stackalloc uint[SkyLights], ambient = stackalloc uint[SkyLights];
        for (var light = 0; light < SkyLights; light++)
            (diffuse[light], ambient[light]) = (world.GetLightDiffuseColorWithSky(light), world.GetLightAmbientColorWithSky(light));
        // Has to come before ApplyCameraAndLight, which takes no arguments and so relies on what
        // the engine was given here.
        s_pEng.Tick(diffuse, ambient, world.GetFogColorWithSky(), place, player.Rotation(), player.Height(), world.GetSunAngleByRadinWithSky());
        AllocProbe.Isaret("eng tick son");
        s_pEng.ApplyCameraAndLight();
        AllocProbe.Isaret("kam uygula");
    }

    private static void PlaceListener()
    {
        CQ7SndObj.SetListenerPos(s_pPlayer!.Position());
        CQ7SndObj.SetListenerOrientation(s_pPlayer.Direction(), new __Vector3(0, 1, 0));
    }

    private void ShowPlace()
    {
        var place = s_pPlayer!.Position();
        m_pUIStateBarAndMiniMap.UpdatePosition(place.x, place.y, place.z, s_pPlayer.Yaw());
    }

    private void TickTimers()
    {
        var now = TimeGet();
        // The first tick counts 0 seconds, as there is no earlier time to measure from. Frames
        // that Tick leaves early do not get here, so their time arrives in one piece: after 30
        // seconds of loading, seconds is about 30 and by itself passes TipEvery.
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
        // The sum grows even when the level or the window set forbids tips, so a tip comes at once
        // if they are allowed later.
        if ((s_fTick_Interval4 += seconds) > TipEvery && s_pPlayer!.m_InfoBase.iLevel <= LastLevelWithTips && UiSets.Current != UiSet.Mobil)
        {
            m_pUIMsgDlg.AddMsg(fmt.format_text_resource(TipHeading), TipColor);
            // The remainder is 0 to 32, which gives texts 5001 to 5033 and stops just short of the
            // heading at 5034. A rand of 100 leaves 1 and picks 5002.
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
}
