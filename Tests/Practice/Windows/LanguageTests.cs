/*
 * Checks that the texts on the windows change when the language is chosen while the game runs. One
 * test looks at some known texts and goes to Turkish and back. The other gathers the texts of the
 * windows through TextsOfAll, once from a client that began in English and once from one that
 * began in Turkish, and compares the two sets.
 */
namespace Velquor.Tests.Practice;

public sealed class LanguageTests
{
    [Fact]
    public void Texts_on_the_windows_follow_the_language()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var main = CGameProcedure.s_pProcMain!;
        var seal = COffline2622CharSeal.Get()!;
        var state = main.m_pUIVar.m_pPageState;
        Assert.Equal("Rise here", main.m_pUIDead.TextOf("Text_Alive"));
        // What a player said has to stay as he wrote it when the texts around it change.
        client.Say("Party");
        client.Until(() => client.ChatLines.Length > 0);

        // 1 is Turkish and 0 is English, as the expected texts show.
        Q7Lang.SetLanguage(1);
        Assert.Equal("Burada diril", main.m_pUIDead.TextOf("Text_Alive"));
        Assert.Equal("Savaşçı", state.TextOf("Text_Class"));
        Assert.Contains(Texts(seal), text => text.StartsWith("Bu karakterin gücünü", StringComparison.Ordinal));
        Assert.Contains(client.ChatLines, line => line.EndsWith("Party", StringComparison.Ordinal));

        Q7Lang.SetLanguage(0);
        Assert.Equal("Rise here", main.m_pUIDead.TextOf("Text_Alive"));
        Assert.Equal("Warrior", state.TextOf("Text_Class"));
    }

    [Fact]
    public void Every_window_says_the_same_whether_the_language_was_chosen_in_the_game_or_before()
    {
        string[] inGame = TextsOfAll("EN"), before = TextsOfAll("TR");
        // Only this direction is checked: a text that the change left in English has no match in
        // the client that began in Turkish.
        Assert.Empty(inGame.Except(before));
    }

    // In Turkish, after each window was open before and since the choice; without digits, since time goes on.
    private static string[] TextsOfAll(string startLanguage)
    {
        using var client = new WholeClient(new ClientSetup { Language = startLanguage }).Start();
        client.EnterWorld();
        // The first tour makes the windows fill their texts in the starting language, so that the
        // second one finds those that did not follow.
        new AllWindows(client).Tour();
        COption25.Write(CUIOption.IniFile, ("Velquor", "Language", "TR"));
        Q7Lang.SetLanguage(1);
        new AllWindows(client).Tour();
        // The type of the window stands before each text, so a text left behind in one window is
        // not excused by the same text in another.
        return
        [
            .. from window in CGameProcedure.s_pUIMgr!.m_Children
               from text in Texts(window)
               where text.Any(char.IsLetter)
               select $"{window.GetType().Name}: {string.Concat(text.Where(static letter => !char.IsDigit(letter)))}",
        ];
    }

    /// <summary>
    /// Goes through the whole tree, hidden controls too. A control that is no string gives "",
    /// which TextsOfAll drops for having no letters.
    /// </summary>
    private static IEnumerable<string> Texts(CQ7UIBase control) =>
        control.m_Children.SelectMany(Texts).Prepend(control is CQ7UIString text ? Q7Lang.Plain(text.m_szString) : "");
}
