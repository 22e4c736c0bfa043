/*
 * Sends sums above int.MaxValue to the puppet panel and to the nation's treasury, and checks that
 * the panel shows the full sum while the int fields stop at int.MaxValue.
 */
namespace Velquor.Tests.Practice;

/// <summary>Money that has come together is more than any purse can hold, and shows all the same.</summary>
public sealed class LargeAmountTests
{
    /// <summary>
    /// Fits a uint (up to 4,294,967,295) but not an int (up to 2,147,483,647). Wrapped into an int
    /// it would be -1,294,967,296, the debt that must not appear.
    /// </summary>
    private const uint Much = 3_000_000_000;

    [Fact]
    public void What_a_puppet_earned_and_what_a_nation_owns_are_no_debts()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var main = client.EnterWorld();
        client.IsServerSilent = true;
        var puppet = CUIMobilKukla25.Get()!;
        puppet.Open();
        PanelAnswers.To(CUIMobilKukla25.Recv79, Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 1).U8(1).U8(0).U32(60).U64(Much).U16(0).U8(0).U8(0));
        Assert.Equal(("3,000,000,000", true), (puppet.TextOf("txt_kasa"), puppet.Control("btn_geliri_al").m_bVisible));

        client.Hear(KingCode.Of(KingCode.Tax, KingCode.Treasury).I16(KingCode.Done).U32(Much).U32(Much));
        Assert.Equal((int.MaxValue, int.MaxValue), (main.m_iOfflineKingTribute, main.m_iOfflineKingTreasury));
        client.Hear(Extension.OfMobile(15, 2).U8(0).Text16("Nerys").Text16("").U32(Much).Skip(7));
        Assert.Equal(int.MaxValue, main.m_iOfflineKingTreasury);
    }
}
