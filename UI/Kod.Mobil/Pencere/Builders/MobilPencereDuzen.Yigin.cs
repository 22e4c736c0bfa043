namespace Velquor.UI.Mobil;

public static partial class MobilPencereDuzen
{
    /// <summary>Places objects below each other. What is missing or switched off takes no room. In English: "stack".</summary>
    /// <param name="pen">The window. In English: "window".</param>
    /// <param name="y">The top of the first object.</param>
    /// <param name="x">The left edge of all.</param>
    /// <param name="en">The width of all. In English: "width".</param>
    /// <param name="ara">The gap below each. In English: "gap".</param>
    public sealed class Yigin(Entity pen, float y, float x, float en, float ara)
    {
        private readonly Entity _pen = pen;
        private readonly float _x = x, _en = en, _ara = ara;

        /// <summary>The top of the next object.</summary>
        public float y = y;

        /// <summary>A text as high as its lines, within limits; a blank one without a least height takes no room.</summary>
        public Yigin Yazi(Entity? node, float min, float max, TextAlign? align = null)
        {
            if (!Gorunur(node) || node!.Get<GuiText>() is not { } text)
                return this;
            var height = Height(text, min, max);
            if (height <= 0)
                return this;
            Kutu(node, _pen, _x, y, _en, height);
            text.Align = align ?? text.Align;
            return Bosluk(height + _ara);
        }

        /// <summary>A group as high as the lines of the text in it. In English: "text group".</summary>
        public Yigin YaziGrup(Entity? group, Entity? node, float min, float max, TextAlign? align = null)
        {
            if (!Gorunur(group) || node?.Get<GuiText>() is not { } text)
                return this;
            var height = Height(text, min, max);
            Kutu(group, _pen, _x, y, _en, height);
            Kutu(node, _pen, _x, y, _en, height);
            text.Align = align ?? text.Align;
            return Bosluk(height + _ara);
        }

        /// <summary>An object with a height of its own. In English: "fixed".</summary>
        public Yigin Sabit(Entity? node, float height)
        {
            if (!Gorunur(node))
                return this;
            KutuCocuklu(node, _pen, _x, y, _en, height);
            return Bosluk(height + _ara);
        }

        /// <summary>An object in the middle, and perhaps a child in the same box. In English: "middle".</summary>
        public Yigin Orta(Entity? node, float width, float height, Entity? child = null)
        {
            if (!Gorunur(node))
                return this;
            var left = _x + (_en - width) / 2;
            Kutu(node, _pen, left, y, width, height);
            Kutu(child, _pen, left, y, width, height);
            return Bosluk(height + _ara);
        }

        /// <summary>Two buttons beside each other; one alone takes the whole width. In English: "two buttons".</summary>
        public Yigin IkiDugme(Entity? a, Entity? b, float height, float gap)
        {
            if (!Gorunur(a))
                return Sabit(b, height);
            if (!Gorunur(b))
                return Sabit(a, height);
            var width = (_en - gap) / 2;
            KutuCocuklu(a, _pen, _x, y, width, height);
            KutuCocuklu(b, _pen, _x + width + gap, y, width, height);
            return Bosluk(height + _ara);
        }

        /// <summary>Cells in columns, each with the ground of its own. In English: "grid".</summary>
        public Yigin Izgara(IEnumerable<Entity?> cells, int columns, float height, float gap)
        {
            var width = (_en - (columns - 1) * gap) / columns;
            var count = 0;
            foreach (var cell in cells)
            {
                if (!Gorunur(cell))
                    continue;
                var (row, column) = Math.DivRem(count++, columns);
                var left = _x + column * (width + gap);
                var top = y + row * (height + gap);
                KutuCocuklu(cell!.Parent?.Child("zemin:" + cell.Name), _pen, left, top, width, height);
                KutuCocuklu(cell, _pen, left, top, width, height);
            }
            if (count == 0)
                return this;
            var rows = (count + columns - 1) / columns;
            return Bosluk(rows * height + (rows - 1) * gap + _ara);
        }

        /// <summary>An object that keeps its place from the left and its size. In English: "shift".</summary>
        public Yigin Kaydir(Entity? node)
        {
            if (!Gorunur(node))
                return this;
            var box = Yer(node!, _pen);
            Kutu(node, _pen, box.X, y, box.Width, box.Height);
            return Bosluk(box.Height + _ara);
        }

        /// <summary>Room, which may be less than none. In English: "space".</summary>
        public Yigin Bosluk(float height)
        {
            y += height;
            return this;
        }

        // What is above the object does not count. In English: "visible".
        private static bool Gorunur(Entity? node) => node is { Alive: true, Active: true };

        private float Height(GuiText text, float min, float max) => Math.Max(min, Math.Min(YaziBoyu(text, _en, 8), max));
    }
}
