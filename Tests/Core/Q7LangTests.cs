/*
 * Checks how texts are chosen by language and converted between normal Unicode and the form used
 * in the game. Language, override and the Changed event are static in Q7Lang, so Dispose puts the
 * first two back after each test, and the one test that listens also unsubscribes.
 */
namespace Velquor.Tests.Core;

public sealed class Q7LangTests : IDisposable
{
    public void Dispose()
    {
        Q7Lang.SetLanguage(0);
        Q7Lang.HostCodeOverride = null;
    }

    [Theory]
    [InlineData("tr", 1)]
    [InlineData(" 1 ", 1)]
    [InlineData("EN", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void A_language_is_named_by_code_or_number(string? text, int language) => Assert.Equal(language, Q7Lang.ParseCode(text));

    [Fact]
    public void In_game_form_keeps_Latin_letters_apart_from_received_bytes()
    {
        // Letters from the upper half of Latin-1 move up by E080, so D6 becomes E156. The ş lies
        // outside that range and stays.
        Assert.Equal("\uE156mer ş", Q7Lang.ToGame("Ömer ş"));
        Assert.Equal("Ömer ş", Q7Lang.FromGame("\uE156mer ş"));
        const string plain = "Attack";
        // Text with nothing to convert comes back as the same object, without a copy.
        Assert.Same(plain, Q7Lang.ToGame(plain));
        Assert.Same(plain, Q7Lang.FromGame(plain));
        Assert.Equal("", Q7Lang.ToGame(null));
    }

    [Theory]
    [InlineData("\uE156mer", "\u00D6mer", true)] // typed and received
    [InlineData("\u00DEah", "ŞAH", true)]
    [InlineData("ISMAIL", "ismail", true)]
    [InlineData("Omer", "\u00D6mer", false)]
    public void Names_are_the_same_in_every_form(string a, string b, bool same) => Assert.Equal(same, Q7Lang.SameText(a, b));

    [Fact]
    public void A_Turkish_search_lowers_both_kinds_of_I() => Assert.Equal("izmir ılıca", Q7Lang.LowerTr("İZMİR ILICA"));

    [Fact]
    public void A_pair_gives_the_text_of_the_language()
    {
        Assert.Equal("Attack", Q7Lang.L("Attack", "Saldırı"));
        var switches = new List<(int, int, int)>();
        void Note(int from, int to) => switches.Add((from, to, Q7Lang.Current));
        Q7Lang.Changed += Note;
        Q7Lang.SetLanguage(1);
        Q7Lang.SetLanguage(1);
        Q7Lang.Changed -= Note;
        // Setting the same language again raises nothing, and listeners already see the new one in
        // Current.
        Assert.Equal([(0, 1, 1)], switches);

        Assert.Equal("Saldırı", Q7Lang.L("Attack", "Saldırı"));
        Assert.Equal("Attack", Q7Lang.L("Attack", null));
        Q7Lang.HostCodeOverride = en => en == "Attack" ? "Hücum" : null;
        // The override wins over the given pair and is converted to the game's form too.
        Assert.Equal("H\uE17Ccum", Q7Lang.L("Attack", "Saldırı"));
    }
}
