namespace Velquor.Tests.Practice;

/// <summary>The player's size of texts on phones, where others than the plain texts of a design follow it.</summary>
public sealed class PhoneTextSizeTests
{
    [Fact]
    public void The_lines_of_the_chat_and_the_captions_of_the_players_menu_follow_it()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var main = client.EnterWorld();
        client.Say("It is a fine evening.");
        client.Until(() => WholeClient.Rows(main.m_pUIChatDlg).Any(static row => row.Contains("evening", StringComparison.Ordinal)));
        var (usual, rows) = (Letters(main.m_pUIChatDlg.m_ppUILines[0]), main.m_pUIChatDlg.m_iChatLineCount);
        foreach (var percent in new[] { 80, 130 })
        {
            COption25.Set("Velquor/FontScale", percent);
            COption25.Apply();
            client.Wait(1);
            client.Say("And the frogs sing.");
            client.Wait(1);
            Assert.Equal(percent < 100, Letters(main.m_pUIChatDlg.m_ppUILines[0]) < 0.85f * usual);
            Assert.Equal(percent < 100, main.m_pUIChatDlg.m_iChatLineCount > rows);

            var menu = PlayerExhibits.Menu(client);
            client.Wait(1);
            client.Picture($"touch/text-size-{percent}");
            Assert.Equal(32f * percent / 100, Letters(menu.Control("btn_default01")), 1f);
            menu.SetVisible(false);
        }
    }

    [Theory]
    [InlineData("100", 36)]
    [InlineData("130", 47)]
    public void A_question_follows_it(string size, int letters)
    {
        using var client = new WholeClient(ClientSetup.Phone with { FontSize = size }).Start();
        CGameProcedure.MessageBoxPost("Do you really want to leave the ferry here?", "", Q7UIDef.MB_YESNO);
        client.Wait(0.5f);
        client.Picture($"touch/question-{size}");
        Assert.Equal(letters, client.Shown("Text_Message").Get<GuiText>()!.Size, 1f);
    }

    private static float Letters(CQ7UIBase control)
    {
        Assert.True(PortBridge.Current!.TryGetNode(control, out var shown));
        return shown.Down<GuiText>()!.Size;
    }
}
