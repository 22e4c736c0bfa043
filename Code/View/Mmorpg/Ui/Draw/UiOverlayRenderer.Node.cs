using System.Numerics;

namespace Velquor.View;

public sealed partial class UiOverlayRenderer
{
    private const int PoolImage = 0, PoolText = 1, PoolScreen = 2, PoolShape = 3, PoolCooldown = 4, PoolMinimap = 5, PoolPreview = 6;
    private const int PoolCount = 7;

    /// <summary>A node of the engine below which things are drawn, with the elements that were made for it.</summary>
    private sealed class Node(RectNode rt)
    {
        public readonly RectNode Rt = rt;

        /// <summary>The last frame in which something was drawn here.</summary>
        public int Stamp;

        /// <summary>Where the pivot lies on the game's screen.</summary>
        public Vector2 NativeOrigin;

        // The elements of this frame as they lie over each other. The first ones lie behind what else stands below the node.
        private readonly List<UiElement> _entries = [];
        private int _inFront;

        private readonly List<UiElement>?[] _pools = new List<UiElement>?[PoolCount];
        private readonly int[] _poolUsed = new int[PoolCount];

        private MobilRefKarart? _dimming;
        private int _dimmingVersion = -1;

        /// <summary>Whether pictures here are cut to circles. In English: "circle".</summary>
        public bool Daire { get; } = rt.Entity.Up<MobilRefDaire>();

        public void Begin()
        {
            _entries.Clear();
            _inFront = 0;
            Array.Clear(_poolUsed);
        }

        /// <summary>The next element of a kind, in front of those before it.</summary>
        public T Next<T>(int pool) where T : UiElement, new()
        {
            var all = _pools[pool] ??= [];
            var i = _poolUsed[pool]++;
            if (i == all.Count)
                all.Add(UiElement.Create<T>(Rt));
            else if (!all[i])
                all[i] = UiElement.Create<T>(Rt);
            var element = (T)all[i];
            element.SetOrigin(NativeOrigin);
            element.SetOn(true);
            _entries.Add(element);
            return element;
        }

        /// <summary>Puts the last element behind all that stands here, in front of those put there before.</summary>
        public void MoveBehind()
        {
            var last = _entries.Count - 1;
            var element = _entries[last];
            _entries.RemoveAt(last);
            _entries.Insert(_inFront++, element);
        }

        /// <summary>Hides the elements that nobody needed, and puts the others in their order; gives the number of those that show.</summary>
        public int End(bool isDrawn)
        {
            var used = 0;
            for (var pool = 0; pool < PoolCount; pool++)
            {
                if (_pools[pool] is not { } all)
                    continue;
                used += _poolUsed[pool];
                for (var i = _poolUsed[pool]; i < all.Count; i++)
                    all[i].SetOn(false);
            }
            if (isDrawn)
                Arrange();
            return used;
        }

        /// <summary>A colour as dark as the node is. In English: "dim".</summary>
        public uint Karart(uint argb)
        {
            if (_dimmingVersion != MobilRefKarart.Surum)
                (_dimming, _dimmingVersion) = (Rt.Entity.Up<MobilRefKarart>(), MobilRefKarart.Surum);
            if (_dimming is not { Running: true })
                return argb;
            var light = 1 - Math.Clamp(_dimming.Oran, 0, 1);
            return argb & 0xFF000000 | Darker(argb >> 16) << 16 | Darker(argb >> 8) << 8 | Darker(argb);

            uint Darker(uint channel) => (uint)((channel & 255) * light);
        }

        // From both ends inwards, so that no later step moves what was put in its place.
        private void Arrange()
        {
            for (var i = 0; i < _inFront; i++)
                Put(i, i);
            var front = Rt.Entity.ChildCount - _entries.Count;
            for (var i = _entries.Count - 1; i >= _inFront; i--)
                Put(i, front + i);
        }

        private void Put(int entry, int place)
        {
            var element = _entries[entry].Entity;
            if (!ReferenceEquals(Rt.Entity.ChildAt(place), element))
                element.SiblingIndex = place;
        }
    }
}
