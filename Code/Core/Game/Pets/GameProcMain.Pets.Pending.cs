/*
 * Holds m_Pet25 beside message and request methods with empty bodies: a packet given to them stays
 * unread, a request sends nothing, and UsePetFood25 answers false for every item.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Pet25(Packet pkt)
    {
    }

    public __Pet25? m_Pet25;

    public void MsgSend_PetMode25(byte mode)
    {
    }

    public void MsgSend_PetSkill25(uint skill, int target)
    {
    }

    public bool UsePetFood25(uint item, int slot) => false;

    public void PetItemMove25(bool toPet, int from, int to)
    {
    }

    public void MsgSend_PetHatch25(int npc, uint egg, int slot, string name)
    {
    }

    public void MsgSend_PetImage25(int npc, uint pet, int petSlot, uint scroll, int scrollSlot)
    {
    }

    public void MsgRecv_PetUpgrade25(byte sub, Packet pkt)
    {
    }
}
