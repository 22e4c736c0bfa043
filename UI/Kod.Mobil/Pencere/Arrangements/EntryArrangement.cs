/*
 * Puts captions in the player's language on the log-in and character selection screens, and gives
 * a frame to bare input fields. LogIn and Selection lay coloured patches with text at fixed places
 * in their group, then caption the buttons from a table of names. Question works on whatever input
 * fields the window holds, and its frames may appear later, when the atlas delivers the sprite.
 * The three methods are independent of each other and keep no state between calls.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the screens before the game, and the question that is answered by typing.</summary>
internal static class EntryArrangement
{
    /// <summary>
    /// Kept free left and right of the typed text, so that it does not touch the frame's edge.
    /// </summary>
    private const float FieldMargin = 10;

    private static readonly Color s_headGround = new Color32(102, 64, 9, 255), s_headInk = new Color32(245, 230, 176, 255);

    /// <summary>Captions the log-in and its buttons.</summary>
    public static void LogIn(UiWindow w)
    {
        var group = Bul(w.Entity, "Group_Login");
        Yama(group, "mobil_et_baslik", 110, 64, 378, 50, s_headGround, Dil("Login", "Giriş"), s_headInk);
        Yama(group, "mobil_et_id", 230, 196, 150, 38, new Color32(58, 62, 60, 255), Dil("Account", "Hesap"));
        Yama(group, "mobil_et_pw", 205, 316, 200, 38, new Color32(63, 66, 62, 255), Dil("Password", "Şifre"));
        // Large letters would reach over their patches.
        foreach (var name in (string[])["text_head", "text_id", "text_pw"])
            GorunurYap(Bul(group, name), false);
        // The four buttons are looked up as children of the log-in group, while the connect button
        // below is searched for from the window's root.
        foreach (var (button, caption) in ((string, string)[])
        [
            ("btn_ok", Dil("Log in", "Giriş Yap")), ("btn_cancel", Dil("Exit", "Çıkış")),
            ("btn_option", Dil("Options", "Ayarlar")), ("btn_homepage", Dil("Homepage", "İnternet Sitesi")),
        ])
        {
            KirmiziDugme(group?.Child(button), caption);
        }
        KirmiziDugme(Bul(w.Entity, "Btn_Connect"), Dil("Connect", "Bağlan"));
        if (w.Entity.Child("mobil_logo_ortu") is { } cover)
            cover.Active = false;
    }

    /// <summary>Captions what is told of a character, and the buttons.</summary>
    public static void Selection(UiWindow w)
    {
        if (Bul(w.Entity, "logo") is { Active: true } logo)
            logo.Active = false;
        var group = Bul(w.Entity, "Group_SelectWindow");
        Yama(group, "mobil_et_lv", 235, 196, 110, 40, new Color32(51, 99, 95, 255), Dil("Level", "Seviye"));
        Yama(group, "mobil_et_job", 225, 310, 130, 40, new Color32(55, 85, 82, 255), Dil("Class", "Meslek"));
        if (Bul(w.Entity, "group_othercharacter_resim0")?.Parent is { Rect: not null } others)
            Yama(others, "mobil_et_sec", 30, 106, 328, 52, new Color32(28, 34, 44, 255), Dil("Select Character", "Karakter Seç"), new Color32(240, 200, 64, 255));
        foreach (var (button, caption) in ((string, string)[])
        [
            ("btn_create", Dil("Create Character", "Karakter Oluştur")), ("btn_back", Dil("Back", "Geri")),
            ("btn_exit", Dil("Quit game", "Oyundan Çık")), ("btn_start", Dil("Start Game", "Oyuna Başla")),
        ])
        {
            // The node is looked up once and may be null, hence the conditional access to its
            // rectangle below.
            var node = Bul(w.Entity, button);
            KirmiziDugme(node, caption);
            MobilPasifSoluk.Kur(node?.Rect);
        }
    }

    /// <summary>Frames the fields that have no picture.</summary>
    public static void Question(UiWindow w)
    {
        var fields = new List<GuiInput>();
        // Inactive fields are gathered too, so one that is shown only later already has its frame
        // and margins.
        w.Entity.All(fields, inactive: true);
        foreach (var field in fields)
        {
            // Skips a field without an image as well as one that already has a sprite. Neither
            // gets the margins below, and a field framed on an earlier pass is not framed again.
            if (field.Entity.Get<GuiImage>() is not { Sprite: null } frame)
                continue;
            UiAtlasBinder.AtlasSprite(CommonAtlas, "edit_answer__arka__re_message_box", sprite =>
            {
                // The sprite may come after the window is gone, or after something else has given
                // the field a picture; that picture is then kept.
                if (!frame || !sprite || frame.Sprite)
                    return;
                (frame.Sprite, frame.Mode, frame.Color) = (sprite, GuiDraw.Sliced, Color.White);
            });
            // The margins do not wait for the sprite, so the text keeps its place when the frame
            // appears.
            if (field.TextPart is { } text)
                text.Margins = new Vector4(FieldMargin, 0, FieldMargin, 0);
        }
    }
}
