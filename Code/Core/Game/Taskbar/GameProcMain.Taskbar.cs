namespace Velquor.Core;

// What the rest of the game knows of the taskbar. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CQ7UIBase? m_pTbMenu25, m_pTbBtnOpt2_25, m_pTbBack25, m_pTbBaseMenu25, m_pTbBaseTask25, m_pTbExpText25;

    /// <summary>The one of the two blocks with the experience that the width has room for.</summary>
    public CQ7UIBase? m_pTbState25;

    /// <summary>How far the experience text stands from the left edge of its block.</summary>
    public int m_iTbExpDx25 = TaskbarLayout.NotMeasured;

    /// <summary>Whether the buttons for sitting have been set, and for which posture.</summary>
    public bool m_bSitInit25, m_bSitShown25;

    public CQ7UIScrollBar? m_pTbAlpha25;
    public bool m_bTbShowBar25 = true, m_bTbShowIcon25 = true;

    public void TaskbarLayout25() => TaskbarLayout.LayOut();

    public void RefreshSit25() => TaskbarLayout.RefreshSitting();

    public bool TaskbarButton25(string id) => TaskbarButtons.Press(id);

    public bool CommandToggleUISkillTree() => WindowToggles.ToggleSkills();

    public bool CommandToggleUIState() => WindowToggles.ToggleState();

    public bool CommandToggleUIInventory() => WindowToggles.ToggleBag();

    public bool CommandToggleUIMiniMap() => WindowToggles.ToggleMiniMap();

    public static string TbKey25(string name) => $"Cmd_{CHudPos25.Player}_{name}";

    public void TaskbarMenuPrepare25() => TaskbarOptions.Prepare();

    public bool TaskbarMenu25(CQ7UIBase? sender, uint message) => TaskbarOptions.Press(sender, message);
}
