/*
 * Checks how numbers and codes become the text a player sees: numbered text rows with their
 * placeholders filled in, names for codes, tags, level colours and grouped numbers. The
 * constructor's field initialisers write a small set of tables and load them into CGameBase's
 * static state, and the functions under test read from there. Dispose releases that state and sets
 * the language back to 0, which matters because the number test leaves it at 1. The rows are the
 * same in both languages, so what changes after a switch comes from the code and not from the
 * tables.
 */
namespace Velquor.Tests.Core;

public sealed class GameTextTests : IDisposable
{
    private readonly LogLines _log = new();
    /// <summary>
    /// The lookups by code end at fixed rows: class 3 at 1306, item class 21 at 2529, nation 1 at
    /// 3102, and nation 0 and race 14 at 3103. Changing one of these ids breaks the test of the
    /// codes.
    /// </summary>
    private readonly GameTables _game = new GameTables()
        .Add("Texts",
            new __TABLE_TEXTS { dwID = 1, szText = "100% of %s" },
            new __TABLE_TEXTS { dwID = 1306, szText = "Wizard" },
            new __TABLE_TEXTS { dwID = 2529, szText = "Sword" },
            new __TABLE_TEXTS { dwID = 3102, szText = "Dorvask" },
            new __TABLE_TEXTS { dwID = 3103, szText = "none" },
            new __TABLE_TEXTS { dwID = 7, szText = @"%s has %d of %d%s\nbread" },
            new __TABLE_TEXTS { dwID = 9, szText = "%d coins for %s" },
            new __TABLE_TEXTS { dwID = 10, szText = "%'d" })
        .Add("skill_magic_main", new __TABLE_UPC_SKILL { dwID = 5, szEngName = "Leap" })
        .Start();

    public void Dispose()
    {
        _game.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_numbered_text_is_filled_in_only_when_it_gets_arguments()
    {
        // Without arguments the text is not treated as a format, so its bare percent sign and %s
        // come through untouched.
        Assert.Equal("100% of %s", fmt.format_text_resource(1));
        Assert.Equal("5 coins for Ada", fmt.format_text_resource(9, 5, "Ada"));
        // A string where %d wants a number gives an empty text and a warning with the id. It does
        // not throw.
        Assert.Equal("", fmt.format_text_resource(9, "five", "Ada"));
        Assert.Contains("warn format_text_resource(9) failed - invalid args for format string.", _log);
        // A missing row also gives an empty text, but the warning comes from get_from_texts, so
        // the log tells the two failures apart.
        Assert.Equal("", fmt.format_text_resource(77, 1));
        Assert.Contains("warn get_from_texts(77) failed - resource missing in Texts TBL.", _log);
    }

    [Fact]
    public void Numbered_texts_take_their_arguments_in_order()
    {
        // The low 16 bits of 0x10007 are 7, the row used here. Its four placeholders get two
        // arguments, and the unfilled %d and %s vanish. The row holds a backslash and an n, which
        // come out as a real line break.
        Assert.Equal("Tilda has 2 of \nbread", COffline2622Merchant.Printf(0x10007, "Tilda", 2));
    }

    [Fact]
    public void A_tag_stands_before_its_name_in_whichever_form_that_comes()
    {
        COffline2622Tags.Set("\u00D6mer", "Baker", 1, 2, 3); // as it is received
        Assert.Equal("[Baker] Ömer", COffline2622Tags.Decorate("Ömer"));
        // A tag of "-" stands for none, so the name comes back bare.
        COffline2622Tags.Set("Ömer", "-", 0, 0, 0);
        Assert.Equal("Ömer", COffline2622Tags.Decorate("Ömer"));
    }

    [Fact]
    public void Codes_have_names_and_unknown_ones_say_so()
    {
        Assert.True(CGameBase.GetTextByClass(3, out var text));
        Assert.Equal("Wizard", text);
        // An unknown code returns false but still sets a text that can be shown.
        Assert.False(CGameBase.GetTextByClass(99, out text));
        Assert.Equal("Unknown Class", text);
        Assert.False(CGameBase.GetTextByKnightsDuty(7, out text));
        Assert.Equal("Unknown Duty", text);

        Assert.True(CGameBase.GetTextByItemClass(21, ref text));
        // This lookup takes its text by ref and leaves it alone on failure, so "Sword" from the
        // call before is still there.
        Assert.False(CGameBase.GetTextByItemClass(61, ref text));
        Assert.Equal("Sword", text);

        Assert.True(CGameBase.GetTextByNation(1, out text));
        Assert.Equal("Dorvask", text);
        Assert.False(CGameBase.GetTextByNation(0, out text));
        Assert.Equal("none", text);
        Assert.False(CGameBase.GetTextByRace(14, out text));
        Assert.Equal("none", text);
        // Row 5 sets only szEngName, so the name has to come from that column.
        Assert.Equal("Leap", ContentText.SkillName(5));
    }

    /// <summary>
    /// The cases stand on both sides of a change of colour: 8 and 7 differ, and so do -1 and -2.
    /// </summary>
    [Theory]
    [InlineData(8, 0xFFFF00FF)]
    [InlineData(7, 0xFFFF0000)]
    [InlineData(2, 0xFFFFFF00)]
    [InlineData(-1, 0xFFFFFFFF)]
    [InlineData(-2, 0xFF0000FF)]
    [InlineData(-5, 0xFF00FF00)]
    [InlineData(-8, 0xFF00FFFF)]
    public void Names_are_coloured_by_the_difference_in_level(int difference, uint color) =>
        Assert.Equal(color, CGameBase.GetIDColorByLevelDifference(difference));

    /// <summary>
    /// -123 shows that the sign is not counted as a digit, which would give "-,123". int.MinValue
    /// has no positive counterpart in an int, so code that negates the number first would overflow
    /// here.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(-123, "-123")]
    [InlineData(-1234567, "-1,234,567")]
    [InlineData(int.MinValue, "-2,147,483,648")]
    public void Numbers_have_commas_in_English_and_points_in_Turkish(int number, string text)
    {
        // Row 10 is "%'d", whose apostrophe asks for grouping, so both ways of formatting must
        // agree.
        Assert.Equal((text, text), (CGameBase.FormatNumber(number), fmt.format_text_resource(10, number)));
        Assert.Equal(text.Replace(",", ""), CGameBase.UnformatNumber(text));
        // From here on the separator is a point, and UnformatNumber has to strip that one instead:
        // -1234567 becomes "-1.234.567" and then "-1234567" again.
        Q7Lang.SetLanguage(1);
        text = text.Replace(',', '.');
        Assert.Equal((text, text), (CMobilRef25.Sayi(number), fmt.format_text_resource(10, number)));
        Assert.Equal(text.Replace(".", ""), CGameBase.UnformatNumber(CGameBase.FormatNumber(number)));
    }
}
