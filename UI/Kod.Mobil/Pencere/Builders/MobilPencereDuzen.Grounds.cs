using System.Numerics;

namespace Velquor.UI.Mobil;

// What arrangements lay behind a window, and what an empty panel says.
public static partial class MobilPencereDuzen
{
    internal const string Background = "Gorunum_alt";

    private const string Ground = "mobil_opak_zemin";
    private const float TextInset = 12, SmallestText = 20, LargestText = 30;

    private static readonly Color s_ground = new(0.075f, 0.07f, 0.055f);
    internal static readonly Color s_panelText = new(0.9411765f, 0.9019608f, 0.78431374f);

    /// <summary>Lays a dark ground behind everything, which takes the presses that nothing else takes. In English: "opaque ground".</summary>
    public static void OpakZemin(Entity around, float x, float y, float width, float height)
    {
        var holder = around.Child(Background) ?? around;
        var ground = holder.Child(Ground);
        if (!ground)
        {
            ground = new Entity(Ground, holder, rect: true);
            ground.Add<GuiImage>().Color = s_ground;
        }
        ground.SiblingIndex = 0;
        Kutu(ground, around, x, y, width, height);
    }

    // Windows that need nothing else.
    [Arranges("co_disguisering")]
    private static void GroundOfDisguises(UiWindow w) => GroundWithin(w, 4);

    [Arranges("re_clan_realmpointsave", "re_clanladderpointlist")]
    private static void GroundOfClanPoints(UiWindow w) => GroundWithin(w, 12);

    [Arranges("re_upgradeselect")]
    private static void GroundOfAnvils(UiWindow w) => OpakZemin(w.Entity, 11, 11, 296, 312);

    [Arranges("mobil_extra")]
    private static void GroundOfExtras(UiWindow w) => OpakZemin(w.Entity, 362, 90, 668, 965);

    internal static void GroundWithin(UiWindow w, float edge)
    {
        var size = w.Rect.Rect.Size;
        OpakZemin(w.Entity, edge, edge, size.X - 2 * edge, size.Y - 2 * edge);
    }

    /// <summary>Has a panel without a text say that it is loading. In English: "panel's text".</summary>
    public static void PanelYazisi(Entity? node)
    {
        if (!node || node.Down<GuiText>(inactive: true) is not null)
            return;
        var child = new Entity("yazi", node, rect: true);
        var rect = child.Rect!;
        rect.Fill(new Vector2(TextInset, 0));
        MobilYaziSerbest.Kur(child);
        var text = child.Add<GuiText>();
        text.Hits = text.Wrap = false;
        text.Align = TextAlign.Left | TextAlign.Midline;
        text.Overflow = TextOverflow.Ellipsis;
        text.AutoSize = true;
        text.AutoMin = SmallestText;
        text.AutoMax = LargestText;
        text.Color = s_panelText;
        text.Text = Dil("Loading...", "Yükleniyor...");
    }

    /// <summary>The text of the current language, as the engine writes it. In English: "language".</summary>
    public static string Dil(string en, string tr) => Q7Lang.LUnicode(en, tr);
}
