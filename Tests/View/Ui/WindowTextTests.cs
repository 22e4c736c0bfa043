/*
 * Checks how UiYaziStandardi keeps texts readable at the scale of their window and has them follow
 * the player's multiplier. The constructor opens a window at scale 0.5 with a text of size 20 and
 * sets the least size to 32, so the usual result is 32 / 0.5 = 64. Apply treats one text;
 * ApplyWindow treats a window and skips it when nothing it watches has changed; CarpanAyarla
 * changes the multiplier and reaches open windows. These settings and hooks are static and outlive
 * a test's instance.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class WindowTextTests : IDisposable
{
    private readonly UiHost _host;
    private readonly UiWindow _window;
    private readonly GuiText _text;

    public WindowTextTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        _host = UiHost.Ensure(new Entity("host"), 5);
        _host.EnsureNativeSet();
        // This 2 must not count: together with the window's 0.5 it would give 1, and texts would
        // get 32 instead of 64.
        _host.NativeSet!.Layers[(int)UiLayer.Windows].Entity.LocalScale = new Vector3(2);
        _window = _host.NativeSet.Adopt("window", new Entity("window", null, rect: true));
        _window.Open();
        _window.Entity.LocalScale = new Vector3(0.5f);
        _text = Text("text", 20);
        UiYaziStandardi.Min = 32;
    }

    public void Dispose()
    {
        // The static hook would otherwise keep calling into this test's list.
        UiYaziStandardi.TabanDegisti = null;
        _host.Entity.Destroy();
    }

    [Fact]
    public void A_text_becomes_readable_at_the_scale_at_which_it_shows()
    {
        Assert.Equal(0.5f, UiYaziStandardi.Olcek(_text.Entity, _window));
        UiYaziStandardi.Apply(_text);
        Assert.Equal(64, _text.Size);
        // The designed size is kept beside the text, so that it is not lost when Size is
        // overwritten.
        Assert.Equal(20, _text.Entity.Get<UiYaziIz>()!.orj);
        UiYaziStandardi.Apply(_text);
        Assert.Equal(64, _text.Size);

        var exempt = Text("exempt", 20);
        exempt.Entity.Add<UiYaziIz>().muaf = true;
        UiYaziStandardi.Apply(exempt);
        Assert.Equal(20, exempt.Size);

        var tiny = Text("tiny", 20);
        // With the window's 0.5 this text shows at 0.05, and at so small a scale it is left as
        // designed.
        tiny.Entity.LocalScale = new Vector3(0.1f);
        UiYaziStandardi.Apply(tiny);
        Assert.Equal(20, tiny.Size);
    }

    /// <summary>
    /// The least size is divided by the scale: 32 / 0.25 = 128 is cut to 96. A large design is not
    /// cut: 100 * 1.3 = 130. Given a height, a line takes 1.4 times its size: of the wanted 32 *
    /// 1.3 = 41.6, a height of 50 leaves 35.71, and 80 leaves it whole. A height of 30 would leave
    /// 21.4, so the least size of 32 holds. Height 0 sets no bound.
    /// </summary>
    [Theory]
    [InlineData(1, 20, 0.5f, 0, 64)]
    [InlineData(1, 20, 0.25f, 0, 96)] // no text grows beyond the limit
    [InlineData(1.3f, 100, 1, 0, 130)]
    [InlineData(1.3f, 20, 1, 50, 35.714285f)] // one line stays in its rectangle
    [InlineData(1.3f, 20, 1, 30, 32)] // but readable
    [InlineData(1.3f, 20, 1, 80, 41.6f)]
    public void The_size_follows_the_players_wish_and_the_room(float multiplier, float designed, float scale, float height, float size)
    {
        UiYaziStandardi.Carpan = multiplier;
        Assert.Equal(size, UiYaziStandardi.Hedef(designed, scale, height), 0.001f);
    }

    [Fact]
    public void A_window_is_done_again_when_its_scale_or_its_texts_change()
    {
        List<UiWindow> laidOut = [];
        UiYaziStandardi.TabanDegisti = window =>
        {
            laidOut.Add(window);
            UiYaziStandardi.ApplyWindow(window, false);
        };
        UiYaziStandardi.ApplyWindow(_window, false);
        // A size changed from outside is not noticed: scale, multiplier and texts are the same, so
        // the next call does nothing.
        _text.Size = 1;
        UiYaziStandardi.ApplyWindow(_window, false);
        Assert.Equal(1, _text.Size);

        var added = Text("added", 10);
        // A new text has the whole window done again, but the hook stays silent because the scale
        // is the same.
        UiYaziStandardi.ApplyWindow(_window, false);
        Assert.Equal((64, 64), (_text.Size, added.Size));
        Assert.Empty(laidOut);

        // At scale 1 the size is 32. The hook calls ApplyWindow itself, which must not lead to a
        // second call of the hook.
        _window.Entity.LocalScale = Vector3.One;
        UiYaziStandardi.ApplyWindow(_window, false);
        Assert.Equal(32, _text.Size);
        Assert.Single(laidOut);
    }

    [Fact]
    public void Open_windows_follow_the_players_multiplier()
    {
        var rows = new Entity("list", _window.Entity, rect: true).Add<UiListStyle>();
        var row = new Entity("row", rows.Entity, rect: true).Add<GuiText>();
        // The multiplier is cut from 5 to 1.3, so 64 * 1.3 = 83.2 is wanted. The plain text is
        // held back by its height; the list and its row take the whole number 83.
        UiYaziStandardi.CarpanAyarla(5);
        Assert.Equal((1.3f, 1.3f), (UiYaziStandardi.Carpan, CQ7UIBase.s_fMobilYaziCarpan25));
        Assert.Equal(100 / 1.4f, _text.Size, 0.01f); // its rectangle is 100 high
        Assert.Equal((83, 83), (rows.fontSize, row.Size));

        var told = 0;
        UiYaziStandardi.CarpanDegisti = () => told++;
        // A difference of 0.0005 is too small to count as a change.
        UiYaziStandardi.CarpanAyarla(1.2995f);
        Assert.Equal(0, told);
        UiYaziStandardi.CarpanAyarla(0.9f);
        Assert.Equal(1, told);
        UiYaziStandardi.CarpanDegisti = null;

        UiYaziStandardi.ListeSatirMin = 71;
        // The least height of a row is divided by the window's scale: 71 / 0.5 = 142.
        Assert.Equal(142, UiYaziStandardi.ListeSatir(rows));
        Assert.Equal(14, UiYaziStandardi.ListeSatir(null));
    }

    [Fact]
    public void A_closed_window_follows_the_multiplier_when_it_opens()
    {
        UiYaziStandardi.ApplyWindow(_window, false);
        _window.Close();
        UiYaziStandardi.CarpanAyarla(0.8f);
        // The closed window was passed over. Once it is open, the changed multiplier alone is
        // enough for ApplyWindow to do it again.
        Assert.Equal(64, _text.Size);
        _window.Open();
        UiYaziStandardi.ApplyWindow(_window, false);
        Assert.Equal(64 * 0.8f, _text.Size, 0.01f);
    }

    [Fact]
    public void Without_a_least_size_nothing_changes()
    {
        // A least size of 0 switches the treatment off, so not even the UiYaziIz with the designed
        // size is added.
        UiYaziStandardi.Min = 0;
        UiYaziStandardi.Apply(_text);
        UiYaziStandardi.ApplyWindow(_window, true);
        Assert.Equal(20, _text.Size);
        Assert.Null(_text.Entity.Get<UiYaziIz>());
    }

    private GuiText Text(string name, float size)
    {
        var text = new Entity(name, _window.Entity, rect: true).Add<GuiText>();
        text.Size = size;
        return text;
    }
}
