namespace Velquor.Core;

// What the menus of another player ask of the main procedure.
public partial class CGameProcMain
{
    private const byte InspectPlayer = 5;
    private const float SecondsForInspection = 5;

    public CUIMiniMenu25? m_pUIMiniMenu25;

    /// <summary>Whose equipment was asked for, and when; null while no answer is awaited.</summary>
    public string? m_szEquipView25;

    public float m_fEquipViewAt25;

    // How many answers are awaited: who looks at two players at once gets two.
    private int _inspections;

    private bool IsInspectionAwaited => m_szEquipView25 != null && TimeGet() - m_fEquipViewAt25 <= SecondsForInspection;

    private static string TooFarAway => Q7Lang.L("The player is too far away.", "Oyuncu çok uzakta.");

    /// <summary>The name of another player in view.</summary>
    public static string? UPCName25(int id) => s_pOPMgr?.UPCGetByID(id, false)?.IDString();

    /// <summary>The id of another player in view, whatever the form of the name; -1 for none.</summary>
    /// <remarks>A puppet has its master's name, and he comes first: it keeps a stall, and takes no part in anything.</remarks>
    public static int UPCIdByName25(string? name) =>
        s_pOPMgr?.m_UPCs.Select(entry => entry.Value)
            .Where(other => Q7Lang.SameText(other.IDString(), name))
            .MinBy(other => s_pProcMain!.m_OfflineStalls.ContainsKey(other.IDNumber()))?.IDNumber() ?? -1;

    /// <summary>Runs a chat command on a player, whom the menu has chosen as a click would.</summary>
    public void MiniMenuCommand25(string? name, int command)
    {
        if (UPCIdByName25(name) is not (>= 0 and var id))
        {
            MsgOutput(TooFarAway, LineColor.Yellow);
            return;
        }
        WhisperPartner.DoBeside(name, () =>
        {
            ChooseTarget(id);

            // By name: in the middle of a cast he is not the target yet.
            var player = UPCName25(id)!;
            if (!RunPlayerCommand((byte)command, player, ""))
                RunGroupCommand((byte)command, player);
        });
    }

    public void MsgSend_EquipView25(string name)
    {
        if (UPCIdByName25(name) is not (>= 0 and var id))
        {
            COffline2622UserInfo.Refused(TooFarAway);
            return;
        }
        Send(Request(Packets.WIZ_USER_INFORMATIN).U8(InspectPlayer).I16((short)id));
        _inspections = IsInspectionAwaited ? _inspections + 1 : 1;
        (m_szEquipView25, m_fEquipViewAt25) = (name, TimeGet());
    }

    /// <summary>Takes a character's preview as the answer to an inspection; false, with the packet unread, when none is awaited.</summary>
    public bool EquipViewRecv25(Packet pkt)
    {
        if (!IsInspectionAwaited)
            return false;
        if (--_inspections == 0)
            m_szEquipView25 = null;
        if (pkt.BytesLeft == 0)
            return true;
        if (pkt.read_byte() == 1)
            COffline2622UserInfo.Show(ReadInspected(pkt));
        else
            COffline2622UserInfo.Refused(Q7Lang.L("The player cannot be inspected.", "Oyuncu incelenemiyor."));
        return true;
    }

    private static COffline2622UserInfo.Info ReadInspected(Packet pkt)
    {
        const int unusedBytes = 13, entryBytes = 9, entries = 42, noCostumes = 1000;
        var info = new COffline2622UserInfo.Info { Detailed = true, NoCombat25 = true, CospreStart = noCostumes };
        info.Name = pkt.readString(pkt.read_byte());
        info.Nation = pkt.read_byte();
        info.Race = pkt.read_byte();
        info.Class = pkt.read_ushort();
        info.Level = pkt.read_byte();
        info.Loyalty = pkt.read_int();
        info.Str = pkt.read_byte();
        info.Sta = pkt.read_byte();
        info.Dex = pkt.read_byte();
        info.Int = pkt.read_byte();
        info.Mag = pkt.read_byte();
        pkt.rpos += unusedBytes;
        for (var slot = 0; slot < entries && pkt.BytesLeft >= entryBytes; slot++)
        {
            if (pkt.read_uint() is not 0 and var item && slot < GameDef.ITEM_SLOT_COUNT)
                info.Worn.Add((slot, item));
            pkt.rpos += entryBytes - sizeof(uint);
        }
        if (pkt.BytesLeft > 0)
            info.Rebirth = pkt.read_byte();
        info.ClanName = s_pOPMgr?.UPCGetByID(UPCIdByName25(info.Name), false)?.m_InfoExt.szKnights ?? "";
        return info;
    }
}
