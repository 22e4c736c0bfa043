/*
 * Holds the main procedure's share of the rift: the window, the sign-up request and the reading of
 * the answers. The window asks IsPartyLeader25 before it sends the request, and the server's reply
 * comes back through MsgRecv_DungeonDefence25, which prints it.
 */
namespace Velquor.Core;

// The full-moon rift, which a party defends stage by stage.
public partial class CGameProcMain
{
    /// <summary>
    /// RiftSignUp marks the request as well as its refusal, so a change affects both directions.
    /// </summary>
    private const byte RiftSignUp = 58, RiftStage = 60;

    public CUIFullMoon25? m_pUIFullMoon25;

    /// <summary>
    /// Carries nothing but the sub-code; neither the party nor its members are named.
    /// </summary>
    public void MsgSend_DungeonDefenceSign25() => Send(Request(Packets.WIZ_EVENT).U8(RiftSignUp));

    /// <summary>Whether the player's character leads a party of at least two.</summary>
    public bool IsPartyLeader25() => m_pUIPartyOrForce.MemberCount() > 1 && m_pUIPartyOrForce.MobilLider82(s_pPlayer?.IDNumber() ?? -1);

    /// <summary>
    /// The caller has read the sub-code already. The result is true for the two codes handled here,
    /// and for others no byte is taken.
    /// </summary>
    private bool MsgRecv_DungeonDefence25(byte subCode, Packet pkt)
    {
        if (subCode == RiftStage)
        {
            // Tuple elements are read in order, total before current: 5 then 3 prints "3 / 5".
            var (stages, stage) = (pkt.read_byte(), pkt.read_byte());
            MsgOutput($"{Q7Lang.L("Full Moon Rift stage ", "Dolunay Yarığı aşama ")}{stage} / {stages}", LineColor.Yellow);
        }
        else if (subCode == RiftSignUp)
        {
            MsgOutput(RiftRefusal(pkt.read_byte()), LineColor.Loss);
        }
        return subCode is RiftStage or RiftSignUp;
    }

    /// <summary>
    /// Any code without a text of its own, such as 0 or 8, falls to the system error.
    /// </summary>
    private static string RiftRefusal(byte code) => code switch
    {
        1 => Q7Lang.L("Instance generation failed.", "Zindan oluşturulamadı."),
        2 => Q7Lang.L("You can only enter when all party members are in Pellisar.", "Tüm parti üyeleri Pellisar'da olmalı."),
        3 => Q7Lang.L("Another instance is being created.", "Başka bir zindan oluşturuluyor."),
        4 => Q7Lang.L("You cannot enter when a party member is dead.", "Ölü parti üyesi varken girilemez."),
        5 => Q7Lang.L("There is no party.", "Parti yok."),
        6 => Q7Lang.L("It is not a Full Moon Rift party.", "Bu bir Dolunay Yarığı partisi değil."),
        7 => Q7Lang.L("A party member has no Full Moon Rift Voucher.", "Bir parti üyesinde Dolunay kuponu yok."),
        _ => Q7Lang.L("System error.", "Sistem hatası."),
    };
}
