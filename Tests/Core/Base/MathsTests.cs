/*
 * Fixes the conventions of the vector, matrix, quaternion and picking code: row vectors multiplied
 * from the left, left-handed turns, z as north, and triangles that are hit from one side only.
 * Expected values are worked out by hand or by a second route to the same result. Points are
 * compared through Equal, which allows for rounding.
 */
namespace Velquor.Tests.Core;

public class MathsTests
{
    /// <summary>
    /// A right-angled triangle in the plane z = 5, with its right angle at A. Seen from smaller z
    /// its corners run clockwise, and that is the side from which rays hit it.
    /// </summary>
    private static readonly __Vector3 A = new(0, 0, 5);
    private static readonly __Vector3 B = new(0, 2, 5);
    private static readonly __Vector3 C = new(2, 0, 5);

    [Fact]
    public void Turns_are_left_handed_and_apply_in_the_order_in_which_they_are_multiplied()
    {
        __Matrix44 matrix = default;
        matrix.RotationY(MathF.PI / 2);
        Equal(new(1, 0, 0), new __Vector3(0, 0, 1) * matrix);
        matrix.RotationZ(MathF.PI / 2);
        Equal(new(1, 0, 0), new __Vector3(0, -1, 0) * matrix);

        __Quaternion aboutX = default, aboutY = default;
        // The axes have lengths 7 and 3 on purpose: the result matches the plain angles only if
        // RotationAxis normalises them.
        aboutX.RotationAxis(new(7, 0, 0), 0.5f);
        aboutY.RotationAxis(new(0, 3, 0), 0.25f);
        matrix.Rotation(new(0.5f, 0.25f, 0));
        var point = new __Vector3(1, 2, 3);
        // The left factor applies first: the turn about x, then the one about y, as Rotation does
        // with its angles.
        Equal(point * matrix, point * new __Matrix44(aboutX * aboutY));
        Equal(point * matrix, point * (new __Matrix44(aboutX) * aboutY));

        matrix.PosSet(1, 1, 1);
        Equal(point, point * matrix * matrix.Inverse());
        // A matrix of zeros has no inverse; the result must leave the point where it was.
        Equal(point, point * default(__Matrix44).Inverse());
    }

    [Fact]
    public void Slerp_takes_the_short_way_and_is_linear_between_near_neighbours()
    {
        __Quaternion from = default, to = default, half = default;
        from.RotationAxis(new(0, 1, 0), 0);
        to.RotationAxis(new(0, 1, 0), 1);
        // The negated quaternion means the same turn but has a negative dot product with the
        // start, so without a change of sign the path would go the long way round.
        half.Slerp(from, new(-to.x, -to.y, -to.z, -to.w), 0.5f);
        half.AxisAngle(out var axis, out var angle);
        Assert.Equal(0.5f, angle, 1e-5);
        // AxisAngle hands out the vector part as it is, sin(0.5 / 2) = 0.247, and not an axis of
        // length 1.
        Assert.Equal(MathF.Sin(0.25f), axis.y, 1e-5);

        to.RotationAxis(new(0, 1, 0), 0.05f); // the dot product is 0.9997
        half.Slerp(from, to, 0.25f);
        // Linear blending gives 0.0062493 and a true arc 0.0062500; the tolerance of 1e-7 tells
        // them apart.
        Assert.Equal(to.y * 0.25f, half.y, 1e-7);
    }

    /// <summary>
    /// The last row is a hair west of north. Adding a full turn to so small a negative angle rounds
    /// to the full turn itself, where 0 is expected.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 0.25)]
    [InlineData(-1, 0, 0.75)]
    [InlineData(-1e-20, 1, 0)]
    public void Yaw_runs_from_north_by_east_to_just_below_a_full_turn(float x, float z, double turns) =>
        Assert.Equal(turns * Math.Tau, MathUtils._Yaw2D(x, z), 1e-5);

    [Fact]
    public void A_ray_through_a_pixel_leads_to_points_that_show_on_it()
    {
        __Matrix44 view = default, projection = default;
        view.LookAtLH(new(10, 20, 30), new(12, 19, 25), new(0, 1, 0));
        projection.PerspectiveFovLH(1, 4 / 3f, 0.7f, 512);
        MathUtils._Convert2D_To_3DCoordinate(200, 600, view, projection, 1024, 768, out var origin, out var direction);
        Equal(new(10, 20, 30), origin);

        var seen = MathUtils._Convert3D_To_2DCoordinate(origin + direction * 10 + new __Vector3(0.001f, -0.001f, 0), view, projection, 1024, 768);
        Assert.InRange(seen.x, 199, 201);
        Assert.InRange(seen.y, 599, 601);
        var behind = MathUtils._Convert3D_To_2DCoordinate(origin - direction * 10, view, projection, 1024, 768);
        // A point behind the eye must not land on the screen mirrored; it gets coordinates far
        // outside it.
        Assert.True(behind.x < -1024 && behind.y < -768);
    }

    [Theory]
    [InlineData(0.5f, 0.5f, true)]
    [InlineData(0, 1, true)] // on an edge
    [InlineData(0, 0, true)] // on a corner
    [InlineData(1, 1, true)] // on the long edge
    [InlineData(1.01f, 1, false)]
    [InlineData(-0.01f, 1, false)]
    public void A_ray_hits_a_triangle_within_its_edges(float x, float y, bool hits)
    {
        var met = MathUtils._IntersectTriangle(new(x, y, 1), new(0, 0, 2), A, B, C, out var t, out var u, out var v, out var hit);
        Assert.Equal(hits, met);
        if (!hits)
            return;
        // The ray covers z from 1 to 5 in steps of 2, so t is 2. u is the weight of B and v that
        // of C; (1.01, 1) misses because they add up to 1.005.
        Assert.Equal((2f, y / 2, x / 2), (t, u, v));
        Equal(new(x, y, 5), hit);
    }

    [Fact]
    public void A_ray_never_hits_a_triangle_from_behind_or_edge_on_or_backwards()
    {
        Assert.False(MathUtils._IntersectTriangle(new(0.5f, 0.5f, 9), new(0, 0, -1), A, B, C));
        Assert.False(MathUtils._IntersectTriangle(new(-1, 0.5f, 5), new(1, 0, 0), A, B, C));
        Assert.False(MathUtils._IntersectTriangle(new(0.5f, 0.5f, 6), new(0, 0, 1), A, B, C));
    }

    [Fact]
    public void A_ray_enters_a_box_through_any_side_but_not_from_within()
    {
        __Vector3 min = new(-1, -2, -3), max = new(1, 2, 3);
        foreach (var side in new __Vector3[] { new(9, 0, 0), new(-9, 0, 0), new(0, 9, 0), new(0, -9, 0), new(0, 0, 9), new(0, 0, -9) })
        {
            Assert.True(MathUtils._CheckCollisionByBox(side, side * -1, min, max));
            // The same box with x and z of its corners exchanged: the corners need not be sorted.
            Assert.True(MathUtils._CheckCollisionByBox(side, side * -1, new(max.x, min.y, max.z), new(min.x, max.y, min.z)));
            Assert.False(MathUtils._CheckCollisionByBox(side, side, min, max));
        }
        Assert.False(MathUtils._CheckCollisionByBox(new(0, 0, 0), new(0, 0, 1), min, max));
    }

    private static void Equal(__Vector3 expected, __Vector3 actual) =>
        Assert.True((expected - actual).Magnitude() < 1e-4f, $"({actual.x}, {actual.y}, {actual.z})");
}
