/*
 * Checks that GuiLocalized writes the words of the current language into the GuiText on its
 * entity. The constructor puts an English and a Turkish table under asset paths made from table
 * name and code, and leaves the component disabled so that each test can set its key first. Locale
 * is shared by all tests, hence Dispose resets it and destroys the tables.
 */
namespace Velquor.Tests.Engine.Text;

public class LocaleTests : EngineTest
{
    private readonly GuiText text;
    private readonly GuiLocalized localized;

    public LocaleTests()
    {
        // T6 is empty here and absent from the Turkish table, so both kinds of gap can be tried.
        Put("en", ("T5", 5, "Open"), ("T6", 6, ""));
        Put("tr", ("T5", 5, "Aç"));
        text = new Entity("text", rect: true).Add<GuiText>();
        text.Text = "?";
        localized = text.Entity.Add<GuiLocalized>();
        localized.Enabled = false;
        localized.Table = "System";
    }

    public override void Dispose()
    {
        (Locale.Current, Locale.Fallback) = ("en", null);
        foreach (var code in Locale.Codes)
            Locale.Table("System", code)?.Destroy();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private static void Put(string code, params (string Key, int Number, string Text)[] entries)
    {
        var table = new StringTable();
        foreach (var (key, number, words) in entries)
            table.Entries.Add(new StringEntry { Key = key, Number = number, Text = words });
        Ombra.Assets.Put($"loc/System/{code}", table);
    }

    [Fact]
    public void A_text_follows_the_language_while_it_is_enabled()
    {
        localized.KeyId = 5;
        localized.Enabled = true;
        Assert.Equal("Open", text.Text);
        Locale.Current = "tr";
        Assert.Equal("Aç", text.Text);
        // No table exists for this code, and the words stay "Aç" rather than going back to
        // English.
        Locale.Current = "de";
        localized.Enabled = false;
        Locale.Current = "en";
        Assert.Equal("Aç", text.Text);
    }

    [Fact]
    public void What_no_table_has_is_asked_elsewhere_and_else_stays()
    {
        localized.Key = "T6";
        localized.Enabled = true;
        // Empty words count as missing, and without a fallback the text keeps what it had.
        Assert.Equal("?", text.Text);
        Locale.Fallback = static key => key + "!";
        Locale.Current = "tr";
        Assert.Equal("T6!", text.Text);
        // The fallback also answers for a table that does not exist.
        Assert.Equal("x!", Locale.Find("Nowhere", "x"));
    }
}
