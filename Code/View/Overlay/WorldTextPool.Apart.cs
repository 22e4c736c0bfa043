using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

// Where people stand behind one another, the farther ones' names move up until they can be read, or are left out where there is no room.
public sealed partial class WorldTextPool
{
    private const float LeastGap = 2, HighestRise = 56;

    // Out of sight, which costs no more than any other place.
    private static readonly Vector2 s_aside = new(-10_000);

    private readonly List<Item> _named = new(1024);
    private readonly List<Plate> _plates = new(256);

    // What belongs to one character is named without a break.
    private void Put(Item item, float x, float top, float left, Vector2 size)
    {
        item.Place = new Vector2(x, VirtualScreen.VirtualH - top);
        var owner = item.Key / LinesOfOwner;
        if (_plates.Count == 0 || _plates[^1].Owner != owner)
            _plates.Add(new Plate { Owner = owner, First = _named.Count, Left = float.MaxValue, Right = float.MinValue, Bottom = float.MaxValue, Top = float.MinValue });
        _named.Add(item);
        ref var plate = ref CollectionsMarshal.AsSpan(_plates)[^1];
        plate.Count++;
        (plate.Left, plate.Right) = (Math.Min(plate.Left, left), Math.Max(plate.Right, left + size.X));
        (plate.Bottom, plate.Top) = (Math.Min(plate.Bottom, item.Place.Y - size.Y), Math.Max(plate.Top, item.Place.Y));
    }

    private void KeepApart()
    {
        var plates = CollectionsMarshal.AsSpan(_plates);
        plates.Sort(static (one, other) => one.Bottom.CompareTo(other.Bottom)); // The lower on the screen, the nearer
        var kept = 0;
        foreach (var plate in plates)
        {
            var rise = RiseOver(plates[..kept], plate);
            for (var i = plate.First; i < plate.First + plate.Count; i++)
                Move(_named[i], rise <= HighestRise ? _named[i].Place + new Vector2(0, rise) : s_aside);
            if (rise <= HighestRise)
                plates[kept++] = plate with { Bottom = plate.Bottom + rise, Top = plate.Top + rise };
        }
        _plates.Clear();
        _named.Clear();
    }

    private static float RiseOver(ReadOnlySpan<Plate> kept, in Plate plate)
    {
        var rise = 0f;
        for (var i = 0; i < kept.Length && rise <= HighestRise; i++)
        {
            ref readonly var other = ref kept[i];
            if (plate.Left >= other.Right + LeastGap || other.Left >= plate.Right + LeastGap || plate.Bottom + rise >= other.Top || other.Bottom >= plate.Top + rise)
                continue;
            rise = other.Top + LeastGap - plate.Bottom;
            i = -1; // There it may cover one that it stood clear of
        }
        return rise;
    }

    /// <summary>The room that one character's lines and marks take.</summary>
    private struct Plate
    {
        public long Owner;
        public int First, Count;
        public float Left, Right, Bottom, Top;
    }
}
