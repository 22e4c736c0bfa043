namespace Velquor.Core;

// What shows the target in every frame: its bar, and the symbol on the ground under it.
public partial class CGameProcMain
{
    private const float TargetHpEvery = 2;
    private const float SymbolOverHeight = 1.3f, SymbolLift = 0.05f;
    private const int SymbolPartOfOverlay = 1;

    /// <summary>Hides the bar of a target that is dead or gone, and keeps that of a living one up to date.</summary>
    public void UpdateUI_TargetBar()
    {
        if (!m_pUITargetBar.m_bVisible)
            return;
        var player = s_pPlayer!;
        if (s_pOPMgr!.CharacterGetByID(player.m_iIDTarget, false)?.State() == GameDef.PSA_DEATH)
        {
            m_pUITargetBar.SetVisible(false);
        }
        else if (s_pOPMgr.CharacterGetByID(player.m_iIDTarget, true) == null)
        {
            player.m_iIDTarget = -1;
            m_pUITargetBar.SetVisible(false);
        }
        else if (TimeGet() > m_pUITargetBar.m_fTimeSendPacketLast + TargetHpEvery)
        {
            MsgSend_RequestTargetHP(player.m_iIDTarget, 0);
            m_pUITargetBar.m_fTimeSendPacketLast = TimeGet();
        }
    }

    /// <summary>Draws the symbol under the character or the object that is selected.</summary>
    public void RenderTarget()
    {
        var character = s_pOPMgr!.CharacterGetByID(s_pPlayer!.m_iIDTarget, false);
        if ((character == null ? s_pPlayer.m_pObjectTarget : character.m_pShapeExtraRef) is { } shape)
        {
            var box = shape.Max() - shape.Min();
            RenderSymbol(new __Vector3(shape.m_vPos.x, shape.Min().y + SymbolLift, shape.m_vPos.z), float.Hypot(box.x, box.z), box.y);
        }
        else if (character != null)
        {
            RenderSymbol(character.Position(), character.Radius() * 2, character.Height() * SymbolOverHeight);
        }
    }

    private void RenderSymbol(__Vector3 place, float size, float height)
    {
        m_pTargetSymbol.ScaleSet(size, height, size);
        m_pTargetSymbol.PosSet(place);
        m_pTargetSymbol.Tick(My3D.FRAME_SELFPLAY);
        // Who wants no effects at the target gets no ring either.
        if (m_pTargetSymbol.Part(SymbolPartOfOverlay) is { } part && (!s_bOfflineTargetFx || CWorldOverlay.s_View?.Target(place, size, height, m_pTargetSymbol) == true))
            part.m_bOutOfCameraRange = true;
        m_pTargetSymbol.Render();
    }
}
