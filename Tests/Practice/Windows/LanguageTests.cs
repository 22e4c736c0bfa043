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
        client.Say("Party");
        client.Until(() => client.ChatLines.Length > 0);

        Q7Lang.SetLanguage(1);
        Assert.Equal("Burada diril", main.m_pUIDead.TextOf("Text_Alive"));
        Assert.Equal("Savaşçı", state.TextOf("Text_Class"));
        Assert.Contains(Texts(seal), text => text.StartsWith("Bu karakterin gücünü", StringComparison.Ordinal));
        Assert.Contains(client.ChatLines, line => line.EndsWith("Party", StringComparison.Ordinal));

        Q7Lang.SetLanguage(0);
        Assert.Equal("Rise here", main.m_pUIDead.TextOf("Text_Alive"));
        Assert.Equal("Warrior", state.TextOf("Text_Class"));
    }

    private static IEnumerable<string> Texts(CQ7UIBase control) =>
        control.m_Children.SelectMany(Texts).Prepend(control is CQ7UIString text ? Q7Lang.Plain(text.m_szString) : "");
}
