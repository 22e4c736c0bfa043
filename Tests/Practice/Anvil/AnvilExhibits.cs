/*
 * Builds the anvil's menu and its five work windows from .uif layouts, each under an Exhibit
 * attribute that carries the layout's name. The Optional lists are put together from shared name
 * patterns and from names that belong to a single layout. The work windows go through Open, which
 * also shows them, while the menu is only loaded.
 */
namespace Velquor.Tests.Practice;

// Each layout has one of the three animations, and only the slots that its rules can fill.
internal static class AnvilExhibits
{
    /// <summary>
    /// Frames covers names such as img_s_load_4 and img_f_load_15.
    /// </summary>
    private const string Frames = "img_?_load_*", Covers = "img_cover_0?", Effect = "group_fx";
    private const string Tooltip = "img_back2", Bars = "img_bar_*", Lines = "string_*";

    [Exhibit("re_upgradeselect")]
    public static CQ7UIBase Menu(WholeClient client) => new CUIUpgradeSelect().From(@"UI\re_upgradeselect.uif");

    [Exhibit("re_itemupgrade", Optional = [Tooltip, Bars, Lines, Effect, "a_m_?"])]
    public static CQ7UIBase Gear(WholeClient client) => Open(new CUIItemUpgrade(), "re_itemupgrade");

    [Exhibit("re_ringupgrade", Optional = [Tooltip, Bars, Lines, Frames, Covers, Effect])]
    public static CQ7UIBase Accessories(WholeClient client) => Open(new CUIRingUpgrade(), "re_ringupgrade");

    [Exhibit("re_itemcombine", Optional = [Tooltip, Bars, Lines, Frames, Covers, Effect, "m_count_9", "m_count_10"])]
    public static CQ7UIBase Combining(WholeClient client) => Open(new CUICombine25(), "re_itemcombine");

    [Exhibit("re_itemdivide", Optional = [Tooltip, Bars, Lines, Frames, Covers, Effect, "btn_ok"])]
    public static CQ7UIBase Dividing(WholeClient client) => Open(new CUIItemDivide25(), "re_itemdivide");

    [Exhibit("re_itemseal", Optional = [Tooltip, Bars, Lines, Frames, Covers, "group_img_load_24", "area_item?"])]
    public static CQ7UIBase Sealing(WholeClient client) => Open(new CUIItemSeal25(), "re_itemseal");

    /// <summary>
    /// The five windows must derive from CUIItemUpgrade. The layout comes without folder and
    /// extension.
    /// </summary>
    private static CUIItemUpgrade Open(CUIItemUpgrade window, string layout) => window.From($@"UI\{layout}.uif").Shown();
}
