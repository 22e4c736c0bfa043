namespace Velquor.UI.Mobil;

// Notes for the party board, and whispers. In English: "advertisement".
public static partial class MobilPencereDuzen
{
    /// <summary>Names the answers of the notes for the party board. In English: "advertisement's message".</summary>
    [Duzen("re_partyboard_message", "re_partyboard_message_2")]
    public static void IlanMesaj(UiWindow w)
    {
        Name("btn_ok", Dil("Confirm", "Onayla"));
        Name("btn_cencel", Dil("Cancel", "İptal"));

        void Name(string name, string caption)
        {
            if (Bul(w.Entity, name) is { } button)
                NameOnce(w, name, Yer(button, w.Entity), caption);
        }
    }

    // The buttons of a conversation are as wide as their captions, and a finger scrolls what was said.
    [Duzen("re_whisper_open", Izle = true)]
    private static void Conversation(UiWindow w)
    {
        const float tick = 53;
        var around = w.Entity;
        if (Yazi(Bul(around, "exit_chat")) is { } talk)
        {
            MobilYaziSerbest.Kur(talk.Entity);
            MobilMetinKaydir.Bagla(talk, null, null)!.ShowsEnd = true;
            if (talk.Entity.Get<MobilIfadeler>() is null)
                talk.Entity.Add<MobilIfadeler>();
        }
        if (Bul(around, "btn_block") is { } block)
        {
            var (caption, box) = (Bul(block, "metin"), Yer(block, around));
            var text = MathF.Ceiling(EnPayli(Yazi(caption))) + 16;
            Kutu(block, around, box.X, box.Y, text + tick + 10, box.Height);
            Kutu(Bul(block, "kutu"), around, box.X, box.Y, text + tick + 10, box.Height);
            PlaceLine(caption, around, box.X + tick, box.Y, text, box.Height);
        }
        if (Bul(around, "btn_sohbet_sil") is not { } erase)
            return;
        var at = Yer(erase, around);
        var width = Math.Max(at.Width, MathF.Ceiling(EnPayli(Yazi(Bul(erase, "metin")))) + 36);
        KutuCocuklu(erase, around, at.X + at.Width - width, at.Y, width, at.Height);
    }
}
