namespace Velquor.Core;

/// <summary>The procedure of the game itself: active while the player is in the world.</summary>
/// <remarks>
/// One object serves every character of a run. This folder has its frame and the lists that call the features in their order; what a
/// feature adds to the class lies in the feature's folder.
/// </remarks>
public partial class CGameProcMain : CGameProcedure
{
    /// <summary>The trade between two players.</summary>
    public CSubProcPerTrade m_pSubProcPerTrade = new();

    public CMagicSkillMng m_pMagicSkillMng;

    /// <summary>The shape on the ground under the target.</summary>
    public CQ7Shape m_pTargetSymbol = new();

    public CWarMessage m_pWarMessage = new();
    public CLightMgr m_pLightMgr = new();

    public CGameProcMain()
    {
        m_pUIVipWare25.MakeVip25();
        m_pUIClanWare25.MakeClan25();
        CUIMobilKukla25.EsyaAdi79();
        m_pUISistemWare79.MakeSistem79();
        m_pMagicSkillMng = new CMagicSkillMng(this);
        TakeBoxAnswers();
        s_UiCreatedInCtor25 = [.. s_windowFields.Where(field => field.GetValue(this) != null).Select(field => field.Name)];
        _coreWindows = [.. s_windowFields.Select(field => field.GetValue(this)).OfType<CQ7UIBase>()];
        _firstContents = [new(this, typeof(CGameProcedure)), .. _coreWindows.Select(window => new FirstContent(window, typeof(CQ7UIBase)))];
    }

    /// <summary>Leaves the world. The windows and the other objects stay, empty, for the next start.</summary>
    public override void Release()
    {
        ReleaseSound();
        ReleaseUIs();
        m_pSubProcPerTrade.Release();
        m_pMagicSkillMng.Release();
        m_pWarMessage.Release();
        m_pTargetSymbol.Release();
        m_pLightMgr.Release();
        s_pOPMgr?.Release();
        s_pFX?.ClearAll();
        ForgetCharacter();
        base.Release();
    }

    public override void Dispose()
    {
        Release();
        foreach (var window in _coreWindows)
            window.Dispose();
        m_pSubProcPerTrade.Dispose();
        m_pMagicSkillMng.Dispose();
        m_pWarMessage.Dispose();
        m_pTargetSymbol.Dispose();
        m_pLightMgr.Dispose();
        base.Dispose();
    }
}
