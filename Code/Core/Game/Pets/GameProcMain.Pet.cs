namespace Velquor.Core;

// What the rest of the game knows of the player's pet. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const byte WIZ_PET25 = Packets.WIZ_PET;
    public const byte PET_HATCHING25 = 6, PET_IMAGE25 = 10;

    /// <summary>The mode that the server last confirmed. The character's next pet begins with it, also after a new log-in.</summary>
    public static byte s_byPetMode25 = COffline2622Pet.MODE_DEFENCE;

    public static readonly uint[] PetFoods25 = COffline2622PetWindow.FOODS;

    /// <summary>The pet that is out, null without one.</summary>
    public __Pet25? m_Pet25;

    /// <summary>The old windows of the pet. The newer ones show it, so these stay empty.</summary>
    public CQ7UIBase? m_pUIPetHpBar25, m_pUIPetHotkey25, m_pUIPetFrame25;

    public CUIPetQuest25? m_pUIPetQuest25;
    public int m_iPetModeAck25;

    /// <summary>The result of the last feeding.</summary>
    public int m_iPetFeed25;

    /// <summary>The sub-codes that came last, each with a blank behind it.</summary>
    public string m_szPetLog25 = "";

    public void Pet2622Sync25() => PetMessages.ShowPet();

    public void InitPet25(__TABLE_UI_RESRC row) => m_pUIPetQuest25 = new CUIPetQuest25();

    public void MsgSend_PetMode25(byte mode) => Send(Request(WIZ_PET25).U8(PetRequests.PetOwn).U8(PetRequests.PetState).U8(mode));

    public void MsgSend_PetHatch25(int npc, uint egg, int slot, string name) =>
        Send(Request(Packets.WIZ_ITEM_UPGRADE).U8(PET_HATCHING25).I32(npc).U32(egg).U8((byte)slot).Text16(name));

    public bool UsePetFood25(uint item, int slot) => PetRequests.UseFood(item, slot);

    public void PetItemMove25(bool toPet, int from) => PetRequests.MoveItem(toPet, from);

    public void PetItemMove25(bool toPet, int from, int to) => PetRequests.MoveItem(toPet, from, to);

    public void MsgRecv_PetUpgrade25(byte sub, Packet pkt) => PetMessages.TakeUpgrade(sub, pkt);

    [Reset(Lifetime.Character)]
    private static void ForgetPetMode() => s_byPetMode25 = COffline2622Pet.MODE_DEFENCE;
}
