/*
 * Lets SkyFade fade a float in a straight line: from 2 to 4, a share of 0.25 gives 2.5.
 */
namespace Velquor.Core;

/// <summary>A number that fades; 0 at first.</summary>
public sealed class CQ7DeltaChange() : SkyFade<float>(0)
{
    public void ChangeDelta(float delta, float seconds = 0) => Change(delta, seconds);

    public float GetCurDelta() => Current;

    public float GetNextDelta() => Next;

    protected override float Between(float from, float to, float share) => from + share * (to - from);
}
