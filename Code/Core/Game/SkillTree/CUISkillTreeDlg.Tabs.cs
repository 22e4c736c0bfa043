using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The families of classes, and the tabs that each has.
public sealed partial class CUISkillTreeDlg
{
    /// <summary>Before the first change of class, after it, and a master.</summary>
    public const int TierBeginner = 0, TierPromoted = 1, TierMaster = 2;

    private const int FifthGroup = 4, ClassTrees = 3;
    private const string CommonTab = "btn_public", MasterTab = "btn_master", ReaperTab = "btn_reaper2", ReaperLabel = "img_reaper_2";

    /// <summary>What the ids of tabs and of tree names are made of, for warriors, rogues, mages and priests.</summary>
    public static readonly string[] s_TabGroups25 = ["blade", "ranger", "mage", "cleric"];
    public static readonly string[] s_LabelGroups25 = ["berserker", "hunter", "sorcerer", "shaman"];

    // Every tab of the layout with the kind that it opens. A layout has those of all groups in the same places.
    private readonly List<(CQ7UIButton Button, int Kind)> _tabs = [];

    public static int ClassGroup25(int code) => (code % 100) switch
    {
        1 or 5 or 6 => 0,
        2 or 7 or 8 => 1,
        3 or 9 or 10 => 2,
        4 or 11 or 12 => 3,
        _ => FifthGroup,
    };

    public static int ClassTier25(int code) => (code % 100) switch
    {
        1 or 2 or 3 or 4 or 13 => TierBeginner,
        6 or 8 or 10 or 12 or 15 => TierMaster,
        _ => TierPromoted,
    };

    /// <summary>The fifth group shares its first two trees with the warriors.</summary>
    public static string TabButtonID25(int group, int tree) =>
        (group, tree) is (FifthGroup, 2) ? ReaperTab : $"btn_{s_TabGroups25[group % FifthGroup]}{tree}";

    public static string LabelID25(int group, int tree) =>
        (group, tree) is (FifthGroup, 2) ? ReaperLabel : $"img_{s_LabelGroups25[group % FifthGroup]}_{tree}";

    public void ButtonVisibleStateSet() => ButtonVisibleStateSet25();

    /// <summary>Shows the tabs of the player's class, with that of the shown kind pressed.</summary>
    public void ButtonVisibleStateSet25()
    {
        var (group, tier) = (ClassGroup25(OwnClass), ClassTier25(OwnClass));
        foreach (var (button, kind) in _tabs)
        {
            var isOwn = kind switch
            {
                CommonKind => true,
                MasterKind => tier == TierMaster,
                _ => tier != TierBeginner && button.HasId(TabButtonID25(group, kind - 1)),
            };
            if (isOwn)
                Show25(button, kind);
            else
                Hide25(button);
        }
    }

    public void Hide25(CQ7UIButton? button)
    {
        button?.SetVisible(false);
        button?.SetState(UI_STATE_BUTTON_NORMAL);
    }

    public void Show25(CQ7UIButton? button, int kind)
    {
        button?.SetVisible(true);
        button?.SetState(kind == m_iCurKindOf ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    /// <summary>Hides a tab; false without one.</summary>
    public bool ASSET_0(CQ7UIButton? button)
    {
        Hide25(button);
        return button != null;
    }

    /// <summary>Shows a tab, and presses it when its kind shows; false without one.</summary>
    public bool ASSET_N(CQ7UIButton? button, int kind)
    {
        button?.SetVisible(true);
        if (kind == m_iCurKindOf)
            button?.SetState(UI_STATE_BUTTON_DOWN);
        return button != null;
    }

    private static int? KindOfTab(string id) => id switch
    {
        CommonTab => CommonKind,
        MasterTab => MasterKind,
        ReaperTab => ClassTrees,
        ['b', 't', 'n', '_', .. var stem, >= '0' and <= '2' and var tree] when s_TabGroups25.Contains(stem) || s_LabelGroups25.Contains(stem) =>
            tree - '0' + 1,
        _ => null,
    };

    private static IEnumerable<string> OfAllTrees(Func<int, int, string> idOf) =>
        Enumerable.Range(0, FifthGroup + 1).SelectMany(group => Enumerable.Range(0, ClassTrees).Select(tree => idOf(group, tree))).Distinct();

    private void BindTabs()
    {
        _tabs.Clear();
        foreach (var id in OfAllTrees(TabButtonID25).Prepend(CommonTab).Append(MasterTab))
        {
            if (COfflineUI.Find<CQ7UIButton>(this, id) is { } button)
                _tabs.Add((button, KindOfTab(id)!.Value));
        }
    }
}
