/*
 * Lets a dead character rise on the spot by casting a resurrection skill whose item is in the bag.
 * Set-up makes the resurrection window, or a plain list dialog when that window cannot be made,
 * and the tick drives whichever of them exists. Both take their skills from the same search of the
 * bag and end in OfflineUseResurrectionSkill, which sends the cast and then tells Deaths to await
 * the revival. For the list, m_bResurrectOffered and m_ResurrectSkills carry the state of one
 * death from tick to tick.
 */
namespace Velquor.Core;

// Rising where one fell, by an item that is carried.
public partial class CGameProcMain
{
    /// <summary>What priests use up for others; it is never offered to the dead.</summary>
    public const uint LIFE_STONE_ITEM = CUIDead.LIFE_STONE_INDEX;

    public COffline2622Resurrection? m_pOffline2622Resurrection;

    /// <summary>A plain list of the items, for content without the layout of the window above.</summary>
    public CUIOfflineDlgB? m_pUIResurrection;

    public CQ7UIList? m_pList_ResurrectItems;

    /// <summary>The skills in that list.</summary>
    public List<__TABLE_UPC_SKILL> m_ResurrectSkills = [];

    /// <summary>The list has been shown during this death.</summary>
    public bool m_bResurrectOffered;

    public void OfflineInitResurrectionUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pOffline2622Resurrection = COffline2622Resurrection.Create(this, width, height);
        if (m_pOffline2622Resurrection == null)
            InitResurrectionList(row, width, height);
    }

    [EachFrame(110)]
    public void OfflineTickResurrection()
    {
        Deaths.Tick();
        if (m_pOffline2622Resurrection != null)
        {
            m_pOffline2622Resurrection.Tick25xx();
        }
        else if (m_pUIResurrection is { } dialog && s_pPlayer is { } me)
        {
            if (!me.IsDead())
                WithdrawResurrectionList(dialog);
            else if (!m_bResurrectOffered && me.m_fTimeAfterDeath > 0)
                OfferResurrectionList(dialog);
        }
    }

    /// <summary>The skills of resurrection whose items are carried, by their ids.</summary>
    public List<__TABLE_UPC_SKILL> OfflineResurrectionSkillsInBag()
    {
        var usable = new List<__TABLE_UPC_SKILL>();
        foreach (var (_, skill) in s_pTbl_Skill.m_Datas)
        {
            // The skill table is walked and not the bag, so a skill comes up once however many of
            // its items are carried, and two skills that use up the same item both come up.
            if (skill is { dw1stTableType: SkillKind.Resurrection, dwExhaustItem: not (0 or LIFE_STONE_ITEM) } && CarriedFor(skill) > 0)
                usable.Add(skill);
        }
        return usable;
    }

    /// <summary>The item that a skill uses up, and how many are carried.</summary>
    public string ResurrectionItemText(__TABLE_UPC_SKILL skill) =>
        FormattableString.Invariant($"{s_pTbl_Items_Basic.Find(BaseItemOf(skill))?.szName ?? skill.szName} ({CarriedFor(skill)})");

    public void OfflineUseResurrectionItem()
    {
        // A selection of -1, or no list control at all, counts as row 0; when there are no skills
        // the lookup gives null and nothing is sent.
        if (m_ResurrectSkills.ElementAtOrDefault(Math.Max(0, m_pList_ResurrectItems?.m_iCurSel ?? 0)) is { } skill)
            OfflineUseResurrectionSkill(skill);
    }

    public void OfflineUseResurrectionSkill(__TABLE_UPC_SKILL skill)
    {
        // The cast keeps the low 16 bits with their sign, so an id of 40000 goes out as -25536.
        int me = (short)s_pPlayer!.IDNumber();
        Send(new MagicRecord(skill.dwID, me, me, X: 1, Y: 1).Write(Packets.MAGIC_EFFECTING));
        Deaths.AwaitRevival();
    }

    internal void InitResurrectionList(__TABLE_UI_RESRC row, int width, int height)
    {
        var dialog = new CUIOfflineDlgB { OnOk = OfflineUseResurrectionItem };
        m_pUIResurrection = OfflineLoadWindowB(dialog, row.szResurrect, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        m_pList_ResurrectItems = COfflineUI.Find<CQ7UIList>(m_pUIResurrection, "List_item");
    }

    private static uint BaseItemOf(__TABLE_UPC_SKILL skill) => BaseNumber(skill.dwExhaustItem);

    private int CarriedFor(__TABLE_UPC_SKILL skill) => m_pUIInventory.GetIndexItemCount(BaseItemOf(skill));

    private void OfferResurrectionList(CUIOfflineDlgB dialog)
    {
        m_ResurrectSkills = OfflineResurrectionSkillsInBag();
        // Leaving before the flag is set means that the bag is searched again on the next tick, so
        // an item that arrives later in the same death still brings up the list.
        if (m_ResurrectSkills.Count == 0)
            return;
        m_bResurrectOffered = true;
        m_pList_ResurrectItems?.ResetContent();
        // Rows must go in by the order of m_ResurrectSkills, because the selected row number is
        // used as an index into it.
        foreach (var skill in m_ResurrectSkills)
            m_pList_ResurrectItems?.AddString(ResurrectionItemText(skill));
        m_pList_ResurrectItems?.SetCurSel(0);
        dialog.Open();
    }

    private void WithdrawResurrectionList(CUIOfflineDlgB dialog)
    {
        // Tested before the flag is cleared, so the prompt is closed once after a death with an
        // offer and not on each tick of a living character.
        if (m_bResurrectOffered)
            MessageBoxClose(Deaths.RevivalPrompt);
        m_bResurrectOffered = false;
        if (dialog.m_bVisible)
            dialog.SetVisible(false);
    }
}
