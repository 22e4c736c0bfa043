using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

// Where people stand behind one another, the farther ones' names move up until they can be read, or are left out where there is no room.
public sealed partial class WorldTextPool
{
    // In pixels before scaling: labels are larger on phones.
    private const float LeastGap = 2, HighestRise = 56;

    // Names of two who stand side by side would change places with every step towards them: who has made way goes on doing so.
    private const float Patience = 4;

    // Out of sight, which costs no more than any other place.
    private static readonly Vector2 s_aside = new(-10_000);

    private static readonly Plate s_nothing = new() { Owner = -1, Bottom = float.MaxValue, Top = float.MinValue };

    private readonly List<Item> _named = new(1024);
    private readonly List<Plate> _plates = new(256), _signs = new(64);

    // What was kept apart last, each where it shows. The signs of the next frame go by it.
    private readonly List<Plate> _standing = new(512);

    /// <summary>Keeps other characters' labels off a sign over a character in this frame.</summary>
    public void KeepFree(int owner, _RECT sign) => _signs.Add(PlateOf(owner, sign));

    /// <summary>How far above their place a character's labels and signs stood at the end of the last frame.</summary>
    public int RiseOf(int owner) => (int)FirstOf(owner, _standing).Rise;

    /// <summary>Whether the name of somebody else showed in a region at the end of the last frame.</summary>
    public bool HasNameIn(_RECT region, int exceptOwner)
    {
        var asked = PlateOf(exceptOwner, region);
        foreach (ref readonly var plate in CollectionsMarshal.AsSpan(_standing))
        {
            if (plate.Owner != exceptOwner && plate.Count > 0 && plate.Meets(asked, gap: 0)
                && _items.TryGetValue(KeyOf((int)plate.Owner, NameLine), out var name) && name.Pos.Y > asked.Bottom && name.Pos.Y - name.Height < asked.Top
                && Math.Abs(name.Pos.X - (asked.Left + asked.Right) / 2) < (name.Width + asked.Right - asked.Left) / 2)
                return true;
        }
        return false;
    }

    private static Plate PlateOf(int owner, _RECT region) => new()
    {
        Owner = owner, Left = region.left, Right = region.right, Bottom = VirtualScreen.VirtualH - region.bottom, Top = VirtualScreen.VirtualH - region.top,
    };

    // What belongs to one character is named without a break.
    private void Put(Item item, float x, float top, float left, Vector2 size)
    {
        item.Place = new Vector2(x, VirtualScreen.VirtualH - top);
        var owner = item.Key / LinesOfOwner;
        if (_plates.Count == 0 || _plates[^1].Owner != owner)
            _plates.Add(new Plate { Owner = owner, First = _named.Count, MadeWay = item.MadeWay, Left = float.MaxValue, Right = float.MinValue, Bottom = float.MaxValue, Top = float.MinValue });
        _named.Add(item);
        ref var plate = ref CollectionsMarshal.AsSpan(_plates)[^1];
        plate.Count++;
        (plate.Left, plate.Right) = (Math.Min(plate.Left, left), Math.Max(plate.Right, left + size.X));
        (plate.Bottom, plate.Top) = (Math.Min(plate.Bottom, item.Place.Y - size.Y), Math.Max(plate.Top, item.Place.Y));
    }

    private void KeepApart()
    {
        var scale = CPlayerBase.AdCarpan86;
        var (gap, highest) = (LeastGap * scale, HighestRise * scale);
        var plates = CollectionsMarshal.AsSpan(_plates);
        plates.Sort(static (one, other) => one.Depth.CompareTo(other.Depth));
        _standing.Clear();
        foreach (ref readonly var plate in plates)
        {
            var sign = FirstOf(plate.Owner, _signs);
            var rise = RiseOver(plate, sign, gap, highest);
            var hasRoom = rise <= highest;
            for (var i = plate.First; i < plate.First + plate.Count; i++)
            {
                _named[i].MadeWay = rise > 0;
                Move(_named[i], hasRoom ? _named[i].Place + new Vector2(0, rise) : s_aside);
            }
            if (!hasRoom)
                continue;
            _standing.Add(plate.RaisedBy(rise));
            if (sign.Owner == plate.Owner)
                _standing.Add(sign.RaisedBy(rise));
        }
        // Signs are seen from farther away than names, and where a name has no room.
        foreach (ref readonly var sign in CollectionsMarshal.AsSpan(_signs))
        {
            if (FirstOf(sign.Owner, _standing).Owner != sign.Owner)
                _standing.Add(sign.RaisedBy(Math.Min(RiseOver(sign, s_nothing, gap, highest), highest)));
        }
        _signs.Clear();
        _plates.Clear();
        _named.Clear();
    }

    private static Plate FirstOf(long owner, List<Plate> plates)
    {
        foreach (ref readonly var plate in CollectionsMarshal.AsSpan(plates))
        {
            if (plate.Owner == owner)
                return plate;
        }
        return s_nothing;
    }

    // More than the highest where there is no room.
    private float RiseOver(in Plate plate, in Plate sign, float gap, float highest)
    {
        var (lines, above) = (plate, sign);
        var standing = CollectionsMarshal.AsSpan(_standing);
        for (var i = 0; i < standing.Length && lines.Rise <= highest; i++)
        {
            ref readonly var other = ref standing[i];
            var bottom = other.Meets(lines, gap) ? plate.Bottom : other.Meets(above, gap) ? sign.Bottom : float.NaN;
            if (float.IsNaN(bottom))
                continue;
            var rise = other.Top + gap - bottom;
            (lines, above) = (plate.RaisedBy(rise), sign.RaisedBy(rise));
            i = -1; // There it may cover one that it stood clear of
        }
        return lines.Rise;
    }

    /// <summary>The room that one character's lines and marks take, or a sign over it.</summary>
    private struct Plate
    {
        public long Owner;
        public int First, Count;
        public float Left, Right, Bottom, Top, Rise;
        public bool MadeWay;

        // The lower on the screen, the nearer.
        public readonly float Depth => Bottom + (MadeWay ? Patience * CPlayerBase.AdCarpan86 : 0);

        public readonly Plate RaisedBy(float rise) => this with { Bottom = Bottom + rise, Top = Top + rise, Rise = rise };

        public readonly bool Meets(in Plate other, float gap) =>
            Left < other.Right + gap && other.Left < Right + gap && Bottom < other.Top && other.Bottom < Top;
    }
}
