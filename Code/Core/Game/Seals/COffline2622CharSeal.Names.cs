/*
 * Turns class and race numbers into the names shown in the slot captions and the preview.
 */
namespace Velquor.Core;

// What a sealed character's class and race are called.
public sealed partial class COffline2622CharSeal
{
    public static string ClassName25(int iClass)
    {
        // Only the last two digits count: 206 gives 6, which is "Warrior (Master)".
        var number = iClass % 100;
        var family = number switch
        {
            1 or 5 or 6 => Q7Lang.L("Warrior", "Savaşçı"),
            2 or 7 or 8 => Q7Lang.L("Rogue", "Haydut"),
            3 or 9 or 10 => Q7Lang.L("Magician", "Büyücü"),
            4 or 11 or 12 => Q7Lang.L("Priest", "Rahip"),
            13 or 14 or 15 => "Ostrel",
            _ => "",
        };
        // Each number listed here has a family above, so the suffix never stands alone. 13 gives
        // plain "Ostrel", 14 and 15 the master.
        return number is (>= 5 and <= 12) or 14 or 15 ? family + Q7Lang.L(" (Master)", " (Usta)") : family;
    }

    /// <summary>
    /// 5 and 14 share a name, and an unknown number gives an empty text.
    /// </summary>
    public static string RaceName25(int iRace) => iRace switch
    {
        1 => "Ark Morvish",
        2 => "Morvish",
        3 => "Wrinkle Morvish",
        4 => "Puri Morvish",
        5 or 14 => "Amblet",
        11 => "Barbarian",
        12 => Q7Lang.L("Vantiel Man", "Vantiel Erkek"),
        13 => Q7Lang.L("Vantiel Woman", "Vantiel Kadın"),
        _ => "",
    };
}
