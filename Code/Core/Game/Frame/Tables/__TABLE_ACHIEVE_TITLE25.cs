namespace Velquor.Core;

/// <summary>A title, with what it adds to its wearer.</summary>
[RowsOf("ACHIEVE_title")]
public sealed class __TABLE_ACHIEVE_TITLE25
{
    public uint dwID;
    public string szName = "";
    public short s3;
    public short s4, s5, s6, s7, s8, s9, s10, s11, s12, s13, s14, s15, s16, s17, s18, s19, s20, s21, s22, s23, s24, s25, s26, s27, s28;

    /// <summary>The bonuses in the order of <see cref="CUIAchieve25.s_TitleStat25"/>.</summary>
    public short[] Bonuses() =>
        [s4, s5, s6, s7, s8, s9, s10, s11, s12, s13, s14, s15, s16, s17, s18, s19, s20, s21, s22, s23, s24, s25, s26, s27, s28];
}
