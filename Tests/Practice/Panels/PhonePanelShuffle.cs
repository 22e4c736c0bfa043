/*
 * Gives the random item shuffle what a finger can do in the phone's extra pages and in its seal
 * panel, and a lottery ticket bought by chat. The actions find their window through Shown and put
 * Disturb between their taps, so that the bags change while a panel is open. Rest closes both
 * panels again.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the phone's panels of the player's own add to the <see cref="ItemShuffle"/>.</summary>
internal static class PhonePanelShuffle
{
    /// <summary>
    /// A request whose third byte is 3 is answered with 3, 0 and a text; for another one the null
    /// leaves it without an answer from here.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.Lottery)]
    public static PacketWriter? RefuseTicket(byte[] request) => request[2] == 3 ? Extension.Of(Extension.Lottery).U8(3).U8(0).Text16("Not now.") : null;

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        if (Shown<CUIMobilEkstra25>() is { } page)
            page.Close();
        if (Shown<CUIMobilEsyaKilit25>() is { } seals)
            seals.Close();
    }

    [ShuffleAction(8, By = ShuffleHand.Finger)]
    public static void MoveBetweenPages(ItemShuffle shuffle)
    {
        // Gecis25 is called here only while the page is hidden, because the pushes below need it
        // visible.
        if (Shown<CUIMobilEkstra25>() == null)
            CUIMobilEkstra25.Gecis25();
        var panel = Shown<CUIMobilEkstra25>()!;
        for (var turns = shuffle.Dice.Next(CUIMobilEkstra25.SAYFA); turns > 0; turns--)
            panel.Push("btn_sonraki");
        for (var taps = 1 + shuffle.Dice.Next(4); taps > 0; taps--)
        {
            panel.Push(shuffle.Dice.Next(2) == 0 ? $"canta_{shuffle.Dice.Next(CUIMobilEkstra25.CANTA)}" : $"ekstra_{shuffle.Dice.Next(CUIMobilEkstra25.YUVA)}");
            Disturb(shuffle);
        }
        CUIMobilEkstra25.Gecis25();
    }

    [ShuffleAction(4, By = ShuffleHand.Finger)]
    public static void SealItem(ItemShuffle shuffle)
    {
        // The fee must have reached the client before the panel opens, hence the round trip.
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, ItemSeals.Fee);
        shuffle.RoundTrip();
        CUIMobilEsyaKilit25.Ac25(false);
        var panel = Shown<CUIMobilEsyaKilit25>()!;
        panel.Find<CQ7UIEdit>("edt_sifre")!.SetString(shuffle.Play.World.Realm.Info.SealCode);
        panel.Push("btn_tamam");
        // Takes the first slot that Uygun accepts. When none fits, nothing is chosen and the
        // confirmation is pushed all the same.
        for (var slot = 0; slot < CUIMobilEsyaKilit25.CANTA; slot++)
        {
            if (!CUIMobilEsyaKilit25.Uygun(COffline2622Seal.BagItem(slot), out _))
                continue;
            panel.Push($"canta_{slot}");
            break;
        }
        Disturb(shuffle);
        panel.Push("btn_s2_onayla");
        Disturb(shuffle);
        // The question may be missing, for instance when the disturbance has changed the item.
        if (Shown<COffline2622Prompt>() is { } question)
            question.Push("Btn_Yes");
        Disturb(shuffle);
    }

    [ShuffleAction(1, By = ShuffleHand.Any)]
    public static void BuyTicket(ItemShuffle shuffle)
    {
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, 200);
        shuffle.Play.Main.ParseChattingCommand("/lottery join");
    }

    private static T? Shown<T>() where T : CQ7UIBase => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().FirstOrDefault(window => window.m_bVisible);

    private static void Disturb(ItemShuffle shuffle)
    {
        shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.UseUp, BagShuffle.Arrange, _ => { })(shuffle);
        shuffle.Client.Step(shuffle.Dice.Next(6));
    }
}
