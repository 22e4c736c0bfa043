using static Velquor.Core.GameDef;

namespace Velquor.Core;

// A player may hide helmet and costume. The server keeps both wishes and tells them to all who see the player.
public partial class CGameProcMain
{
    // Where the nine costume items of a record belong in a character's costume.
    private static ReadOnlySpan<byte> CostumeSlotsOfOwn => [0, 1, 2, 3, 4, 5, 7, 8, 9];

    private static ReadOnlySpan<byte> CostumeSlotsOfOthers => [0, 1, 2, 3, 4, 8, 7, 5, 9];

    // How many of the player's wishes the server has not confirmed yet
    private int _hidingAsked;

    public void MsgSend_Helmet25(bool bHideHelmet, bool bHideCospre)
    {
        Send(PacketWriter.Of(WIZ_HELMET25).U8(Convert.ToByte(bHideHelmet)).U8(Convert.ToByte(bHideCospre)));
        _hidingAsked++;
    }

    [GameMessage(Packets.WIZ_HELMET)]
    public void MsgRecv_Helmet25(Packet pkt)
    {
        var hidesHelmet = pkt.read<byte>() != 0;
        var hidesCostume = pkt.read<byte>() != 0;
        var id = pkt.read<int>();
        if (IsCut(pkt) || CharacterGetByID(id, false) is not { } character)
            return;
        var helmetChanged = character.m_bHideHelmet25 != hidesHelmet;
        (character.m_bHideHelmet25, character.m_bHideCospre25) = (hidesHelmet, hidesCostume);
        if (helmetChanged)
            ApplyHelmet25(character);
        if (character != s_pPlayer)
        {
            ApplyCospreView25(character);
            return;
        }
        _hidingAsked = Math.Max(0, _hidingAsked - 1);
        if (_hidingAsked == 0)
            m_pUIInventory.TakeHiding(hidesHelmet, hidesCostume);
        character.OfflineCospreApply();
    }

    /// <summary>Shows a character's helmet, or its hair.</summary>
    public void ApplyHelmet25(CPlayerBase p)
    {
        var (item, durability) = p == s_pPlayer ? OwnHelmet() : (p.m_dwHelmet25, p.m_iHelmetDur25);
        if (p.m_bHideHelmet25 || item == 0)
        {
            p.InitHair();
            p.OfflineHairColorSet(p.m_dwOfflineHairColor);
            return;
        }
        var basic = BasicRowOf(item);
        if (FindItemExt25(basic, item) is not { } extension)
        {
            p.InitHair();
            return;
        }
        MakeResrcFileNameForUPC(basic, extension, out var file, out _, out _, out _, (byte)p.m_InfoBase.eRace);
        p.PartSet(PART_POS_HAIR_HELMET, file, basic, extension);
        p.DurabilitySet(ITEM_SLOT_HEAD, durability);
    }

    /// <summary>Dresses another character in as much of its costume as it wants to be seen.</summary>
    public static void ApplyCospreView25(CPlayerBase? p)
    {
        if (p?.m_dwCospreRaw25 is not { } worn)
            return;
        var shown = new uint[PlayerBaseDef.OFFLINE_COSP_COUNT];
        if (!p.m_bHideCospre25)
            Array.Copy(worn, shown, Math.Min(worn.Length, shown.Length));
        if (p.m_bHideHelmet25)
            shown[PlayerBaseDef.OFFLINE_COSP_HELMET] = 0;
        p.OfflineCospreSetAll(shown);
    }

    /// <summary>Hands a new character the looks that its record told of.</summary>
    public void ApplyPendingCospre25(CPlayerBase? p)
    {
        if (p == null || m_PendingCospre25 == null)
            return;
        p.m_dwCospreRaw25 = m_PendingCospre25;
        p.m_bHideHelmet25 = m_bPendingHideHelmet25;
        p.m_bHideCospre25 = m_bPendingHideCospre25;
        (p.m_dwHelmet25, p.m_iHelmetDur25) = (m_dwPendingHelmet25, m_iPendingHelmetDur25);
        ApplyCospreView25(p);
        m_PendingCospre25 = null;
    }

    /// <summary>The colour in a hair value, whose low byte is the style.</summary>
    public static uint HairColor25(uint hair) => hair >> 8;

    public static uint HairCode25(int style, uint color) => color << 8 | (byte)style;

    public static uint[] Cospre25FromExtra(__Item25[]? extra) => Cospre25FromList(extra?.Select(item => (uint)item.nNum).ToArray());

    public static uint[] Cospre25FromList(ReadOnlySpan<uint> ids) => Costume(ids, CostumeSlotsOfOwn);

    public static uint[] Cospre25FromUserIn(ReadOnlySpan<uint> ids, bool bHideHelmet)
    {
        var costume = Costume(ids, CostumeSlotsOfOthers);
        if (bHideHelmet)
            costume[PlayerBaseDef.OFFLINE_COSP_HELMET] = 0;
        return costume;
    }

    private static uint[] Costume(ReadOnlySpan<uint> ids, ReadOnlySpan<byte> slots)
    {
        var costume = new uint[PlayerBaseDef.OFFLINE_COSP_COUNT];
        for (var i = 0; i < slots.Length && ids.Length >= slots.Length; i++)
            costume[slots[i]] = ids[i];
        return costume;
    }

    private (uint Item, int Durability) OwnHelmet() =>
        m_pUIInventory?.m_pMySlot[ITEM_SLOT_HEAD] is { } helmet ? ((uint)helmet.GetItemID(), helmet.iDurability) : (0, 0);
}
