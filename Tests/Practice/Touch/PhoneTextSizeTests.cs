/*
 * Runs a whole client on the phone set and checks that texts outside the plain ones of a design
 * scale with the player's percentage: chat lines, menu captions, questions and the words of a
 * quest. Some tests change the option through COption25 while the client runs, others give the
 * size in the client's setup. Two more look at a window of 1024 by 768. Sizes are read from the
 * GuiText that draws a control, by Letters for the older controls and by LettersOfHud for the
 * windows of the HUD.
 */
using Velquor.Practice.Server;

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
        // The line has to be in the chat before anything is measured, since the usual size and the
        // usual count of lines are the yardstick for both rounds below.
        client.Until(() => WholeClient.Rows(main.m_pUIChatDlg).Any(static row => row.Contains("evening", StringComparison.Ordinal)));
        var (usual, rows) = (Letters(main.m_pUIChatDlg.m_ppUILines[0]), main.m_pUIChatDlg.m_iChatLineCount);
        // Both rounds are measured against the usual size, not against each other, so percentages
        // that pile up are caught: from 20 letters must go to 16 and then to 26, not to 130
        // percent of 16, which is 20.8.
        foreach (var percent in new[] { 80, 130 })
        {
            COption25.Set("Velquor/FontScale", percent);
            COption25.Apply();
            client.Wait(1);
            client.Say("And the frogs sing.");
            client.Wait(1);
            Assert.Equal(usual * percent / 100, Letters(main.m_pUIChatDlg.m_ppUILines[0]), 1f);
            // At 80 percent more lines must fit than before; at 130 the comparison has to be
            // false, so the count may stay equal or fall.
            Assert.Equal(percent < 100, main.m_pUIChatDlg.m_iChatLineCount > rows);

            var menu = PlayerExhibits.Menu(client);
            client.Wait(1);
            client.Picture($"touch/text-size-{percent}");
            // The caption measures 32 at 100 percent, so about 25.6 is expected at 80 and 41.6 at
            // 130.
            Assert.Equal(32f * percent / 100, Letters(menu.Control("btn_default01")), 1f);
            menu.SetVisible(false);
        }
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Who_comes_back_from_the_selection_reads_lines_of_the_same_size(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.EnterWorld();
        foreach (var percent in new[] { 100, 120, 130 })
        {
            COption25.Set("Velquor/FontScale", percent);
            COption25.Apply();
            client.Wait(1);
            var before = Lines();
            // Two returns, because a size that is applied on top of itself at each one would drift
            // further from the first reading. The percentage on both sides of the comparison only
            // names the round in a failure.
            for (var times = 0; times < 2; times++)
            {
                client.ReenterWorld();
                client.Wait(1);
                Assert.Equal($"{percent}: {before}", $"{percent}: {Lines()}");
            }
        }

        // Of the chat and the information window: the letters, the distance of two lines, and how many there are.
        static string Lines() => string.Join(", ", ((CUIConsole[])[CGameProcedure.s_pProcMain!.m_pUIChatDlg, CGameProcedure.s_pProcMain.m_pUIMsgDlg])
            .Select(static console => $"{Letters(console.m_ppUILines[0])}/{console.m_ppUILines[0].GetHeight()} x {console.m_iChatLineCount}"));
    }

    /// <summary>
    /// The sizes at 130 percent come from those at 100: 36 x 1.3 = 46.8 and 32 x 1.3 = 41.6,
    /// written as 47 and 42, which the tolerance of 1 allows.
    /// </summary>
    [Theory]
    [InlineData("100", 36, 32)]
    [InlineData("130", 47, 42)]
    public void A_question_follows_it(string size, int letters, int wayOut)
    {
        using var client = new WholeClient(ClientSetup.Phone with { FontSize = size }).Start();
        CGameProcedure.MessageBoxPost("Do you really want to leave the ferry here?", "", Q7UIDef.MB_YESNO);
        client.Wait(0.5f);
        client.Picture($"touch/question-{size}");
        Assert.Equal(letters, client.Shown("Text_Message").Get<GuiText>()!.Size, 1f);
        // The question is cleared away so that the second lookup and picture concern the way out
        // alone.
        Gallery.Clear(client);
        ExitExhibits.Plain(client);
        client.Wait(0.5f);
        client.Picture($"touch/way-out-{size}");
        Assert.Equal(wayOut, client.Shown("div 'Karakter seçim e'").Get<GuiText>()!.Size, 1f);
    }

    [Theory]
    [InlineData("100", 32)]
    [InlineData("130", 42)]
    public void The_words_of_a_quest_follow_it(string size, int letters)
    {
        using var client = new WholeClient(ClientSetup.Phone with { FontSize = size }).Start();
        client.EnterWorld();
        client.HasFinished(level: 2, QuestSteps.Errand);
        // The quest is written straight into the server's character; the client learns of it
        // through SendAll, and the list is opened only when its own state says the quest is
        // active.
        client.OnServer.Character.Quests[QuestSteps.Stockings] = new QuestProgress { Stage = QuestStage.InProgress };
        client.Server.World.Quests.SendAll(client.OnServer);
        client.Until(() => QuestState.IsActive(QuestSteps.Stockings));
        client.Tap("btn_menu");
        client.Step(2);
        client.Tap("btn_m_gorevler");
        client.Wait(1);
        client.Tap("tab_gunluk");
        client.Wait(1);
        client.Picture($"touch/quest-words-{size}");
        Assert.Equal(letters, client.Shown("txt_note").Get<GuiText>()!.Size, 1f);
    }

    /// <summary>Else its texts would leave their boxes, which have shrunk.</summary>
    [Fact]
    public void On_a_narrow_screen_the_texts_of_the_HUD_get_smaller_with_it()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var wide = LettersOfHud(client);
        // Guards against an empty measurement: the comparison below runs over the texts in wide
        // alone and would pass if there were none.
        Assert.Contains("re_score_luna-Moon/str_runa_name_1", wide);
        AppWindow.Resize(1024, 768);
        client.Wait(0.5f);
        var narrow = LettersOfHud(client);
        // A text that the narrow pass did not find throws here, as its key is missing. Sizes are
        // in window units, so a text that shrinks along with its window keeps its number, and a
        // difference above 1 means that it did not follow.
        var others = wide.Where(text => Math.Abs(text.Value - narrow[text.Key]) > 1).Select(text => $"{text.Key}: {text.Value:0.#} and {narrow[text.Key]:0.#}").ToArray();
        if (others.Length > 0)
            Assert.Fail(string.Join('\n', others));
    }

    /// <summary>The store shows smaller there, and what code adds to it grows like the rest.</summary>
    [Fact]
    public void On_a_narrow_screen_the_search_and_the_pages_of_the_store_are_as_large_as_its_other_texts()
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (1024, 768) }).Start();
        Exhibit.All().Single(static exhibit => exhibit.Name == "re_powerup_store-PhoneStore").Open(client);
        client.Wait(0.5f);
        // The label txt_elmas sets the measure. If it is 30, least is 29, and the two others must
        // lie between 29 and 58.
        var least = client.Shown("txt_elmas").Get<GuiText>()!.Size - 1;
        Assert.InRange(client.Shown("yer_tutucu").Get<GuiText>()!.Size, least, 2 * least);
        Assert.InRange(client.Shown("yazi").Down<GuiText>()!.Size, least, 2 * least);
    }

    // In the units of their windows.
    private static Dictionary<string, float> LettersOfHud(WholeClient client)
    {
        var letters = new Dictionary<string, float>();
        var texts = new List<GuiText>();
        foreach (var exhibit in Exhibit.All().Where(static exhibit => !exhibit.IsForDesktops && UiSetRoot.HasAddress(UiSets.AddressFor(exhibit.Phone, UiSet.Mobil))))
        {
            Gallery.Clear(client);
            exhibit.Open(client);
            client.Wait(0.3f);
            // Exhibits that open no window of the "Hud" family are passed over.
            if (UiHost.Instance!.NativeSet!.Find(exhibit.Phone) is not { IsOpen: true, Root.family: "Hud" } window)
                continue;
            window.Entity.All(texts);
            foreach (var text in texts.Where(static text => text.Text.Length > 0))
                letters.TryAdd($"{exhibit.Name}/{text.Name}", text.Size);
            // One list serves all the windows in turn; it is emptied so that these texts are not
            // entered under the next exhibit's name.
            texts.Clear();
        }
        return letters;
    }

    /// <summary>
    /// Gets the size by way of the bridge, which gives the node shown for an older control, and
    /// reads the GuiText found beneath it. A control without a node fails the test here.
    /// </summary>
    private static float Letters(CQ7UIBase control)
    {
        Assert.True(PortBridge.Current!.TryGetNode(control, out var shown));
        return shown.Down<GuiText>()!.Size;
    }
}
