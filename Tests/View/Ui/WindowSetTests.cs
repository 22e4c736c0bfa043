/*
 * Checks how names lead to addresses, window classes and platform adapters, and how UiIcons loads
 * pictures. The constructor starts a headless loop and adds a temporary folder as the catalog
 * "test", into which Picture writes. WaitFor steps the loop until a picture is ready, and the
 * waiting callbacks are answered on the way. The registries are static, so what a test registers
 * is not bound to its own instance.
 */
namespace Velquor.Tests.View;

public sealed class WindowSetTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public WindowSetTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        Assets.AddFolder(_folder.Path, "test");
    }

    public void Dispose()
    {
        // The catalog goes first, so that it does not point to a deleted folder.
        Assets.RemoveCatalog("test");
        _folder.Dispose();
    }

    [Fact]
    public void Each_set_has_its_windows_under_its_own_address()
    {
        Assert.Equal("ui/mobil/re_skill", UiSets.AddressFor("RE_Skill"));
        UiSets.Override = UiSet.PC;
        Assert.Equal("ui/pc/re_skill", UiSets.AddressFor("RE_Skill"));
        Assert.Equal("ui/pc/re_i", UiSets.AddressFor("RE_I"));
        Assert.Equal("ui/mobil/", UiSets.AddressFor(null, UiSet.Mobil));
    }

    [Fact]
    public void A_window_without_a_class_of_its_own_is_a_plain_one()
    {
        UiWindowTypes.Register<Special>("Re_Special");
        // Case does not matter in the look-up, and an unregistered name falls back to PlainWindow.
        Assert.Equal(typeof(Special), UiWindowTypes.For("re_special"));
        Assert.Equal(typeof(PlainWindow), UiWindowTypes.For("re_other"));
    }

    [Fact]
    public void A_later_adapter_of_a_set_takes_the_place_of_an_earlier_one()
    {
        // The variables have the interface's type because Adapter does not define OnWindowMoved,
        // and a default member can be called only through the interface.
        IPlatformUi first = new Adapter(UiSet.Mobil), second = new Adapter(UiSet.Mobil);
        PlatformUi.Register(first);
        PlatformUi.Register(second);
        // Null is ignored and leaves the second adapter in place.
        PlatformUi.Register(null);
        Assert.Same(second, PlatformUi.For(UiSet.Mobil));
        Assert.Null(PlatformUi.For(UiSet.PC));
        Assert.False(second.OnWindowMoved(null!));
    }

    [Fact]
    public void A_picture_is_loaded_once_and_who_asked_for_it_gets_it()
    {
        Picture("ui/simge/loaf");
        List<string> got = [];
        Assert.True(UiIcons.Exists("ui/simge/loaf"));
        Assert.False(UiIcons.TryGetReady("ui/simge/loaf", null, out _));
        // While the picture loads, Get returns null and keeps the callback. The second request
        // waits for the same picture, and both are answered in the order of asking.
        Assert.Null(UiIcons.Get("ui/simge/loaf", null, sprite => got.Add("first " + sprite?.Name)));
        Assert.Null(UiIcons.Get("ui/simge/loaf", null, sprite => got.Add("second " + sprite?.Name)));
        WaitFor("ui/simge/loaf");
        Assert.Equal(["first loaf", "second loaf"], got);
        // Once it is loaded, the callback runs within Get, without a step of the loop.
        Assert.Same(UiIcons.Get("ui/simge/loaf"), UiIcons.Get("ui/simge/loaf", null, sprite => got.Add("third " + sprite?.Name)));
        Assert.Equal("third loaf", got[^1]);
    }

    [Fact]
    public void A_picture_that_there_is_not_gives_its_fallback_until_the_game_registers_it()
    {
        Picture("ui/simge/none");
        Assert.False(UiIcons.Exists("ui/doku/kod/clanmark_12"));
        Sprite? got = null;
        UiIcons.Get("ui/doku/kod/clanmark_12", "ui/simge/none", sprite => got = sprite);
        WaitFor("ui/simge/none");
        Assert.Equal("none", got!.Name);
        // Ready means here that the fallback can be shown, though the picture itself does not
        // exist.
        Assert.True(UiIcons.TryGetReady("ui/doku/kod/clanmark_12", "ui/simge/none", out var ready));
        Assert.Same(got, ready);

        OmbraHostHooks.Install();
        // The file name without folder and extension ties the texture to the address. Its width of
        // 2 tells it from the fallback, which is one pixel wide.
        Assert.True(OfflineUI.RegisterTexture(@"offline\clanmark_12.dxt", 2, 2, new uint[4]));
        var crest = UiIcons.Get("ui/doku/kod/clanmark_12", "ui/simge/none");
        Assert.Equal(2, crest!.Texture!.Width);
        // Registering the name again must not replace the sprite already handed out.
        OfflineUI.RegisterTexture(@"offline\clanmark_12.dxt", 2, 2, new uint[4]);
        Assert.Same(crest, UiIcons.Get("ui/doku/kod/clanmark_12"));
    }

    [Fact]
    public void No_address_is_no_picture_at_once()
    {
        var told = 0;
        // A null sprite adds 1 and a real one 100, so a sum of 1 proves a single call with null.
        // It comes before the loop steps, and the fallback is not used for an empty address.
        Assert.Null(UiIcons.Get("", "ui/simge/none", sprite => told += sprite == null ? 1 : 100));
        Assert.True(UiIcons.TryGetReady(null, null, out var none));
        Assert.Equal((1, null), (told, none));
    }

    /// <summary>
    /// No fallback is passed, so only the picture itself ends the wait.
    /// </summary>
    private static void WaitFor(string address) => Patience.Until(() => UiIcons.TryGetReady(address, null, out _), static () => Loop.Step());

    private void Picture(string key)
    {
        var file = _folder[key + ".png"];
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // One red pixel.
        File.WriteAllBytes(file, Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg=="));
    }

    private sealed class Special : UiWindow;

    private sealed class Adapter(UiSet set) : IPlatformUi
    {
        public UiSet Set => set;
        public bool TouchFirst => true;
    }
}
