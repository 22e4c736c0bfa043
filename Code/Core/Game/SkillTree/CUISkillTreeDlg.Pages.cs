using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Which skill stands where, and which page shows.
public sealed partial class CUISkillTreeDlg
{
    /// <summary>The slots of a page on the mobile set. In English: "mobile rows".</summary>
    public const int MOBIL_SATIR25 = 6;

    private const int Kinds = 5, Pages = 7, Slots = 8;
    private const int CommonKind = 0, MasterKind = 4;
    private const int SkillsOfAClass = 1000, LastClassWithOwnRange = 212, LastClassSkill = 449999;
    private const string UnlearnedIcon = @"UI\skillicon_enigma.dxt";

    private readonly CQ7UIString?[] _names = new CQ7UIString?[Slots];

    /// <summary>By kind, page and slot.</summary>
    public readonly __IconItemSkill?[,,] m_pMySkillTree = new __IconItemSkill?[Kinds, Pages, Slots];

    public int m_iCurKindOf, m_iCurSkillPage;

    private static bool IsMobileSet => UiSets.Current == UiSet.Mobil;

    /// <summary>Builds all pages anew from the skill table, and shows the first.</summary>
    public override void InitIconUpdate()
    {
        EndDrag(); // The icon that holds the mouse is about to go
        foreach (var record in m_pMySkillTree)
            FreeSkillIcon(record);
        Array.Clear(m_pMySkillTree);
        foreach (var skill in SkillsOf(OwnClass))
        {
            if (KindOf(skill) is { } kind)
                AddSkillToPage(skill, kind, IsSkillUsable(skill));
        }
        UpdateDisableCheck();
        MainBar?.UpdateDisableCheck();
        PageButtonInitialize();
    }

    public void PageButtonInitialize()
    {
        SetPageInIconRegion(CommonKind, 0);
        SetPageInCharRegion();
        ShowPoints();
        ButtonVisibleStateSet();
    }

    /// <summary>Whether the character has learned a skill.</summary>
    public bool IsSkillUsable(__TABLE_UPC_SKILL? skill)
    {
        if (skill == null || KindOf(skill) is not { } kind)
            return false;
        if (kind == CommonKind)
            return CMagicSkillMng.KomutanBecerisi84(skill) || OwnLevel >= skill.iNeedLevel;
        return m_iSkillInfo[TreeOf(kind)] >= skill.iNeedLevel && !OfflineSkillQuestLocked(skill);
    }

    /// <summary>The slot that has the skill already, or else the first empty one; null when the kind is full.</summary>
    public (int Page, int Slot)? FindSlotForSkill(__TABLE_UPC_SKILL skill, int kind)
    {
        (int, int)? empty = null;
        var usable = IsMobileSet ? MOBIL_SATIR25 : Slots;
        for (var page = 0; page < Pages; page++)
        {
            for (var slot = 0; slot < Slots; slot++)
            {
                var record = m_pMySkillTree[kind, page, slot];
                if (record?.pSkill?.dwID == skill.dwID)
                    return (page, slot);
                if (record == null && slot < usable)
                    empty ??= (page, slot);
            }
        }
        return empty;
    }

    public void AddSkillToPage(__TABLE_UPC_SKILL skill, int kind, bool learned)
    {
        if (FindSlotForSkill(skill, kind) is not var (page, slot))
            return;
        FreeSkillIcon(m_pMySkillTree[kind, page, slot]);
        var record = m_pMySkillTree[kind, page, slot] = NewRecord(skill, learned ? CGameBase.SkillIconFN25(skill, 0) : UnlearnedIcon);
        if (AreaOf(slot) is { } area)
            PutIcon(record, area.m_rcRegion);
    }

    public void FreeSkillIcon(__IconItemSkill? record)
    {
        if (record?.pUIIcon is not { } icon)
            return;
        icon.Dispose();
        record.pUIIcon = null;
    }

    /// <summary>Greys the skills that cannot be cast now.</summary>
    public void UpdateDisableCheck()
    {
        foreach (var record in m_pMySkillTree)
        {
            if (record?.pUIIcon is { } icon)
                icon.SetStyle(StyleOf(record.pSkill) | (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT));
        }
    }

    /// <summary>Whether the window shows a skill, but the character has not learned it yet.</summary>
    public bool IsUnlearned(__TABLE_UPC_SKILL? skill)
    {
        foreach (var record in m_pMySkillTree)
        {
            if (record != null && record.pSkill == skill)
                return record.szIconFN == UnlearnedIcon;
        }
        return false;
    }

    public bool HasIDSkill(int id)
    {
        foreach (var record in m_pMySkillTree)
        {
            if (record?.pSkill?.dwID == (uint)id)
                return true;
        }
        return false;
    }

    /// <summary>What the present class has for a skill of an earlier one: the learned skill of the same name, or else of the same last digits; 0 for none.</summary>
    public uint SuccessorOf(uint id)
    {
        var name = CGameBase.s_pTbl_Skill.Find(id) == null ? "" : ContentText.SkillName(id);
        foreach (var record in m_pMySkillTree)
        {
            if (name.Length > 0 && record is { pSkill: { } skill, szIconFN: not UnlearnedIcon } && ContentText.SkillName(skill.dwID) == name)
                return skill.dwID;
        }
        var renumbered = CGameBase.s_pPlayer!.m_InfoBase.eClass * 1000u + id % 1000;
        return HasIDSkill((int)renumbered) ? renumbered : 0;
    }

    public override void RenewTableTexts() => SetPageInIconRegion(m_iCurKindOf, m_iCurSkillPage);

    public void SetPageInIconRegion(int kind, int page)
    {
        if (kind is < 0 or >= Kinds || page is < 0 or >= Pages)
            return;
        (m_iCurKindOf, m_iCurSkillPage) = (kind, page);
        var (all, shown) = (0, kind * Pages + page);
        foreach (var record in m_pMySkillTree)
        {
            var isOnPage = all++ / Slots == shown;
            record?.pUIIcon?.SetVisible(isOnPage);
        }
        for (var slot = 0; slot < Slots; slot++)
        {
            var skill = RecordAt(slot)?.pSkill;
            _names[slot]?.SetString(skill?.szName);
            _names[slot]?.SetVisible(skill != null);
        }
        _explained = null;
        ButtonVisibleStateSet();
        Label("string_page")?.SetStringAsInt(page + 1);
        (m_fMobilSonraki25, _rowsWritten) = (0, 0);
    }

    public void PageLeft() => TurnTo(m_iCurKindOf, m_iCurSkillPage - 1);

    public void PageRight()
    {
        var next = m_iCurSkillPage + 1;
        if (next < Pages && (!IsMobileSet || Enumerable.Range(0, Slots).Any(slot => m_pMySkillTree[m_iCurKindOf, next, slot] != null)))
            TurnTo(m_iCurKindOf, next);
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon? icon)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (RecordAt(slot) is { } record && record.pUIIcon == icon)
                return record;
        }
        return null;
    }

    /// <summary>The slot of a record on the shown page, -1 when it is not there.</summary>
    public int GetSkilliOrder(__IconItemSkill? record)
    {
        for (var slot = 0; slot < Slots && record != null; slot++)
        {
            if (RecordAt(slot) == record)
                return slot;
        }
        return NoSlot;
    }

    /// <summary>Sets whether the pictures of a class group show: its head, and those of its three trees.</summary>
    public void AllClearImageByName(string header, bool visible, string category = "")
    {
        GetChildImageByName($"img_{header}")?.SetVisible(visible);
        for (var tree = 0; tree < ClassTrees; tree++)
            GetChildImageByName($"img_{(category.Length > 0 ? category : header)}_{tree}")?.SetVisible(visible);
    }

    public CQ7UIImage? GetChildImageByName(string id) => GetChildByID<CQ7UIImage>(id);

    public CQ7UIButton? GetChildButtonByName(string id) => GetChildByID<CQ7UIButton>(id);

    // The player turns the page. Icons that are about to be built anew leave it so.
    private void TurnTo(int kind, int page)
    {
        SetPageInIconRegion(kind, page);
        (m_iOfflineKindBackup, m_iOfflinePageBackup) = (m_iCurKindOf, m_iCurSkillPage);
    }

    private static IEnumerable<__TABLE_UPC_SKILL> SkillsOf(int job)
    {
        var table = CGameBase.s_pTbl_Skill;
        if (!table.IDToIndex((uint)(job * SkillsOfAClass + 1), out var position))
            yield break;
        for (; position < table.GetSize() && table.GetIndexedData(position) is { dwID: <= LastClassSkill } skill; position++)
        {
            if (job <= LastClassWithOwnRange && skill.dwID / SkillsOfAClass != job)
                yield break;
            yield return skill;
        }
    }

    // The last digit of a skill's need is its tree. Null for a skill that the window does not show.
    private static int? KindOf(__TABLE_UPC_SKILL skill)
    {
        if (CMagicSkillMng.KomutanBecerisi84(skill))
            return CMagicSkillMng.Komutan84() ? CommonKind : null;
        return (skill.iNeedSkill % 10) switch
        {
            0 => CommonKind,
            >= FirstClassTree and <= MasterTree and var tree => tree - FirstClassTree + 1,
            _ => null,
        };
    }

    private static int TreeOf(int kind) => FirstClassTree + kind - 1;

    private static uint StyleOf(__TABLE_UPC_SKILL? skill) =>
        CGameProcedure.s_pProcMain?.m_pMagicSkillMng.CheckValidSkillMagic(skill) == false
            ? UISTYLE_ICON_SKILL | UISTYLE_DISABLE_SKILL
            : UISTYLE_ICON_SKILL;

    private static void PutIcon(__IconItemSkill record, _RECT region)
    {
        record.pUIIcon!.SetRegion(region);
        record.pUIIcon.m_rcMovable = region;
    }

    private __IconItemSkill NewRecord(__TABLE_UPC_SKILL? skill, string iconFile)
    {
        var record = new __IconItemSkill { m_pUnionPtr0 = skill };
        record.CreateIcon(iconFile, this, UISTYLE_ICON_SKILL, extent: 1);
        return record;
    }

    private __IconItemSkill? RecordAt(int slot) => m_pMySkillTree[m_iCurKindOf, m_iCurSkillPage, slot];

    private CQ7UIArea? AreaOf(int slot) => GetChildAreaByiOrder(UI_AREA_TYPE_SKILL_TREE, slot);

    private void BindNames()
    {
        for (var slot = 0; slot < Slots; slot++)
            Q7_VERIFY_UI_COMPONENT(out _names[slot], Label($"string_list_{slot}"));
    }
}
