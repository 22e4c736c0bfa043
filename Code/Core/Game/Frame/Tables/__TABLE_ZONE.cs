/*
 * Describes one zone by its files and display settings. When the language changes,
 * CGameBase.DilTablolariYenile85 reads Zones.tbl again and copies its text fields into the loaded
 * rows.
 */
namespace Velquor.Core;

/// <summary>A zone: its files and how it is shown.</summary>
[RowsOf("Zones")]
public sealed class __TABLE_ZONE
{
    public uint dwID;
    /// <summary>
    /// File names are texts too, so a language switch overwrites them along with szName; the
    /// numeric fields keep their loaded values.
    /// </summary>
    public string szTerrainFN = "";
    public string szName = "";
    public string szColorMapFN = "";
    public string szLightMapFN = "";
    public string szObjectPostDataFN = "";
    public string szOpdExtFN = "";
    public string szMiniMapFN = "";
    public string szSkySetting = "";
    public string szSkySettingHdr = "";
    public int bIndicateEnemyPlayer; // 1: enemy players are marked
    public int iFixedSundDirection;
    public string szLightObjFN = "";
    public string szGevFN = "";
    public int iIdk0;
    public string szEnsFN = "";
    public float fIdk1;
    public string szFlagFN = "";
    public uint iIdk2;
    public uint iIdk3;
    public uint iIdk4;
    public uint iIdk5;
    public string szOpdSubFN = "";
    public int iIdk6;
    public string szEvtSub = "";
    public string szMobFN = "";
    public string szNaviMeshFN = "";
    public int iUnknown25_28;
}
