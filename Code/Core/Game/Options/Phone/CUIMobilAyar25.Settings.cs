namespace Velquor.Core;

// What the player can set, in the order in which it shows.
public sealed partial class CUIMobilAyar25
{
    /// <summary>What the keys of loot groups begin with: the server keeps those.</summary>
    public const string LOOT = "@loot:";

    private const string LootPrice = "PetOption/PetLootMoney";

    private static readonly string[] s_amountsTr = ["Düşük", "Orta", "Yüksek"], s_amounts = ["Low", "Medium", "High"];

    // In English: "category".
    private static readonly Kat[] s_Kat =
    [
        new("btn_kat_toplama", "Looting", "Toplama", LootPrice,
            "Satış fiyatı sınırın altındaki eşyalar alınmaz (0: sınır yok).",
            "Items selling below the price limit are skipped (0: no limit).",
            [
                new(LOOT + "0", "Low class items", "Düşük sınıf eşyalar"),
                new(LOOT + "1", "Middle class items", "Orta sınıf eşyalar"),
                new(LOOT + "2", "High class items", "Yüksek sınıf eşyalar"),
                new(LOOT + "4", "Unique items", "Unique eşyalar"),
                new(LOOT + "3", "Stackable items (potions, materials)", "Sayılı eşyalar (iksir, malzeme)"),
            ]),
        new("btn_kat_efekt", "Effects", "Efekt", "",
            "Silah parlaması, yaratık ve hedef efektleri, balonlar ve kamera sarsıntısı.",
            "Weapon glows, monster and target effects, balloons and camera shake.",
            [
                new("WeaponEffect/EffectVisible", "Hide weapon glows", "Silah parlamalarını gizle", Ters: true),
                new("NpcFx/Use", "Hide monster effects", "Yaratık efektlerini gizle", Ters: true),
                new("TargetFx/Use", "Hide target effects", "Hedef efektlerini gizle", Ters: true),
                new("LocalEffect/EffectVisible", "Hide minor effects", "Minor efektini gizle", Ters: true),
                new("MopBalloon/BalloonVisible", "Hide monster balloons", "Yaratık balonlarını gizle", Ters: true),
                new("EarthQuake/Use", "Turn off camera shake", "Kamera sarsıntısını kapat", Ters: true),
            ]),
        new("btn_kat_grafik1", "Graphics 1", "Grafik 1", "",
            "Grafik ön ayarı, çözünürlük, doku kalitesi, kare hızı (FPS), görüş mesafesi, HDR, parlaklık ve FPS / ping / pil göstergesi.",
            "Graphics preset, render resolution, texture quality, frame rate (FPS), view distance, HDR, brightness and the FPS / ping / battery display.",
            [
                new("Velquor/GPreset", "Graphics preset", "Grafik ön ayarı")
                {
                    Secenek = ["Çok Düşük", "Düşük", "Orta", "Yüksek", "Ultra", "Özel"], SecenekEn = ["Very low", "Low", "Medium", "High", "Ultra", "Custom"],
                },
                new("Velquor/RenderScale", "Render resolution %", "Çözünürlük %", Adim: 5),
                new("Velquor/TexQuality", "Texture quality", "Doku kalitesi") { Secenek = ["Yüksek", "Orta", "Düşük"], SecenekEn = ["High", "Medium", "Low"] },
                new("Frame/SecPerFrame", "FPS", "FPS", Adim: 30) { Most = COption25.MostFrames },
                new("ViewPort/Distance", "View distance", "Görüş mesafesi", Adim: 50),
                new("Graphic2/Effect", "HDR and post effects", "HDR ve son işleme"),
                new("Graphic2/Bright", "Brightness", "Parlaklık", Adim: 1),
                new("Velquor/HudInfo", "Show FPS / ping / battery", "FPS / ping / pil göster"),
            ]),
        new("btn_kat_grafik2", "Graphics 2", "Grafik 2", "",
            "Kamera hızı, arayüz boyutu, yazı boyu, dil, görüntü ve karakter ayrıntıları.",
            "Camera speed, interface size, font size, language, display and character details.",
            [
                new("Mouse/RoateSpeed", "Camera speed", "Kamera hızı", Adim: 1),
                new("UIScale/Scale", "Interface size", "Arayüz boyutu", Adim: 5),
                new("Velquor/FontScale", "Font size", "Yazı boyu", Adim: 5),
                new("Language/LanguageSelect", "Language", "Dil") { Secenek = ["English", "Türkçe"] },
                new("DXType/SHADOW", "Shadow type", "Gölge türü", Adim: 1),
                new("DXType/WATER", "Water reflection", "Su yansıması"),
                new("Velquor/CharDetail", "Character detail", "Karakter ayrıntısı") { Secenek = s_amountsTr, SecenekEn = s_amounts },
            ]),
        new("btn_kat_grafik3", "Graphics 3", "Grafik 3", "",
            "Gölge, su, arazi ve efekt kalitesi; renk süzgeci; görünen oyuncu sayısı.",
            "Shadow, water, terrain and effect quality; colour filter; visible player count.",
            [
                new("Graphic2/Shadow", "Shadow quality", "Gölge kalitesi", Adim: 1),
                new("Graphic2/Water", "Water quality", "Su kalitesi", Adim: 1),
                new("Graphic2/Trr", "Terrain quality", "Arazi kalitesi", Adim: 1),
                new("Graphic2/ColorFilter", "Colour filter", "Renk süzgeci", Adim: 1),
                new("Velquor/FxDetail", "Effect detail", "Efekt ayrıntısı") { Secenek = s_amountsTr, SecenekEn = s_amounts },
                new("Velquor/VisiblePlayers", "Visible players", "Görünen oyuncu")
                {
                    Secenek = ["20", "40", "80", "150", "Sınırsız"], SecenekEn = ["20", "40", "80", "150", "Unlimited"],
                },
            ]),
        new("btn_kat_engelleme", "Blocking", "Engelleme", "",
            "Takas ve parti isteklerini engelleme.",
            "Blocking trade and party requests.",
            [
                new("TradeState/Use", "Block trade requests", "Takas isteklerini engelle"),
                new("UserOption/Party", "Block party requests", "Parti isteklerini engelle"),
            ]),
        new("btn_kat_ses", "Sound", "Ses", "",
            "Arka plan ve efekt seslerini kapatma, müzik ve efekt ses düzeyi.",
            "Turning background and effect sounds off; music and effect volume.",
            [
                new("Sound/Bgm", "Turn off background music", "Arka plan seslerini kapat", Ters: true),
                new("Sound/Effect", "Turn off effect sounds", "Efekt seslerini kapat", Ters: true),
                new("Sound/BGMVolume", "Music volume", "Müzik seviyesi", Adim: 10),
                new("Sound/EffectVolume", "Effect volume", "Efekt seviyesi", Adim: 10),
            ]),
        new("btn_kat_pm_engeli", "Whispers", "Fısıltılar", "",
            "Fısıltılar o zaman yalnız sohbette görünür.",
            "Whispers then show in the chat alone.",
            [new("UserOption/Whisper", "Open no windows for whispers", "Fısıltılar için pencere açma")]),
        new("btn_kat_gizleme", "Hiding", "Gizleme", "",
            "Kanatlar ve oyuncu isimleri gördüğün bütün oyuncularda gizlenir (yalnız görüntü).",
            "Wings and player names are hidden on every player you see (display only).",
            [
                new("UserOption/HideWings", "Hide wings", "Kanatları gizle"),
                new("UserOption/HideNames", "Hide player names", "Oyuncu isimlerini gizle"),
            ]),
    ];

    /// <summary>Options that belong together. In English: "category".</summary>
    /// <param name="Dugme">The id of its button.</param>
    /// <param name="En">Its name.</param>
    /// <param name="Tr">Its name.</param>
    /// <param name="Deger">The option whose number is typed; empty for none. In English: "value".</param>
    /// <param name="Aciklama">What it is for, in Turkish. In English: "description".</param>
    /// <param name="AciklamaEn">The same in English.</param>
    /// <param name="Satir">Its rows.</param>
    public sealed record Kat(string Dugme, string En, string Tr, string Deger, string Aciklama, string AciklamaEn, Sat[] Satir);

    /// <summary>An option with a row of its own.</summary>
    /// <param name="Id">The option, or <see cref="LOOT"/> and the number of a loot group.</param>
    /// <param name="En">What the row says.</param>
    /// <param name="Tr">What the row says.</param>
    /// <param name="Ters">The row is ticked while the option is off. In English: "inverted".</param>
    /// <param name="Adim">From one value to the next; 0 for a switch or a choice. In English: "step".</param>
    public sealed record Sat(string Id, string En, string Tr, bool Ters = false, int Adim = 0)
    {
        /// <summary>What the values are called; null unless the player chooses among names. In English: "choice".</summary>
        public string[]? Secenek { get; init; }

        /// <summary>The same in English, where it differs.</summary>
        public string[]? SecenekEn { get; init; }

        /// <summary>The highest value that can be chosen here.</summary>
        public int Most { get; init; } = int.MaxValue;

        public bool IsSwitch => Adim == 0 && Secenek == null;

        /// <summary>The loot group, -1 for an option.</summary>
        public int Group => ControlNumbers.NumberAfter(LOOT, Id);
    }
}
