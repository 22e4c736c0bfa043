/*
 * Builds, places and draws a control that steps through values: a button at either end, and
 * between them the reading with either a bar of cells or, when Secici is set, no bar at all. Kur
 * creates the parts through Build, Yerlestir gives them their places, and Arrange fits the cells,
 * signs and button pictures to Secici and Sayi. Ciz then writes the reading and lays out and
 * colours the cells from the bar's size, so it has to run after a change to either. Sprites come
 * through callbacks, which check that what they were asked for still holds.
 */
using System.Numerics;

namespace Velquor.View;

// What it is made of, and where that stands: from the upper left corner, in the units of its row.
public sealed partial class UiKademeli
{
    private const string Hud = "ui_hud", Plate = "btn_option1__normal";
    private const float Dugme = 58, Ara = 8, HucreAra = 3, CubukBoy = 18, DegerBoy = 34, IsaretBoy = 24, IsaretKalin = 6; // In English: "button".

    private static readonly Color s_Bos = new(0.27f, 0.21f, 0.15f); // In English: "empty".
    private static readonly Color s_Zemin = new(0.02f, 0.015f, 0.01f, 0.95f); // In English: "ground".
    private static readonly Color s_Cerceve = new(0.66f, 0.53f, 0.30f); // In English: "frame".
    private static readonly Color s_Altin = new(0.95f, 0.84f, 0.56f); // In English: "gold".
    private static readonly Color s_Isaret = new(0.93f, 0.79f, 0.45f); // In English: "mark".

    // Itself, the track between the buttons and the bar on it.
    private RectNode? _rt, _iz, _cubuk;

    private GuiButton? _eksi, _arti; // In English: "minus".
    private Entity? _eksiIsaret, _artiIsaret; // In English: "minus sign".
    private GuiText? _yazi; // In English: "text".
    private GuiImage[] _hucre = []; // In English: "cell".
    private Sprite? _dolu; // In English: "full".
    /// <summary>
    /// The reading's letter size while Secici is set; Build replaces it with the size that the text
    /// got from its model.
    /// </summary>
    private float _seciciBoy = 32; // In English: "selector size".

    /// <summary>Makes one in a row.</summary>
    /// <param name="satir">The row.</param>
    /// <param name="sablon">The text whose font it takes.</param>
    /// <remarks>In English: "set up".</remarks>
    public static UiKademeli Kur(RectNode satir, GuiText? sablon)
    {
        var made = Part("mobil_kademeli", satir.Entity).Entity.Add<UiKademeli>();
        made.Build(sablon);
        return made;
    }

    /// <summary>Puts it into a part of its row. In English: "place".</summary>
    public void Yerlestir(float x, float y, float w, float h)
    {
        // Any part may be missing, as before Build has run; then nothing is placed.
        if (!_rt || !_iz || !_cubuk || !_yazi || !_eksi || !_arti)
            return;
        // The button is square and at most 58, the track takes what is left between the buttons,
        // and the bar ends 2 above the buttons' lower edge. With w = 400 and h = 80: b = 58, width
        // = 400 - 2 * 66 = 268, bar = 69 - 20 = 49, so the bar spans 49 to 67 and the buttons end
        // at 69.
        float b = Math.Min(h, Dugme), width = Math.Max(20, w - 2 * (b + Ara)), bar = (b + h) / 2 - 20;
        Put(_rt, x, y, w, h);
        Put(_eksi.Entity.Rect!, 0, (h - b) / 2, b, b);
        Put(_arti.Entity.Rect!, w - b, (h - b) / 2, b, b);
        Put(_iz, b + Ara, 0, width, h);
        // Arrange hides the bar when Secici is set, so it needs no place, and the reading below
        // gets the full height.
        if (!Secici)
            Put(_cubuk, 2, bar, width - 4, CubukBoy);
        Put(_yazi.Entity.Rect!, b + Ara, 0, width, Secici ? h : bar - 2);
        // The width of the cells follows from the bar's size, so they are drawn again after it
        // changes.
        Ciz();
    }

    private void Build(GuiText? model)
    {
        _rt = Entity.Rect;
        (_eksi, _eksiIsaret) = DugmeKur("eksi", arti: false);
        (_arti, _artiIsaret) = DugmeKur("arti", arti: true);
        _eksi.Clicked.Add(() => Adimla(-1));
        _arti.Clicked.Add(() => Adimla(1));

        _iz = Part("iz", Entity);
        _iz.Entity.Add<GuiImage>().Color = Color.Clear; // takes the touches
        _cubuk = Part("cubuk", _iz.Entity);
        Paint(_cubuk.Entity, s_Zemin);
        Frame(_cubuk.Entity, s_Cerceve, new Vector2(2, -2));
        // Until the sprite is there, Ciz fills cells with plain gold. Should it arrive at once,
        // _yazi does not exist yet and Ciz returns without drawing; a later Ciz then uses _dolu.
        UiAtlasBinder.AtlasSprite(Hud, "progress_exp__dolgu", sprite =>
        {
            if (!Alive)
                return;
            _dolu = sprite;
            Ciz();
        });

        _yazi = Part("deger", Entity).Entity.Add<GuiText>();
        YaziKopyala(_yazi, model);
        _yazi.Align = TextAlign.Center | TextAlign.Middle;
        _yazi.Color = s_Altin;
        // The reading lies over the track and must let touches through to it.
        _yazi.Hits = false;
        _yazi.Bits = FontBits.Bold;
        UiKontur.Ayarla(_yazi, 0.18f, new Color32(0, 0, 0));
        // Read after YaziKopyala, which sets at least 32 when there is a model.
        _seciciBoy = _yazi.Size;
    }

    private (GuiButton Button, Entity Sign) DugmeKur(string ad, bool arti)
    {
        var made = Part(ad, Entity).Entity;
        made.Add<GuiImage>().Color = new Color(0.1f, 0.08f, 0.05f, 0.9f);
        var button = made.Add<GuiButton>();
        button.PressedTint = new Color(0.75f, 0.7f, 0.6f);
        // The strokes hang on an entity of their own, so that Arrange can hide the whole sign with
        // one switch.
        var sign = Middle("isaret", made, IsaretBoy, IsaretBoy).Entity;
        Line(IsaretBoy, IsaretKalin);
        // Both signs share the level stroke of 24 by 6; the upright one of 6 by 24 turns a minus
        // into a plus.
        if (arti)
            Line(IsaretKalin, IsaretBoy);
        return (button, sign);

        void Line(float width, float height)
        {
            var line = Middle("cizgi", sign, width, height).Entity;
            Paint(line, s_Isaret);
            Frame(line, new Color(0, 0, 0, 0.85f), new Vector2(1.5f, -1.5f));
        }
    }

    // In English: "copy the text".
    private static void YaziKopyala(GuiText t, GuiText? sablon)
    {
        if (!sablon)
            return;
        t.Font = sablon.Font;
        t.SharedStyle = sablon.SharedStyle;
        t.Size = Math.Max(UiYaziStandardi.Designed(sablon), 32);
        t.AutoSize = false;
        t.Wrap = false;
        t.Overflow = TextOverflow.Overflow;
    }

    private void Arrange()
    {
        if (!_cubuk || !_yazi)
            return;
        var cells = Secici ? 0 : Sayi;
        // Cells are made anew when their number changes, and otherwise kept. New ones have no
        // place or size until Ciz runs.
        if (cells != _hucre.Length)
        {
            foreach (var cell in _hucre)
                cell.Entity.Destroy();
            _hucre = new GuiImage[cells];
            for (var i = 0; i < cells; i++)
                _hucre[i] = Paint(Part($"bolme{i}", _cubuk.Entity).Entity, s_Bos);
        }
        // With Secici the buttons get arrow pictures, so the drawn minus and plus would lie on top
        // of those.
        _cubuk.Entity.Active = _eksiIsaret!.Active = _artiIsaret!.Active = !Secici;
        UiYaziStandardi.Design(_yazi, Secici ? _seciciBoy : DegerBoy);
        Dress(_eksi!, "btn_left__normal");
        Dress(_arti!, "btn_right__normal");
    }

    private void Dress(GuiButton button, string arrow)
    {
        // Remembered for the callback, which compares it with Secici at that time; a late sprite
        // of the former kind would otherwise replace the right one.
        var isArrow = Secici;
        UiAtlasBinder.AtlasSprite(isArrow ? "ui_giris" : Hud, isArrow ? arrow : Plate, sprite =>
        {
            // Meanwhile it may have become the other kind.
            if (!sprite || isArrow != Secici || button.Target is not GuiImage { Alive: true } image)
                return;
            (image.Sprite, image.Color) = (sprite, Color.White);
        });
    }

    // In English: "draw".
    private void Ciz()
    {
        if (!_cubuk || !_yazi)
            return;
        _yazi.Text = Reading;
        var room = _cubuk.Size;
        // The bar keeps 2 free at either end and 3 between cells. A bar of 264 with 5 cells gives
        // (264 - 4 - 12) / 5 = 49.6, and the last cell ends at 262. With no cells this divides
        // floats by zero, which does not throw, and the loop does not use the result.
        var width = (room.X - 4 - HucreAra * (_hucre.Length - 1)) / _hucre.Length;
        for (var i = 0; i < _hucre.Length; i++)
        {
            var cell = _hucre[i];
            Put(cell.Entity.Rect!, 2 + (width + HucreAra) * i, 2, Math.Max(1, width), Math.Max(1, room.Y - 4));
            // Sira counts from 0 and its own cell is filled too: 2 fills three cells. White leaves
            // the sprite its own colours.
            cell.Sprite = i <= Sira ? _dolu : null;
            cell.Color = i > Sira ? s_Bos : _dolu ? Color.White : s_Altin;
        }
    }

    private static RectNode Part(string name, Entity parent)
    {
        // Anchor and pivot in the upper left corner are what Put relies on for its coordinates.
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        return rect;
    }

    private static RectNode Middle(string name, Entity parent, float width, float height)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.AnchorMin = new Vector2(0.5f);
        rect.AnchorMax = new Vector2(0.5f);
        rect.Pivot = new Vector2(0.5f);
        rect.Size = new Vector2(width, height);
        return rect;
    }

    /// <summary>
    /// Here y counts downwards, whereas the rect's own y grows upwards, hence the minus.
    /// </summary>
    private static void Put(RectNode rect, float x, float y, float width, float height) => (rect.Pos, rect.Size) = (new Vector2(x, -y), new Vector2(width, height));

    private static GuiImage Paint(Entity part, Color color)
    {
        // Takes no touches, so those on the bar and its cells reach the clear image of the track,
        // and those on a sign reach its button.
        var image = part.Add<GuiImage>();
        (image.Color, image.Hits) = (color, false);
        return image;
    }

    private static void Frame(Entity part, Color color, Vector2 distance)
    {
        var outline = part.Add<GuiOutline>();
        outline.Color = color;
        outline.Distance = distance;
        outline.UseAlpha = false;
    }
}
