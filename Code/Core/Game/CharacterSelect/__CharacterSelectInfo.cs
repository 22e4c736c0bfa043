/*
 * Keeps what the server tells of one character: identity, looks, worn items with their durability,
 * and costume. A new record starts out cleared, and Read fills it from the packet in exactly the
 * order in which the fields were written. Read has no early way out, so an empty slot must still
 * come as a full record or the following ones would be misread.
 */
namespace Velquor.Core;

/// <summary>One character of the account, as the server lists it.</summary>
public sealed class __CharacterSelectInfo
{
    private const int SentCostumes = 9;

    /// <summary>The name; "" for an empty slot.</summary>
    public string szID = "";

    public sbyte eRace;
    public byte eClass;
    public int iLevel, iFace, iZone;

    /// <summary>The style in the low byte, the colour above.</summary>
    public int iHair;

    public uint dwItemUpper, dwItemLower, dwItemHelmet, dwItemCloak, dwItemGloves, dwItemShoes, dwRightHand, dwLeftHand;
    public int iItemUpperDurability, iItemLowerDurability, iItemHelmetDurability, iItemCloakDurability;
    public int iItemGlovesDurability, iItemShoesDurability, iItemRightHandDurability, iItemLeftHandDurability;

    /// <summary>The item in each slot of the costume.</summary>
    public readonly uint[] dwCospre25 = new uint[PlayerBaseDef.OFFLINE_COSP_COUNT];

    /// <summary>
    /// Race and class have "none" values of their own, so the field defaults alone would not do.
    /// </summary>
    public __CharacterSelectInfo() => clear();

    public bool IsEmpty => szID.Length == 0;

    public void clear()
    {
        szID = "";
        eRace = GameProcCharacterCreateDef.NoRace;
        eClass = GameProcCharacterCreateDef.NoClass;
        iLevel = iFace = iHair = iZone = 0;
        dwItemUpper = dwItemLower = dwItemHelmet = dwItemCloak = dwItemGloves = dwItemShoes = dwRightHand = dwLeftHand = 0;
        iItemUpperDurability = iItemLowerDurability = iItemHelmetDurability = iItemCloakDurability = 0;
        iItemGlovesDurability = iItemShoesDurability = iItemRightHandDurability = iItemLeftHandDurability = 0;
        // The array is readonly and is emptied in place, so references to it stay valid.
        Array.Clear(dwCospre25);
    }

    /// <summary>Reads one record of the list; the last one may end before its face.</summary>
    public void Read(Packet packet)
    {
        szID = packet.readString(packet.read_short());
        eRace = packet.read_sbyte();
        // Sent as two bytes, but only the low one is kept: 212 stays 212, while 300 would become
        // 44.
        eClass = (byte)packet.read_ushort();
        iLevel = packet.read_short();
        iHair = (int)packet.read_uint();
        iZone = packet.read_short();
        (dwItemHelmet, iItemHelmetDurability) = ReadItem(packet);
        (dwItemUpper, iItemUpperDurability) = ReadItem(packet);
        (dwItemCloak, iItemCloakDurability) = ReadItem(packet);
        (dwRightHand, iItemRightHandDurability) = ReadItem(packet);
        (dwLeftHand, iItemLeftHandDurability) = ReadItem(packet);
        (dwItemLower, iItemLowerDurability) = ReadItem(packet);
        (dwItemGloves, iItemGlovesDurability) = ReadItem(packet);
        (dwItemShoes, iItemShoesDurability) = ReadItem(packet);
        var costume = new uint[SentCostumes];
        for (var i = 0; i < costume.Length; i++)
            costume[i] = packet.read_uint();
        // The sent list is converted to the slot layout first; CopyTo throws if the result is
        // longer than dwCospre25.
        CGameProcMain.Cospre25FromList(costume).CopyTo(dwCospre25, 0);
        // Only the end of the packet shows that the face is missing. In an earlier record, the
        // next one's first byte would be taken for it.
        iFace = packet.rpos < packet.size ? packet.read_byte() : 0;
    }

    /// <summary>
    /// Tuple elements are evaluated from left to right, so the item is read before its durability.
    /// </summary>
    private static (uint Item, int Durability) ReadItem(Packet packet) => (packet.read_uint(), packet.read_short());
}
