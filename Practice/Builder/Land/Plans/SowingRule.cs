/*
 * Turns one "sow" line into chance placings of a single thing. The constructor settles the bounds
 * and the number of tries once, taking its defaults from the plan's middle and dense distance, so
 * those must be known before. Sow then throws that many random places and yields those that pass
 * all the tests.
 */
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>Strews a thing by chance wherever the ground suits it.</summary>
internal sealed class SowingRule
{
    private const int MostTries = 1_000_000;

    private static readonly Vector2 s_anywhere = new(float.MinValue, float.MaxValue);

    private readonly Thing _thing;
    private readonly Vector2 _around, _reach, _height, _path, _clump, _size;
    private readonly float? _y;
    private readonly int _tries;

    public SowingRule(KitLine line, Thing thing, ZonePlan plan)
    {
        line.Allow(["every", "around", "reach", "height", "path", "clump", "size", "y"]);
        _thing = thing;
        _around = plan.Middle + line.Pair("around", default);
        // Bounds are pairs of least and most: without "reach" the thing stands anywhere up to the
        // dense distance.
        _reach = line.Pair("reach", new Vector2(0, plan.Dense));
        _height = line.Pair("height", s_anywhere with { X = .2f });
        _path = line.Pair("path", s_anywhere with { X = .1f });
        // First the scale of the noise, then the value it must exceed; the default lets every
        // place pass.
        _clump = line.Pair("clump", new Vector2(0, float.MinValue));
        _size = line.Pair("size", Vector2.One);
        _y = line.List("y")?[0];
        // Places fall in a square of side twice the outer reach: reach 50 and "every" 100 give 4 *
        // 2500 / 100 = 100 tries. Those that fail the tests are not replaced.
        var tries = 4 * _reach.Y * _reach.Y / line.Number("every");
        _tries = tries is >= 0 and <= MostTries
            ? (int)tries
            : throw line.Fault("\"every\" says how many square metres there are to each, and is missing or too small");
    }

    /// <param name="seed">Each rule of a zone has its own, so that a change to one leaves the others as they are.</param>
    public IEnumerable<Placing> Sow(ZoneGround ground, int seed)
    {
        var random = new Random(seed);
        for (var i = 0; i < _tries; i++)
        {
            // All chance values are drawn before any test, so a refused place does not shift the
            // draws of later ones.
            var away = new Vector2(random.Between(-1, 1), random.Between(-1, 1)) * _reach.Y;
            var at = _around + away;
            var turn = random.Between(0, 360);
            var size = random.Between(_size.X, _size.Y);
            if (IsWithin(_reach, away.Length()) && ground.IsFree(at, _thing) && IsWithin(_height, ground.Height(at))
                && IsWithin(_path, ground.FromPath(at))
                && KitMath.Noise(at.X * _clump.X, at.Y * _clump.X, 2) > _clump.Y)
                yield return new Placing(_thing, at, turn, size) { Y = _y };
        }
    }

    private static bool IsWithin(Vector2 bounds, float value) => value >= bounds.X && value <= bounds.Y;
}
