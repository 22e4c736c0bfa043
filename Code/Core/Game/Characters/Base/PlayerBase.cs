using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>What every character of the world is: a model with a record, actions, equipment, labels and a shadow.</summary>
public partial class CPlayerBase : CGameBase
{
    /// <summary>As a blend time: the animation's own.</summary>
    public const float FLT_MIN = Q7ChrDef.CHR_FLT_MIN;

    protected const float NoGround = Q7TerrainDef.NoGround;

    public readonly CQ7Chr m_Chr = new();
    public __InfoPlayerBase m_InfoBase = new();

    /// <summary>A PLAYER_ of <see cref="GameDef"/>.</summary>
    public byte m_ePlayerType;

    /// <summary>A gate or door of the zone that stands for this character, in place of the model.</summary>
    public CQ7ShapeExtra? m_pShapeExtraRef;

    public __Vector3 m_vPosFromServer;
    public int m_iIDTarget = -1;
    public bool m_bVisible = true;

    /// <summary>False while it hides or a setting leaves it out: then no click finds it either.</summary>
    internal bool IsShown { get; set; } = true;

    public byte m_byInvisibility25;
    public byte m_byTeamColour25;

    /// <summary>The loot that lies at the corpse; 0 for none.</summary>
    public int m_iDroppedItemID;

    /// <summary>"Box empty": the loot is gone, so the corpse need not stay.</summary>
    public bool m_bKutuBos25;

    public bool m_bOfflineLootBox;
    public __Vector3 m_vOfflineLootBox;

    public CPlayerBase()
    {
        AllocSlots(m_Chr);
        InitShadow();
    }

    /// <summary>The main procedure; null outside a started client.</summary>
    protected static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    protected bool IsNpcRace => m_InfoBase.eRace == RACE_NPC;

    public int IDNumber() => m_InfoBase.iID;

    public string IDString() => m_InfoBase.szID;

    public sbyte Nation() => m_InfoBase.eNation;

    public sbyte Race() => m_InfoBase.eRace;

    /// <summary>The character's own race, whatever form it has taken.</summary>
    public sbyte OwnRace => m_iOfflineTransformSkill == 0 ? m_InfoBase.eRace : m_eOfflineRaceBeforeTransform;

    public byte PlayerType() => m_ePlayerType;

    /// <summary>The id of the looks row; -1 without one.</summary>
    public int GetNPCOriginID() => m_pLooksRef == null ? -1 : (int)m_pLooksRef.dwID;

    /// <summary>The character that this one has as its target.</summary>
    public CPlayerBase? TargetPointerCheck(bool bMustAlive) => CharacterGetByID(m_iIDTarget, bMustAlive);

    /// <summary>Back to a character without model, items and states. The labels stay until <see cref="ReleaseSoundAndFont"/>.</summary>
    public override void Release()
    {
        m_Chr.Release();
        AllocSlots(m_Chr);
        OfflineCospreRelease();
        ForgetSounds();
        ResetEquipment();
        ResetClan();
        ResetActions();
        ResetMotion();
        ResetTint();
        HideProxyShape();
        m_pShapeExtraRef = null;
        m_iIDTarget = m_iIDKiller = -1;
        m_bVisible = IsShown = true;
        m_iDroppedItemID = m_iCoverTitle83 = m_iOfflineNpRank = m_byInvisibility25 = m_byTeamColour25 = 0;
        m_bGuardSuccess = m_bKutuBos25 = m_bOfflineLootBox = m_bPartyLeader25 = m_bOfflineNpCerceve82 = false;
        _info = _stallSign = default;
        m_InfoBase.Init();
        base.Release();
    }

    public override void Dispose()
    {
        ReleaseFonts();
        ForgetSounds();
        HideProxyShape();
        OfflineCospreRelease();
        m_Chr.Dispose();
        m_N3Tex.Dispose();
        base.Dispose();
    }

    protected static void AllocSlots(CQ7Chr model)
    {
        model.PartAlloc(PART_POS_COUNT);
        model.PlugAlloc(PLUG_POS_COUNT);
    }

    // Clans are the server's, and the next character may play on another.
    [Reset(Lifetime.Character)]
    private static void ForgetClansAndToggles()
    {
        s_OfflineClanFlag.Clear();
        s_OfflineClanPaint.Clear();
        s_OfflineCosViewOff.Clear();
        m_pSnd_MyMove = null;
    }

    [Reset(Lifetime.Client)]
    private static void ResetCharacters()
    {
        s_CapeTypes25 = null;
        s_iShadowFrame25 = s_iVurusEfekti25 = 0;
        s_bHideUserID25 = s_bOluCarpisir81 = false;
        s_bAniKesme85 = true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetSettings()
    {
        s_fNameDistance25 = DefaultNameDistance;
        HostDrawsFrame = null;
    }

    private void HideProxyShape() => m_pShapeExtraRef?.m_bVisible = false;
}
