/*
 * Draws the rage gauge above the bottom of the screen and holds back rage skills until it is full.
 * The server's messages set s_iGauge and s_bFull; Tick makes the window when it is first needed,
 * places it and animates the full gauge. Refresh turns the two values into pictures, and runs when
 * they change and before the window appears. The rival's effect shares the tick and the reset.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The gauge of rage in the zones where players fight. When it is full, the skills of rage can be used.</summary>
public sealed partial class COffline2622Anger : COffline2622Window
{
    public const byte WIZ_PVP = Packets.WIZ_PVP;
    public const int DIRECT_ANGER_EXPLOSION = 18;

    /// <summary>
    /// Level 49 is the last without a gauge, so it appears from level 50.
    /// </summary>
    private const int HighestGauge = 5, HighestCalmLevel = 49, AboveBottom = 220, FullFrames = 4;
    private const double FrameSeconds = 0.12;
    private const uint CalmText = 18601;

    public static readonly int[] PVP_ZONES = [710, 720, 730, 610, 620, 630, 640, 660];

    public static COffline2622Anger? s_pInstance;

    /// <summary>From 0 to 5.</summary>
    public static int s_iGauge;

    /// <summary>
    /// The server sends this apart from the gauge, so a gauge of 5 does not by itself make it true.
    /// </summary>
    public static bool s_bFull;

    // Content without the layout is not asked for it again in every frame.
    private static bool s_lacksLayout;

    private int _frame;

    private static bool IsInPvpZone => Array.IndexOf(PVP_ZONES, PlayerZone()) >= 0;

    public override bool OnKeyPress(int key) => false;

    public override int MouseProc(int flags, _POINT current, _POINT previous) => 0;

    /// <summary>Whether a skill needs more rage than there is; the player is told so.</summary>
    public static bool BlockAngerSkill(CMagicSkillMng? manager, __TABLE_UPC_SKILL? skill)
    {
        // Only skills whose row in the type 3 table has the damage type of the rage explosion are
        // held back; where the table or the row is missing, the skill passes.
        if (s_bFull || skill == null || manager?.m_pTbl_Type_3 is not { } table || !skill.Is(SkillKind.Health)
            || table.Find(skill.dwID) is not { iDDType: DIRECT_ANGER_EXPLOSION })
            return false;
        SystemMsg(OfflineUI.TextOr(CalmText, "This can only be used when rage mode has been activated."));
        return true;
    }

    [EachFrame(205)]
    public static new void Tick()
    {
        // Level decides only about the gauge. The rival's effect is ticked for lower levels too,
        // so the two are kept apart.
        TickGauge();
        TickRival();
    }

    private static void TickGauge()
    {
        // Without a player the level is null, which is not above 49 either, so the gauge is hidden
        // then as well.
        if (CGameBase.s_pPlayer?.m_InfoBase.iLevel is not > HighestCalmLevel || !IsInPvpZone)
        {
            if (s_pInstance is { m_bVisible: true } shown)
                shown.SetVisible(false);
            return;
        }
        // An instance that has lost its parent counts as gone and is made again, unless the layout
        // was found missing.
        if (s_pInstance is not { m_pParent: not null } && !s_lacksLayout)
        {
            s_pInstance = Made<COffline2622Anger>(null, @"ui\co_anger.uif", 0);
            s_lacksLayout = s_pInstance == null;
            s_pInstance?.AlsoStyled(UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        }
        if (s_pInstance is not { } window)
            return;
        if (!window.m_bVisible)
        {
            // The gauge may have changed before this window was made, so the pictures are set
            // before it shows.
            window.Refresh();
            window.SetVisible(true);
        }
        // Placed in each frame, so it follows a change of the screen's size.
        window.At((WindowSetUp.Screen.Width - window.GetWidth()) / 2, WindowSetUp.Screen.Height - window.GetHeight() - AboveBottom);
        if (s_bFull)
            window.Animate();
    }

    private void Refresh()
    {
        // The pictures are numbered in steps of two: a gauge of 3 wants Img_Gage_6, and 5 wants
        // Img_Gage_10.
        var wanted = s_iGauge == 0 ? "Img_Default" : $"Img_Gage_{2 * s_iGauge}";
        if (Find("base_GatherGage") is { } group)
        {
            foreach (var image in group.m_Children)
                image.SetVisible(!s_bFull && image.HasId(wanted));
        }
        Show("base_FullGage", s_bFull);
        // Frames run from 1 to 4, so 0 matches none and the next Animate sets its pictures in any
        // case.
        _frame = 0;
    }

    private void Animate()
    {
        // Each picture stays for 0.12 seconds: at 0.30 the division gives 2.5, cut to 2, so the
        // third one shows. After the fourth the first returns.
        var frame = (int)(Utilities.RealTime() / FrameSeconds) % FullFrames + 1;
        if (frame == _frame)
            return;
        _frame = frame;
        var group = Find("base_FullGage");
        for (var i = 1; i <= FullFrames; i++)
            Show(group, $"Img_Full_{i}", i == frame);
    }

    [Reset(Lifetime.Character)]
    private static void ResetRage()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_lacksLayout = false;
        s_iGauge = 0;
        s_bFull = false;
        s_iRival = None;
        s_pRivalFx = null;
    }
}
