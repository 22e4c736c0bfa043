/*
 * Holds the numbers that tell how the dialog ended and which control is meant. The ids of check
 * boxes and radio buttons are the keys of m_ButtonChecks, so two of them with the same number
 * would share one check mark.
 */
namespace Velquor.Core;

public partial class COptionDlg
{
    // How the dialog ends
    public const int IDOK = 1;
    /// <summary>
    /// Neither result may be 0, which m_nModalResult has while the dialog is open.
    /// </summary>
    public const int IDCANCEL = 2;

    // The dialog, its question and its controls: B buttons, C check boxes, CB lists, E fields, R radio buttons, SLD sliders
    public const int IDD_OPTION_DIALOG = 102;
    public const int IDS_CONFIRM_WRITE_REGISRY = 116;
    /// <summary>
    /// High and low of a pair must stay neighbours with high first, as 1001 and 1002:
    /// CheckRadioButton unchecks what lies between.
    /// </summary>
    public const int IDC_R_TEX_CHR_HIGH = 1001;
    public const int IDC_R_TEX_CHR_LOW = 1002;
    public const int IDC_SLD_VIEWING_DISTANCE = 1003;
    public const int IDC_CB_RESOLUTION = 1004;
    public const int IDC_B_APPLY_AND_EXECUTE = 1005;
    public const int IDC_CB_COLORDEPTH = 1006;
    public const int IDC_C_SHADOW = 1007;
    public const int IDC_R_TEX_SHAPE_HIGH = 1008;
    public const int IDC_R_TEX_SHAPE_LOW = 1009;
    public const int IDC_R_TEX_TERRAIN_HIGH = 1010;
    public const int IDC_R_TEX_TERRAIN_LOW = 1011;
    public const int IDC_E_VERSION = 1012;
    public const int IDC_B_VERSION = 1013;
    public const int IDC_C_SOUND_ENABLE = 1014;
    public const int IDC_C_SOUND_DUPLICATE = 1015;
    public const int IDC_SLD_SOUND_DISTANCE = 1016;
    public const int IDC_C_CURSOR_WINDOW = 1017;
    public const int IDC_SLD_EFFECT_COUNT = 1018;
    public const int IDC_C_WINDOW_MODE = 1019;
    public const int IDC_C_SHOW_WEAPON_EFFECT = 1020;
    public const int IDC_C_SOUND_BGM = 1032;
    public const int IDC_C_SOUND_EFFECT = 1033;
    public const int IDC_C_VSYNC_TESSUN = 2001;
}
