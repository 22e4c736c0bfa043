namespace Velquor.Core;

/// <summary>Chooses another face and hair, which the player's character wears at once to be looked at.</summary>
public sealed class CUIHair25 : CUIClanSub25
{
    public const int MAX_FACE = 4, MAX_HAIR = 3;

    private const float TurnStep = 0.6f;

    // Counted from 0
    public int m_iFace, m_iHair;

    /// <summary>What the character has, whatever it shows.</summary>
    public int m_iFace0, m_iHair0;

    // The window is open, and the character shows the choice.
    private bool _isTrying;

    // The choice that the server has not answered yet
    private (int Face, int Hair)? _asked;

    // How the player looked at the world before.
    private (sbyte, float, float, float)? _view;

    public static int FaceCount() => CUICharacterCreate.Offline2622LastIndex(GameDef.PART_POS_FACE, MAX_FACE - 1) + 1;

    public static int HairCount() => CUICharacterCreate.Offline2622LastIndex(GameDef.PART_POS_HAIR_HELMET, MAX_HAIR - 1) + 1;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        F("btn_haircolor")?.SetVisible(false);
        return true;
    }

    public override void Open25()
    {
        var own = CGameBase.s_pPlayer!.m_InfoExt;
        if (!_isTrying && _asked == null)
            (m_iFace0, m_iHair0) = (own.iFace, own.iHair);
        _isTrying = true;
        TakeBack();
        if (CGameProcedure.s_pEng is { } eye)
        {
            var me = CGameBase.s_pPlayer;
            // The barber stands where the eye goes, so the character turns his back on him.
            if (_view == null && CGameBase.s_pOPMgr?.NPCGetByID(me.m_iIDTarget, false) != null)
                me.RotateTo(me.Yaw() + MathF.PI, true);
            _view ??= eye.View;
            eye.LookInTheFace(me.Yaw());
        }
        base.Open25();
    }

    /// <summary>Shows the choice, in the window and on the character.</summary>
    public void Show()
    {
        Set("str_face", LookTexts.Face(m_iFace + 1));
        Set("str_hair", LookTexts.Hair(m_iHair + 1));
        CGameProcedure.s_pProcMain?.PreviewLook25(m_iFace, m_iHair);
    }

    /// <summary>The server has refused: the character gets back the looks that it had.</summary>
    public void Restore()
    {
        if (!_isTrying && _asked == null)
            return;
        _asked = null;
        TakeBack();
    }

    /// <summary>The server has agreed, so the character keeps the looks that were asked for.</summary>
    /// <returns>The hair that it has now; null when nothing was asked for.</returns>
    public int? Keep()
    {
        if (_asked is not { } looks)
            return null;
        (m_iFace0, m_iHair0) = looks;
        _asked = null;
        if (!_isTrying) // else another choice is on show by now
            TakeBack();
        return m_iHair0;
    }

    /// <summary>However the window is closed, a choice that was not sent is taken back.</summary>
    protected override void OnHidden25()
    {
        if (_view is { } view)
            CGameProcedure.s_pEng?.View = view;
        _view = null;
        if (_isTrying && _asked != (m_iFace, m_iHair))
            TakeBack();
        _isTrying = false;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        switch (sender.m_szID)
        {
            case "btn_facenext" or "btn_faceprev":
                m_iFace = LookTexts.Step(m_iFace, sender.m_szID == "btn_facenext" ? 1 : -1, FaceCount());
                Show();
                return true;
            case "btn_hairnext" or "btn_hairprev":
                m_iHair = LookTexts.Step(m_iHair, sender.m_szID == "btn_hairnext" ? 1 : -1, HairCount());
                Show();
                return true;
            case "btn_rightrotation" or "btn_leftrotation":
                var me = CGameBase.s_pPlayer!;
                me.RotateTo(me.Yaw() + (sender.m_szID == "btn_rightrotation" ? TurnStep : -TurnStep), true);
                return true;
            case "btn_ok":
                Send();
                SetVisible(false);
                return true;
            case "btn_cancle":
                SetVisible(false);
                return true;
            default:
                return base.ReceiveMessage(sender, message);
        }
    }

    private void Send()
    {
        if ((m_iFace, m_iHair) == (m_iFace0, m_iHair0))
            return;
        _asked = (m_iFace, m_iHair);
        CGameProcedure.s_pProcMain?.MsgSend_ChangeHair25(m_iFace, m_iHair);
    }

    private void TakeBack()
    {
        (m_iFace, m_iHair) = (m_iFace0, m_iHair0);
        Show();
    }
}
