namespace Velquor.Core;

// The cape and the standing that the server gives: clan messages about crests and capes, the purchase of a cape, and the authority.
public partial class CGameProcMain
{
    private const byte AuthorityOfCharacter = 1;

    /// <summary>Takes the messages about crests and capes; false for any other.</summary>
    public bool OfflineClanRecvKnights(byte subCode, Packet packet)
    {
        switch (subCode)
        {
            case ClanCode.CrestPermission: TakeCrestPermission(packet); break;
            case ClanCode.CrestUpload: TakeNewCrest(packet); break;
            case ClanCode.CapeMenu: OpenCapeMenu(); break;
            case ClanCode.Mark: TakeMark(packet); break;
            case ClanCode.CapeAndFlag: TakeCapeAndFlag(packet); break;
            default: return false;
        }
        return true;
    }

    /// <summary>The answer to the purchase of a cape.</summary>
    public void OfflineMsgRecv_Cape(Packet pkt)
    {
        const uint doneText = 10303;
        var result = pkt.read_short();
        if (result != 1)
        {
            MsgOutput(OfflineUI.Text(CapeRefusal(result)), LineColor.Loss);
            return;
        }
        var (_, clan, cape) = (pkt.read_short(), pkt.read_short(), pkt.read_short());
        var paint = CPlayerBase.OfflinePaint(pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt) || clan < 1)
            return;
        CPlayerBase.s_OfflineClanPaint[clan] = paint;
        foreach (var member in AllOfClan(clan))
            member.m_iOfflineCape = cape;
        OfflineRefreshClanCapes(clan);
        m_pUIOfflineMantleShop?.SetVisible(false);
        MsgOutput(OfflineUI.Text(doneText), LineColor.Yellow);
    }

    /// <summary>A new rank of the own character. The commander of a war has skills that nobody else has.</summary>
    public void OfflineMsgRecv_AuthorityChange(Packet pkt)
    {
        var (kind, id, fame) = (pkt.read_byte(), pkt.read_int(), pkt.read_byte());
        if (kind != AuthorityOfCharacter || IsCut(pkt) || id != s_pPlayer!.IDNumber())
            return;
        var own = s_pPlayer.m_InfoExt;
        var wasCommander = CMagicSkillMng.Komutan84();
        (own.iFame, own.eKnightsDuty) = (fame, Duty25(fame));
        if (wasCommander != CMagicSkillMng.Komutan84())
            m_pUISkillTreeDlg.InitIconUpdate();
        ShowOwnClan();
    }

    private static uint CapeRefusal(short result) => result switch
    {
        -1 => 10305,
        -2 => 10306,
        -5 => 10307,
        -6 => 10308,
        -7 => 10309,
        -8 or -10 => 10310,
        -9 when CUIKnightsMantleShop.s_b25 => 15706,
        _ => 10304,
    };
}
