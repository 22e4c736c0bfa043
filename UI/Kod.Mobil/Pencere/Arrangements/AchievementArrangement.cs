/*
 * Places the achievements' ground, page buttons, section tabs and title by fixed numbers, measured
 * from the window's own entity. Nodes are looked up by name, and a part whose node is missing is
 * passed over while the rest goes on. The summary has no node of its own at first: WriteSummary
 * makes one inside its holder, and later runs find it by name and use it again.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the achievements: two tabs of the sections, and the summary beside the list.</summary>
internal static class AchievementArrangement
{
    private const string Summary = "mobil_ozet";

    [Arranges("re_achieve", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        OpakZemin(around, 20, 32, 867, 576);
        PlacePageButton("btn_left", 507);
        PlacePageButton("btn_right", 650);
        PlacePageButton("btn_page", 834);
        if (Bul(around, "btn_Section_5") is { } character && Bul(around, "btn_Section_0") is { } challenges && Bul(around, "Base_Section") is { } section)
        {
            // Both tabs hang from where Base_Section stands now, 18 above its top: the first spans
            // 4 to 304 from its left edge, the second 316 to 656.
            var box = Yer(section, around);
            YazisizDugme(w, character, box.X + 4, box.Y - 18, 300, 54, Dil("Character", "Karakter"));
            YazisizDugme(w, challenges, box.X + 316, box.Y - 18, 340, 54, Dil("Challenges", "Meydan Okumalar"));
        }
        if (Bul(around, "metin4") is { } title && title.Get<GuiText>() is { } text)
        {
            text.Enabled = true;
            Kutu(title, around, 342, 28, 205, 34);
            text.Text = Dil("Achievements", "Başarımlar");
            text.Bits = FontBits.Bold;
            YaziAyar(title, TextAlign.Center | TextAlign.Middle);
        }
        if (Bul(around, "base_achieve_resim1") is { } holder)
            WriteSummary(holder);

        void PlacePageButton(string name, float x)
        {
            const float side = 40;
            // A button that is already 40 wide, give or take half a unit, has been placed and is
            // left alone on later runs.
            if (Bul(around, name) is { } button && Math.Abs(Yer(button, around).Width - side) > 0.5f)
                KutuCocuklu(button, around, x, 560, side, side);
        }
    }

    private static void WriteSummary(Entity holder)
    {
        const float size = 20, lineGap = 22;
        var text = holder.Child(Summary)?.Get<GuiText>();
        // Made once. MobilOzet25 comes last in this block, when the caption can already be found
        // under its name.
        if (text is null)
        {
            text = NewCaption(holder, Summary, 0, s_panelText);
            (text.Entity.Rect!.OffsetMin, text.Entity.Rect.OffsetMax) = (new Vector2(75, 28), new Vector2(-170, -120));
            text.Align = TextAlign.Left | TextAlign.Top;
            text.Wrap = true;
            text.LineGap = lineGap;
            CGameProcedure.s_pProcMain?.m_pUIAchieve25?.MobilOzet25();
        }
        // Stands outside the block, so a caption from an earlier run gets its size again too.
        GiveSize(text, size);
    }
}
