/*
 * Builds the pet's window from a frame and three page layouts, and shows one page at a time. Get
 * makes it once and prepares the item cells and the skill list; Open2622 and Toggle2622 use it
 * from there. ShowPage sets m_iPage and calls Refresh, which fills the chosen page from
 * COffline2622Pet.State, and OnState repeats this while the window is open. OnRender also refills
 * the item page when the bag has changed, and draws the pet's portrait.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The pet's window, with a page each for its state, for what it carries and for its skills.</summary>
public sealed partial class COffline2622PetWindow : COffline2622Window, IPlacingWindow
{
    private const int MoveBar = 56;
    /// <summary>
    /// These numbers must match the order of the pages in ShowPage, which compares them with the
    /// index.
    /// </summary>
    private const int StatePage = 0, ItemPage = 1, SkillPage = 2;

    public static COffline2622PetWindow? s_pInstance;

    // Null when the page has no layout
    public CQ7UIBase? m_pPageState, m_pPageItem, m_pPageSkill;

    public int m_iPage;

    private readonly PetPortrait _portrait = new();

    /// <summary>The window, made when it is first needed; null without a layout.</summary>
    public static COffline2622PetWindow? Get()
    {
        // An instance without a parent counts as gone, and a new one is made.
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        if (Made<COffline2622PetWindow>(null, @"ui\re_pet_various_frame.uif", MoveBar) is not { } window)
            return null;
        window.m_pPageState = window.LoadPage(@"ui\re_pet_page_state.uif");
        window.m_pPageItem = window.LoadPage(@"ui\re_pet_page_inventory.uif");
        window.m_pPageSkill = window.LoadPage(@"ui\re_pet_page_skill.uif");
        CQ7UIBase?[] parts = [window, window.m_pPageState, window.m_pPageItem, window.m_pPageSkill];
        // The frame reaches down to the lowest part, and a missing page counts as 0: bottoms of
        // 400, 620, none and 580 give 620.
        window.SetRegion(window.m_rcRegion with { bottom = parts.Max(part => part?.m_rcRegion.bottom ?? 0) });
        // Centred only now, because the height has just changed.
        window.Center();
        window.Movable();
        // Needs m_pPageItem, so it follows the loading of the pages.
        window.FindItemCells();
        // ListSkills appends to m_Skills, so a second call on the same window would list each
        // skill twice.
        window.ListSkills();
        return s_pInstance = window;
    }

    public static void Open2622()
    {
        // A window that is already open keeps its page.
        if (Get() is { m_bVisible: false } window)
        {
            window.ShowPage(StatePage);
            window.Open();
        }
    }

    public static void Toggle2622()
    {
        if (s_pInstance is { m_pParent: not null, m_bVisible: true } window)
            window.Close();
        else
            Open2622();
    }

    /// <summary>Shows the pet's new state, if the window is open.</summary>
    public static void OnState()
    {
        if (s_pInstance is { m_pParent: not null, m_bVisible: true } window)
            window.Refresh();
    }

    /// <summary>The pet's creature, while it lives and has a model.</summary>
    public static CPlayerNPC? PetInWorld() =>
        COffline2622Pet.State.Nid >= 0 && CGameBase.s_pOPMgr?.NPCGetByID(COffline2622Pet.State.Nid, true) is { } pet ? pet : null;

    public static void SetProgress(CQ7UIBase? root, string id, int current, int maximum)
    {
        if (COfflineUI.Find<CQ7UIProgress>(root, id) is not { } bar)
            return;
        // A maximum below 1 becomes 1, which keeps the range and the clamp valid: 50 of 0 is shown
        // as 1 of 1.
        maximum = Math.Max(1, maximum);
        bar.SetRange(0, maximum);
        bar.SetCurValue(Math.Clamp(current, 0, maximum));
    }

    public void ShowPage(int page)
    {
        m_iPage = page;
        // Each page has two buttons of which one shows: the "_active" one for the current page,
        // the plain one for the others.
        foreach (var (index, (control, name)) in new[] { (m_pPageState, "state"), (m_pPageItem, "item"), (m_pPageSkill, "skill") }.Index())
        {
            control?.SetVisible(index == page);
            Show($"btn_{name}", index != page);
            Show($"btn_{name}_active", index == page);
        }
        ForgetFood();
        Refresh();
    }

    public void Refresh()
    {
        if (m_iPage == StatePage)
            ShowState();
        else if (m_iPage == ItemPage)
            FillItems();
        else
            FillSkills();
    }

    public override void Close()
    {
        _portrait.Release();
        // The icons are made again by ShowPage at the next opening.
        DropItems();
        DropSkillIcons();
        base.Close();
    }

    public override void Dispose()
    {
        _portrait.Release();
        base.Dispose();
    }

    /// <summary>
    /// The wheel works like the two arrow buttons if the base class has no use for it.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_left", "btn_right");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_state":
                ShowPage(StatePage);
                break;
            case "btn_item":
                ShowPage(ItemPage);
                break;
            case "btn_skill":
                ShowPage(SkillPage);
                break;
            case "btn_left" or "btn_right":
                // May step outside the range here; FillSkills clamps it to the pages that exist.
                m_iSkillPage += id == "btn_left" ? -1 : 1;
                FillSkills();
                break;
            // Without a visible question this case does not match, and the button goes to the base
            // class.
            case "btn_ok" when m_pFeedMsg is { m_bVisible: true }:
                Feed();
                break;
            case "btn_cancle":
                ForgetFood();
                break;
            default:
                return base.OnButton(id, sender);
        }
        return true;
    }

    public override bool OnIconDown(CQ7UIBase icon) => m_iPage switch
    {
        ItemPage => PressItem(icon),
        SkillPage => PressSkill(icon),
        _ => false,
    };

    /// <summary>A right click hands an item over as a left one does.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == Q7UIDef.UIMSG_ICON_RUP && m_iPage == ItemPage ? PressItem(sender) : base.ReceiveMessage(sender, message);

    public override void OnRender()
    {
        // The bag can change without a new state of the pet, so OnState alone would miss it.
        if (m_bVisible && m_iPage == ItemPage && BagSignature() != m_iBagSig)
            FillItems();
        base.OnRender();
        // The skill page has no portrait, hence null.
        var page = m_iPage switch { StatePage => m_pPageState, ItemPage => m_pPageItem, _ => null };
        // Drawn after the base class, so that the pet lies over the page and not under it.
        if (m_bVisible && page != null && COfflineUI.Find(page, "area_pet") is { } area && PetInWorld() is { } pet)
            _portrait.Render(pet, area.m_rcRegion);
    }

    private CQ7UIBase? LoadPage(string layout)
    {
        var page = new CQ7UIBase();
        page.Init(this);
        if (!page.LoadFromFile(layout))
        {
            page.Release();
            return null;
        }
        // The layout is shifted by the frame's corner, so that the page lies within the window.
        page.MoveOffset(m_rcRegion.left, m_rcRegion.top);
        FixShortStrings(page);
        // Pages start hidden; ShowPage reveals the chosen one.
        return page.Hidden();
    }

    private void ShowState()
    {
        var (page, pet) = (m_pPageState, COffline2622Pet.State);
        Text(page, "str10", pet.Name);
        Text(page, "str0", Plain(pet.Level));
        Text(page, "str2", Plain(pet.Attack));
        Text(page, "str3", Plain(pet.Defence));
        Text(page, "str11", COffline2622Pet.Pair(pet.Hp, pet.MaxHp));
        Text(page, "str12", COffline2622Pet.Pair(pet.Mp, pet.MaxMp));
        // Satisfaction is counted in hundredths of a percent: 7550 shows as 75.50%.
        Text(page, "str13", Percent(pet.Satisfaction / 100.0));
        // Without a maximum the share is 0, which avoids a division by zero. Multiplying by 100.0
        // makes it a floating-point sum: 1 of 8 gives 12.50%.
        Text(page, "str1", Percent(pet.ExpMax < 1 ? 0 : pet.Exp * 100.0 / pet.ExpMax));
        // The values begin at str4, so six of them end at str9, just before str10, which holds the
        // name.
        for (var i = 0; i < pet.Res6.Length; i++)
            Text(page, $"str{4 + i}", Plain(pet.Res6[i]));
        SetProgress(page, "prog_hp", pet.Hp, pet.MaxHp);
        SetProgress(page, "prog_mp", pet.Mp, pet.MaxMp);
        SetProgress(page, "prog_stomach", pet.Satisfaction, COffline2622Pet.FullStomach);
        SetProgress(page, "prog_exp", pet.Exp, pet.ExpMax);
    }

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Percent(double share) => share.ToString("0.00", CultureInfo.InvariantCulture) + "%";

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pInstance?.Release();
        s_pInstance = null;
        // The recast times are static and would otherwise pass to the next character.
        s_Recast.Clear();
    }
}
