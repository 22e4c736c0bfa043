namespace Velquor.Tests.Practice;

public sealed class VanguardTests
{
    private static COffline2622Vanguard Offer => COffline2622Vanguard.s_pMini!;

    [Fact]
    public void An_offer_runs_out_or_is_accepted_and_the_enemy_is_wanted()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+vanguard");
        client.Until(() => COffline2622Vanguard.s_pMini is { m_bVisible: true });
        client.Click("btn_view");
        client.Wait(3);
        client.Picture("vanguard/offer");
        var full = COffline2622Vanguard.s_pFull!;
        Assert.Equal("7", full.TextOf("str_count"));
        client.Wait(8);
        client.Draw();
        Assert.False(Offer.m_bVisible || full.m_bVisible);

        client.Say("+vanguard");
        client.Until(() => COffline2622Vanguard.s_pMini is { m_bVisible: true });
        client.Click("btn_m_yes");
        client.Until(() => client.InfoLines.Contains("You are a Vanguard for 10 minutes. The enemy nation sees where you are."));
        Assert.False(Offer.m_bVisible);

        client.Say("+wanted");
        client.Until(() => COffline2622WantedList.s_Names.Count == 2);
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("[Wanted] GarrowKiln (", StringComparison.Ordinal)));
        client.Picture("vanguard/wanted");
        client.Click("btn_ok");
        var names = COffline2622WantedList.s_pFull!;
        Assert.Equal(("BrennaTurf", "0"), (names.TextOf("str_name0"), names.TextOf("str_otherNum")));
        client.Picture("vanguard/names");

        client.Click(names.Control("btn_not"));
        client.Say("+vanguard");
        client.Until(() => COffline2622Vanguard.s_pMini is { m_bVisible: true });
        client.Click("btn_not");
        client.Hear(PacketWriter.Of(Packets.WIZ_VANGUARD).U8(1).U8(1));
        client.Hear(PacketWriter.Of(Packets.WIZ_VANGUARD).U8(2).U8(1).U8(200).Text16("A").Text16("B").Text16("C").Text16("D").Text16("E").U8(1));
        Assert.Equal((5, false, false), (COffline2622WantedList.s_Names.Count, Offer.m_bVisible, COffline2622WantedList.s_pMini!.m_bVisible));
    }

    [Fact]
    public void Without_the_later_windows_the_older_ones_count_down()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        foreach (var window in (CUIVanguard25[])[main.m_pUIVanguard25!, main.m_pUIVanguardMini25!])
            Assert.True(window.TryFrom(@"UI\re_bountyvanguard.uif"));
        main.m_pUIVanguardMini25!.Begin(isDorvask: false);
        main.m_pUIVanguardMini25.Open25();
        client.Wait(.8f);
        Assert.Equal("10", main.m_pUIVanguardMini25.TextOf("str_count"));
        client.Wait(.5f);
        Assert.Equal("9", main.m_pUIVanguardMini25.TextOf("str_count"));
        Assert.Contains("B601", client.SentBy(() => client.Click("btn_ok")).Split(' ')); // other features ask now and then
        Assert.False(main.m_pUIVanguardMini25.m_bVisible);
        main.m_pUIVanguardMini25.Begin(isDorvask: true);
        main.m_pUIVanguardMini25.Open25();
        client.Wait(10.5f);
        Assert.False(main.m_pUIVanguardMini25.m_bVisible);
    }
}
