/*
 * Arranges the window shown after a death from top to bottom: title on a plate, up to three
 * losses, then the ways to revive with their explanation. Arrange hides the killer's line and runs
 * each of the three steps only if the node it starts from exists. The plate and the loss texts are
 * created on the first pass and found again by name later, so the layout can be repeated.
 * PlaceWaysBack comes last and sets the window's final height, which depends on the lowest way
 * back on show.
 */
using System.Globalization;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the choice after a death: what it has cost, and the ways back.</summary>
internal static class DeathArrangement
{
    /// <summary>
    /// The step exceeds the height by 12, which is the gap between two ways back.
    /// </summary>
    private const float RevivalTop = 342, RevivalHeight = 84, RevivalStep = 96, RevivalWidth = 520;
    private const float BelowOne = 24, BelowSeveral = 14, ExplanationHeight = 100, BelowExplanation = 26;

    // What the game writes into the rows of losses: experience, national points, who it was.
    private static readonly string[] s_losses = ["mobil_olum_exp", "mobil_olum_np", "mobil_olum_rakip"];

    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        if (Bul(around, "div 'ÖLDÜN'") is { } title)
            PlaceDeathTitle(w, title);
        if (Bul(around, "txt_olduren") is { Active: true } killer)
            killer.Active = false;
        if (Bul(around, "div.sink") is { } losses)
            PlaceLosses(around, losses);
        // PlaceWaysBack relies on this check, since it passes group_0 on without testing it for
        // null.
        if (Bul(around, "group_0") is not null)
            PlaceWaysBack(w);
    }

    private static void PlaceDeathTitle(UiWindow w, Entity title)
    {
        const string plateName = "mobil_olum_plaka", sprite = "pl_std";
        const float width = 404, height = 78;
        var parent = title.Parent ?? w.Entity;
        var plate = parent.Child(plateName);
        if (plate == null)
        {
            // The plate takes the title's place in the order of siblings, so the title follows it.
            plate = new Entity(plateName, parent, rect: true) { SiblingIndex = title.SiblingIndex };
            plate.Rect!.AnchorMin = plate.Rect.AnchorMax = s_topLeft; // the window's height changes below
            var image = plate.Add<GuiImage>();
            image.Mode = GuiDraw.Sliced;
            // The image stays off until a sprite arrives, so no blank plate shows in the meantime.
            image.Hits = image.Enabled = false;
            // The sprite is looked for in three places in turn: among those at hand, in the common
            // atlas, then in ui_hud. If all fail, the title stands without a plate.
            if (SpriteBul(sprite) is { } loaded)
                Show(loaded);
            else
                UiAtlasBinder.AtlasSprite(CommonAtlas, sprite, found =>
                {
                    if (found)
                        Show(found);
                    else
                        UiAtlasBinder.AtlasSprite("ui_hud", sprite, Show);
                });

            void Show(Sprite? found)
            {
                // The atlas answers through a callback, by which time the image may have been
                // destroyed with its window.
                if (!found || !image)
                    return;
                image.Sprite = found;
                image.Enabled = true;
            }
        }
        var left = MathF.Round((w.Rect.Rect.Width - width) / 2);
        Kutu(plate, w.Entity, left, 3, width, height);
        Kutu(title, w.Entity, left, 3, width, height);
        YaziAyar(title, TextAlign.Center | TextAlign.Middle);
        if (title.Get<GuiText>() is not { } text)
            return;
        text.Text = Dil("YOU DIED", "ÖLDÜN");
        text.AutoSize = false;
        (text.Size, text.Bits) = (32, FontBits.Bold);
        text.Color = new Color(1, 0.953f, 0.784f);
    }

    /// <summary>
    /// Pairs each row with the loss of the same index, so the rows are sorted by their present
    /// height on screen before any is moved. Rows beyond the third are left untouched. The tops
    /// come to 126, 184 and 242, and the last row ends at 300, inside the sunken box that ends at
    /// 314.
    /// </summary>
    private static void PlaceLosses(Entity around, Entity losses)
    {
        const float height = 58;
        Kutu(losses, around, 30, 112, 651, 202);
        var rows = ChildrenCalled(losses, "div.row").Where(static row => row.Name == "div.row").OrderBy(row => Yer(row, around).Y).Take(s_losses.Length).ToArray();
        for (var i = 0; i < rows.Length; i++)
        {
            var top = 126 + height * i;
            Kutu(rows[i], around, 50, top, 611, height);
            var (label, plate) = LossParts(rows[i]);
            Kutu(label?.Entity, around, 50, top, 300, height);
            YaziAyar(label?.Entity, MiddleLeft);
            Kutu(plate, around, 361, top + 6, 300, 46);
            // A text found by name keeps what the game has written into it; only a missing one is
            // created, with its dash.
            if (plate)
                FitBetween(plate.Child(s_losses[i])?.Get<GuiText>() ?? NewLoss(plate, s_losses[i], label), 20, 30);
        }
    }

    /// <summary>
    /// Goes through the children in order and stops at the first one that has an image but no text:
    /// that is the plate. The label is the last text met before it. A child with both counts as
    /// text, and without a plate the label is still returned.
    /// </summary>
    private static (GuiText? Label, Entity? Plate) LossParts(Entity row)
    {
        GuiText? label = null;
        foreach (var child in row)
        {
            if (child.Get<GuiText>() is { } text)
                label = text;
            else if (child.Get<GuiImage>() is not null)
                return (label, child);
        }
        return (label, null);
    }

    private static GuiText NewLoss(Entity plate, string name, GuiText? label)
    {
        var text = NewCaption(plate, name, 8, Color.White);
        if (label)
            text.Font = label.Font;
        text.Overflow = TextOverflow.Overflow;
        text.Text = "-";
        return text;
    }

    // One below the other, and what they mean below the last.
    private static void PlaceWaysBack(UiWindow w)
    {
        var around = w.Entity;
        var left = MathF.Round((w.Rect.Rect.Width - RevivalWidth) / 2);
        var shown = 1;
        for (var i = 0; i < COffline2622Resurrection.ROWS; i++)
        {
            // The first way back is placed even while hidden; the others only if they are active
            // in the tree.
            if (Bul(around, "group_" + i.ToString(CultureInfo.InvariantCulture)) is not { } group || i > 0 && !group.ActiveInTree)
                continue;
            // This is the position of the last way shown, not a count. Places go by index, so if
            // group_1 is hidden, group_2 still stands at 534 and shown is 3.
            shown = i + 1;
            var top = RevivalTop + RevivalStep * i;
            Kutu(group, around, left, top, RevivalWidth, RevivalHeight);
            foreach (var part in group)
            {
                if (part.Active)
                    KutuCocuklu(part, around, left, top, RevivalWidth, RevivalHeight);
            }
        }
        NameWayToTown(Bul(around, "group_0")!);
        if (Bul(around, "div.lab 'ZuREV: ölen kara'") is not { } explanation)
            return;
        // With one way back the explanation starts at 342 + 84 + 24 = 450 and the window ends at
        // 576. With three it starts at 342 + 192 + 84 + 14 = 632 and the window ends at 758.
        var below = RevivalTop + RevivalStep * (shown - 1) + RevivalHeight + (shown == 1 ? BelowOne : BelowSeveral);
        if (Yazi(explanation) is { } text)
            FreeText(text, 20, 26, TextAlign.Center | TextAlign.Middle);
        Kutu(explanation, around, 40, below, w.Rect.Rect.Width - 80, ExplanationHeight);
        PencereBoyut(w, w.Rect.Rect.Width, below + ExplanationHeight + BelowExplanation);
    }

    /// <summary>
    /// Writes the same caption into every text below the group, inactive ones included, so
    /// whichever is switched on later reads the same.
    /// </summary>
    private static void NameWayToTown(Entity group)
    {
        List<GuiText> texts = [];
        group.All(texts, inactive: true);
        foreach (var text in texts)
        {
            text.Text = Dil("Respawn in Town", "Şehirde Diril");
            text.Align = TextAlign.Center | TextAlign.Middle;
        }
    }
}
