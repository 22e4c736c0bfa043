/*
 * Corrects the places a step has just predicted: first the angle to the parent, then link lengths,
 * then for each free particle the distance to its pin, the backstop and the capsule. The limits
 * write straight into places, so a later one can partly undo an earlier one. Step takes speeds
 * from places minus before, so a correction also becomes speed unless before moves with it.
 */
namespace Ombra;

// What the cloth does not allow.
internal sealed partial class ClothBody
{
    // What the settings' stiffness and bending come to in one step.
    private const float ReturnShare = 0.5f, FoldShare = 0.25f;

    // How much further from its pin than at rest a particle may get.
    private const float MostStretch = 1.03f;

    private void KeepAngles(ClothSettings settings, float sixtieths)
    {
        // Free lists a particle after its parent, so the parent's place is already corrected here.
        foreach (var i in shape.Free)
        {
            var point = shape.Points[i];
            int parent = point.Parent, above = shape.Points[parent].Parent;
            // Where it would point if the cloth went on without a bend of its own.
            var wanted = Unit(stiff[i] - stiff[parent]);
            // Passes on the bend that the parent's own line has taken from its stiff direction.
            if (above >= 0)
                wanted = Unit(wanted + Unit(places[parent] - places[above]) - Unit(stiff[parent] - stiff[above]));

            var line = places[i] - places[parent];
            var back = settings.Stiffness * ByDepth(settings.StiffnessByDepth, point.Depth) * ReturnShare * sixtieths;
            var direction = Unit(Vector3.Lerp(Unit(line), wanted, Math.Min(back, 1)));
            var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(settings.AngleLimit * ByDepth(settings.AngleLimitByDepth, point.Depth)));
            var along = Vector3.Dot(direction, wanted);
            // Past the limit, the direction is put on the edge of a cone around wanted: by default
            // 9 degrees near the pins, 45 at the hem.
            if (along < cosine)
                direction = wanted * cosine + Unit(direction - wanted * along) * sine;

            var change = direction * line.Length() - line;
            places[i] += change;
            // Moving before too hides this share from the speed; at 0.8 only a fifth of the change
            // counts.
            before[i] += change * settings.VelocityAttenuation;
        }
    }

    private void KeepDistances((int A, int B)[] links, float share)
    {
        foreach (var (a, b) in links)
        {
            // A pin takes no share, so its free partner makes the whole correction; two free ends
            // take half each.
            int movesA = shape.Points[a].Parent < 0 ? 0 : 1, movesB = shape.Points[b].Parent < 0 ? 0 : 1;
            if (movesA + movesB == 0)
                continue;
            var line = places[b] - places[a];
            var change = (line - Unit(line) * Vector3.Distance(stiff[a], stiff[b])) * (share / (movesA + movesB));
            places[a] += change * movesA;
            places[b] -= change * movesB;
        }
    }

    private void Tether(int i, float compression)
    {
        var pin = shape.Points[i].Pin;
        var line = places[i] - places[pin];
        var rest = Vector3.Distance(stiff[i], stiff[pin]);
        // With rest 1 and compression 0.6 the distance stays between 0.4 and 1.03.
        places[i] = places[pin] + Unit(line) * Math.Min(Math.Max(line.Length(), rest * (1 - compression)), rest * MostStretch);
    }

    private void StayOutside(int i, float backstop, in ClothForces forces)
    {
        var (axis, offset) = (Unit(forces.Along), stiff[i] - forces.Start);
        var outward = Unit(offset - axis * Vector3.Dot(offset, axis));
        var sunk = Vector3.Dot(stiff[i] - places[i], outward) - backstop * shape.Points[i].Depth;
        if (sunk > 0)
            places[i] += outward * sunk;
    }

    private static void LeaveCapsule(ref Vector3 place, in ClothForces forces)
    {
        // The floor gives a line of no length a share of 0, which leaves a ball around Start.
        var share = Vector3.Dot(place - forces.Start, forces.Along) / Math.Max(forces.Along.LengthSquared(), 1e-12f);
        var nearest = forces.Start + forces.Along * Math.Clamp(share, 0, 1);
        if (Vector3.DistanceSquared(place, nearest) < forces.Radius * forces.Radius)
            place = nearest + Unit(place - nearest) * forces.Radius;
    }

    private static float ByDepth(Vector2 factors, float depth) => float.Lerp(factors.X, factors.Y, depth);

    private static Vector3 Unit(Vector3 line) => line / Math.Max(line.Length(), 1e-9f);
}
