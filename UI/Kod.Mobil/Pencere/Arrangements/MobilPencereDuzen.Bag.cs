/*
 * Sets the bag's buttons and its rows of weight and money between two fixed edges, BagTexts and
 * BagRight. Envanter first has CaprazDugme provide the button for the exchange, then places it
 * with the others. ValueFrames finds the frames of the two values by their size and returns them
 * from top to bottom, so the first goes to the weight and the second to the money.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The bag.
public static partial class MobilPencereDuzen
{
    private const float BagTexts = 406, BagRight = 722, BesideLabel = 6;
    private const float FrameHeight = 40, FrameWidth = 260; // The frames of values are smaller than this.

    /// <summary>Lays out its rows of weight and money, and adds the exchange of items.</summary>
    [Arranges("re_inventory")]
    public static void Envanter(UiWindow w)
    {
        const float weight = 536, money = 580, height = 38, moneyLeft = 456;
        // Has to come first, as it makes the node "mobil_capraz" if there is none. The boxes it
        // gives are replaced just below: 406 to 630 for the one button, 638 to 722 for the other.
        CaprazDugme(w);
        KutuCocuklu(Bul(w.Entity, "btn_extra"), w.Entity, BagTexts, 377, 224, 80);
        KutuCocuklu(Bul(w.Entity, "mobil_capraz"), w.Entity, 638, 377, 84, 80);
        KutuCocuklu(Bul(w.Entity, "btn_item_arrangement"), w.Entity, 655, 470, 64, 60);

        var frames = ValueFrames(w);
        var label = Bul(w.Entity, "div.ka 'Ağırlık'");
        var width = MathF.Ceiling(EnPayli(Yazi(label))) + 2;
        Kutu(label, w.Entity, BagTexts, weight, width, height);
        YaziAyar(label, TextAlign.Left | TextAlign.Middle);
        // The weight's value starts where its label ends. Words 90.3 wide make a label of 93, so
        // the value starts at 406 + 93 + 6 = 505 and has 217 units up to the right edge.
        var left = BagTexts + width + BesideLabel;
        Value("text_weight", frames.ElementAtOrDefault(0), left, weight, BagRight - left);

        KutuCocuklu(Bul(w.Entity, "btn_gold"), w.Entity, 410, 577, 40, 44);
        Value("text_gold", frames.ElementAtOrDefault(1), moneyLeft, money, BagRight - moneyLeft);

        void Value(string name, Entity? frame, float x, float y, float room)
        {
            // Value and frame share one box; the margin keeps the right-aligned figures 6 units
            // off the frame's edge.
            var value = Bul(w.Entity, name);
            Kutu(frame, w.Entity, x, y, room, height);
            Kutu(value, w.Entity, x, y, room, height);
            YaziAyar(value, TextAlign.Right | TextAlign.Middle);
            if (Yazi(value) is { } text)
                text.Margins = new Vector4(0, 0, BesideLabel, 0);
        }
    }

    // From top to bottom.
    private static Entity[] ValueFrames(UiWindow w)
    {
        List<Entity> frames = [];
        if (w.Entity.Child(Background) is { } background)
        {
            foreach (var child in background)
            {
                if (child.Name == "img.ka" && child.Rect is { Rect: { Height: < FrameHeight, Width: < FrameWidth } })
                    frames.Add(child);
            }
        }
        return [.. frames.OrderBy(frame => Yer(frame, w.Entity).Y)];
    }
}
