namespace Velquor.Practice.Server;

/// <summary>What the server knows of a skill. Times are in seconds.</summary>
internal sealed record Skill
{
    // On whom it works
    public const int Self = 1, FriendOrSelf = 2, Friend = 3, PartyMember = 4, WholeParty = 6, Enemy = 7, AreaOfEnemies = 10, DeadFriend = 25;

    // The kinds that have no table of their own
    public const int Revival = 5, Journey = 8;

    private const uint Beam = 10774, SkillsOfNation = 100000;

    public required uint Id { get; init; }

    public required int Kind { get; init; }

    public required int Target { get; init; }

    /// <summary>0 for the skills of items and monsters.</summary>
    public required int Class { get; init; }

    /// <summary>The tree whose points count in place of the level, 0 for none.</summary>
    public required int Tree { get; init; }

    public required int Level { get; init; }

    public required int Mana { get; init; }

    /// <summary>The class of the weapon by ten; 0 for any weapon, null where it needs none.</summary>
    public required int? Weapons { get; init; }

    /// <summary>The item that it uses up, one for each missile; 0 for none.</summary>
    public required uint Item { get; init; }

    public int ItemCount => Math.Max(1, Missiles);

    public required double CastTime { get; init; }

    public required double RecastTime { get; init; }

    /// <summary>0 where the weapon decides.</summary>
    public required float Range { get; init; }

    /// <summary>0 for a skill that does not fly.</summary>
    public required int Missiles { get; init; }

    /// <summary>Its damage in per cent of a plain blow.</summary>
    public required int WeaponPercent { get; init; }

    /// <summary>How long the shape lasts that it gives; 0 for a skill that gives none.</summary>
    public required int FormSeconds { get; init; }

    /// <summary>Its item is drunk, for health or mana.</summary>
    public bool IsDrunk => Class == 0 && Item != 0 && Target == Self && Dose is { AtOnce: > 0 };

    public bool IsForEnemies => Target is Enemy or AreaOfEnemies;

    /// <summary>Only the dead can use it.</summary>
    public bool RaisesCaster => Kind == Revival && Target == Self;

    /// <summary>It carries its user ahead, to a place that the client chooses.</summary>
    public bool IsBeam => Id % SkillsOfNation == Beam;

    public required Dose? Dose { get; init; }

    public required Buff? Buff { get; init; }

    /// <summary>A beam alone names its place in tenths.</summary>
    public static Spot EndOfBeam(MagicRecord use) => new(use.X / 10f, use.Z / 10f);
}
