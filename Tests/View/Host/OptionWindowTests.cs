/*
 * Covers Option.ini and the window: creating or rescuing the file, the switch for sound, the size
 * of the window and the screen options of the game. OmbraOptionWindow does the work, and the
 * in-game dialog reaches it through the CUIOption.HostApplyScreen hook that SettingsTest installs.
 * Each test has an empty data folder, so the file is absent until it is written.
 */
namespace Velquor.Tests.View;

public class OptionWindowTests : SettingsTest
{
    [Fact]
    public void A_missing_option_file_is_made()
    {
        var ini = OmbraOptionWindow.LoadOptionIni();
        Assert.Contains("Distance=512", File.ReadAllLines(OptionFile));
        Assert.Equal(("1024", false, true), (ini.GetRaw("ViewPort", "Width"), OmbraOptionWindow.IniWindowMode, OmbraOptionWindow.IniVSync));
        // A missing file is a normal first start, not a loss, so the player gets no notice.
        Assert.Null(LostSettings.TakeNotice());
    }

    [Fact]
    public void A_damaged_option_file_is_kept_and_the_player_is_told()
    {
        File.WriteAllText(OptionFile, "\0\0\0");
        OmbraOptionWindow.LoadOptionIni();
        Assert.StartsWith("Option.ini", LostSettings.TakeNotice());
        OmbraOptionWindow.ApplyBootSettings();
        // Both calls may write the option file; the damaged content must survive them in the copy.
        VelquorGraphics.MirrorToIni();
        Assert.Equal("\0\0\0", File.ReadAllText(OptionFile + ".damaged"));
    }

    [Theory]
    [InlineData("-SOUND off", "1", 0, "-sound")]
    [InlineData("-sound loud", "1", -1, "-sound")]
    [InlineData("-sound", " Açık ", 1, "VELQUOR_SOUND")]
    [InlineData("", "", -1, "VELQUOR_SOUND")]
    public void Sound_can_be_switched_for_one_run(string commandLine, string variable, int wanted, string source)
    {
        // An unknown word such as loud gives -1 but still names the switch as source, so the
        // variable is not asked. A switch without a word leaves the decision to the variable.
        Assert.Equal(wanted, OmbraOptionWindow.SoundOverride(commandLine.Split(' '), _ => variable, out var by));
        Assert.Equal(source, by);
    }

    [Theory]
    [InlineData(3000, 2000, 1920, 1080, 1920, 1000)]
    [InlineData(500, 300, 1920, 1080, 640, 480)]
    [InlineData(3000, 2000, 0, 0, 3000, 2000)]
    [InlineData(800, 600, 500, 500, 500, 480)]
    public void A_window_fits_the_screen(int width, int height, int screenWidth, int screenHeight, int fitWidth, int fitHeight)
    {
        // The height leaves 80 pixels of the screen free: 1080 - 80 = 1000. The least size is 640
        // by 480, but on a screen 500 wide the width yields to 500 while the height stays 480. A
        // screen of 0 sets no limit.
        OmbraOptionWindow.FitWindow(ref width, ref height, screenWidth, screenHeight);
        Assert.Equal((fitWidth, fitHeight), (width, height));
    }

    [Fact]
    public void A_screen_chosen_in_the_game_s_options_is_shown_and_kept()
    {
        CUIOption.HostApplyScreen!(true, 1280, 720, false);
        Assert.Equal(("pencere 1280x720", WindowMode.Window, 0), (OmbraOptionWindow.LastApply, AppWindow.Mode, Loop.VSync));
        // Stands for the player dragging the window; applying the same size must then keep it.
        AppWindow.Resize(1100, 740);
        CUIOption.HostApplyScreen(true, 1100, 740, true);
        Assert.Equal((1100, 740, 1), (AppWindow.Size.Width, AppWindow.Size.Height, Loop.VSync));
        CUIOption.HostApplyScreen(false, 0, 0, false);
        // Full screen came with the size 0 by 0, which must not replace the stored width of 1100.
        Assert.Equal((WindowMode.FullScreen, 1100), (AppWindow.Mode, OmbraOptionWindow.IniWidth));
        Restart();
        Assert.False(Settings.vsync);
    }
}
