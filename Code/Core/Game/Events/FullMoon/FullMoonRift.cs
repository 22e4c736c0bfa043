/*
 * Turns the server's messages about the rift into lines of the message output: a stage in yellow,
 * a refused sign-up in the colour of a loss. Take is given the sub-code already read and reads
 * only the bytes that belong to it.
 */
namespace Velquor.Core;

/// <summary>The full-moon rift, which a party defends stage by stage.</summary>
internal static class FullMoonRift
{
    /// <summary>
    /// Serves both ways: the request to enter is sent with it, and the refusal comes back under it.
    /// </summary>
    public const byte SignUp = 58;

    private const byte Stage = 60;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static bool Take(byte subCode, Packet pkt)
    {
        if (subCode == Stage)
        {
            // The total comes first in the packet, so the bytes 5 and 2 are shown as "2 / 5".
            var (stages, stage) = (pkt.read_byte(), pkt.read_byte());
            Main.MsgOutput($"{Q7Lang.L("Full Moon Rift stage ", "Dolunay Yarığı aşama ")}{stage} / {stages}", LineColor.Yellow);
        }
        else if (subCode == SignUp)
        {
            Main.MsgOutput(Refusal(pkt.read_byte()), LineColor.Loss);
        }
        // False tells the caller that the sub-code is not one of the rift's; the packet is then
        // still unread.
        return subCode is Stage or SignUp;
    }

    /// <summary>
    /// Codes outside 1 to 7, 0 included, give the system error.
    /// </summary>
    private static string Refusal(byte code) => code switch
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
