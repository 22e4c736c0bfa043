using static Velquor.Core.GameProcCharacterCreateDef;

namespace Velquor.Core;

/// <summary>The races and classes that a nation offers, in the order of their buttons. The last of each is its fifth kind.</summary>
internal sealed record CreationChoices(CreationChoices.Choice[] Races, CreationChoices.Choice[] Classes)
{
    // The places of the classes
    public const int Warrior = 0, Rogue = 1, Mage = 2, Priest = 3, Fifth = 4;

    public static readonly CreationChoices Dorvask = new(
        [
            new("btn_race_ka_at", 1, 3211), new("btn_race_ka_tu", 2, 3216), new("btn_race_ka_wt", 3, 3218), new("btn_race_ka_pt", 4, 3214),
            new("btn_race_ka_ku", 6, 3611),
        ],
        [
            new("btn_class_warrior", 101, 3217), new("btn_class_rogue", 102, 3215), new("btn_class_mage", 103, 3212),
            new("btn_class_priest", 104, 3213), new("btn_class_ostrel", 113, 3611),
        ]);

    public static readonly CreationChoices Vantiel = new(
        [new("btn_race_el_ba", 11, 3203), new("btn_race_el_rm", 12, 3206), new("btn_race_el_rf", 13, 3204), new("btn_race_el_ku", 14, 3610)],
        [
            new("btn_class_warrior", 201, 3209), new("btn_class_rogue", 202, 3208), new("btn_class_mage", 203, 3205),
            new("btn_class_priest", 204, 3207), new("btn_class_amblet", 213, 3610),
        ]);

    /// <summary>The pictures that stand for the first four classes while they cannot be chosen.</summary>
    public static readonly string[] ClosedPictures = ["img_warrior", "img_rogue", "img_mage", "img_priest"];

    public static CreationChoices Of(int nation) => nation == GameDef.NATION_DORVASK ? Dorvask : Vantiel;

    /// <summary>The places of the classes that a race may take.</summary>
    public static int[] OpenTo(int race) => race switch
    {
        1 or 11 => [Warrior],
        2 => [Rogue, Priest],
        3 => [Mage],
        4 => [Mage, Priest],
        6 or 14 => [Fifth],
        12 or 13 => [Warrior, Rogue, Mage, Priest],
        _ => [],
    };

    /// <summary>The stats that suit a class best, and all that it has a use for.</summary>
    public static (int[] Marked, int[] Used) StatsOf(int job) => job switch
    {
        101 or 201 => ([CVAL_STR, CVAL_STA], [CVAL_STR, CVAL_STA]),
        102 or 202 => ([CVAL_STA, CVAL_DEX], [CVAL_STA, CVAL_DEX]),
        103 or 203 => ([CVAL_INT, CVAL_CHA], [CVAL_STA, CVAL_INT, CVAL_CHA]),
        104 or 204 => ([CVAL_STR, CVAL_INT], [CVAL_STR, CVAL_STA, CVAL_INT]),
        113 or 213 => ([], [CVAL_STR, CVAL_STA]),
        _ => ([], []),
    };

    /// <summary>The id of a button, the race or class that it stands for, and the number of the text that describes it.</summary>
    public sealed record Choice(string Id, byte Value, uint Tip);
}
