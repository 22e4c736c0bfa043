/*
 * Checks COptionDlg through its controls, with no real window. A dialog takes a folder or an ini
 * path, OnInitDialog fills the controls from the file, a test changes them, and OnOK writes them
 * back; a second dialog then shows what was stored. The sizes on offer sit in a static list that
 * LoadSupportedResolutions fills from HostEnumDisplaySettings.
 */
namespace Velquor.Tests.Core;

public sealed class OptionDlgTests : IDisposable
{
    private readonly TempFolder _folder = new();

    /// <summary>
    /// Hides System.IO.File within this class, which is why the tests write that name out in full.
    /// </summary>
    private string File => _folder["Option.ini"];

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void The_screen_s_sizes_are_offered_once_each_and_largest_first()
    {
        COptionDlg.HostEnumDisplaySettings = () => [new(800, 600), new(1280, 800), new(1920, 1080), new(1920, 1080), new(1280, 720), new(1280, 1024)];
        COptionDlg.LoadSupportedResolutions();
        // 800 by 600 and 1280 by 720 are left out as too small, and the doubled size comes once.
        // At equal widths the greater height goes first.
        Assert.Equal([new(1920, 1080), new(1280, 1024), new(1280, 800)], COptionDlg.s_supportedResolutions);

        COptionDlg.HostEnumDisplaySettings = () => [new(1280, 720), new(1024, 576)]; // smaller than the sizes that are offered elsewhere
        COptionDlg.LoadSupportedResolutions();
        COptionDlg.OfferResolution(new Resolution(1024, 690));
        // With nothing larger to offer, 1280 by 720 stays. 1024 by 720 joins it although the
        // screen did not list it, while 1024 by 576 drops out. The size offered by hand is sorted
        // in like the others.
        Assert.Equal([new(1280, 720), new(1024, 720), new(1024, 690)], COptionDlg.s_supportedResolutions);

        COptionDlg.HostEnumDisplaySettings = () => throw new InvalidOperationException("no screen");
        COptionDlg.LoadSupportedResolutions();
        // If the screen cannot be asked, a fixed list of nine sizes takes its place, so the box is
        // not left empty.
        Assert.Equal(9, COptionDlg.s_supportedResolutions.Count);
        Assert.Equal((new(1600, 1200), new(1024, 768)), (COptionDlg.s_supportedResolutions[0], COptionDlg.s_supportedResolutions[^1]));
    }

    [Fact]
    public void What_the_player_chooses_outlives_the_dialog_and_other_settings_stay()
    {
        System.IO.File.WriteAllText(File, "[Login]\r\nID=ada\r\n[ViewPort]\r\nWidth=1366\r\nHeight=768\r\nColorDepth=32\r\n[Sound]\r\nBgm=0\r\n");
        var dialog = new COptionDlg(_folder.Path);
        Assert.True(dialog.OnInitDialog());
        Assert.Equal(("1366 X 768", "32 Bit"), (Chosen(dialog.m_CB_Resolution), Chosen(dialog.m_CB_ColorDepth)));
        Assert.False(dialog.IsDlgButtonChecked(COptionDlg.IDC_C_SOUND_BGM));

        // Far beyond the slider's range; it is held at 500, the distance found after the reload.
        dialog.m_SldViewDist.SetPos(9999);
        // The list runs from the largest size down, so index 0 stands for the 1600 by 1200
        // expected below.
        dialog.m_CB_Resolution.SetCurSel(0);
        dialog.CheckRadioButton(COptionDlg.IDC_R_TEX_CHR_HIGH, COptionDlg.IDC_R_TEX_CHR_LOW, COptionDlg.IDC_R_TEX_CHR_LOW);
        dialog.CheckDlgButton(COptionDlg.IDC_C_WINDOW_MODE, true);
        dialog.CheckDlgButton(COptionDlg.IDC_C_VSYNC_TESSUN, 0);
        dialog.OnOK();
        Assert.Equal(COptionDlg.IDOK, dialog.m_nModalResult);

        // Opened by the path of the ini instead of its folder, which has to lead to the same
        // settings.
        var again = new COptionDlg(null, File);
        again.OnInitDialog();
        Assert.Equal((500, 1600, 1200, 1, true, false), (again.Option.iViewDist, again.Option.iViewWidth, again.Option.iViewHeight,
            again.Option.iTexLOD_Chr, again.Option.bWindowMode, again.Option.bVSyncEnabled));
        var ini = CIni.Read(File);
        Assert.Equal("ada", ini.GetRaw("Login", "ID"));
    }

    [Fact]
    public void The_windows_own_size_is_offered_also_when_the_screen_does_not_list_it()
    {
        COptionDlg.HostEnumDisplaySettings = () => [new(1600, 1000)];
        System.IO.File.WriteAllText(File, "[ViewPort]\r\nWidth=1024\r\nHeight=768\r\n");
        var dialog = new COptionDlg(_folder.Path);
        dialog.OnInitDialog();
        // Only the sound is touched. If the size were missing from the box, OK would store another
        // one in its place.
        dialog.CheckDlgButton(COptionDlg.IDC_C_SOUND_BGM, false);
        dialog.OnOK();
        Assert.Equal((1024, 768), (dialog.Option.iViewWidth, dialog.Option.iViewHeight));
    }

    [Fact]
    public void A_size_that_is_none_becomes_the_largest_one()
    {
        System.IO.File.WriteAllText(File, "[ViewPort]\r\nWidth=-5\r\nHeight=3\r\nColorDepth=24\r\n");
        var dialog = new COptionDlg(_folder.Path);
        dialog.OnInitDialog();
        // An impossible size selects the first entry, the largest. A color depth of 24 is not on
        // offer, so that box has no selection, and OnOK then stores 16.
        Assert.Equal((0, CComboBox.CB_ERR), (dialog.m_CB_Resolution.GetCurSel(), dialog.m_CB_ColorDepth.GetCurSel()));
        dialog.OnOK();
        Assert.Equal((1600, 16), (dialog.Option.iViewWidth, dialog.Option.iViewColorDepth));
    }

    [Fact]
    public void The_version_of_the_files_is_written_where_it_is_read()
    {
        var dialog = new COptionDlg(_folder.Path) { m_szEditVersion = " 1298b" };
        // Without confirmation nothing is done and the answer is false. Once it is confirmed, the
        // text's leading number is stored, so " 1298b" is read back as 1298.
        Assert.False(dialog.OnBVersion(confirmed: false));
        Assert.True(dialog.OnBVersion(confirmed: true));
        dialog.OnInitDialog();
        Assert.Equal("1298", dialog.m_szEditVersion);
    }

    /// <summary>
    /// Leading blanks and a sign are accepted, and reading stops at the first character that is no
    /// digit. Without digits, or beyond the range of an int as with 3000000000, the result is 0.
    /// </summary>
    [Theory]
    [InlineData(" -12km", -12)]
    [InlineData("km", 0)]
    [InlineData("-", 0)]
    [InlineData("3000000000", 0)]
    [InlineData(null, 0)]
    public void A_typed_number_counts_up_to_what_is_none(string? text, int number) => Assert.Equal(number, COptionDlg.GetDlgItemInt(text));

    private static string Chosen(CComboBox box) => box.GetLBText(box.GetCurSel());
}
