/*
 * Makes everything that stands on the panel: the head with its tabs, four pages, a note and the
 * rows. Create calls Build once; it makes the containers first, then the binder and the rows, and
 * only then lets BindAll connect them. A row and its binding share a key, which also names the
 * row's entity, and by that name ShowLiveRows finds rows again at each Open. Labels go through
 * Localize, so that ApplyTexts can rewrite them in another language.
 */
using System.Numerics;

namespace Velquor.View;

// What stands on the panel.
public sealed partial class VelquorSettingsPanel
{
    /// <summary>
    /// In the order of s_Tabs, since BuildHead reads both with one index.
    /// </summary>
    private static readonly (string En, string Tr)[] s_TabTexts = [("Display", "Görüntü"), ("Sound", "Ses"), ("Game", "Oyun"), ("Keys", "Tuşlar")];

    /// <summary>
    /// The keys have to match those that BindAll passes to BindVolume.
    /// </summary>
    private static readonly (string Key, string En, string Tr)[] s_Volumes =
        [("master", "Master volume", "Ana ses"), ("music", "Music", "Müzik"), ("sfx", "Effects", "Efektler"), ("ui", "Interface", "Arayüz"), ("ambient", "Ambient", "Ortam")];

    private void Build(int layer)
    {
        var box = SettingsUi.Panel(Entity, "box", SettingsUi.Box, layer, true).Entity;
        box.Rect!.Size = new Vector2(980, 760);
        SettingsLook.Dress(box.Get<GuiImage>()!, "window");
        BuildHead(box, layer);
        // The offsets keep 136 free at the top, where the tabs reach down to 120, and 64 at the
        // bottom, where the note reaches up to 56.
        var pages = SettingsUi.Stretch(SettingsUi.Node(box, "pages", layer), 0, 0, 1, 1, 24, 64, -24, -136);
        // Fills the places before KeysTab; the keys page takes the last one. SelectTab goes
        // through the whole array, so no place may stay null.
        for (var i = 0; i < KeysTab; i++)
            _pages[i] = SettingsUi.Page(pages, "page_" + s_Tabs[i], layer);
        _pages[KeysTab] = MakeKeysPage(pages, layer);

        var note = SettingsUi.Label(box, "note", 18, GuiAlign.Left, layer);
        SettingsUi.Stretch(note.Entity, 0, 0, 1, 0, 24, 10, -24, 56);
        note.Color = new Color(0.7f, 0.7f, 0.7f);
        Localize(note, "Window mode, size, shadows and view distance: the game's Option window. Changes are saved automatically.",
            "Pencere kipi, boyut, gölge ve görüş mesafesi: oyunun Seçenekler penceresi. Değişiklikler kendiliğinden kaydedilir.");

        // The graphics page takes the binder in its constructor, so the binder has to exist first.
        _binder = new SettingsBinder(Entity);
        _gfx = new GraphicsPage(_binder, T, MarkDirty);
        _gfx.Build(_pages[0], layer, Localize, content => BuildTopRows(content, layer));
        foreach (var (key, en, tr) in s_Volumes)
            SettingsUi.Scroll(MakeRow(_pages[1], key, en, tr, layer), key, layer);
        BuildGamePage(_pages[2], layer);
        BindAll();
        // The event is static and would keep a destroyed panel reachable; OnDestroy unsubscribes.
        Q7Lang.Changed += OnLanguage;
        // Comes last, because it needs all pages and tab buttons. It leaves the first page active
        // and its button not clickable.
        SelectTab(0);
    }

    private void BuildHead(Entity box, int layer)
    {
        SettingsLook.AddHead(box, layer);
        var title = SettingsUi.Label(box, "title", 32, GuiAlign.Left, layer, bold: true);
        SettingsUi.Stretch(title.Entity, 0, 1, 1, 1, 24, -64, -80, -8);
        Localize(title, "Settings", "Ayarlar");
        var close = SettingsUi.Button(box, "btn_close", "X", 26, layer, "close").Button;
        SettingsUi.Stretch(close.Entity, 1, 1, 1, 1, -60, -58, -12, -10);
        close.Clicked.Add(Close);

        for (var i = 0; i < s_Tabs.Length; i++)
        {
            // A copy for the lambda below: the loop variable is shared, so every button would pass
            // its final value, 4, which SelectTab ignores as out of range.
            var tab = i;
            (var button, var label) = SettingsUi.Button(box, "tab_" + s_Tabs[i], "", 24, layer, "tab");
            // From one margin of the pages to the other, with a small gap between two.
            float count = s_Tabs.Length, left = 24 - 10 * i;
            // With four tabs in a box 980 wide, a quarter is 245. The first tab runs from 24 to
            // 251, the second from 259 to 486 and the last from 729 to 956, which leaves 24 at
            // either side and gaps of 8. The shift of 10 a tab fits only a count of four.
            SettingsUi.Stretch(button.Entity, i / count, 1, (i + 1) / count, 1, left, -120, left - 18, -72);
            Localize(label, s_TabTexts[i].En, s_TabTexts[i].Tr);
            button.Clicked.Add(() => SelectTab(tab));
            _tabButtons[i] = button;
        }
    }

    private Entity MakeKeysPage(Entity pages, int layer)
    {
        var page = SettingsUi.Stretch(SettingsUi.Node(pages, "page_keys", layer), 0, 0, 1, 1);
        _keys = page.Add<KeyBindingPage>();
        _keys.Build(layer);
        return page;
    }

    // The rows that the graphics page has before its own.
    private static void BuildTopRows(Entity content, int layer)
    {
        // BindAll binds V-Sync under the same condition; the two have to change together.
        if (!VelquorGraphics.Mobile)
            SettingsUi.Check(MakeRow(content, "vsync", "Vertical sync (V-Sync)", "Dikey senkronizasyon (V-Sync)", layer), "vsync", layer);
        SettingsUi.Step(MakeRow(content, "framelimit", "Frame rate limit", "Kare hızı sınırı", layer), "framelimit", layer);
        var powerSave = VelquorGraphics.Mobile
            ? MakeRow(content, "powersave", "Power saving (menus at half rate, idle 20 fps)", "Güç tasarrufu (menüler yarım hızda, boşta 20 fps)", layer)
            : MakeRow(content, "powersave", "Power saving (menus at half rate)", "Güç tasarrufu (menüler yarım hızda)", layer);
        SettingsUi.Check(powerSave, "powersave", layer);
    }

    private static void BuildGamePage(Entity page, int layer)
    {
        SettingsUi.Step(MakeRow(page, "language", "Language", "Dil", layer), "language", layer);
        if (UiSets.Current == UiSet.Mobil)
        {
            SettingsUi.Scroll(MakeRow(page, "hudscale", "HUD size", "HUD boyutu", layer), "hudscale", layer);
            SettingsUi.Scroll(MakeRow(page, "hudalpha", "HUD opacity", "HUD saydamlığı", layer), "hudalpha", layer);
            MakeButton(page, "hudedit", "HUD layout", "HUD düzeni", "Edit", "Düzenle", layer);
        }
        MakeButton(page, "resetlayout", "Window and HUD positions", "Pencere ve HUD yerleri", "Reset layout", "Yerleşimi sıfırla", layer);
    }

    /// <summary>
    /// The first pair of texts is for the row, the second for its button. The button is made with
    /// an empty text, which Localize fills at once.
    /// </summary>
    private static void MakeButton(Entity page, string key, string en, string tr, string buttonEn, string buttonTr, int layer) =>
        Localize(SettingsUi.WideButton(MakeRow(page, key, en, tr, layer), key, "", layer).Label, buttonEn, buttonTr);

    // The area for the row's control.
    private static Entity MakeRow(Entity page, string key, string en, string tr, int layer)
    {
        (var control, var label) = SettingsUi.Row(page, "row_" + key, layer);
        Localize(label, en, tr);
        return control;
    }

    // The size, opacity and layout of the HUD can only be set while a HUD heeds them, and only a character has places to forget.
    private void ShowLiveRows()
    {
        // Runs at each Open, so a row does not follow changes while the panel stays open. Rows
        // with other names, such as the language, are left as they are, and HUD rows that were not
        // built are simply not met.
        foreach (var row in _pages[2])
        {
            if (row.Name is "row_hudscale" or "row_hudalpha")
                row.Active = VelquorSettings.HudListens;
            else if (row.Name == "row_hudedit")
                row.Active = VelquorSettings.HudCanBeEdited;
            else if (row.Name == "row_resetlayout")
                row.Active = UiHost.Character.Length > 0;
        }
    }
}
