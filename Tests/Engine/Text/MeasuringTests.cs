/*
 * Checks what GuiText says about the size of words without laying them out for show. At asks one
 * text for the preferred size of any words, while the line-breaking test goes through MeasuredText
 * and TextLines directly. Profiler counters and the thread's allocated bytes show whether work was
 * really saved. Counters are switched on and off within a test, since they are shared.
 */
namespace Velquor.Tests.Engine.Text;

public class MeasuringTests : EngineTest
{
    private readonly GuiText text;

    public MeasuringTests() => text = new Entity("text", rect: true).Add<GuiText>();

    /// <summary>
    /// Leaves Size at the given value but not Text, and puts no limit on the width unless told to.
    /// </summary>
    private Vector2 At(string words, float size, float width = float.PositiveInfinity)
    {
        text.Size = size;
        return text.Preferred(words, width, float.PositiveInfinity);
    }

    [Fact]
    public void A_text_is_measured_at_any_size_without_being_shown_or_changed()
    {
        var told = 0;
        GuiText.Rebuilt.Add(_ => told++);
        text.Entity.Active = false;
        text.Text = "Yağmur";
        // The right call runs last, which is why Size is 35 further down.
        var (small, large) = (At("Saldırı gücü", 10), At("Saldırı gücü", 35));
        Assert.Equal(small.X * 3.5f, large.X, 3);
        // One line is as high as ascent minus descent, scaled from the font's point size to 35.
        Assert.Equal((text.Font.Ascent - text.Font.Descent) * 35 / text.Font.PointSize, large.Y, 3);
        Assert.Equal(("Yağmur", 35f, 0), (text.Text, text.Size, told));
        Assert.Equal(default, At("", 35));
        GuiText.Rebuilt.Clear();
    }

    [Fact]
    public void A_label_among_hundreds_is_measured_once()
    {
        var labels = Enumerable.Range(0, 300).Select(static i =>
        {
            var label = new Entity("label", rect: true).Add<GuiLabel>();
            label.Text = $"Guest {i}";
            return label;
        }).ToArray();
        Profiler.Start("textMeasures");
        // ToArray makes all labels measure now; a lazy query would run only after the counter was
        // read.
        var widths = labels.Select(static label => label.PreferredWidth).ToArray();
        var measured = Profiler.ReadSoFar("textMeasures");
        Assert.Equal(widths, labels.Select(static label => label.PreferredWidth));
        Assert.Equal(measured, Profiler.ReadSoFar("textMeasures"));
        Profiler.Stop("textMeasures");
    }

    [Theory]
    [InlineData(8, 0, 8, 0, 16, 0)]
    [InlineData(-8, 0, 0, 0, 0, 0)]
    [InlineData(0, -100, 0, 3, 0, 3)]
    public void Positive_margins_come_on_top(float left, float top, float right, float bottom, float width, float height)
    {
        // Taken before the margins are set. Of left, top, right and bottom only values above zero
        // add: (0, -100, 0, 3) gives 3 in height, not -97.
        var bare = At("Kapat", 20);
        text.Margins = new(left, top, right, bottom);
        Assert.Equal(bare + new Vector2(width, height), At("Kapat", 20));
    }

    /// <summary>
    /// A bar in the expected words parts two lines. "Kahramanlar" is wider than the line, so it
    /// leaves the "a" behind and is then cut after "Kahram". In the last row the size tag shrinks
    /// the second word until it fits.
    /// </summary>
    [Theory]
    [InlineData("Eski kılıç ve zırh", "Eski kılıç", "Eski kılıç|ve zırh")]
    [InlineData("yarı-insan\n\nson\n", "yarı-insan", "yarı-insan||son|")]
    [InlineData("yarı-insan", "insan", "yarı-|insan")]
    [InlineData("-12 3-4", "-12", "-12|3-4")]
    [InlineData("a Kahramanlar", "Kahram", "a|Kahram|anlar")]
    [InlineData("<b>Eski</b>  <size=1%>kılıç</size>", "Eski k", "Eski</b>  <size=1%>kılıç</size>")]
    public void Lines_break_at_blanks_hyphens_and_feeds_and_a_longer_word_by_character(string words, string asWideAs, string expected)
    {
        var measured = MeasuredText.Of(words, new TextForm(text.Font, Rich: true));
        var lines = new TextLines(measured, 20, At(asWideAs, 20).X, 0);
        var found = new List<string>();
        // Line holds indices into Chars, and At leads back to the source. The end is exclusive, so
        // Chars needs an entry for the end of the words as well.
        while (lines.Next())
            found.Add(words[measured.Chars[lines.Line.Start].At..measured.Chars[lines.Line.End].At]);
        // The blanks at a break still belong to the line before it.
        Assert.Equal(expected.Split('|'), found.Select(static line => line.TrimEnd()));
    }

    [Fact]
    public void Tags_and_control_codes_take_no_room_and_other_signs_do()
    {
        var plain = At("Can 5", 20);
        Assert.Equal(plain, At("<color=#FF8000>Can</color> <i>5</i>", 20));
        Assert.Equal(plain * 2, At("<size=200%>Can 5</size>", 20));
        // A size without a percent sign is absolute, so the 999 has no effect.
        Assert.Equal(plain.X, At("<size=20>Can 5</size>", 999).X, 0.001f);
        // A backslash and an n, not a feed: the control code makes the second line.
        Assert.Equal(plain.Y * 2, At("Can\\n5", 20).Y, 3);
        Assert.InRange(At("<b>Can 5</b>", 20).X / plain.X, 0.97f, 1.06f);
        // An unknown tag is shown as plain letters and takes room.
        Assert.True(At("<q>Can 5</q>", 20).X > plain.X * 1.5f);
        text.Rich = text.ControlCodes = false;
        Assert.True(At("<b>Can</b>\\n5", 20).X > plain.X * 2);
    }

    [Fact]
    public void Fitting_a_shown_text_lays_nothing_out_and_makes_no_letters()
    {
        string[] counters = ["textMeasures", "textLayouts", "glyphs"];
        text.Entity.SetParent(new Entity("canvas", null, rect: true).Add<GuiCanvas>().Entity);
        text.Text = "Bu kılıç yalnız savaşçılar içindir.";
        foreach (var counter in counters)
            Profiler.Start(counter);
        // Showing the text must count something, or the zeros below would prove nothing.
        Ombra.Loop.Step();
        Assert.All(counters, static counter => Assert.NotEqual(0, Profiler.Read(counter)));
        // One call beforehand, so that what is made only once does not count as allocated in the
        // loop.
        At(text.Text, 21);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var step = 0; step < 8; step++)
            At(text.Text, 20 - step, 100 + step);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.All(counters, static counter => Assert.Equal(0, Profiler.ReadSoFar(counter)));
        foreach (var counter in counters)
            Profiler.Stop(counter);
    }
}
