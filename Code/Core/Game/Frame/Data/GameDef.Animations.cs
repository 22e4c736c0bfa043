/*
 * Names places in a model's animation list by number, so a value can change only together with the
 * order of the animations in the models. Players and NPCs have separate lists that agree on 0 to 3
 * and then differ: 4 is ANI_STRUCK0 for a player, but ANI_NPC_ATTACK0 for an NPC. A number
 * therefore means something only together with the kind of character.
 */
namespace Velquor.Core;

// Positions in the animation list of a model.
public static partial class GameDef
{
    /// <summary>
    /// Not a position: it must be ruled out before the number is used as an index.
    /// </summary>
    public const short ANI_UNKNOWN = -1;

    // Players
    public const short ANI_BREATH = 0;
    public const short ANI_WALK = 1;
    public const short ANI_RUN = 2;
    public const short ANI_WALK_BACKWARD = 3;
    public const short ANI_STRUCK0 = 4, ANI_STRUCK1 = 5, ANI_STRUCK2 = 6;
    public const short ANI_GUARD = 7;
    public const short ANI_DEAD_NEATLY = 8;
    public const short ANI_DEAD_KNOCKDOWN = 9;
    public const short ANI_DEAD_ROLL = 10;
    public const short ANI_SITDOWN = 11;
    public const short ANI_SITDOWN_BREATH = 12;
    public const short ANI_STANDUP = 13;
    public const short ANI_ATTACK_WITH_WEAPON_WHEN_MOVE = 14;
    public const short ANI_ATTACK_WITH_NAKED_WHEN_MOVE = 15;
    public const short ANI_SHOOT_ARROW_A = 26;
    public const short ANI_SHOOT_ARROW_B = 27;
    public const short ANI_SHOOT_QUARREL_A = 28;
    public const short ANI_SHOOT_QUARREL_B = 29;

    // Each kind of weapon has two stances, and the two attacks of a stance follow it in the list.
    public const short ANI_SWORD_BREATH_A = 32, ANI_SWORD_BREATH_B = 35;
    /// <summary>
    /// Each kind takes six places. For the dagger, stance A is 38 with attacks 39 and 40, stance B
    /// is 41 with attacks 42 and 43, and the next kind starts at 44.
    /// </summary>
    public const short ANI_DAGGER_BREATH_A = 38, ANI_DAGGER_ATTACK_A0 = 39, ANI_DAGGER_BREATH_B = 41;
    public const short ANI_DUAL_BREATH_A = 44, ANI_DUAL_BREATH_B = 47;
    public const short ANI_SWORD2H_BREATH_A = 50, ANI_SWORD2H_BREATH_B = 53;
    public const short ANI_BLUNT_BREATH_A = 56, ANI_BLUNT_BREATH_B = 59;
    public const short ANI_BLUNT2H_BREATH_A = 62, ANI_BLUNT2H_BREATH_B = 65;
    public const short ANI_AXE_BREATH_A = 68, ANI_AXE_BREATH_B = 71;
    public const short ANI_SPEAR_BREATH_A = 74, ANI_SPEAR_BREATH_B = 77;
    public const short ANI_POLEARM_BREATH_A = 80, ANI_POLEARM_BREATH_B = 83;
    public const short ANI_NAKED_BREATH_A = 86, ANI_NAKED_BREATH_B = 89;
    /// <summary>
    /// From here to 95 the stances stand side by side without attacks between them, so adding 1 to
    /// a stance does not give its attack: 92 + 1 is the crossbow's stance.
    /// </summary>
    public const short ANI_BOW_BREATH = 92;
    public const short ANI_CROSS_BOW_BREATH = 93;
    public const short ANI_LAUNCHER_BREATH = 94;
    public const short ANI_BOW_BREATH_B = 95;
    /// <summary>
    /// The pattern of six holds again: 103 is stance B, 101, plus 2, its second attack.
    /// </summary>
    public const short ANI_SHIELD_BREATH_A = 98, ANI_SHIELD_BREATH_B = 101, ANI_SHIELD_ATTACK_B1 = 103;

    // Gestures, three of each in a row
    public const short ANI_GREETING0 = 104, ANI_GREETING1 = 105, ANI_GREETING2 = 106;
    /// <summary>
    /// Starts at 108, not directly after the last greeting, 106.
    /// </summary>
    public const short ANI_WAR_CRY1 = 108, ANI_WAR_CRY2 = 109, ANI_WAR_CRY3 = 110;

    // Monsters and NPCs; they move with the same numbers as players.
    public const short ANI_NPC_BREATH = 0;
    public const short ANI_NPC_ATTACK0 = 4, ANI_NPC_ATTACK1 = 5;
    public const short ANI_NPC_STRUCK0 = 6, ANI_NPC_STRUCK1 = 7, ANI_NPC_STRUCK2 = 8;
    public const short ANI_NPC_GUARD = 9;
    public const short ANI_NPC_DEAD0 = 10, ANI_NPC_DEAD1 = 11;
    public const short ANI_NPC_TALK0 = 12, ANI_NPC_TALK1 = 13, ANI_NPC_TALK2 = 14, ANI_NPC_TALK3 = 15;
}
