/*
 * Gives the rows of the menu their skin, sign and label, and adds a row for the achievements.
 * MenuListeDuzen calls DressRow for the rows it shows, whenever it lays the list out, so the steps
 * there have to bear repetition. MenuBasarim makes the extra row from the one of the quests if it
 * is missing; once it is there, a call renews its label and has MenuSimgeleri ask for pictures.
 * Both ways meet in the names: a row, its frame and its sign share the ending after their
 * prefixes, and a wrong ending leaves a row without its sign.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The rows of the menu: their signs, and the one that the client adds.
public sealed partial class MobilRefHud
{
    /// <summary>
    /// The key is what follows the prefix: btn_m_gorevler gives gorevler, and so the frame
    /// ic_m_gorevler and the sign ico_m_gorevler.
    /// </summary>
    private const string SignFrame = "ic_m_", MenuSign = "ico_m_", QuestRow = "btn_m_gorevler", GuideRow = "btn_m_rehber", DeedsRow = "btn_m_basarim";
    private const string QuestEnding = "_m_gorevler", DeedsEnding = "_m_basarim";
    private const string RowText = "metin", SignBox = "kutu", NoPicture = "itemicon_noimage", QuestionMark = "mobil_soru";
    /// <summary>
    /// The sign's frame ends at 14 + 54 = 68, so 20 stay free before the text at 88. In height, 6 +
    /// 54 + 6 fill the row's 66.
    /// </summary>
    private const float SignSide = 54, SmallSign = 24, SmallSignShare = 0.6f, RowTextSize = 32, LeastRowText = 24, RowTextLeft = 88, RowTextMargin = 12, QuestionSize = 34;

    private static readonly Color s_question = new Color32(240, 200, 64, 255);

    /// <summary>
    /// Set before the pictures are asked for and not reset here, so they are requested once for
    /// this HUD.
    /// </summary>
    private bool _menuSimge; // In English: "menu's signs are on their way".

    /// <summary>
    /// Worked out at each use, so a later call of MenuBasarim can bring another wording.
    /// </summary>
    private static string DeedsLabel => MobilPencereDuzen.Dil("Achievements", "Başarımlar");

    /// <summary>The first picture of a name on an object or below it.</summary>
    internal static GuiImage? FindDeep(Entity? node, string name)
    {
        if (!node)
            return null;
        var images = new List<GuiImage>();
        node.All(images, inactive: true);
        return images.Find(image => image.Name == name);
    }

    private void DressRow(Entity row, float width)
    {
        // The skin comes through a callback. Until it is there the row keeps its own ground, and a
        // later layout dresses it.
        if (_satirDeri && row.Get<GuiImage>() is { } ground && ground.Sprite != _satirDeri)
        {
            ground.Sprite = _satirDeri;
            ground.Mode = GuiDraw.Sliced;
            ground.Color = Color.White;
        }
        // Needs a name that begins with MenuRow, which MenuListeDuzen has checked; a shorter one
        // would throw.
        var key = row.Name[MenuRow.Length..];
        if (FrameOf(row, SignFrame + key) is { Rect: { } frame })
        {
            // The frame may lie one level deeper. Directly below the row, the numbers of the next
            // step count from the row's own corner.
            if (frame.Entity.Parent != row)
                frame.Entity.SetParent(row, keepWorld: true);
            MobilStandart.Kutu(frame, 14, 6, SignSide, SignSide);
            MenuSimgeDuzen(frame, key, SignSide);
        }
        if (row.Child(RowText) is not { } label)
            return;
        // A row of 370 leaves 370 - 88 - 12 = 270 for the text. More columns can make the row
        // narrower, and this room with it.
        var room = width - RowTextLeft - RowTextMargin;
        MobilStandart.Kutu(label.Rect, RowTextLeft, 0, room, RowHeight);
        if (label.Get<GuiText>() is not { } text)
            return;
        text.Align = TextAlign.Left | TextAlign.Middle;
        MobilRefYerlesim.Sigdir(text, room, RowTextSize, LeastRowText);
    }

    /// <summary>
    /// Looks at the children first, then at their children, and no deeper. After the first dressing
    /// the frame is found at once.
    /// </summary>
    private static Entity? FrameOf(Entity row, string name)
    {
        if (row.Child(name) is { } own)
            return own;
        foreach (var child in row)
        {
            if (child.Child(name) is { } inner)
                return inner;
        }
        return null;
    }

    // In English: "arrange a menu's sign".
    private static void MenuSimgeDuzen(RectNode frame, string key, float side)
    {
        if (FindDeep(frame.Entity, MenuSign + key) is not { } sign)
            return;
        if (sign.Entity.Parent != frame.Entity)
            sign.Entity.SetParent(frame.Entity, keepWorld: true);
        SetActive(sign.Entity.Child(SignBox), false);
        // A picture of 20 x 24 is small and gets round(54 * 0.6) = 32, centred in the frame; one
        // of 64 x 64 takes the full 54. Names with the arrow prefix count as small at any size.
        var isSmall = sign.Sprite is { } picture
            && (picture.Name.StartsWith(ArrowSprite, StringComparison.Ordinal) || Math.Max(picture.Size.X, picture.Size.Y) <= SmallSign);
        Centre(sign.Entity.Rect!, new Vector2(isSmall ? MathF.Round(side * SmallSignShare) : side));
        sign.KeepAspect = true;
        // The question mark stands in for the picture. Counting as small keeps the frame's ground
        // visible behind it.
        if (sign.Sprite?.Name.EndsWith(NoPicture, StringComparison.Ordinal) == true)
        {
            sign.Enabled = false;
            isSmall = true;
            // Layouts repeat, so the mark is added only if the frame has none.
            if (frame.Entity.Child(QuestionMark) is null)
                AddQuestionMark(frame.Entity);
        }
        // Only a small sign leaves the ground to be seen; a big one takes the whole frame.
        if (frame.Entity.Get<GuiImage>() is { } ground)
            ground.Enabled = isSmall;
    }

    private static void AddQuestionMark(Entity frame)
    {
        var rect = new Entity(QuestionMark, frame, rect: true, frame.Layer).Rect!;
        rect.Fill();
        var text = rect.Entity.Add<GuiText>();
        text.Hits = text.Wrap = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Size = QuestionSize;
        text.Bits = FontBits.Bold;
        text.Color = s_question;
        text.Text = "?";
    }

    // In English: "menu's signs".
    private void MenuSimgeleri(Entity list)
    {
        if (_menuSimge)
            return;
        _menuSimge = true;
        PortBridge.TexSprite(@"ui\achieve_icon_general.dxt", sprite => Show("basarim", sprite));
        PortBridge.TexSprite(@"UI\itemicon_noimage.dxt", sprite => Show("rehber", sprite));
        UiAtlasBinder.AtlasSprite("ui_hud", "btn_07__normal", sprite => Show("muzayede", sprite));

        void Show(string key, Sprite? sprite)
        {
            // The answer may come when the list is gone, or without a sprite. Only the picture
            // changes here; size and ground are chosen at the next layout.
            if (!sprite || !list || FindDeep(list.Child(MenuRow + key), MenuSign + key) is not { } sign)
                return;
            sign.Override = null;
            sign.Sprite = sprite;
            sign.KeepAspect = true;
            sign.Color = Color.White;
        }
    }

    // The row of the achievements is a copy of another one. In English: "menu's achievements".
    private void MenuBasarim()
    {
        if (_hud?.Node(MenuList) is not { } list)
            return;
        if (list.Child(DeedsRow) is { } row)
        {
            var texts = new List<GuiText>();
            row.All(texts, inactive: true);
            texts.ForEach(static text => text.Text = DeedsLabel);
            MenuSimgeleri(list);
        }
        else if (list is { Rect: { } around } && list.Child(QuestRow) is { Rect: not null } quests && list.Child(GuideRow) is { Rect: { } guide })
        {
            AddDeedsRow(around, quests, guide);
        }
    }

    private void AddDeedsRow(RectNode list, Entity quests, RectNode guide)
    {
        var row = quests.Clone(list.Entity, DeedsRow);
        // y points up, so the new row lies 66 + 8 = 74 below the guide's. The list grows by the
        // same amount further down.
        row.Rect!.Pos = guide.Pos - new Vector2(0, RowHeight + RowGap);
        if (row.Get<MobilRefAction>() is { } action)
            (action.act, action.aria) = ("win:achieve", "Başarımlar");
        var texts = new List<GuiText>();
        row.All(texts, inactive: true);
        foreach (var text in texts)
        {
            // Other texts deeper in the row keep what they say.
            if (text.Entity.Parent == row || text.Name == RowText)
                text.Text = DeedsLabel;
        }
        // Without this the copied parts would still end in the quests' key, and DressRow would not
        // find them.
        Rename(row);
        list.Size += new Vector2(0, RowHeight + RowGap);
        // A ground stretched between its anchors loses its old offsets, and so fills the grown
        // list.
        if (list.Entity.Child("once")?.Rect is { } ground && ground.AnchorMin != ground.AnchorMax)
            ground.OffsetMin = ground.OffsetMax = Vector2.Zero;
        // Comes last, when the copy no longer carries the action of the quests.
        WireSub(row);
    }

    private static void Rename(Entity node)
    {
        // Turns ic_m_gorevler into ic_m_basarim. The row itself already has its new name and
        // passes unchanged.
        if (node.Name.EndsWith(QuestEnding, StringComparison.Ordinal))
            node.Name = node.Name[..^QuestEnding.Length] + DeedsEnding;
        foreach (var child in node)
            Rename(child);
    }
}
