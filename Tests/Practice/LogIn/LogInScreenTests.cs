/*
 * Drives a whole client through the log-in screen and checks what the player is told or can do
 * next: while the server is silent, when a box is empty, on the way back from the list of servers,
 * and in the options. Each test starts its own client and takes it to the state in question before
 * it looks.
 */
namespace Velquor.Tests.Practice;

/// <summary>The log-in never leaves the player without a word or without a way on.</summary>
public sealed class LogInScreenTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void While_the_server_is_silent_the_window_says_so(string language)
    {
        using var client = new WholeClient(new ClientSetup { Language = language }) { IsServerSilent = true }.Start();
        var waiting = client.LogInWindow.GetChildByID("Group_Waiting")!;
        Assert.False(waiting.m_bVisible);
        client.LogIn();
        Assert.True(waiting.m_bVisible);
        client.Picture("log-in/waiting-" + language);

        // Ends the wait as a lost connection would; the steps after it give the client frames in
        // which to show the message.
        CAPISocket.HostLoginConnectionClosed("zaman asimi");
        client.Step(2);
        Assert.False(waiting.m_bVisible);
        Assert.Contains(language == "EN" ? "The game keeps trying." : "denemeye devam", client.Message);
        client.Picture("log-in/server-down-" + language);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_button_tells_what_is_missing(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.Click("btn_ok");
        client.Picture($"log-in/nothing-typed-{set}");
        client.Answer("Type your account and your password first.");
        // Now only the password is missing, so the second message has to differ from the first.
        client.Click("Edit_ID");
        client.Type("Pim");
        client.Click("btn_ok");
        client.Answer("Type your password first.");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_list_of_servers_leads_back_to_the_account_and_on_with_another(bool byKey)
    {
        using var client = new WholeClient().Start();
        client.ReachServers();
        client.Picture("log-in/servers");
        if (byKey)
            client.Strike(Key.Escape);
        else
            client.Click("btn_back");
        Assert.False(client.LogInWindow.CanChooseServer);
        client.Find("btn_cancel"); // the way out
        // Goes on under another name, so that an account kept from the first log-in would show.
        client.ReachNationSelect("Pim");
        Assert.Equal("Pim", CGameProcedure.s_szAccount);
    }

    [Fact]
    public void The_window_has_its_icon()
    {
        using var client = new WholeClient().Start();
        Assert.True(AppWindow.HasIcon);
    }

    [Theory]
    [InlineData("cokdusuk")]
    [InlineData("dusuk")]
    [InlineData("orta")]
    [InlineData("yuksek")]
    [InlineData("ultra")]
    public void OK_in_the_options_changes_nothing_that_was_not_touched(string preset)
    {
        using var client = new WholeClient(new ClientSetup { Options = ["-graphics", preset] }).Start();
        // Copies the settings, as comparing the object with itself would hide a change made in
        // place. The view distance in effect is kept apart because it lives in another object.
        var (before, inEffect) = (VelquorGraphics.G! with { }, CQ7Base.s_Options!.iViewDist);
        client.Click("btn_option");
        Assert.Equal($"{before.viewDist}", CUIOption.TestValue("viewdist"));
        client.Click("btn_ok");
        Assert.False(CUIOption.IsOpen);
        Assert.Equal(before, VelquorGraphics.G);
        Assert.Equal(inEffect, CQ7Base.s_Options!.iViewDist);
    }
}
