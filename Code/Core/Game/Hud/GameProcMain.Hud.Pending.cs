/*
 * Answers false to each of the four window toggles, and does nothing when the HUD is placed or set
 * up.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void HudPlace25(bool first)
    {
    }

    public void InitHud25Extras(__TABLE_UI_RESRC row)
    {
    }

    public bool CommandToggleUIInventory() => false;

    public bool CommandToggleUIState() => false;

    public bool CommandToggleUISkillTree() => false;

    public bool CommandToggleUIMiniMap() => false;
}
