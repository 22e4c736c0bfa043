/*
 * Captions the confirm and cancel buttons of the party board's two note windows, using the box
 * each button already has and skipping a button that is not found.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Names the answers of the notes for the party board.</summary>
internal static class PartyNoteArrangement
{
    [Arranges("re_partyboard_message", "re_partyboard_message_2")]
    public static void Arrange(UiWindow w)
    {
        Name("btn_ok", Dil("Confirm", "Onayla"));
        Name("btn_cencel", Dil("Cancel", "İptal"));

        void Name(string name, string caption)
        {
            if (Bul(w.Entity, name) is { } button)
                NameOnce(w, name, Yer(button, w.Entity), caption);
        }
    }
}
