namespace Velquor.Practice.Server;

/// <summary>What residents do whom an event has called.</summary>
/// <param name="Foe">Whom one fights now; null for nobody.</param>
/// <param name="Way">Where one goes while there is nobody to fight, and how fast.</param>
internal sealed record Orders(Func<Visitor, Fighter?> Foe, Func<Visitor, (Spot Goal, float Speed)> Way)
{
    public const float Run = 4, Burdened = 2.6f;

    private const float Circle = 2.5f, DegreesApart = 47;

    /// <summary>Whom one fights for without being a member; null when his nation decides.</summary>
    public Clan? Clan { get; init; }

    /// <summary>How long one lies there before he rises at his nation's start.</summary>
    public double SecondsDead { get; init; } = 8;

    /// <summary>The nearest of some whom a resident may attack, and who are not farther away than this. Who walks through a tent is let out first.</summary>
    /// <param name="most">How many residents go for the same player, who may have come alone.</param>
    public static Fighter? Nearest(Visitor resident, IEnumerable<Fighter> others, float within, int most = 2) => others
        .Where(other => resident.DistanceTo(other) <= within && Fights.MayAttack(resident, other)
            && (other is Creature || resident.Zone.Players.Count(rival => rival.IsResident && rival != resident && rival.TargetId == other.Id) < most)
            && !resident.Zone.IsInWall(other.Place))
        .MinBy(resident.DistanceTo);

    /// <summary>A resident's own place around another, so that they do not stand inside each other.</summary>
    public static Spot Beside(Visitor resident, Spot middle) =>
        (middle with { Z = middle.Z + Circle }).TurnedAbout(middle, resident.Id * DegreesApart);
}
