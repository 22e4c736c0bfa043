using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// From the player's choice into the game: the request, the character's last animation, and the fade.
public sealed partial class CGameProcCharacterSelect
{
    private const int Blocked = 2, AlreadyInGame = 3, InPrison = 4, Maintenance = 5;
    private const uint CannotEnterText = 6066;
    private const float SelectedBlend = 0.6f, FadePerSecond = 45;

    /// <summary>Whether the server has accepted the character.</summary>
    public bool m_bReceivedCharacterSelect;

    /// <summary>How black the screen is, up to 255.</summary>
    public float m_fFadeOut;

    public bool m_bFadeOutRender;

    /// <summary>Starts the selected slot: its character enters the game, and an empty one leads to the creation.</summary>
    public void CharacterSelectOrCreate()
    {
        MessageBoxClose(-1);
        var slot = SlotNear(s_iChrSelectIndex);
        if (m_pChrs[slot] == null)
        {
            s_bOffline2622KeepStage = Offline2720Active;
            ProcActiveSet(s_pProcCharacterCreate);
            return;
        }
        if (Offline2720Active)
            Offline2622StartPose();
        var (player, info) = (s_pPlayer!, m_InfoChrs[slot]);
        player.m_InfoExt.iZoneInit = 1;
        player.m_InfoExt.iZoneCur = info.iZone;
        player.m_InfoBase.eClass = info.eClass; // else the start would load the effects of the last character's class
        CGameProcMain.s_iSecilenSinif87 = info.eClass;
        player.IDSet(-1, info.szID, uint.MaxValue);
        MsgSend_CharacterSelect();
    }

    public override void MsgSend_CharacterSelect()
    {
        base.MsgSend_CharacterSelect();
        s_pUIMgr!.m_bEnableOperation = false;
        _answer.Begin();
    }

    public override bool MsgRecv_CharacterSelect(Packet packet)
    {
        var isAccepted = base.MsgRecv_CharacterSelect(packet);
        _answer.End();
        s_bIsRestarting = false;
        if (isAccepted)
            CharacterSelect();
        else
            CharacterSelectFailed();
        return isAccepted;
    }

    /// <summary>The server has accepted. The character answers as soon as the view rests on it.</summary>
    public void CharacterSelect()
    {
        var slot = OfflineSlotIndex();
        if (m_eCurProcess == PROCESS_PRESELECT && m_pChrs[slot] is { } model)
        {
            m_eCurProcess = PROCESS_SELECTED;
            PlaySelected(model);
            OpenSpotFully(slot);
        }
        m_bReceivedCharacterSelect = true;
        s_pUIMgr!.m_bEnableOperation = false;
    }

    /// <summary>Tells why the server refused the character.</summary>
    public void CharacterSelectFailed()
    {
        m_bReceivedCharacterSelect = false;
        var behavior = s_iCharSelectError25 == Maintenance ? GameDef.BEHAVIOR_RESTART_GAME : GameDef.BEHAVIOR_NOTHING;
        MessageBoxPost(RefusalText(), "", Q7UIDef.MB_OK, behavior);
        s_pUIMgr!.m_bEnableOperation = true;
    }

    /// <summary>A frame of the accepted character: the game begins when its animation ends.</summary>
    public void DoSelectedChrProc()
    {
        var slot = OfflineSlotIndex();
        if (m_pChrs[slot] is not { } model)
            return;
        ShineOn(slot);
        if (model.IsAnimEnd() || !PlaySelected(model))
        {
            EnterGame();
            return;
        }
        m_bFadeOutRender = true;
        FadeOutProcess();
    }

    /// <summary>Return spares the player the animation.</summary>
    public void ProcessOnReturn()
    {
        if (!m_bReceivedCharacterSelect || m_eCurProcess == PROCESS_ROTATEING)
            return;
        OpenSpotFully(OfflineSlotIndex());
        EnterGame();
        s_pUILoading?.Render("Loading data...", 0);
    }

    public void FadeOutProcess() => m_fFadeOut = Math.Min(m_fFadeOut + FadePerSecond * s_fSecPerFrm, byte.MaxValue);

    public void FadeOutRender() =>
        UiDraw.Fill(null, 0, 0, s_CameraData.vp.Width, s_CameraData.vp.Height, (uint)m_fFadeOut << 24, UiOpLayer.Top);

    private static void EnterGame()
    {
        s_SndMgr.ReleaseStreamObj(ref s_pSnd_BGM);
        ProcActiveSet(s_pProcMain);
    }

    private static string RefusalText() => s_iCharSelectError25 switch
    {
        Blocked => Q7Lang.L("This account is blocked.", "Bu hesap engellenmiş."),
        AlreadyInGame => Q7Lang.L(
            "A character with this name is already in the game. Please try again in a moment.",
            "Bu adda bir karakter zaten oyunda. Biraz sonra yeniden deneyin."),
        InPrison => Q7Lang.L(
            "The character \"{0}\" is in prison; the other characters of the account cannot enter the game.",
            "\"{0}\" adlı karakter hapiste; hesabın diğer karakterleri oyuna giremez.")
            .Replace("{0}", Q7Lang.WireToGame(s_szCharSelectErrorName25), StringComparison.Ordinal),
        Maintenance => Q7Lang.L("The server is under maintenance. Please try again later.", "Sunucu bakımda. Lütfen daha sonra yeniden deneyin."),
        _ => fmt.format_text_resource(CannotEnterText),
    };

    // False for a model whose animation would never end: it has none, no skeleton, or stands out of view.
    private bool PlaySelected(CQ7Chr model)
    {
        model.AniCurSet(Offline2622SelectedAnim(), bOnceAndFreeze: true, SelectedBlend);
        model.Tick();
        return model.AniDataCur() != null && model.m_nLOD >= 0;
    }

    private void OpenSpotFully(int slot)
    {
        m_lgt[slot].Theta = m_fCurTheta = ChairStage.Of(Nation)?.WidestCone ?? m_fCurTheta;
        ShineOn(slot);
    }

    private void ShineOn(int slot)
    {
        s_lpD3DDev?.LightEnable(FirstSpotLight + slot, true);
        s_lpD3DDev?.SetLight(FirstSpotLight + slot, m_lgt[slot]);
    }
}
