namespace Velquor.UI.Mobil;

// Objects by their names, and their boxes: in design pixels from the upper left corner of "around", y down.
public static partial class MobilPencereDuzen
{
    /// <summary>The first object of a name that shows, else the first of that name; the root counts too. In English: "find".</summary>
    public static Entity? Bul(Entity? root, string name) => null;

    /// <summary>Places an object. In English: "box".</summary>
    public static void Kutu(Entity? node, Entity? around, float x, float y, float width, float height)
    {
    }

    /// <summary>Places an object, and with it the children that cover it. In English: "box with children".</summary>
    public static void KutuCocuklu(Entity? node, Entity? around, float x, float y, float width, float height)
    {
    }

    /// <summary>Where an object lies. In English: "place".</summary>
    public static RectF Yer(Entity node, Entity around) => default;

    /// <summary>Lays a dark ground behind everything. In English: "opaque ground".</summary>
    public static void OpakZemin(Entity around, float x, float y, float width, float height)
    {
    }

    /// <summary>Has a panel without a text say that it is loading. In English: "panel's text".</summary>
    public static void PanelYazisi(Entity? node)
    {
    }

    /// <summary>The text of the current language, as the engine writes it. In English: "language".</summary>
    public static string Dil(string en, string tr) => Q7Lang.FromGame(Q7Lang.L(en, tr));
}
