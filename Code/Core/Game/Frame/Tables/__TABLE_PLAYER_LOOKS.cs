/*
 * Describes how a character looks and sounds, as plain data without methods. Both tables named
 * below share this shape, so a changed field affects both.
 */
namespace Velquor.Core;

/// <summary>The model, sounds and joints of a race, an NPC or a monster.</summary>
[RowsOf("UPC_DefaultLooks")]
[RowsOf("NPC_Looks")]
public sealed class __TABLE_PLAYER_LOOKS
{
    public uint dwID;
    public string szName = "";
    public string szJointFN = "";
    public string szAniFN = "";
    /// <summary>
    /// Ten places that start as "" and not null, so an unfilled one can still be read as a text.
    /// </summary>
    public string[] szPartFNs = ["", "", "", "", "", "", "", "", "", ""];
    public string szSkinFN = "";
    public string szChrFN = "";
    public string szFXPlugFN = "";
    public int iIdk1;
    /// <summary>
    /// A new row starts at -1 here, which cannot be an index, while 0 could be.
    /// </summary>
    public int iJointRH = -1;
    public int iJointLH = -1;
    public int iJointLH2 = -1;
    public int iJointCloak = -1;
    public int iSndID_Move;
    public int iSndID_Attack0;
    public int iSndID_Attack1;
    public int iSndID_Struck0;
    public int iSndID_Struck1;
    public int iSndID_Dead0;
    public int iSndID_Dead1;
    public int iSndID_Breathe0;
    public int iSndID_Breathe1;
    public int iSndID_Reserved0;
    public int iSndID_Reserved1;
    public int iIdk2;
    public int iIdk3;
    public byte byIdk4;
    public byte byIdk5;
    public byte byIdk6;
}
