/*
 * Runs the gallery over windows and fails with what it notes. The two tests of whole windows go
 * through Show, which picks the exhibits for desktops, opens them in one client, language after
 * language, and reads the gathered faults at the end. The third test turns this round: it spoils
 * layouts on purpose and demands that the gallery tells each fault, so a check in the gallery that
 * goes blind is noticed here.
 */
namespace Velquor.Tests.Practice;

/// <summary>Every window in both languages, in artifacts/pictures/gallery. Some alone: WINDOW=re_help,re_dead ./test Gallery.Every</summary>
public sealed class GalleryTests
{
    [Fact]
    public void Every_window_is_whole_in_English() => Show("EN");

    [Fact]
    public void Every_window_is_whole_in_all_other_languages() => Show([.. Q7Lang.LanguageCodes.Where(static language => language != "EN")]);

    [Fact]
    public void Each_kind_of_fault_is_found()
    {
        (string Told, Action<COffline2622Window> Spoil)[] cases =
        [
            ("asks for \"btn_gone\"", window => window.Find("btn_gone")),
            ("asks for \"text_gone\"", window => window.GetChildByID("text_gone")),
            ("/text_page is too small", window => window.Text("text_page", "A page that has no end")),
            ("/text_title touches the edge of img_head", window => window.Find("text_title")!.MoveOffset(-5, 0)),
            ("/btn_close lies outside", window => window.Find("btn_close")!.MoveOffset(40, 0)),
            ("/img_head lacks its picture", window => window.Find<CQ7UIImage>("img_head")!.SetTex(@"ui\gone.dxt")),
            ("/text_page lacks a part", window => window.Text("text_page", "No. {}")),
            ("nothing shows", window => window.Close()),
            ("missing in Texts", window => window.Text("text_page", fmt.format_text_resource(987_654))),
        ];
        using var gallery = new Gallery();
        // The number ties an exhibit to its case below: the first is case0 and its faults begin
        // with "case0 (EN): ". They are found by that beginning, so an eleventh case would let
        // case10 answer for case1.
        var exhibits = cases.Select((one, number) => new Exhibit("re_help", $"case{number}", _ => Spoiled(one.Spoil)));
        gallery.Show([.. exhibits, new("re_tradeconfirm", "order", _ => WrongOrder()), new("re_notice", "bar", _ => IdleBar())], "EN", "harness/faults");
        Assert.Contains("bar (EN): scroll scrolls nothing", gallery.Faults);
        Assert.Contains("order (EN): /btn_ok stands at the left of btn_cancel", gallery.Faults);
        Assert.All(cases, (one, number) =>
            Assert.Contains(gallery.Faults, fault => fault.StartsWith($"case{number}", StringComparison.Ordinal) && fault.Contains(one.Told)));

        static CQ7UIBase WrongOrder()
        {
            var window = Exhibit.Plain(@"ui\re_tradeconfirm.uif");
            // Only sideways: the check compares buttons whose tops are equal.
            window.Find("btn_cancel")!.MoveOffset(160, 0);
            return window;
        }

        static CQ7UIBase IdleBar()
        {
            var window = Exhibit.Plain(@"ui\re_notice.uif");
            var bar = window.Find<CQ7UIScrollBar>("scroll")!;
            bar.SetRange(0, 0);
            bar.m_bVisible = true;
            return window;
        }

        // Runs while the gallery opens the exhibit and listens for missed lookups; spoiled
        // earlier, "btn_gone" would go unheard.
        static CQ7UIBase Spoiled(Action<COffline2622Window> spoil)
        {
            var window = Exhibit.Plain(@"ui\re_help.uif");
            spoil(window);
            return window;
        }
    }

    private static void Show(params ReadOnlySpan<string> languages)
    {
        var exhibits = Exhibit.Chosen().Where(static exhibit => exhibit.IsOn(UiSet.PC)).ToArray();
        // A misspelt WINDOW would otherwise pass with nothing shown.
        Assert.True(exhibits.Length > 0, $"No window has \"{Exhibit.Wanted}\" in its name.");

        using var gallery = new Gallery();
        // With WINDOW="," both halves are empty and match every name, yet the pictures go to
        // gallery/chosen.
        foreach (var language in languages)
            gallery.Show(exhibits, language, Exhibit.Wanted.Length == 0 ? "gallery" : "gallery/chosen");
        if (gallery.Faults.Count > 0)
            Assert.Fail(string.Join('\n', gallery.Faults));
    }
}
