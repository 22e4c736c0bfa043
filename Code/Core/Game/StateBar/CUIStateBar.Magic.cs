namespace Velquor.Core;

// The icons of lasting effects: how they come and go.
public sealed partial class CUIStateBar
{
    private const int IconSide = 32;
    private const uint HealthTable = 3, TransformationTable = 6;

    /// <summary>One for each skill, from right to left.</summary>
    public readonly List<__DurationMagicImg> m_pMagic = [];

    /// <summary>The icon file of a skill. A transformation without one borrows that of the skill which uses up its item.</summary>
    public static string SkillIconFN(uint dwID)
    {
        var skill = CGameBase.s_pTbl_Skill.Find(dwID);
        var own = CGameBase.SkillIconFN25(skill, dwID);
        if (skill is not { dw1stTableType: TransformationTable, iSelfAnimID2: not 0 } || FileIO.Exists(own))
            return own;
        foreach (var (id, other) in CGameBase.s_pTbl_Skill)
        {
            if (other.dw1stTableType == TransformationTable || other.dwExhaustItem != skill.iSelfAnimID2)
                continue;
            if (CGameBase.SkillIconFN25(other, id) is var borrowed && FileIO.Exists(borrowed))
                return borrowed;
        }
        return own;
    }

    /// <summary>Shows an effect for some seconds; one that shows already keeps the longer time.</summary>
    public void AddMagic(__TABLE_UPC_SKILL pSkill, float fDuration)
    {
        if (MagicOf(pSkill.dwID) is { } known)
        {
            known.fDuration = Math.Max(known.fDuration, fDuration);
            known.pIcon.SetVisible(true);
            return;
        }
        if (MakeIcon(pSkill) is not { } icon)
            return;
        var magic = new __DurationMagicImg(pSkill.dwID, icon, fDuration);
        magic.AddClock(icon.m_pParent!.GetChildByID("base_time"));
        m_pMagic.Add(magic);
        OfflineRepositionMagicIcons();
    }

    /// <summary>Takes away the skill's icon, or else the last one that looks the same.</summary>
    public void DelMagic(__TABLE_UPC_SKILL pSkill)
    {
        if (DelMagicId25(pSkill.dwID))
            return;
        var file = SkillIconFN(pSkill.dwID);
        RemoveMagic(m_pMagic.FindLast(magic => magic.pIcon.m_szTexFN.Equals(file, StringComparison.OrdinalIgnoreCase)));
    }

    public bool DelMagicId25(uint dwSkillID) => RemoveMagic(MagicOf(dwSkillID));

    public void ClearMagic()
    {
        foreach (var magic in m_pMagic)
            magic.pIcon.Dispose();
        m_pMagic.Clear();
        OfflineRepositionMagicIcons();
    }

    /// <summary>Names the zone and the effects in the present language.</summary>
    public override void RenewTableTexts()
    {
        ZoneTitle25(CGameBase.s_pPlayer!.m_InfoExt.iZoneCur);
        foreach (var magic in m_pMagic)
            magic.pIcon.m_szToolTip = CGameBase.s_pTbl_Skill.Find(magic.dwSkillID)?.szName ?? "";
    }

    public bool ShowsMagic(uint skill) => MagicOf(skill) != null;

    /// <summary>How long a skill's icon will still show; 0 for none.</summary>
    public float SecondsLeftOf(uint skill) => MagicOf(skill)?.fDuration ?? 0;

    public void ExtendMagic25(uint dwSkillID, float fSeconds) => MagicOf(dwSkillID)?.fDuration += fSeconds;

    /// <summary>In English: "mobile: number of buffs".</summary>
    public int MobilBufSayisi25() => m_pMagic.Count;

    /// <summary>In English: "mobile: buff's icon".</summary>
    public CQ7UIDBCLButton? MobilBufSimge25(int i) => (uint)i < m_pMagic.Count ? m_pMagic[i].pIcon : null;

    /// <summary>In English: "mobile: what remains of a buff", in seconds.</summary>
    public float MobilBufKalan25(int i) => (uint)i < m_pMagic.Count ? m_pMagic[i].fDuration : 0;

    /// <summary>The skill of an icon, and its seconds left. In English: "mobile: buff's skill".</summary>
    public __TABLE_UPC_SKILL? MobilBufBeceri25(CQ7UIDBCLButton? ic, out float kalan)
    {
        var magic = MagicOf(ic);
        kalan = magic?.fDuration ?? 0;
        return magic == null ? null : CGameBase.s_pTbl_Skill.Find(magic.dwSkillID);
    }

    // Ridod asks again and again, and the card of small screens in every frame: so both without a closure.
    private __DurationMagicImg? MagicOf(uint skill)
    {
        foreach (var magic in m_pMagic)
        {
            if (magic.dwSkillID == skill)
                return magic;
        }
        return null;
    }

    private __DurationMagicImg? MagicOf(CQ7UIBase? icon)
    {
        foreach (var magic in m_pMagic)
        {
            if (magic.pIcon == icon)
                return magic;
        }
        return null;
    }

    private CQ7UIDBCLButton? MakeIcon(__TABLE_UPC_SKILL skill)
    {
        var icon = new CQ7UIDBCLButton();
        // On small screens the touch layer lines them up, and tells their time.
        icon.Init(COfflineUI.Mobil25 ? this : MagicRow());
        icon.SetTex(SkillIconFN(skill.dwID));
        icon.m_szToolTip = skill.szName;
        if (UiNative25.Active)
        {
            icon.SetSize(IconSide, IconSide);
        }
        else if (icon.m_pTexRef is { } texture)
        {
            icon.SetSize(texture.Width, texture.Height);
        }
        else
        {
            icon.Dispose();
            return null;
        }
        return icon;
    }

    private bool RemoveMagic(__DurationMagicImg? magic)
    {
        if (magic == null)
            return false;
        var place = m_pMagic.IndexOf(magic);
        magic.pIcon.Dispose();
        m_pMagic.RemoveAt(place);
        OfflineRepositionMagicIcons();
        for (; place < m_pMagic.Count; place++)
            m_pMagic[place].pIcon.TakeNewMeaning(); // a double click that was for the one before would end this one too
        return true;
    }

    private void TickMagicIcon()
    {
        for (var i = m_pMagic.Count - 1; i >= 0; i--)
        {
            var magic = m_pMagic[i];
            magic.fDuration -= s_fSecPerFrm;
            if (magic.fDuration > 0)
                magic.ShowTimeLeft();
            else
                RemoveMagic(magic);
        }
    }

    // Asks the server to end the effect of an icon; what harms cannot be ended.
    private bool CancelMagic(CQ7UIBase icon)
    {
        if (MagicOf(icon) is not { } magic || CGameBase.s_pTbl_Skill.Find(magic.dwSkillID) is not { } skill)
            return false;
        if (CGameBase.s_pPlayer?.IDNumber() is not { } me)
            return false;
        if (CMagicSkillMng.OfflineIsPetSummon(skill.dwID))
        {
            CMagicSkillMng.OfflineSendPetCancel(skill.dwID);
            return true;
        }
        var isTransformation = skill.dw1stTableType == TransformationTable;
        if (!isTransformation && CGameProcedure.s_pProcMain?.m_pMagicSkillMng.IsPositiveMagic(skill.dwID) != true)
            return false;
        // The server says nothing when a lasting heal ends.
        if (!isTransformation && (skill.dw1stTableType == HealthTable || skill.dw2ndTableType == HealthTable))
            magic.fDuration = 0;
        new MagicRecord(skill.dwID, me, me).Send(isTransformation ? Packets.MAGIC_CANCEL_TRANSFORMATION : Packets.MAGIC_CANCEL);
        return true;
    }
}
