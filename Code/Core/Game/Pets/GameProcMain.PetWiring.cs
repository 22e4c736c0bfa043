/*
 * Fills the Host delegates of the pet's HUD and upgrade window, so that what the player does there
 * ends in the request methods of this class.
 */
namespace Velquor.Core;

// What the pet's windows ask of the server.
public partial class CGameProcMain
{
    [Wiring(WiringGroup.Pets)]
    private void WirePet()
    {
        COffline2622Pet.HostMode = mode =>
        {
            if (m_Pet25 != null)
                MsgSend_PetMode25(mode);
        };
        COffline2622Pet.HostSkill = MsgSend_PetSkill25;
        COffline2622Pet.HostFeed = (slot, food) =>
        {
            if (!UsePetFood25(food, slot))
                COffline2622Window.SystemMsg(Q7Lang.Ui("The pet cannot eat this now."));
        };
        COffline2622Pet.HostItemMove = PetItemMove25;
        // The window gives the slot before the egg, the request wants the egg first.
        COffline2622PetUpgrade.HostHatch = (npc, slot, egg, name) => MsgSend_PetHatch25(npc, egg, slot, name);
        COffline2622PetUpgrade.HostTransform = (npc, petSlot, pet, scrollSlot, scroll) => MsgSend_PetImage25(npc, pet, petSlot, scroll, scrollSlot);
    }
}
