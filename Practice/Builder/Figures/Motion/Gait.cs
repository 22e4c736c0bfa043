using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>
/// The steps of a clip that walks or runs. A foot on the ground moves back exactly as fast as the game moves the figure ahead, so it
/// doesn't slide.
/// </summary>
internal sealed class Gait(KitLine clip, Skeleton skeleton, float seconds)
{
    private readonly float[] _landings = clip.List("steps", least: skeleton.Feet.Length) ?? throw clip.Fault("a clip with a speed needs steps");
    private readonly float _way = clip.Number("speed") * seconds;
    private readonly float _stance = clip.Number("stance", .55f), _lift = clip.Number("lift", .1f), _roll = clip.Number("roll");

    /// <summary>Moves a foot from where the poses have it to where it is in its step.</summary>
    public (Vector3 Place, Quaternion Facing) Step(int foot, float time, Vector3 place, Quaternion facing)
    {
        var phase = (time - _landings[Array.IndexOf(skeleton.Feet, foot)] + 1) % 1;
        var (offset, roll) = phase < _stance ? OnGround(phase / _stance) : InAir((phase - _stance) / (1 - _stance));

        // The heel rises about the toe.
        var toe = skeleton.FirstChild(foot) is >= 0 and var child ? Vector3.Transform(skeleton.Bone(child), facing) : default;
        var rolled = Posture.Rotation(new Vector3(roll * _roll, 0, 0));
        return (place + offset + toe - Vector3.Transform(toe, rolled), rolled * facing);
    }

    private (Vector3 Offset, float Roll) OnGround(float share) => (Vector3.UnitZ * _way * _stance * (.5f - share), Ease(.45f, 1.1f, share));

    private (Vector3 Offset, float Roll) InAir(float share)
    {
        // The foot swings on a little at both ends, so that it leaves and meets the ground without a jerk.
        var swing = -_way * (1 - _stance) * share * (2 * share - 1) * (share - 1) * .6f;
        var ahead = _way * _stance * (Ease(0, 1, share) - .5f) + swing;
        return (new Vector3(0, _lift * float.SinPi(MathF.Pow(share, .8f)), ahead), Ease(.95f, .25f, share));
    }
}
