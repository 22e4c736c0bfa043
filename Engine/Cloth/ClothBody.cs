/*
 * Simulates the particles in world space. Reset must come first, as Advance measures the wearer's
 * motion from the last place and turn. Advance carries the cloth along by the part of that motion
 * it should not feel, then splits the frame into steps. Each step predicts places from speed,
 * gravity and wind, lets the limits correct them, and takes the new speeds from the distance
 * really covered. Advance divides by its seconds, so they must be above 0.
 */
namespace Ombra;

/// <summary>The particles of one cloth in the world. Each step moves them by their speed and then puts right what cloth would not allow.</summary>
internal sealed partial class ClothBody(ClothShape shape)
{
    private const float StepsASecond = 60;
    private const int MostSteps = 3;

    // Where each particle would be if the cloth were stiff; where it is; where it was before the step.
    private readonly Vector3[] stiff = new Vector3[shape.Points.Length], places = new Vector3[shape.Points.Length];
    private readonly Vector3[] before = new Vector3[shape.Points.Length], speeds = new Vector3[shape.Points.Length];

    // So that two cloaks side by side do not flap as one.
    private float gustTime = Random.Shared.NextSingle() * 100;

    // The wearer's place at the end of the last frame.
    private Matrix4x4 last;
    private Quaternion lastTurn;

    internal ReadOnlySpan<Vector3> Places => places;

    internal void Reset(in Matrix4x4 place, Quaternion turn)
    {
        (last, lastTurn) = (place, turn);
        for (var i = 0; i < places.Length; i++)
            places[i] = Vector3.Transform(shape.Points[i].Rest, place);
        Array.Clear(speeds);
    }

    /// <summary>Follows the wearer to a new place over the time of a frame.</summary>
    internal void Advance(in Matrix4x4 place, Quaternion turn, float seconds, ClothSettings settings, ClothForces forces)
    {
        var moved = Vector3.Distance(place.Translation, last.Translation);
        // A quaternion and its negative are the same turn, hence Abs; Min keeps a dot rounded
        // above 1 from making Acos return NaN.
        var turned = float.RadiansToDegrees(2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(turn, lastTurn)))));
        // Written as a negation so that NaN, which fails both comparisons, also leads to a reset.
        if (!(moved <= settings.TeleportDistance && turned <= settings.TeleportRotation))
        {
            Reset(place, turn);
            return;
        }
        // The shares of the wearer's motion that the cloth feels; the rest carries it along.
        var feltMove = settings.WorldInertia * Math.Min(1, settings.MovementSpeedLimit * seconds / Math.Max(moved, 1e-6f));
        // At a limit of 360 and full inertia, 12 degrees in a sixtieth of a second are twice the 6
        // allowed, so half is felt.
        var feltTurn = settings.WorldInertia * Math.Min(1, settings.RotationSpeedLimit * seconds / Math.Max(turned, 1e-3f));
        var shift = place.Translation - last.Translation;
        Carry(shift, feltMove, Quaternion.Slerp(turn * Quaternion.Conjugate(lastTurn), Quaternion.Identity, feltTurn), settings);
        // The felt part of the wearer's velocity blows the other way, as air does against someone
        // walking.
        forces = forces with { Wind = forces.Wind - shift * (feltMove * settings.MovingWind / seconds) };

        // A frame of 1/30 second gives 2 steps; one of 0.1 still gives 3, each longer than a
        // sixtieth.
        var steps = Math.Clamp((int)MathF.Round(seconds * StepsASecond), 1, MostSteps);
        for (var step = 1; step <= steps; step++)
        {
            var now = Matrix4x4.Lerp(last, place, (float)step / steps);
            for (var i = 0; i < stiff.Length; i++)
                stiff[i] = Vector3.Transform(shape.Points[i].Rest, now);
            // Start holds for the end of the frame, so earlier steps move it back to where the
            // wearer is by then.
            Step(seconds / steps, settings, forces with { Start = forces.Start + now.Translation - place.Translation });
        }
        (last, lastTurn) = (place, turn);
    }

    private void Carry(Vector3 shift, float felt, Quaternion turn, ClothSettings settings)
    {
        var pivot = last.Translation;
        foreach (var i in shape.Free)
        {
            // With DepthInertia 0.2 a particle near the pins feels 0.8 of what the hem feels.
            var feltHere = felt * (1 - settings.DepthInertia * (1 - shape.Points[i].Depth));
            places[i] = pivot + Vector3.Transform(places[i] - pivot, turn) + shift * (1 - feltHere);
            speeds[i] = Vector3.Transform(speeds[i], turn);
        }
        // The last place is carried too, so the steps interpolate only over the motion that is
        // left to feel.
        last *= Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(pivot + shift * (1 - felt));
    }

    private void Step(float seconds, ClothSettings settings, in ClothForces forces)
    {
        // The power makes damping independent of step length: 0.94 is kept after one sixtieth,
        // about 0.88 after two.
        float sixtieths = seconds * StepsASecond, kept = MathF.Pow(1 - settings.Damping, sixtieths);
        // At 1000 the three waves in Gust have all made whole turns (1000, 1730 and 410), so
        // wrapping there causes no visible jump.
        gustTime = (gustTime + seconds * settings.WindFrequency) % 1000;
        for (var i = 0; i < places.Length; i++)
        {
            before[i] = places[i];
            // Particles without a way to a pin also have no parent, and so stay stiff.
            if (shape.Points[i].Parent < 0)
                places[i] = stiff[i];
            else
                places[i] += (speeds[i] * kept + (forces.Gravity + Gust(shape.Points[i], settings, forces)) * seconds) * seconds;
        }
        KeepAngles(settings, sixtieths);
        KeepDistances(shape.Spans, settings.Spread);
        KeepDistances(shape.Folds, settings.Bending * FoldShare);
        KeepDistances(shape.Edges, 1);
        foreach (var i in shape.Free)
        {
            Tether(i, settings.TetherCompression);
            if (forces.Radius > 0 && settings.Backstop is { } backstop)
                StayOutside(i, backstop, forces);
            if (forces.Radius > 0)
                LeaveCapsule(ref places[i], forces);
            // Comes after all limits, so speed that ran into one of them is lost rather than kept
            // for the next step.
            speeds[i] = (places[i] - before[i]) / seconds;
            var speed = speeds[i].Length();
            if (speed > settings.ParticleSpeedLimit)
                speeds[i] *= settings.ParticleSpeedLimit / speed;
        }
    }

    private Vector3 Gust(ClothShape.Point point, ClothSettings settings, in ClothForces forces)
    {
        const float Ripples = 9;
        // At synchronization 0.5 the hem runs 4.5 radians behind a pin with the same x; at 1 all
        // share one phase.
        var phase = gustTime * MathF.Tau - (1 - settings.WindSynchronization) * Ripples * (point.Depth + point.Rest.X);
        var waves = Vector3.Sin(phase * new Vector3(1, 1.73f, 0.41f));
        var gust = float.Lerp(waves.X, waves.Y * waves.Z, settings.WindBlend);
        var aside = new Vector3(forces.Wind.Z, 0, -forces.Wind.X) * (0.5f * waves.Y * forces.Turbulence * settings.WindTurbulence);
        // With a depth weight of 0.3 the wind has 0.7 of its force at the pins and all of it at
        // the hem.
        return (forces.Wind * (1 + gust) + aside) * (settings.WindInfluence * float.Lerp(1, point.Depth, settings.WindDepthWeight));
    }
}
