/*
 * Draws over one day of the attendance window: a dark cover with a tilted stamp, a frame of four
 * edges and a larger count. The constructor hangs these below the day's cell and restyles the
 * texts that the cell already has. After that the owner calls Show and then Sigdir in its late
 * update for a cell that is active in the tree. Both compare with what they stored or find set, so
 * an unchanged day causes few writes. A box belongs to one cell, and the owner builds another when
 * that cell is no longer alive.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

public sealed partial class MobilGunlukOdul
{
    private const float FrameWidth = 6;
    private const float SmallestName = 18, LargestName = 24, SmallestDay = 20, LargestDay = 26;
    private const float TextTolerance = 0.05f;

    /// <summary>A day, and what shows over it. In English: "box".</summary>
    private sealed class Kutu
    {
        /// <summary>In English: "covering" of a day that is taken, and "frame".</summary>
        public readonly RectNode Rt, Ortu, Cerceve;

        /// <summary>
        /// Null where the cell has no text of that name, so each use checks first.
        /// </summary>
        private readonly GuiText? _ad, _day; // In English of the first: "name" of the reward.
        private readonly GuiText _adet, _stamp; // In English of the first: "quantity".
        private readonly GuiImage[] _edges;

        // For which texts and box the sizes were found, and these.
        private string? _measuredName, _measuredDay;
        private Vector2 _nameBox;
        private float _nameSize, _daySize;

        /// <summary>
        /// The count that _adet shows now; it starts at 0, which matches a text not yet written.
        /// </summary>
        private int _count;

        /// <summary>
        /// The order matters: _ad is looked up first because Written takes its font from it, and
        /// Ortu and Cerceve must exist before Stamp and Kenar hang their nodes below them.
        /// </summary>
        public Kutu(RectNode cell)
        {
            Rt = cell;
            _ad = Yazi("str_item_reward");
            _day = Yazi("str_days");

            Ortu = Doldur(New("mobil_alindi", cell.Entity));
            var shade = Ortu.Entity.Add<GuiImage>();
            shade.Color = Color.Black with { A = 0.55f };
            shade.Hits = false;
            _stamp = Stamp();
            Ortu.Entity.Active = false;

            Cerceve = Doldur(New("mobil_bugun", cell.Entity));
            // Top, bottom, left and right. The side edges are shortened by FrameWidth at both
            // ends, so the half-transparent corners are not painted twice: in a cell of 210 they
            // are 6 wide and 198 high.
            _edges =
            [
                Kenar(new Vector2(0, 1), Vector2.One, new Vector2(0, -FrameWidth), default),
                Kenar(default, new Vector2(1, 0), default, new Vector2(0, FrameWidth)),
                Kenar(default, new Vector2(0, 1), new Vector2(0, FrameWidth), new Vector2(FrameWidth, -FrameWidth)),
                Kenar(new Vector2(1, 0), Vector2.One, new Vector2(-FrameWidth, FrameWidth), new Vector2(0, -FrameWidth)),
            ];
            Cerceve.Entity.Active = false;

            _adet = Count();
            // SetUp turns wrapping off, so the name, which may take several lines, gets it back
            // afterwards.
            if (_ad)
                SetUp(_ad, TextAlign.Center | TextAlign.Top).Wrap = true;
            if (_day)
                SetUp(_day, TextAlign.Center | TextAlign.Middle).Bits |= FontBits.Bold;
            // The game's own count stands below the phone's, which is larger.
            if (Yazi("str_item_reward_count") is { } own)
            {
                SetUp(own, TextAlign.Right | TextAlign.Bottom).Bits |= FontBits.Bold;
                own.Size = 26;
                own.Color = Color.White;
                UiKontur.Ayarla(own, 0.25f, new Color32(0, 0, 0, 255));
            }
        }

        /// <summary>Shows whether the reward is taken, how many there are, and a frame of a colour.</summary>
        public void Show(bool isTaken, int count, Color? frame)
        {
            // A count below 1 leaves the text empty; the owner passes 0 for a taken day, which
            // hides its number.
            if (_count != count)
                _adet.Text = (_count = count) < 1 ? "" : count.ToString(CultureInfo.InvariantCulture);
            Switch(Ortu.Entity, isTaken);
            if (isTaken)
                _stamp.Text = MobilPencereDuzen.Dil("CLAIMED", "ALINDI");
            Switch(Cerceve.Entity, frame != null);
            // The owner lets the alpha of today's frame pulse, so the colour is written at each
            // call and not compared.
            if (frame is { } color)
            {
                foreach (var edge in _edges)
                    edge.Color = color;
            }
            // The frame goes last and the cover right below it, above all else in the cell: of ten
            // children they get 9 and 8. The frame moves first, since moving it later would shift
            // the cover down by one.
            var last = Rt.Entity.ChildCount - 1;
            if (Cerceve.Entity.SiblingIndex != last)
                Cerceve.Entity.SiblingIndex = last;
            if (Ortu.Entity.SiblingIndex != last - 1)
                Ortu.Entity.SiblingIndex = last - 1;
        }

        /// <summary>Fits the texts to their boxes. In English: "fit".</summary>
        public void Sigdir()
        {
            // Measuring is costly, so it is repeated only for another text, a box whose size moved
            // by more than one unit, or a font size that something else has changed.
            if (_ad && (_ad.Text != _measuredName || Vector2.DistanceSquared(_ad.Entity.Rect!.Rect.Size, _nameBox) > 1 || Math.Abs(_ad.Size - _nameSize) > TextTolerance))
            {
                _measuredName = _ad.Text;
                _nameBox = _ad.Entity.Rect!.Rect.Size;
                // EnBuyuk leaves its last trial in the text's Size, so its result must be
                // assigned.
                _ad.Size = _nameSize = EnBuyuk(_ad, _measuredName, _nameBox.X, _nameBox.Y, SmallestName, LargestName);
            }
            if (!_day || _day.Text == _measuredDay && Math.Abs(_day.Size - _daySize) <= TextTolerance)
                return;
            _measuredDay = _day.Text;
            _day.Size = LargestDay;
            // Goes down from 26 in whole steps and stops at 20, even if the day is still too wide
            // there.
            while (_day.Size > SmallestDay && _day.Preferred().X > _day.Entity.Rect!.Rect.Width)
                _day.Size--;
            _daySize = _day.Size;
        }

        // The largest size at which a text fits. In English: "largest".
        private static float EnBuyuk(GuiText text, string written, float width, float height, float low, float high)
        {
            // Seven halvings narrow the range 18 to 24 to 6/128, about 0.05, which is finer than
            // the tenth kept at the end.
            const int steps = 7;
            const float leastBox = 4;
            // A box too small to measure against and an empty text get the largest size; Fits
            // comes last because only it has to lay the text out.
            if (width < leastBox || height < leastBox || written.Length == 0 || Fits(high))
                return high;
            // Low holds the largest size known to fit, high one that does not. The first trial is
            // 21, followed by 22.5 if it fits or 19.5 if not. The lowest size itself is not tried,
            // so it is returned even for a text that is too long.
            for (var step = 0; step < steps; step++)
            {
                var middle = (low + high) / 2;
                if (Fits(middle))
                    low = middle;
                else
                    high = middle;
            }
            // Rounded down, as rounding up could pass the size that fitted: 20.97 becomes 20.9.
            return MathF.Floor(low * 10) / 10;

            bool Fits(float size)
            {
                text.Size = size;
                // The width only sets where lines break; the resulting height decides, which needs
                // Wrap to be on.
                return text.Preferred(written, width, float.PositiveInfinity).Y <= height;
            }
        }

        private static void Switch(Entity node, bool on)
        {
            if (node.Active != on)
                node.Active = on;
        }

        private static RectNode New(string name, Entity parent) => new Entity(name, parent, rect: true, parent.Layer).Rect!;

        // In English: "fill".
        private static RectNode Doldur(RectNode node)
        {
            node.Fill();
            return node;
        }

        /// <summary>
        /// Turns off the automatic size, because Sigdir or the caller sets it. Returns the text so
        /// that a caller can change wrapping or bits after these defaults.
        /// </summary>
        private static GuiText SetUp(GuiText text, TextAlign align)
        {
            MobilYaziSerbest.Kur(text.Entity);
            text.Wrap = text.AutoSize = false;
            text.Align = align;
            text.Overflow = TextOverflow.Overflow;
            text.Margins = default;
            return text;
        }

        // In English: "text".
        private GuiText? Yazi(string name) => MobilPencereDuzen.Bul(Rt.Entity, name)?.Get<GuiText>();

        // A text of its own in the face of the game's.
        private GuiText Written(string name, Entity parent, float size, TextAlign align)
        {
            var text = New(name, parent).Entity.Add<GuiText>();
            if (_ad)
                text.Font = _ad.Font;
            text.Size = size;
            text.Bits = FontBits.Bold;
            text.Hits = text.Rich = text.ControlCodes = false;
            SetUp(text, align);
            return text;
        }

        private GuiText Stamp()
        {
            // The stamp's middle lies 72 below the cell's upper edge. For a cell of 210 that is
            // 105 - 72 = 33 above the centre, with a width of 0.92 * 210 = 193.2. The cell's size
            // is read just once, here, so the cell must be laid out before its box is built.
            const float top = 72, height = 40, leastWidth = 120, widthShare = 0.92f, tilt = 12 * MathF.PI / 180;
            var text = Written("damga", Ortu.Entity, 32, TextAlign.Center | TextAlign.Middle);
            text.Color = Yesil;
            UiKontur.Ayarla(text, 0.22f, new Color32(0, 40, 0, 255));
            var (rect, cell) = (text.Entity.Rect!, Rt.Rect.Size);
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
            rect.Size = new Vector2(Math.Max(leastWidth, widthShare * cell.X), height);
            rect.Pos = new Vector2(0, cell.Y / 2 - top);
            text.Entity.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt);
            return text;
        }

        // Over the lower right corner of the reward's picture.
        private GuiText Count()
        {
            var text = Written("mobil_adet", Rt.Entity, 30, TextAlign.Right | TextAlign.Bottom);
            text.Color = Color.White;
            UiKontur.Ayarla(text, 0.28f, new Color32(0, 0, 0, 255));
            // Anchored to the middle of the upper edge and held by its own lower right corner,
            // which lies 43 to the right and 130 down. In a cell of 210 the text covers 68 to 148
            // across and 96 to 130 down.
            var rect = text.Entity.Rect!;
            rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 1);
            rect.Pivot = new Vector2(1, 0);
            rect.Size = new Vector2(80, 34);
            rect.Pos = new Vector2(43, -130);
            return text;
        }

        // In English: "edge".
        private GuiImage Kenar(Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax)
        {
            var rect = New("kenar", Cerceve.Entity);
            (rect.AnchorMin, rect.AnchorMax) = (anchorMin, anchorMax);
            (rect.OffsetMin, rect.OffsetMax) = (offsetMin, offsetMax);
            var image = rect.Entity.Add<GuiImage>();
            // Only a first colour; Show replaces it whenever the frame is on.
            image.Color = Sari;
            image.Hits = false;
            var outline = rect.Entity.Add<GuiOutline>();
            outline.Color = new Color(0.12f, 0.08f, 0, 0.85f);
            outline.Distance = new Vector2(1.5f, -1.5f);
            return image;
        }
    }
}
