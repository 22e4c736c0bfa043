/*
 * Turns the server's pet packets into the state that CGameProcMain and its inventory hold, and
 * shows it. Take handles WIZ_PET and ends in ShowPet, which also runs when a pet slot is redrawn
 * or the pet's window is opened. TakeUpgrade gets its packet with the sub-code already read and
 * changes the bag. The class keeps nothing itself: all goes through Main, so the main procedure
 * must exist before a call.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server says of the player's pet.</summary>
internal static class PetMessages
{
    /// <summary>
    /// Experience counts in hundredths of a per cent. The record brings whole per cents, so its 57
    /// is stored as 5700 of 10000.
    /// </summary>
    private const int PetFullExperience = 10000;
    private const int LongestPetLog = 200, PetLogCut = 100, FewestPetItemBytes = 19;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Shows the pet on its HUD as the server last told it.</summary>
    public static void ShowPet()
    {
        if (Main.m_Pet25 is { } pet)
        {
            // The item arrays are handed over as copies, the resistances as the pet's own array.
            COffline2622Pet.UpdateExt(
                pet.iMP, pet.iMPMax, pet.iAttack, pet.iDefense, pet.Res[0], [.. pet.ItemNum], [.. pet.ItemCount], [.. pet.ItemDur], pet.iNpcID, pet.Res);
            COffline2622Pet.Update(true, pet.szName, pet.iLevel, pet.iHP, pet.iHPMax, pet.iSat, pet.iExp100, PetFullExperience, (byte)pet.iMode);
            // The worn item has its own record of the pet; this brings its level, experience,
            // satisfaction and attack up to date.
            Main.m_pUIInventory.TellOfPetOnItem(pet);
        }
        else if (COffline2622Pet.State.Out)
        {
            COffline2622Pet.UpdateExt(0, 0, 0, 0, 0, null, null, null, -1, null);
            COffline2622Pet.Update(false, "", 0, 0, 0, 0, 0, 1, COffline2622Pet.MODE_DEFENCE);
        }
    }

    [GameMessage(Packets.WIZ_PET)]
    public static void Take(Packet pkt)
    {
        const byte health = 7, growth = 10, levelUp = 11, mana = 13, satisfaction = 15;
        if (pkt.read_byte() != PetRequests.PetOwn)
            return;
        var sub = pkt.read_byte();
        Main.m_szPetLog25 += string.Create(CultureInfo.InvariantCulture, $"{sub} ");
        if (Main.m_szPetLog25.Length > LongestPetLog)
            Main.m_szPetLog25 = Main.m_szPetLog25[PetLogCut..];

        // These two are tried before the check for a pet: a record comes while none is out yet,
        // and behind that check it would be dropped.
        if (sub == PetRequests.PetState)
            TakeState(pkt);
        else if (sub == PetRequests.PetFeed)
            TakeFeeding(pkt);
        else if (Main.m_Pet25 is { } pet)
        {
            switch (sub)
            {
                case health:
                    pet.iHPMax = pkt.read_ushort();
                    pet.iHP = pkt.read_ushort();
                    // UseSkill sends this id as the one who casts, so it has to follow what the
                    // server last told.
                    pet.iNpcID = pkt.read_int();
                    break;
                case growth:
                    pkt.read_ulong();
                    pet.iExp100 = pkt.read_ushort();
                    pet.iLevel = pkt.read_byte();
                    pet.iSat = pkt.read_short();
                    break;
                case levelUp:
                    Main.MsgOutput(Q7Lang.L("Your familiar leveled up!", "Evciliniz seviye atladı!"), LineColor.Yellow);
                    break;
                case mana:
                    (pet.iMPMax, pet.iMP) = (pkt.read_ushort(), pkt.read_ushort());
                    break;
                case satisfaction:
                    (pet.iSat, pet.iNpcID) = (pkt.read_short(), pkt.read_int());
                    break;
            }
        }
        ShowPet();
    }

    /// <summary>The answer to a hatching or to a change of a pet's looks. The packet stands behind the sub-code.</summary>
    public static void TakeUpgrade(byte sub, Packet pkt)
    {
        const byte done = 1;
        const int entries = 3, entryBytes = 5;
        if (pkt.read_byte() is not done and var result)
        {
            TellFailure(result != 0 ? result : pkt.BytesLeft > 0 ? pkt.read_byte() : 1);
            COffline2622PetUpgrade.Recv25(false, 0, "");
            return;
        }
        var (item, slot) = (pkt.read_uint(), pkt.read_byte());
        var pet = new ItemUnique
        {
            Kind = 1, Id = pkt.read_uint(), Name = pkt.readString(pkt.read_ushort()), Attack = pkt.read_byte(), Level = pkt.read_byte(),
            Exp = pkt.read_ushort(), Satisfaction = pkt.read_short(),
        };
        // Checked before the first change, so that a packet found to be cut leaves the bag as it
        // was.
        if (IsCut(pkt))
            return;
        Main.StoreUnique25(item, pet);
        Main.SetBagItem25(slot, item, 1);
        // Comes after SetBagItem25, since the pet is attached to the item that the slot holds by
        // then; an empty slot is passed over.
        Main.m_pUIInventory.BagSlot(slot)?.pUnique25 = pet;
        for (var i = 0; i < entries && pkt.BytesLeft >= entryBytes; i++)
        {
            var (used, usedSlot) = (pkt.read_uint(), pkt.read_byte());
            if (used != 0)
                Main.SetBagItem25(usedSlot, 0, 0);
        }
        Main.MsgOutput(Q7Lang.L("Familiar ready: ", "Evcil hazır: ") + pet.Name, LineColor.Yellow);
        COffline2622PetUpgrade.Recv25(true, item, pet.Name);
    }

    /// <summary>
    /// Codes other than 2, 3 and 4 give the general text, also the 1 that stands for a missing
    /// reason.
    /// </summary>
    private static void TellFailure(int code)
    {
        var reason = code switch
        {
            2 => Q7Lang.L("Invalid name.", "Geçersiz ad."),
            3 => Q7Lang.L("This familiar cannot be used.", "Bu evcil kullanılamaz."),
            4 => Q7Lang.L("Limit exceeded.", "Sınır aşıldı."),
            _ => Q7Lang.L("Failed.", "Başarısız."),
        };
        Main.MsgOutput(Q7Lang.L("Familiar: ", "Evcil: ") + reason, LineColor.Loss);
    }

    private static void TakeState(Packet pkt)
    {
        const byte record = 1, gone = 2, speech = 9;
        var kind = pkt.read_byte();
        pkt.read_ushort();
        switch (kind)
        {
            case record:
                TakeRecord(pkt);
                break;
            case gone:
                // Also gives up a move to or from the pet that still waits for its answer.
                Main.m_pUIInventory.ForgetPetItems();
                Main.m_Pet25 = null;
                COffline2622PetHooks.PetHpPercent = -1;
                Main.MsgOutput(Q7Lang.L("Your familiar is gone.", "Evciliniz gitti."), LineColor.Loss);
                Main.m_pMagicSkillMng?.OfflinePetIcon25(false);
                break;
            case speech:
                // The text has no length of its own and fills the rest of the packet. Math.Max
                // keeps a negative rest from being used as a length.
                if (pkt.readString(Math.Max(0, pkt.BytesLeft)) is { Length: > 0 } words && Main.m_Pet25 != null)
                    COffline2622PetBalloon.Say(words);
                break;
            default:
                Main.m_iPetModeAck25 = kind;
                // KeepMode stores the mode in the options only when it differs from the one
                // already kept; Begin reads it there for the next pet.
                PetRequests.KeepMode(kind);
                Main.m_Pet25?.iMode = kind;
                break;
        }
    }

    private static void TakeRecord(Packet pkt)
    {
        var (isNew, pet) = (Main.m_Pet25 == null, Main.m_Pet25 ?? new __Pet25());
        var index = pkt.read_uint();
        // Must run before the new index is written, or the two would be equal and the slots would
        // keep the other pet's items.
        if (index != pet.nIndex)
            Main.m_pUIInventory.ForgetPetItems(); // those of another pet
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
        // The length of Res decides how many bytes are read, and with that where the items begin.
        for (var i = 0; i < pet.Res.Length; i++)
            pet.Res[i] = pkt.read_byte();
        Main.m_Pet25 = pet;
        Main.m_pUIInventory.TakePetItems(ReadItems(pkt));
        // A record for a pet that is already out only refreshes it; announcing it and sending it
        // the kept mode are for one that has just appeared.
        if (!isNew)
            return;
        Main.MsgOutput(Q7Lang.L("Familiar summoned: ", "Evcil çağrıldı: ") + pet.szName, LineColor.Yellow);
        PetRequests.Begin();
    }

    private static List<__IconItemSkill?> ReadItems(Packet pkt)
    {
        var items = new List<__IconItemSkill?>();
        // The place in the list is the pet's slot. Stopping at PetSlots keeps TakePetItems from
        // writing behind its array, and a rest of fewer than 19 bytes is left alone.
        while (items.Count < CUIInventory.PetSlots && pkt.BytesLeft >= FewestPetItemBytes)
        {
            var item = pkt.read_uint();
            var durability = pkt.read_short();
            var count = pkt.read_ushort();
            pkt.rpos += sizeof(byte) + sizeof(ushort) + 2 * sizeof(uint);
            items.Add(MakeInvIcon25(item, count, durability));
        }
        return items;
    }

    private static void TakeFeeding(Packet pkt)
    {
        const byte eaten = 1;
        Main.m_iPetFeed25 = pkt.read_byte();
        if (Main.m_iPetFeed25 != eaten)
        {
            // Without a pet the comparison with null is false, so the second text is told.
            var isFull = Main.m_Pet25?.iSat >= COffline2622Pet.Sated;
            Main.MsgOutput(isFull ? Q7Lang.L("Your pet is full.", "Evcil hayvanın tok.") : Q7Lang.Ui("The pet cannot eat this now."), LineColor.Loss);
            return;
        }
        var slot = pkt.read_byte();
        var item = pkt.read_uint();
        var count = pkt.read_ushort();
        if (IsCut(pkt))
            return;
        Main.SetBagItem25(slot, count == 0 ? 0 : item, count);
        // The packet brings no satisfaction, so this is the value told last. It is in hundredths
        // and the division drops the rest: 8750 shows as 87%.
        if (Main.m_Pet25 is { } pet)
            COffline2622PetBalloon.Say(string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.Ui("Yum! ")}{pet.iSat / 100}%"));
    }
}
