using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The auto-hunt, which players know as Ridod: its settings with their window, and the loop that plays by them.</summary>
/// <remarks>All of it runs in the client. The server only grants the time.</remarks>
public sealed partial class COffline2622Genie : CQ7UIWndBase
{
    /// <summary>In counts it stands for any of the spirits, which give time.</summary>
    public const uint SPIRIT_OF_GENIE = 810378000;

    /// <summary>In the order in which they are spent.</summary>
    public static readonly uint[] SPIRIT_OF_GENIE_ALL = [SPIRIT_OF_GENIE, 810305000, 900772000];

    public static readonly uint[] GENIE_HAMMERS = [810227000, 900819000, 810935000];

    public static COffline2622Genie? s_pInstance;
    public static COffline2622GenieBar? s_pBar;

    /// <summary>Requests to the server.</summary>
    public static Action? HostStart, HostStop, HostUseSpirit;

    /// <inheritdoc cref="HostStart"/>
    public static Action<byte>? HostHammer;

    /// <summary>Whether the loop fights for the player. With its attack off it only looks after him, and he fights himself.</summary>
    public static bool IsHunting => s_pInstance is { m_bRunning: true, m_bAutoAttack: true };

    /// <summary>Whether the character's steps are those of the hunt, and not the player's.</summary>
    public static bool IsInCharge => IsHunting && !s_pInstance!.IsLedByPlayer;

    private readonly CGameProcMain m_pMain;

    private COffline2622Genie(CGameProcMain main) => m_pMain = main;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    private CMagicSkillMng Skills => m_pMain.m_pMagicSkillMng;

    private List<__InfoPartyOrForce> Party => m_pMain.m_pUIPartyOrForce.m_Members;

    /// <summary>Builds the window, hidden, and the bar, for a screen of that size.</summary>
    public static void Create(CGameProcMain pMain, int iW, int iH)
    {
        Reset25();
        var genie = new COffline2622Genie(pMain);
        if (!genie.TryFrom(@"ui\re_genie.uif"))
        {
            genie.Dispose();
            return;
        }
        genie.m_eType = UI_TYPE_ICON_MANAGER;
        s_pInstance = genie.At((iW - genie.GetWidth()) / 2, Math.Max(0, (iH - genie.GetHeight()) / 2)).Hidden();
        RestorePos(genie, WindowPlace);
        genie.CreateBar();
    }

    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        var (genie, bar) = (s_pInstance, s_pBar);
        (s_pInstance, s_pBar) = (null, null);
        genie?.Dispose();
        bar?.Dispose();
    }

    [EachFrame(150)]
    public static void Tick25xx()
    {
        if (s_pInstance is not { } genie)
            return;
        genie.KeepBar();
        if (genie.m_bRunning && CGameBase.s_pPlayer != null)
            genie.Run();
    }

    /// <summary>How many of an item the bag has, in all stacks.</summary>
    public static int CountInBag(uint dwID)
    {
        var count = 0;
        foreach (var item in CGameProcedure.s_pProcMain?.m_pUIInventory.Bag ?? [])
        {
            if (item?.pItemBasic != null && (dwID == SPIRIT_OF_GENIE ? SPIRIT_OF_GENIE_ALL.Contains(item.GetItemID()) : item.GetItemID() == dwID))
                count += Math.Max(1, item.iCount);
        }
        return count;
    }

    public override void Release()
    {
        SaveSliders();
        m_Icons.Clear();
        base.Release();
    }

    // A numbered text, or the given one where the table has none.
    private static string T(uint id, string otherwise) => OfflineUI.TextOr(id, otherwise);

    private static __TABLE_UPC_SKILL? SkillOf(uint id) => id == 0 ? null : CGameBase.s_pTbl_Skill.Find(id);

    private void Say(string line, uint color = LineColor.Yellow) => m_pMain.MsgOutput(line, color);

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostStart = HostStop = HostUseSpirit = null;
        HostHammer = null;
        MobilSeciciAc = null;
    }
}
