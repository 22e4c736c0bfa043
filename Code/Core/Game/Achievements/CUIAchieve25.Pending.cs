/*
 * Declares the three lookup maps, which start empty, and gives LoadTables and Open25 bodies that
 * do nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIAchieve25 : CQ7UIBase
{
    public static readonly CIdHarita87<object> s_Main = new();
    public static readonly CIdHarita87<string> s_Titles = new();
    public static readonly CIdHarita87<object> s_TitleRows = new();

    public static void LoadTables()
    {
    }

    public static string TitleName(int title) => "";

    public void Open25()
    {
    }
}
