/*
 * Writes the partner's consent into the open trade window when the trade dialog calls the hook
 * that Kur sets; with no such window open, nothing changes.
 */
namespace Velquor.UI.Mobil;

// What a trade says of the partner.
public static partial class MobilStandart
{
    private static readonly Color s_accepted = new(143 / 255f, 224 / 255f, 138 / 255f), s_waiting = new(160 / 255f, 160 / 255f, 160 / 255f);

    /// <summary>Shows whether the partner has accepted. In English: "the other's consent".</summary>
    public static void KarsiOnay(bool onay)
    {
        foreach (var window in UiHost.Instance?.NativeSet?.OpenWindows ?? [])
        {
            if (window.Id.Value != "re_personaltrade")
                continue;
            if (window.Node("img_trade_other_normal") is { } picture && LabelOf(picture) is { } label)
            {
                label.Text = Q7Lang.FromGame(onay ? Q7LangUi("Accepted", "Onayladı") : Q7LangUi("Waiting", "Bekleniyor"));
                label.Color = onay ? s_accepted : s_waiting;
            }
            // The search ends at the first trade window, even when its picture or label is
            // missing.
            return;
        }
    }

    private static GuiText? LabelOf(Entity picture)
    {
        var texts = new List<GuiText>();
        picture.All(texts);
        // A text named "metin" wins over the first one found; without any text the result is null
        // and KarsiOnay changes nothing.
        return texts.Find(static text => text.Name == "metin") ?? texts.FirstOrDefault();
    }
}
