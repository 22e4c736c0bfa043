/*
 * Looks up which skeleton, animations and hand models show a character of a given race and class,
 * and loads them into a model. Of yields bare names, or null when no pattern matches, as for race
 * 2 with class 201, so its result needs a null check. LoadInto then turns the names into paths
 * under ChrSelect.
 */
namespace Velquor.Core;

/// <summary>The skeleton, animations and arms with which a race and class is shown on a chair.</summary>
internal sealed record ChairFigure(string Skeleton, string Animations, string? RightHand, string? LeftHand = null)
{
    /// <summary>Null for a race or class that has none.</summary>
    public static ChairFigure? Of(int race, int job) => (race, job) switch
    {
        (1, _) => new("upc_ka_at_wa", "upc_ka_at_wa", "wea_ka_great_axe"),
        (2, 102 or 107 or 108) => new("upc_ka_tu_rog", "upc_ka_at_wa", "wea_ka_bow", "wea_ka_quiver"),
        (2, 104 or 111 or 112) => new("upc_ka_tu_pri", "upc_ka_at_wa", "wea_ka_mace"),
        (3, _) => new("upc_ka_wt_ma", "upc_ka_at_wa", "wea_ka_staff"),
        (4, _) => new("upc_el_rf_pri", "upc_el_rf_wa", "wea_ka_mace"),
        (6 or 14, _) => new("choice_upc_ostrel", "choice_upc_ostrel", null),
        (11, _) => new("upc_el_ba_wa", "upc_el_ba_wa", "wea_el_great_sword"),
        (12, 201 or 205 or 206) => new("upc_el_rm_wa", "upc_el_rm_wa", "wea_el_long_sword"),
        (12, 202 or 207 or 208) => new("upc_el_rm_rog", "upc_el_rm_rog", "upc_el_rm_rog_bow", "wea_el_quiver"),
        (12, 203 or 209 or 210) => new("upc_el_rm_ma", "upc_el_rm_rog", "upc_el_rm_wiz"),
        (12, 204 or 211 or 212) => new("upc_el_rm_pri", "upc_el_rm_rog", "wea_el_wand"),
        (13, 201 or 205 or 206) => new("upc_el_rf_wa", "upc_el_rf_wa", "wea_el_long_sword_left"),
        (13, 202 or 207 or 208) => new("upc_el_rf_rog", "upc_el_rf_wa", "wea_el_rf_rog_bow", "wea_el_quiver"),
        (13, 203 or 209 or 210) => new("upc_el_rf_wiz", "upc_el_rf_wa", "upc_el_rf_wiz"),
        (13, 204 or 211 or 212) => new("upc_el_rf_pri", "upc_el_rf_wa", "wea_el_wand"),
        _ => null,
    };

    public void LoadInto(CQ7Chr model)
    {
        model.JointSet($@"ChrSelect\{Skeleton}.q7joint");
        // The animations may bear another name than the skeleton: race 12 with class 203 pairs
        // upc_el_rm_ma with upc_el_rm_rog.
        model.AniCtrlSet($@"ChrSelect\{Animations}.q7anim");
        // A null name skips the call and does not clear the hand, so a plug set earlier is not
        // removed here. Races 6 and 14 skip both hands.
        if (RightHand != null)
            model.PlugSet(GameDef.PLUG_POS_RIGHTHAND, $@"ChrSelect\{RightHand}.q7cplug");
        if (LeftHand != null)
            model.PlugSet(GameDef.PLUG_POS_LEFTHAND, $@"ChrSelect\{LeftHand}.q7cplug");
    }
}
