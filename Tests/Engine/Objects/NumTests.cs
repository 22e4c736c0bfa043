/*
 * Tests the rotation and matrix helpers of Num on plain values, without an engine. Rotations are
 * judged by where they send a vector, which leaves the sign of the quaternion open.
 */
namespace Velquor.Tests.Engine.Objects;

public class NumTests
{
    /// <summary>
    /// Forward need not have length 1: (3, -2, 1) is normalized before comparing. The last three
    /// cases leave no usable up, and the result must still be a rotation.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 0, 1, 0)]
    [InlineData(3, -2, 1, 0, 1, 0)]
    [InlineData(0, 5, 0, 0, 1, 0)] // straight up: the world's forward serves
    [InlineData(1, 0, 0, 1, 0, 0)] // forward and up are one
    [InlineData(0, 0, -1, 0, 0, 0)] // no up at all
    public void Looking_somewhere_turns_forward_there_and_keeps_a_valid_rotation(float x, float y, float z, float upX, float upY, float upZ)
    {
        var forward = new Vector3(x, y, z);
        var turn = Num.Look(forward, new(upX, upY, upZ));
        Near(Vector3.Normalize(forward), Vector3.Transform(Vector3.UnitZ, turn));
        // Arc gets the same directions, among them its own start (1, 0, 0), where there is nothing
        // to turn.
        Near(Vector3.Normalize(forward), Vector3.Transform(Vector3.UnitX, Num.Arc(Vector3.UnitX, forward)));
        Assert.Equal(1, turn.Length(), 5);
    }

    [Fact]
    public void Without_a_direction_nothing_turns()
    {
        Assert.Equal(Quaternion.Identity, Num.Look(default, Vector3.UnitY));
        // NaN counts as no direction and must not spread into the rotation.
        Assert.Equal(Quaternion.Identity, Num.Look(new(float.NaN, 0, 0), Vector3.UnitY));
        Assert.Equal(Quaternion.Identity, Num.Arc(default, Vector3.UnitY));
    }

    [Fact]
    public void Angles_turn_about_z_then_x_then_y()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Num.Euler(0, 90, 0)));
        // z takes +x to +y, x takes that to +z, y takes that to +x.
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitX, Num.Euler(90, 90, 90)));
    }

    [Fact]
    public void A_place_is_finite_has_an_inverse_and_no_shear()
    {
        // Mirroring by -2 and a far translation are allowed, since the matrix can still be
        // inverted and its axes stay at right angles.
        var place = Matrix4x4.CreateScale(-2, 1, 3) * Matrix4x4.CreateFromQuaternion(Num.Euler(10, 20, 30)) * Matrix4x4.CreateTranslation(1e5f, 0, 1);
        Assert.True(Num.IsPlace(place));
        // A scale of zero flattens y, so there is no inverse. The next one stretches y after the
        // rotation, which tilts the axes against each other and makes shear.
        Assert.False(Num.IsPlace(place * Matrix4x4.CreateScale(1, 0, 1)));
        Assert.False(Num.IsPlace(place * Matrix4x4.CreateScale(1, 4, 1)));
        Assert.False(Num.IsPlace(place * float.NaN));
    }

    /// <summary>
    /// Compares by distance, because rounding keeps the results from being exactly equal.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, was {actual}");
}
