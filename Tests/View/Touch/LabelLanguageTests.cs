/*
 * Switches the language with Q7Lang.SetLanguage, 1 for Turkish and 0 for English, and checks which
 * texts on the screen change with it. The constructor loads a window with four labels, String
 * finds one of them by its id, and Shown reads the four in a fixed order. Texts that come from
 * labels or from the code must follow, while the same words made by Received stand for something a
 * player wrote and must stay.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.View;

public sealed class LabelLanguageTests : PhoneTest
{
    private readonly CQ7UIBase _window;

    public LabelLanguageTests()
    {
        string[] labels = ["Tamam", "Kral", "Vazgeç", "Pim"];
        // The Turkish wording is id and text at once, so a label can still be found by it after
        // its shown text has changed.
        Template("ferry", kids: string.Join(',', labels.Select(label =>
            Node(UiNodeType.String, label, 0, 0, 200, 40, $$"""{ "type": "GuiText", "text": "{{label}}", "wrap": false }"""))));
        _window = Load(new CQ7UIBase());
        _window.SetVisible(true);
    }

    [Fact]
    public void Labels_and_texts_of_the_code_follow_the_language()
    {
        // English holds from the start, and Pim, which has no other wording, stays as it is.
        Assert.Equal(["OK", "King", "Cancel", "Pim"], Shown());
        String("Pim").SetString(Q7Lang.L("Open gate", "Kapıyı aç ü"));
        var swap = Box("swap", Go(_window), 0, 0, 100, 40).Add<GuiText>();
        swap.Text = MobilPencereDuzen.Dil("Swap", "Değiş");
        // Going round twice shows that both wordings survive the way there and back.
        for (var i = 0; i < 2; i++)
        {
            Q7Lang.SetLanguage(1);
            Assert.Equal(["Tamam", "Kral", "Vazgeç", "Kapıyı aç ü", "Değiş"], [.. Shown(), swap.Text]);
            Assert.Equal("Tamam", String("Tamam").m_szString);
            Q7Lang.SetLanguage(0);
            Assert.Equal(["OK", "King", "Cancel", "Open gate", "Swap"], [.. Shown(), swap.Text]);
        }
    }

    [Fact]
    public void Numbered_texts_follow_the_language()
    {
        // One line of the table, split by tabs: the number 7, then the English and the Turkish
        // wording.
        Q7Lang.HostLoadTable = static _ => "T\t7\tAttack\tSaldırı";
        CGameBase.s_pTbl_Texts.m_Datas[7] = new __TABLE_TEXTS { dwID = 7, szText = "Attack" };
        String("Pim").SetString(fmt.format_text_resource(7));
        // Same letters as text 7 but a string object of its own, so comparing the words would not
        // tell the two apart.
        String("Kral").SetString(Received("Attack"));
        foreach (var (language, wording) in ((int, string)[])[(1, "Saldırı"), (0, "Attack"), (1, "Saldırı")])
        {
            Q7Lang.SetLanguage(language);
            // Index 3 is the label Pim with the numbered text, index 1 the label Kral with the
            // received one.
            Assert.Equal([wording, "Attack"], [Shown()[3], Shown()[1]]);
        }
    }

    [Fact]
    public void Names_and_texts_of_players_stay_as_they_were_written()
    {
        // All of these are labels, or texts of the code, in one of the languages.
        Assert.Equal("Party", Q7Lang.L("Party", "Parti"));
        string[] names = ["Can", "King", "Party", "Buz"];
        var controls = _window.m_Children.OfType<CQ7UIString>().ToArray();
        for (var i = 0; i < names.Length; i++)
            controls[i].SetString(Received(names[i]));
        var typed = Box("note", Go(_window), 0, 0, 100, 40).Add<GuiText>();
        // Duzelt turns WP into NP in labels, so this would change if it were taken for one.
        typed.Text = Received("WP");
        foreach (var language in (int[])[1, 0, 1])
        {
            Q7Lang.SetLanguage(language);
            MobilAdDuzelt.Uygula(Set.Find("ferry"));
            Assert.Equal(names, controls.Select(control => control.m_szString));
            Assert.Equal(names, controls.Select(control => Go(control).Get<GuiText>()!.Text));
            Assert.Equal("WP", typed.Text);
        }
    }

    /// <summary>
    /// Names are replaced as whole words, so WPs stays, and some pairs of words are left alone,
    /// such as Tirnavel Ridod and Elmas Vuruş.
    /// </summary>
    [Theory]
    [InlineData("100 WP, not WPs", "100 NP, not WPs")]
    [InlineData("Tirnavel Cash of Tirnavel", "Velquor Cash of Velquor")]
    [InlineData("Tirnavel Ridod", "Tirnavel Ridod")]
    [InlineData("Elmas bakımda · Elmas: 3 · Elmas Vuruş", "TC bakımda · TC: 3 · Elmas Vuruş")]
    public void Names_in_labels_are_mended(string label, string mended) => Assert.Equal(mended, MobilAdDuzelt.Duzelt(label));

    [Fact]
    public void Every_label_has_its_English_wording()
    {
        Assert.Equal(2 * 480, MobilEtiketVeri85.Cift.Length);
        Assert.DoesNotContain("", MobilEtiketVeri85.Cift);
        // Capitals count, as the two clan banks show, and a word without a pair comes back
        // unchanged.
        Assert.Equal(["Take back", "Undo", "Clan Bank", "Clan bank", "Day 31", "Ferry"], new[] { "Geri al", "GeriAl", "Klan Bankası", "Klan bankası", "31. gün", "Ferry" }.Select(MobilEtiketDil.Cevir));
        Assert.Contains("<b>1,000,000 Crell</b>.\nA locked", string.Concat(MobilEtiketVeri85.Cift), StringComparison.Ordinal);
    }

    // As it comes out of a message.
    private static string Received(string text) => new([.. text]);

    private CQ7UIString String(string id) => COfflineUI.Find<CQ7UIString>(_window, id)!;

    private string[] Shown() => [.. new[] { "Tamam", "Kral", "Vazgeç", "Pim" }.Select(id => Go(String(id)).Get<GuiText>()!.Text)];
}
