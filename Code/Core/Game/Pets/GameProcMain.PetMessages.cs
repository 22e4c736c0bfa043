/*
 * Reads the server's messages about the player's own pet into m_Pet25, the bag and the pet's slots
 * in the inventory. MsgRecv_Pet25 sorts them by sub-code: state and feeding have methods of their
 * own and work without a pet, the rest only change one that is out. Fields are read in packet
 * order, so a read that is dropped or moved shifts those behind it. An accepted message ends in
 * Pet2622Sync25, which shows the result. MsgRecv_PetUpgrade25 is a separate way in and puts a
 * hatched or changed pet into the bag.
 */
using System.Globalization;

namespace Velquor.Core;

// What the server says of the own pet.
public partial class CGameProcMain
{
    /// <summary>
    /// An item entry takes 19 bytes: 8 that ReadPetItems reads (4 + 2 + 2) and 11 that it skips (1
    /// + 2 + 8). The log loses its first 100 characters once it is longer than 200, so 201 become
    /// 101.
    /// </summary>
    private const int LongestPetLog = 200, PetLogCut = 100, FewestPetItemBytes = 19;

    public int m_iPetModeAck25;

    /// <summary>The result of the last feeding.</summary>
    public int m_iPetFeed25;

    /// <summary>The sub-codes that came last, each with a blank behind it.</summary>
    public string m_szPetLog25 = "";

    public void MsgRecv_Pet25(Packet pkt)
    {
        const byte health = 7, growth = 10, levelUp = 11, mana = 13, satisfaction = 15;
        if (pkt.read_byte() != PetOwn)
            return;
        var sub = pkt.read_byte();
        m_szPetLog25 += string.Create(CultureInfo.InvariantCulture, $"{sub} ");
        if (m_szPetLog25.Length > LongestPetLog)
            m_szPetLog25 = m_szPetLog25[PetLogCut..];

        if (sub == PetState)
            TakePetState(pkt);
        else if (sub == PetFeed)
            TakePetFeeding(pkt);
        else if (m_Pet25 is { } pet)
        {
            switch (sub)
            {
                case health:
                    pet.iHPMax = pkt.read_ushort();
                    pet.iHP = pkt.read_ushort();
                    pet.iNpcID = pkt.read_int();
                    break;
                case growth:
                    // These eight bytes are not used, but must be read to reach the experience
                    // behind them.
                    pkt.read_ulong();
                    pet.iExp100 = pkt.read_ushort();
                    pet.iLevel = pkt.read_byte();
                    pet.iSat = pkt.read_short();
                    break;
                case levelUp:
                    MsgOutput(Q7Lang.L("Your familiar leveled up!", "Evciliniz seviye atladı!"), LineColor.Yellow);
                    break;
                case mana:
                    (pet.iMPMax, pet.iMP) = (pkt.read_ushort(), pkt.read_ushort());
                    break;
                case satisfaction:
                    (pet.iSat, pet.iNpcID) = (pkt.read_short(), pkt.read_int());
                    break;
            }
        }
        Pet2622Sync25();
    }

    /// <summary>The answer to a hatching or to a change of a pet's looks. The packet stands behind the sub-code.</summary>
    public void MsgRecv_PetUpgrade25(byte sub, Packet pkt)
    {
        const byte done = 1;
        const int entries = 3, entryBytes = 5;
        if (pkt.read_byte() is not done and var result)
        {
            // A result of 0 has its reason in the next byte, if there is one; another result is
            // the reason itself. So 0 followed by 2 gives "Invalid name.", and a lone 0 becomes 1,
            // which gives "Failed."
            TellPetFailure(result != 0 ? result : pkt.BytesLeft > 0 ? pkt.read_byte() : 1);
            COffline2622PetUpgrade.Recv25(false, 0, "");
            return;
        }
        var (item, slot) = (pkt.read_uint(), pkt.read_byte());
        // The initializers run as written, which is the order of the packet; sorting them
        // otherwise would mix up the values.
        var pet = new ItemUnique
        {
            Kind = 1, Id = pkt.read_uint(), Name = pkt.readString(pkt.read_ushort()), Attack = pkt.read_byte(), Level = pkt.read_byte(),
            Exp = pkt.read_ushort(), Satisfaction = pkt.read_short(),
        };
        if (IsCut(pkt))
            return;
        StoreUnique25(item, pet);
        SetBagItem25(slot, item, 1);
        m_pUIInventory.BagSlot(slot)?.pUnique25 = pet;
        // Four bytes of item and one of slot make an entry. With 12 bytes left, two entries are
        // read and the last 2 bytes are ignored. An item of 0 empties no slot.
        for (var i = 0; i < entries && pkt.BytesLeft >= entryBytes; i++)
        {
            var (used, usedSlot) = (pkt.read_uint(), pkt.read_byte());
            if (used != 0)
                SetBagItem25(usedSlot, 0, 0);
        }
        MsgOutput(Q7Lang.L("Familiar ready: ", "Evcil hazır: ") + pet.Name, LineColor.Yellow);
        COffline2622PetUpgrade.Recv25(true, item, pet.Name);
    }

    private void TellPetFailure(int code)
    {
        var reason = code switch
        {
            2 => Q7Lang.L("Invalid name.", "Geçersiz ad."),
            3 => Q7Lang.L("This familiar cannot be used.", "Bu evcil kullanılamaz."),
            4 => Q7Lang.L("Limit exceeded.", "Sınır aşıldı."),
            _ => Q7Lang.L("Failed.", "Başarısız."),
        };
        MsgOutput(Q7Lang.L("Familiar: ", "Evcil: ") + reason, LineColor.Loss);
    }

    private void TakePetState(Packet pkt)
    {
        const byte record = 1, gone = 2, speech = 9;
        var kind = pkt.read_byte();
        // Stands in front of the data of every kind, so it is skipped here once for all branches.
        pkt.read_ushort();
        switch (kind)
        {
            case record:
                TakePetRecord(pkt);
                break;
            case gone:
                m_pUIInventory.ForgetPetItems();
                m_Pet25 = null;
                COffline2622PetHooks.PetHpPercent = -1;
                MsgOutput(Q7Lang.L("Your familiar is gone.", "Evciliniz gitti."), LineColor.Loss);
                m_pMagicSkillMng?.OfflinePetIcon25(false);
                break;
            case speech:
                if (pkt.readString(Math.Max(0, pkt.BytesLeft)) is { Length: > 0 } words && m_Pet25 != null)
                    COffline2622PetBalloon.Say(words);
                break;
            default:
                // A kind other than 1, 2 and 9 is itself the mode. It is kept even when no pet is
                // out.
                m_iPetModeAck25 = s_byPetMode25 = kind;
                m_Pet25?.iMode = kind;
                break;
        }
    }

    private void TakePetRecord(Packet pkt)
    {
        // Whether the pet is new must be noted before m_Pet25 is set below. A pet that is already
        // out keeps its object and has its values overwritten.
        var (isNew, pet) = (m_Pet25 == null, m_Pet25 ?? new __Pet25());
        var index = pkt.read_uint();
        if (index != pet.nIndex)
            m_pUIInventory.ForgetPetItems(); // those of another pet
        (pet.nIndex, pet.szName) = (index, pkt.readString(pkt.read_ushort()));
        pkt.read_byte();
        (pet.iLevel, pet.iExp100) = (pkt.read_byte(), pkt.read_ushort() * 100); // this one is in whole per cent
        pet.iHPMax = pkt.read_ushort();
        pet.iHP = pkt.read_ushort();
        pet.iMPMax = pkt.read_ushort();
        pet.iMP = pkt.read_ushort();
        pet.iSat = pkt.read_short();
        pet.iAttack = pkt.read_ushort();
        pet.iDefense = pkt.read_ushort();
        for (var i = 0; i < pet.Res.Length; i++)
            pet.Res[i] = pkt.read_byte();
        // The pet has to be set before its items are taken, because TakePetItems copies the slots
        // into m_Pet25.
        m_Pet25 = pet;
        m_pUIInventory.TakePetItems(ReadPetItems(pkt));
        if (!isNew)
            return;
        MsgOutput(Q7Lang.L("Familiar summoned: ", "Evcil çağrıldı: ") + pet.szName, LineColor.Yellow);
        Pet2622Summoned25();
    }

    private static List<__IconItemSkill?> ReadPetItems(Packet pkt)
    {
        var items = new List<__IconItemSkill?>();
        while (items.Count < CUIInventory.PetSlots && pkt.BytesLeft >= FewestPetItemBytes)
        {
            var (item, durability, count) = (pkt.read_uint(), pkt.read_short(), pkt.read_ushort());
            // Skips the 11 bytes of the entry that are not used, so that the next one is read from
            // its start.
            pkt.rpos += sizeof(byte) + sizeof(ushort) + 2 * sizeof(uint);
            items.Add(MakeInvIcon25(item, count, durability));
        }
        return items;
    }

    private void TakePetFeeding(Packet pkt)
    {
        const byte eaten = 1;
        m_iPetFeed25 = pkt.read_byte();
        if (m_iPetFeed25 != eaten)
            return;
        var (slot, item, count) = (pkt.read_byte(), pkt.read_uint(), pkt.read_ushort());
        if (IsCut(pkt))
            return;
        // The count is what the slot holds from now on; at 0 the item is set to 0 too, which
        // empties it.
        SetBagItem25(slot, count == 0 ? 0 : item, count);
        if (m_Pet25 is { } pet)
            COffline2622PetBalloon.Say(string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.Ui("Yum! ")}{pet.iSat / 100}%"));
    }
}
