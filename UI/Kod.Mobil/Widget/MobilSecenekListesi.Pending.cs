namespace Velquor.UI.Mobil;

/// <summary>Lists what a quest lets the player choose, and what it gives. In English: "mobile list of options".</summary>
public sealed partial class MobilSecenekListesi
{
    /// <summary>Lists the options of a quest, and hides them without one; gives the list's height. In English: "set up".</summary>
    public static float Kur(UiWindow? w, COffline2622QuestView.Data? quest, int chosen, float x, float y, float width) => 0;

    /// <summary>Lists lines; gives the list's height. In English: "set up lines".</summary>
    public static float KurSatirlar(UiWindow? w, IReadOnlyList<COffline2622QuestView.Line>? lines, float x, float y, float width, bool selectable, int columns) => 0;
}
