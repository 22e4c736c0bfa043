/*
 * Checks the choice between English and Turkish texts and the form in which the game holds them.
 * Q7Lang takes its texts from pairs in the code, from tables loaded at the first switch, and from
 * the text map in UifTextMap, with separate wording for small screens. Language, tables, listeners
 * and host delegates are static. The constructor therefore resets Q7Lang before each test, and
 * tests that add listeners take them off again.
 */
namespace Velquor.Tests.Core;

public sealed class Q7LangTests
{
    public Q7LangTests() => Q7Lang.Reset();

    /// <summary>
    /// Blanks and case do not matter, and empty or null text falls back to English, 0.
    /// </summary>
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
        // Ö is U+00D6 and moves up by 0xE080 to U+E156. Unmoved, it would look the same as a
        // received byte 0xD6. ş is U+015F, outside the byte range, and needs no move.
        Assert.Equal("\uE156mer ş", Q7Lang.ToGame("Ömer ş"));
        Assert.Equal("Ömer ş", Q7Lang.FromGame("\uE156mer ş"));
        const string plain = "Attack";
        // Text with nothing to convert comes back as the same object, without a new string.
        Assert.Same(plain, Q7Lang.ToGame(plain));
        Assert.Same(plain, Q7Lang.FromGame(plain));
        Assert.Equal("", Q7Lang.ToGame(null));
    }

    [Theory]
    [InlineData("\uE156mer", "\u00D6mer", true)] // typed and received
    [InlineData("\u00DEah", "ŞAH", true)]
    [InlineData("ISMAIL", "ismail", true)]
    [InlineData("Işıl", "ışıl", true)]
    [InlineData("Omer", "\u00D6mer", false)]
    public void Names_are_the_same_in_every_form(string a, string b, bool same) => Assert.Equal(same, Q7Lang.SameText(a, b));

    [Fact]
    public void A_Turkish_search_lowers_both_kinds_of_I() => Assert.Equal("izmir ılıca", Q7Lang.LowerTr("İZMİR ILICA"));

    [Fact]
    public void A_pair_gives_the_text_of_the_language()
    {
        Assert.Equal("Attack", Q7Lang.L("Attack", "Saldırı"));
        var switches = new List<(int, int, int)>();
        // Reads Current inside the handler, to show that the new language is already set when
        // listeners hear of it. The second SetLanguage(1) changes nothing and must not raise the
        // event.
        void Note(int from, int to) => switches.Add((from, to, Q7Lang.Current));
        Q7Lang.Changed += Note;
        Q7Lang.SetLanguage(1);
        Q7Lang.SetLanguage(1);
        Q7Lang.Changed -= Note;
        Assert.Equal([(0, 1, 1)], switches);

        Assert.Equal("Saldırı", Q7Lang.L("Attack", "Saldırı"));
        Assert.Equal("Attack", Q7Lang.L("Attack", null));
        // The override goes before the Turkish of the pair, and its answer is put into in-game
        // form too: ü, U+00FC, becomes U+E17C.
        Q7Lang.HostCodeOverride = en => en == "Attack" ? "Hücum" : null;
        Assert.Equal("H\uE17Ccum", Q7Lang.L("Attack", "Saldırı"));
    }

    [Fact]
    public void One_failing_listener_does_not_keep_the_others_in_the_old_language()
    {
        var heard = 0;
        void Fail(int from, int to) => throw new InvalidOperationException("window");
        void Hear(int from, int to) => heard = to;
        // Fail is added first, so Hear gets its call only if the exception is caught for each
        // listener separately. The failure ends up as one log line.
        Q7Lang.Changed += Fail;
        Q7Lang.Changed += Hear;
        using var lines = new LogLines();
        Q7Lang.SetLanguage(1);
        Q7Lang.Changed -= Fail;
        Q7Lang.Changed -= Hear;
        Assert.Equal(1, heard);
        Assert.Contains("window", Assert.Single(lines));
    }

    [Fact]
    public void Turkish_tables_are_loaded_by_the_first_switch()
    {
        var loads = 0;
        Q7Lang.HostLoadTable = _ =>
        {
            loads++;
            // T lines carry a number, U and C lines leave that field empty, and K lines have no
            // such field. The note, the T line with x for a number and the lone T are passed over
            // without spoiling the rest. A written \n becomes a line break.
            return "# note\nT\t1234\tAttack\tSaldırı\r\nU\t\tClose\tKapat\\n\u00FC\nU\t\tEmpty\t\n" +
                "C\t\tLoading {0} files\t{0} dosya\nT\tx\ta\tb\nK\tQuest\tGörev\nT";
        };
        Assert.Equal("Attack", Q7Lang.Text(1234, "Attack"));
        Assert.Equal("Close", Q7Lang.Ui("Close"));
        Assert.Equal(0, loads);

        Q7Lang.SetLanguage(1);
        Q7Lang.SetLanguage(0);
        Q7Lang.SetLanguage(1);
        // Going back to English keeps the tables, so the second switch to Turkish does not load
        // them again.
        Assert.Equal(1, loads);
        Assert.Equal("Saldırı", Q7Lang.Text(1234, "Attack"));
        Assert.Equal("Other", Q7Lang.Text(9, "Other"));
        Assert.Equal("Kapat\n\uE17C", Q7Lang.Ui("Close"));
        Assert.Equal("G\uE176rev", Q7Lang.Ui("Quest"));
        // An empty translation counts as none, and the English text stays.
        Assert.Equal("Empty", Q7Lang.Ui("Empty"));
        // {0} in the English pattern catches 17 and puts it into the Turkish one. Plain Loading
        // does not fit the pattern and is returned as it came.
        Assert.Equal("17 dosya", Q7Lang.Code("Loading 17 files"));
        Assert.Equal("Loading", Q7Lang.Code("Loading"));
        Assert.Equal("a\\tb\\\\", Q7Lang.Escape("a\tb\\"));
    }

    [Fact]
    public void Pairs_of_the_code_are_remembered_without_their_white_space()
    {
        Q7Lang.L("Open  chat", "Sohbeti aç");
        Q7Lang.L("Open chat", "Başka");
        Q7Lang.L("Open chat", "Konuş");
        Q7Lang.L("a b", "ab");
        Q7Lang.L("x", "yy");
        Q7Lang.L("alone", null);
        // The key is the English text without white space, so both spellings meet in one entry and
        // the first Turkish text stays. In the other direction each Turkish text has its own
        // entry. A pair equal but for white space, the one-letter text and the text without
        // Turkish leave no entry.
        Assert.Equal([new("Openchat", "Sohbeti aç")], Q7Lang.KodEnTr85);
        Assert.Equal(["Sohbetiaç", "Başka", "Konuş"], Q7Lang.KodTrEn85.Keys);

        Q7Lang.SetLanguage(1);
        // The pair needs conversion because of ç and ü, yet repeated calls must give the same
        // object, so the converted text has to be kept.
        Assert.Same(Q7Lang.L("Open", "Açık ü"), Q7Lang.L("Open", "Açık ü"));
    }

    [Fact]
    public void Small_screens_have_their_own_wording()
    {
        Q7Lang.MobileTexts["T5"] = ("Tap", "Dokun");
        // The small-screen wording exists but is not given out while Mobil is off.
        Assert.Null(Q7Lang.MobilTabloMetni("T5"));
        // Each entry holds English, Turkish and one touch wording for both languages. An empty
        // touch wording, as for Close, leaves the normal text in use.
        UifTextMap.HostLoad = () => UifTextMapWriter.ToBytes([("Click", "Tıkla", "Touch"), ("Close", "Kapat", "")]);
        Q7Lang.Mobil = true;
        Assert.Equal(("Tap", "Touch", "Close"), (Q7Lang.Text(5, "Click"), Q7Lang.Ui("Click"), Q7Lang.Ui("Close")));
        Q7Lang.SetLanguage(1);
        Assert.Equal(("Dokun", "Touch", "Kapat"), (Q7Lang.Text(5, "Click"), Q7Lang.Ui("Click"), Q7Lang.Ui("Close")));
        Q7Lang.Mobil = false;
        Assert.Equal("Tıkla", Q7Lang.Ui("Click"));
    }

    [Fact]
    public void A_missing_or_damaged_text_map_is_told_once()
    {
        var warnings = new List<string>();
        UifTextMap.HostWarn = warnings.Add;
        UifTextMap.HostLoad = () => null;
        UifTextMap.Ensure();
        UifTextMap.Ensure();
        Assert.StartsWith("arayüz metin haritası yok (loc/uif_text)", Assert.Single(warnings));

        var sample = UifTextMapWriter.ToBytes([("Click", "Tıkla", "Touch"), ("Close", "Kapat", "")]);
        Fuzz.Run<InvalidDataException>(sample, UifTextMap.Load);
        // Ensure tries only once, so without this reset the damaged map would never be loaded. The
        // warning delegate outlives the reset.
        UifTextMap.Reset();
        warnings.Clear();
        UifTextMap.HostLoad = () => sample[..^1];
        UifTextMap.Ensure();
        Assert.Equal(["arayüz metin haritası okunamadı: dosya yarım"], warnings);
        Assert.Null(UifTextMap.Turkish("Click"));
    }

    [Fact]
    public void Damaged_tables_lose_their_damaged_lines_only()
    {
        const string sample = "T\t7\tAttack\tSaldırı\nU\t\tClose\tKapat\\n\nC\t\t{0} files\t{0} dosya\nK\tQuest\tGörev\n";
        Fuzz.Run<NotSupportedException>(System.Text.Encoding.UTF8.GetBytes(sample), bytes =>
        {
            // Tables are loaded by the first switch only, so each damaged copy needs a reset
            // before it is read at all.
            Q7Lang.Reset();
            Q7Lang.HostLoadTable = _ => System.Text.Encoding.UTF8.GetString(bytes);
            Q7Lang.SetLanguage(1);
        });
    }

    /// <summary>
    /// Placeholders may come in any order. An open brace, or a number beyond the two arguments,
    /// returns the form unchanged instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("{1} of {0}", "2 of 1")]
    [InlineData("{0} {", "{0} {")]
    [InlineData("{2}", "{2}")]
    public void A_text_that_cannot_be_filled_in_stays_as_it_is(string form, string expected) => Assert.Equal(expected, Q7Lang.Fill(form, 1, 2));
}
