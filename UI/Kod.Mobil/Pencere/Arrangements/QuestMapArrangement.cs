/*
 * Puts the walk and close buttons beside each other on a quest's map, turns off its scroll bar and
 * fits the text into a fixed box.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out what the map of a quest says.</summary>
internal static class QuestMapArrangement
{
    [Arranges("re_quest_map")]
    public static void Arrange(UiWindow w)
    {
        YazisizDugme(w, Bul(w.Entity, "btn_hedefe_git"), 34, 430, 160, 40, Dil("Walk there", "Oraya yürü"));
        YazisizDugme(w, Bul(w.Entity, "btn_back"), 206, 430, 148, 40, Dil("Close", "Kapat"));
        if (Bul(w.Entity, "scroll_bar") is { Active: true } bar)
            bar.Active = false;
        // The buttons and the bar come first, so they are done even without this text.
        if (Bul(w.Entity, "txt_talk") is not { } talk)
            return;
        Kutu(talk, w.Entity, 122, 63, 222, 80);
        if (talk.Get<GuiText>() is { } text)
            FreeText(text, 9, 16.5f, TextAlign.Left | TextAlign.Top);
    }
}
