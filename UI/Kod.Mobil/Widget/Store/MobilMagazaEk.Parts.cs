/*
 * Builds the controls that the store window gains on phones: a search field, and a row with a back
 * button, a page text and a forward button. Kur runs Olustur once, after the window is stored in
 * _w, and the nodes get their places only when Yerlestir is called. Typing writes the search into
 * a static string of the store's class, while the buttons ask the store itself for another page.
 * Each text is also noted with its size in _texts, from which Yerlestir later works out the size
 * to show.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// How the additions are built.
public sealed partial class MobilMagazaEk
{
    private const int MostLetters = 24;

    // How much farther than they show they take a finger: on narrow screens the store is smaller.
    private const float BeyondEdge = 20;

    private const float SearchSize = 32, PageSize = 35, SignSize = 52;

    private static readonly Vector2 s_topLeft = new(0, 1);
    private static readonly Color s_gold = new(0.95f, 0.85f, 0.5f);

    // In English: "create".
    private void Olustur()
    {
        var model = MobilPencereDuzen.Yazi(Sablon());
        _araRt = Node(_w.Entity, "mobil_magaza_ara");
        var ground = _araRt.Entity.Add<GuiImage>();
        ground.Color = Color.Black;
        ground.HitInset = new Vector4(0, -BeyondEdge, 0, -BeyondEdge);
        var edge = _araRt.Entity.Add<GuiOutline>();
        edge.Color = new Color(0.55f, 0.45f, 0.22f);
        edge.Distance = new Vector2(2, -2);

        var view = Filling(_araRt.Entity, "alan");
        view.OffsetMin = new Vector2(18, 4);
        view.OffsetMax = new Vector2(-14, -4);
        // Cuts off typed text that runs past the field, since that text is set to overflow rather
        // than shorten.
        view.Entity.Add<GuiRectMask>();
        var hint = Yazi(view.Entity, "yer_tutucu", model, SearchSize, TextAlign.Left | TextAlign.Midline);
        hint.Text = MobilPencereDuzen.Dil("Search…", "Ara…");
        hint.Color = new Color(0.6f, 0.58f, 0.5f);
        hint.Bits = FontBits.Italic;
        var typed = Yazi(view.Entity, "metin", model, SearchSize, TextAlign.Left | TextAlign.Midline);
        typed.Color = Color.White;
        typed.Overflow = TextOverflow.Overflow;
        hint.Margins = typed.Margins = new Vector4(10, 0, 0, 0);

        _ara = _araRt.Entity.Add<GuiInput>();
        _ara.Target = ground;
        _ara.Look = GuiLook.None;
        _ara.Viewport = view;
        _ara.TextPart = typed;
        _ara.Placeholder = hint;
        _ara.SingleLine = true;
        _ara.RichText = false;
        _ara.Limit = MostLetters;
        // Null becomes empty because OnLateUpdate reads the length of this string in every frame.
        _ara.Changed.Add(static text => CUIWebView25.MobilArama = text ?? "");

        _sayfa = Node(_w.Entity, "mobil_magaza_sayfa");
        var skin = MobilPencereDuzen.Bul(_w.Entity, "btn_tab_yeni")?.Get<MobilRefAction>()?.normalSprite;
        _geri = Dugme("geri", "<", skin, model, -1);
        _ileri = Dugme("ileri", ">", skin, model, 1);
        // The text fills a node of its own, which Yerlestir finds as its parent and fits between
        // the two buttons.
        _sayfaYazi = Yazi(Node(_sayfa.Entity, "yazi").Entity, "metin", model, PageSize, TextAlign.Center | TextAlign.Middle);
        _sayfaYazi.Color = s_gold;
    }

    // The text whose font the others take. In English: "template".
    private Entity? Sablon() => MobilPencereDuzen.Bul(_w.Entity, "txt_elmas");

    // In English: "button".
    private GuiButton Dugme(string name, string sign, Sprite? skin, GuiText? model, int step)
    {
        var rect = Node(_sayfa.Entity, name);
        var ground = rect.Entity.Add<GuiImage>();
        ground.HitInset = new Vector4(-BeyondEdge);
        if (skin)
            (ground.Sprite, ground.Mode) = (skin, GuiDraw.Sliced);
        else
            ground.Color = new Color(0.2f, 0.18f, 0.12f);
        var button = rect.Entity.Add<GuiButton>();
        button.Target = ground;
        // The store is looked up at each tap, so none is held here and nothing happens without
        // one. Pages count from 0: with "3 / 5" showing, the page is 2 and a step of 1 asks for 3.
        // OnLateUpdate disables the buttons at either end.
        button.Clicked.Add(() =>
        {
            if (Magaza is { } store)
                store.MobilSayfaGit25(store.m_iMobilSayfa25 + step);
        });
        var caption = Yazi(rect.Entity, "metin", model, SignSize, TextAlign.Center | TextAlign.Middle);
        caption.Text = sign;
        caption.Color = s_gold;
        caption.Bits = FontBits.Bold;
        MobilPasifSoluk.Kur(rect);
        return button;
    }

    // In English: "text".
    private GuiText Yazi(Entity parent, string name, GuiText? model, float size, TextAlign align)
    {
        var node = Filling(parent, name).Entity;
        MobilYaziSerbest.Kur(node);
        var text = node.Add<GuiText>();
        if (model)
            (text.Font, text.SharedStyle) = (model.Font, model.SharedStyle);
        // Takes no touches, so that they reach the picture behind, and shows signs such as "<" as
        // they are typed.
        text.Hits = text.Wrap = text.Rich = text.ControlCodes = false;
        text.Align = align;
        text.Overflow = TextOverflow.Ellipsis;
        // The size is only noted here; Yerlestir applies it, so a text left out of this list would
        // never be scaled.
        _texts.Add((text, size));
        return text;
    }

    private static RectNode Node(Entity parent, string name)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        return rect;
    }

    private static RectNode Filling(Entity parent, string name)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.Fill();
        return rect;
    }
}
