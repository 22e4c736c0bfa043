/*
 * Builds one row of the list and refills it. Liste gets a row through SatirAl, which constructs
 * one only where the list has none at that index, then calls Write, Choose and ShowIcon and sets
 * the size and position of Rt. So the constructor sets what stays the same, and whatever differs
 * from line to line has to be set on each refill, or a reused row would keep the look of its last
 * line.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// A row: the item's picture, its name and below that how many.
public static partial class MobilSecenekListesi
{
    // In English: "picture" and "text's height".
    private const float Simge = 58, YaziBoy = 44;

    /// <summary>
    /// Tops are negative because they count down from the row's upper edge. With a height of 44,
    /// the name reaches from 2 to 46 and the extra from 42 to 86, within a row of 88.
    /// </summary>
    private const float IconLeft = 12, TextLeft = 82, TextRight = 12, NameTop = -2, ExtraTop = -42;
    private const float NameSize = 30, ExtraSize = 26, SmallestSize = 24;

    // A name alone stands in the middle; in a narrow column it has two lines.
    private const float AloneTop = -22, WrappedSize = 26, WrappedHeight = 80, WrappedTop = -4;

    /// <summary>In English: "row".</summary>
    private sealed class Satir
    {
        public readonly RectNode Rt;

        private readonly GuiImage _zemin, _cerceve, _simge; // In English: "ground", "frame" and "picture".
        private readonly GuiText _ad, _ek; // In English: "name" and "extra".

        // The picture that shows or is on its way.
        private string _picture = "";

        /// <summary>
        /// The font and selectable are read only here, so a reused row keeps those of its first
        /// use.
        /// </summary>
        public Satir(Entity list, int i, FontFace? font, bool selectable)
        {
            Rt = new Entity(FormattableString.Invariant($"secenek_{i}"), list, rect: true, list.Layer).Rect!;
            Rt.AnchorMin = Rt.AnchorMax = Rt.Pivot = new Vector2(0, 1);
            _zemin = Rt.Entity.Add<GuiImage>();
            _zemin.Color = Zemin;
            // The pictures and texts above the ground have Hits off, so a finger on them still
            // reaches the row.
            _zemin.Hits = selectable;

            _cerceve = Picture("cerceve");
            var frame = _cerceve.Entity.Rect!;
            frame.Fill();
            _cerceve.Color = Cerceve;
            _cerceve.Sprite = UiSecimCercevesi.Sprite();
            _cerceve.Mode = GuiDraw.Sliced;

            _simge = Picture("simge");
            var icon = _simge.Entity.Rect!;
            icon.AnchorMin = icon.AnchorMax = icon.Pivot = new Vector2(0, 0.5f);
            icon.Size = new Vector2(Simge);
            icon.Pos = new Vector2(IconLeft, 0);

            _ad = Yazi("ad", font, new Color(1, 0.95f, 0.78f), FontBits.Bold);
            _ek = Yazi("ek", font, new Color(0.75f, 0.85f, 0.7f), default);
            _ek.Entity.Rect!.Pos = new Vector2(TextLeft, ExtraTop);
        }

        public void Write(string name, string extra, bool narrow)
        {
            _ad.Text = name;
            _ek.Text = extra;
            MobilPencereDuzen.FitBetween(_ek, SmallestSize, ExtraSize);
            _ek.Entity.Active = extra.Length > 0;
            var wraps = narrow && extra.Length == 0;
            _ad.Wrap = wraps;
            MobilPencereDuzen.FitBetween(_ad, SmallestSize, wraps ? WrappedSize : NameSize);
            var rect = _ad.Entity.Rect!;
            // Only the height changes, as the width follows the row.
            rect.Size = rect.Size with { Y = wraps ? WrappedHeight : YaziBoy };
            // A name without an extra is centred in the row's 88: 22 + 44 + 22, or 4 + 80 + 4 when
            // it wraps.
            rect.Pos = new Vector2(TextLeft, wraps ? WrappedTop : extra.Length == 0 ? AloneTop : NameTop);
        }

        public void Choose(bool on)
        {
            _zemin.Color = on ? ZeminSecili : Zemin;
            _cerceve.Enabled = on;
        }

        public void ShowIcon(string file)
        {
            if (file == _picture)
                return;
            // Set before the request, because the callback compares with it, even if it comes at
            // once.
            _picture = file;
            if (file.Length == 0)
            {
                ItemPicture.Show(_simge, null);
                return;
            }
            PortBridge.TexSprite(file, sprite =>
            {
                // If A is asked for and then B, a late answer for A no longer matches and is
                // dropped, so it can't replace B.
                if (file == _picture)
                    ItemPicture.Show(_simge, sprite, file.Contains("itemicon", StringComparison.OrdinalIgnoreCase));
            });
        }

        private GuiImage Picture(string name)
        {
            var image = new Entity(name, Rt.Entity, rect: true, Rt.Entity.Layer).Add<GuiImage>();
            image.Hits = image.Enabled = false;
            return image;
        }

        // In English: "text".
        private GuiText Yazi(string name, FontFace? font, Color color, FontBits bits)
        {
            var node = new Entity(name, Rt.Entity, rect: true, Rt.Entity.Layer);
            var text = node.Add<GuiText>();
            if (font)
                text.Font = font;
            text.Color = color;
            text.Bits = bits;
            text.Hits = text.Wrap = text.Rich = text.ControlCodes = false;
            text.Align = TextAlign.Left | TextAlign.Midline;
            text.Overflow = TextOverflow.Ellipsis;
            var rect = node.Rect!;
            (rect.AnchorMin, rect.AnchorMax) = (new Vector2(0, 1), Vector2.One);
            rect.Pivot = new Vector2(0, 1);
            // The anchors span the row, so the negative width is what stays free at both sides: 82
            // + 12, which leaves 306 of 400.
            rect.Size = new Vector2(-TextLeft - TextRight, YaziBoy);
            rect.Pos = new Vector2(TextLeft, NameTop);
            return text;
        }
    }
}
