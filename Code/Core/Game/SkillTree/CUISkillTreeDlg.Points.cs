/*
 * Spends skill points on trees and keeps the counts in m_iSkillInfo, the number labels and the
 * skill icons in step. PointPushUpButton checks a click against the labels, sends it, books it and
 * queues a rebuild of the icons. OfflineTickPoints later carries out that rebuild and also drives
 * the repeat of held buttons. SetPageInCharRegion25 picks the tree names, counters and buttons to
 * show by class and screen.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Skill points. One that is spent is booked at once: the server only answers to take it back.
public sealed partial class CUISkillTreeDlg
{
    private const int FreePoints = 0, FirstClassTree = 5, MasterTree = 8;
    internal const uint TextNoPoints = 4102;
    private const uint TextNeedsClassChange = 4101, TextTreeClosed = 4103, TextTreeAtLevel = 4401;
    private const float RebuildDelay = 0.25f;
    private const string FreePointsLabel = "string_skillpoint";

    /// <summary>
    /// Tree n sits at index n - 1, so tree 5 is btn_4 at index 4. m_iSkillInfo is indexed by the
    /// tree number itself, as its index 0 holds the free points.
    /// </summary>
    private readonly CQ7UIButton?[] _pointButtons = new CQ7UIButton?[MasterTree];
    private readonly Action<CQ7UIButton> _repeatClick;

    // A held button says once why it gives no more, and not at each repeat.
    private bool _hasRefused;

    /// <summary>The free points, then those of trees 1 to 8. Only trees 5 to 8 have skills.</summary>
    public readonly int[] m_iSkillInfo = new int[MasterTree + 1];

    public readonly COfflineHoldRepeat m_OfflinePointRepeat = new();
    public bool m_bOfflineIconUpdatePending;
    public float m_fOfflineIconUpdateAt;
    public int m_iOfflineKindBackup, m_iOfflinePageBackup;

    /// <summary>Spends a point on a tree, or tells why not. What the labels show counts.</summary>
    public void PointPushUpButton(int tree)
    {
        var freeLabel = Label(FreePointsLabel);
        var free = GameProcMainCrt.atoi(freeLabel?.m_szString);
        // The lack of points is tested first, so with 0 free the player reads that text even for a
        // closed tree.
        if ((free == 0 ? TextNoPoints : WhyClosed(tree)) is { } reason)
        {
            Refuse(reason);
            return;
        }
        if (tree is < FirstClassTree or > MasterTree || TreeLabel(tree) is not { } label)
            return;
        var points = GameProcMainCrt.atoi(label.m_szString);
        // A tree holds no more points than the character has levels: at level 60, 59 points still
        // take one more, 60 do not.
        if (points >= OwnLevel)
        {
            Refuse(TextTreeAtLevel);
            return;
        }
        COffline2622Merchant.Send([Packets.WIZ_SKILLPT_CHANGE, (byte)tree]);
        (m_iSkillInfo[FreePoints], m_iSkillInfo[tree]) = (free - 1, points + 1);
        // The next click reads the labels, while ShowPoints rewrites them from the array, so both
        // must change together.
        freeLabel!.SetStringAsInt(free - 1);
        label.SetStringAsInt(points + 1);
        OfflineQueueIconUpdate();
    }

    /// <summary>Has the icons built anew once the player has stopped clicking.</summary>
    public void OfflineQueueIconUpdate()
    {
        // Only the first call of a burst notes the page; later ones just push the deadline back.
        // Clicks at 10.0 and 10.2 give one rebuild, at 10.45.
        if (!m_bOfflineIconUpdatePending)
            (m_iOfflineKindBackup, m_iOfflinePageBackup) = (m_iCurKindOf, m_iCurSkillPage);
        (m_bOfflineIconUpdatePending, m_fOfflineIconUpdateAt) = (true, TimeGet() + RebuildDelay);
    }

    public void OfflineTickPoints()
    {
        _hasRefused &= ((CGameProcedure.s_pLocalInput?.MouseGetFlag() ?? 0) & Q7UIDef.UI_MOUSE_LBDOWN) != 0;
        if (m_bVisible)
            m_OfflinePointRepeat.Tick(_pointButtons, _repeatClick);
        if (!m_bOfflineIconUpdatePending || TimeGet() < m_fOfflineIconUpdateAt)
            return;
        m_bOfflineIconUpdatePending = false;
        InitIconUpdate();
        // InitIconUpdate ends on the first common page, so the noted page is restored after it.
        SetPageInIconRegion(m_iOfflineKindBackup, m_iOfflinePageBackup);
    }

    public void SetPageInCharRegion() => SetPageInCharRegion25();

    /// <summary>Shows the names, counters and buttons of the trees that the player's class has.</summary>
    public void SetPageInCharRegion25()
    {
        var group = ClassGroup25(OwnClass);
        var tier = ClassTier25(OwnClass);
        var isMobile = COfflineUI.Mobil25;
        var own = Enumerable.Range(0, tier != TierBeginner || isMobile ? ClassTrees : 0).Select(tree => LabelID25(group, tree)).ToArray();
        // Compares ids, not groups, because the fifth group shares the names of its first two
        // trees with the warriors.
        foreach (var id in OfAllTrees(LabelID25))
            COfflineUI.Find(this, id)?.SetVisible(own.Contains(id));
        COfflineUI.Find(this, "label_master")?.SetVisible(tier == TierMaster);
        // On small screens the names of the trees stand there.
        COfflineUI.Find(this, "label_beginner")?.SetVisible(tier == TierBeginner && !isMobile);
        for (var tree = FirstClassTree; tree <= MasterTree; tree++)
        {
            // Trees 5 to 7 need a promoted class and tree 8 a master. Small screens show all four
            // counters regardless, but the buttons still follow the tier.
            var applies = tier >= (tree == MasterTree ? TierMaster : TierPromoted);
            TreeLabel(tree)?.SetVisible(applies || isMobile);
            _pointButtons[tree - 1]?.SetVisible(applies);
        }
    }

    private static uint? WhyClosed(int tree)
    {
        if (tree is >= 1 and < FirstClassTree)
            return TextTreeClosed;
        var nation = CGameBase.s_pPlayer?.m_InfoBase.eNation ?? 0;
        if (nation is not (NATION_DORVASK or NATION_VANTIEL))
            return null;
        // Without its nation's hundreds the code is 1 to 4 before the class change; 5, 7, 9 and 11
        // are promoted classes that are not yet masters.
        return (OwnClass - nation * 100, tree) switch
        {
            ( >= 1 and <= 4, >= FirstClassTree and <= MasterTree) => TextNeedsClassChange,
            (5 or 7 or 9 or 11, MasterTree) => TextTreeClosed,
            _ => null,
        };
    }

    private void Refuse(uint text)
    {
        _hasRefused = true;
        CGameProcedure.s_pProcMain?.MsgOutput(fmt.format_text_resource(text), LineColor.Loss);
    }

    private CQ7UIString? TreeLabel(int tree) => Label($"string_{tree - 1}");

    private void ShowPoints()
    {
        Label(FreePointsLabel)?.SetStringAsInt(m_iSkillInfo[FreePoints]);
        for (var tree = 1; tree <= MasterTree; tree++)
            TreeLabel(tree)?.SetStringAsInt(m_iSkillInfo[tree]);
    }

    private void BindPointButtons()
    {
        for (var i = 0; i < _pointButtons.Length; i++)
            _pointButtons[i] = COfflineUI.Find<CQ7UIButton>(this, $"btn_{i}");
    }
}
