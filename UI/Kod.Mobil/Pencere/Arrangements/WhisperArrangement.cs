/*
 * Makes the conversation's text scroll and fits the block and erase buttons to their captions,
 * again whenever the contents change.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out a conversation: its buttons are as wide as their captions, and a finger scrolls what was said.</summary>
internal static class WhisperArrangement
{
    [Arranges("re_whisper_open", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float tick = 53, eraseWidth = 200;
        var around = w.Entity;
        if (Yazi(Bul(around, "exit_chat")) is { } talk)
        {
            MobilYaziSerbest.Kur(talk.Entity);
            MobilMetinKaydir.Bagla(talk, null, null)!.ShowsEnd = true;
            // Arrange runs repeatedly, so the component is added only if it is missing.
            if (talk.Entity.Get<TalkPictures>() is null)
                talk.Entity.Add<TalkPictures>();
        }
        if (Bul(around, "btn_block") is { } block)
        {
            var (caption, box) = (Bul(block, "metin"), Yer(block, around));
            // A text of 100 gives a caption of 116, which starts 53 inside to clear the box for
            // the tick, and a button of 179.
            var text = MathF.Ceiling(EnPayli(Yazi(caption))) + 16;
            Kutu(block, around, box.X, box.Y, text + tick + 10, box.Height);
            Kutu(Bul(block, "kutu"), around, box.X, box.Y, text + tick + 10, box.Height);
            PlaceLine(caption, around, box.X + tick, box.Y, text, box.Height);
        }
        if (Bul(around, "btn_sohbet_sil") is not { } erase)
            return;
        var at = Yer(erase, around);
        var width = Math.Max(eraseWidth, MathF.Ceiling(EnPayli(Yazi(Bul(erase, "metin")))) + 36);
        // The right edge stays and the button grows leftwards: from 400 to 550 it becomes 350 to
        // 550 at the least width of 200.
        KutuCocuklu(erase, around, at.X + at.Width - width, at.Y, width, at.Height);
    }
}
