namespace Velquor.Core;

#pragma warning disable CS8981 // the name that the game's code uses
/// <summary>Finds the texts of the game by their number.</summary>
public static class resource_helper
#pragma warning restore CS8981
{
    /// <summary>The text in the player's language; false, with a line in the log, when there is none.</summary>
    public static bool get_from_texts(uint id, out string text)
    {
        if (CGameBase.s_pTbl_Texts.Find(id) is { } row)
        {
            text = Q7Lang.Text(id, row.szText);
            return true;
        }
        Log.warn("get_from_texts({}) failed - resource missing in Texts TBL.", id);
        text = "";
        return false;
    }
}
