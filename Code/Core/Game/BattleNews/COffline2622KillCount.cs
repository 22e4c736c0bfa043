/*
 * Turns a kill count into a title, an icon, a bar and digits. Show gets the single window, hides
 * the assist window and calls Fill, which sets the images, plays the voice and starts the timer of
 * the base class.
 */
namespace Velquor.Core;

/// <summary>The player's streak of kills, with its title and signs of rank.</summary>
public sealed class COffline2622KillCount : COffline2622CounterWindow
{
    private const int Silent = -1, HighestIcon = 12, HighestBar = 6;

    private static readonly string[] FirstTitles =
    [
        "img_first_kill", "img_double_kill", "img_multi_kill", "img_diamond_kill", "img_emerald_kill",
        "img_dominating", "img_ruby_kill", "img_olvine_kill", "img_sapphire_kill", "img_legend_kill",
    ];

    public static COffline2622KillCount? s_pInstance;

    public static void Show(string name, byte nation, int count)
    {
        // A count below 1 must stop here, because Fill uses count - 1 as an index into
        // FirstTitles.
        if (count <= 0 || (s_pInstance = Made(s_pInstance, @"ui\re_killcount.uif", 0)) is not { } window)
            return;
        COffline2622AssistCount.s_pInstance?.SetVisible(false);
        window.Fill(name, nation, count);
    }

    private void Fill(string name, byte nation, int count)
    {
        // Count 3 gives title, step and icon 2. The last arm takes 11 to 19, 21 to 49 and 51 to
        // 99, which share the voice of step 9.
        var (title, step, icon) = count switch
        {
            <= 10 => (FirstTitles[count - 1], count - 1, count - 1),
            20 => nation == GameDef.NATION_DORVASK ? ("img_dorvask_hero", 11, 11) : ("img_vantiel_hero", 10, 10),
            50 => ("img_Legendary_hero", Silent, HighestIcon),
            >= 100 => ("img_unstoppable", Silent, HighestIcon),
            _ => ("img_legendary", 9, HighestIcon),
        };
        ShowOnly("Base_Msg", title);
        ShowOnly("Base_Icon", $"img_{icon}");
        // Two icons share a bar: icons 4 and 5 give bar 2, and icon 12 gives bar 6.
        ShowOnly("Base_kill", $"img_{Math.Min(HighestBar, icon / 2)}");
        if (step != Silent)
            COffline2622Narration.PlayKill(step);
        ShowNumber(count, "Base_num");
        Text("str_Id", name);
        ShowFor(ShownSeconds);
    }

    private void ShowOnly(string group, string id)
    {
        HideChildren(Child(group));
        ShowChild(Child(group), id);
    }

    [Reset(Lifetime.Character)]
    private static void ResetKillCount() => WindowSetUp.Drop(ref s_pInstance);
}
