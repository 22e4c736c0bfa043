namespace Velquor.Core;

/// <summary>What an NPC says and the choices it offers.</summary>
[RowsOf("NpcMenu")]
public sealed class __TABLE_NPC_MENU25
{
    public uint dwID;
    public string szImage = "";
    public string szTalk = "";
    public string szMenu0 = "";
    public string szMenu1 = "";
    public string szMenu2 = "";
    public string szMenu3 = "";
    public string szMenu4 = "";
    public string szMenu5 = "";
    public string szMenu6 = "";

    /// <summary>The texts of the seven choices; an empty one is not offered.</summary>
    public string[] Menus() => [szMenu0, szMenu1, szMenu2, szMenu3, szMenu4, szMenu5, szMenu6];
}
