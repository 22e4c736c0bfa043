namespace Velquor.Core;

/// <summary>What the command help window tells about the chat commands.</summary>
public static class GmCommandHelp
{
    /// <summary>A command as it is typed, what follows it ({x} must, [x] may), and what it does in English and Turkish.</summary>
    public sealed record Entry(string Command, string Usage, string En, string Tr);

    /// <summary>The commands of everybody, and those of the king.</summary>
    public static readonly Entry[] ForPlayers =
    [
        new("/whisper", "{name} [text]", "Whispers to a player. Without a text, what you write next goes to that player.", "Bir oyuncuya fısıldar. Metin yoksa bundan sonra yazdıkların onun içindir."),
        new("/town", "", "Takes you back to town. You need at least half of your health.", "Seni şehre geri götürür. Canının en az yarısı dolu olmalı."),
        new("/exit", "", "Opens the exit menu.", "Çıkış menüsünü açar."),
        new("/greeting", "", "Greets.", "Selam verir."),
        new("/save", "", "Saves your character, at most every 5 minutes.", "Karakterini kaydeder; en çok 5 dakikada bir."),
        new("/trade", "[name]", "Asks a player near you, or the chosen one, to trade.", "Yakındaki bir oyuncuya ya da seçili oyuncuya takas teklif eder."),
        new("/merchant", "", "Opens your stall, or closes it.", "Tezgâhını açar ya da kapatır."),
        new("/party", "[name]", "Invites a player, or the chosen one, to your party.", "Bir oyuncuyu ya da seçili oyuncuyu partine çağırır."),
        new("/leaveparty", "", "Leaves the party.", "Partiden ayrılır."),
        new("/recruitparty", "", "Puts you on the party board, or takes you off.", "Seni parti panosuna yazar ya da oradan siler."),
        new("/joinclan", "", "Invites the chosen player to your clan.", "Seçili oyuncuyu klanına çağırır."),
        new("/withdrawclan", "", "Leaves the clan.", "Klandan ayrılır."),
        new("/fireclan", "{name}", "Clan leader: expels a member.", "Klan lideri: bir üyeyi çıkarır."),
        new("/appointvicechief", "{name}", "Clan leader: makes a member the vice leader.", "Klan lideri: bir üyeyi yardımcı lider yapar."),
        new("/clanbattle", "[name]", "Challenges the clan of a player, or of the chosen one.", "Bir oyuncunun ya da seçili oyuncunun klanına meydan okur."),
        new("/confederacy", "", "Invites the chosen player's clan to the alliance.", "Seçili oyuncunun klanını ittifaka çağırır."),
        new("/banclan", "", "Expels the chosen player's clan from the alliance.", "Seçili oyuncunun klanını ittifaktan çıkarır."),
        new("/quitconfederacy", "", "Leaves the alliance with your clan.", "Klanınla ittifaktan ayrılır."),

        new("/royalorder", "{text}", "King: sends an order to the whole nation.", "Kral: bütün ulusa bir buyruk gönderir."),
        new("/prize", "{name} {coins}", "King: rewards a player from the treasury.", "Kral: bir oyuncuyu hazineden ödüllendirir."),
        new("/experience", "{percent}", "King: raises the experience that the nation gains for a while.", "Kral: ulusun kazandığı tecrübeyi bir süre artırır."),
        new("/droprate", "{1-3}", "King: monsters leave the nation 10, 20 or 30% more Crell for a while.", "Kral: canavarlar bir süre ulusuna %10, %20 ya da %30 daha fazla Crell bırakır."),
        new("/rain", "{percent}", "King: makes it rain.", "Kral: yağmur yağdırır."),
        new("/snow", "{percent}", "King: makes it snow.", "Kral: kar yağdırır."),
        new("/clear", "{percent}", "King: clears the sky.", "Kral: havayı açar."),
    ];

    /// <summary>All commands, in the order of the window: those of game masters come last.</summary>
    public static readonly Entry[] Entries =
    [
        .. ForPlayers,
        new("/goto", "{x} {z}", "Takes you to a place in this zone.", "Seni bu bölgedeki bir noktaya götürür."),
        new("/visible", "", "Shows you to everybody again.", "Seni yeniden herkese gösterir."),
        new("/invisible", "", "Hides you from other players.", "Seni diğer oyunculardan gizler."),
        new("/clean", "{percent}", "Clears the sky.", "Havayı açar."),
        new("/raining", "{percent}", "Makes it rain, up to 100 percent.", "Yağmur yağdırır; en çok yüzde 100."),
        new("/snowing", "{percent}", "Makes it snow, up to 100 percent.", "Kar yağdırır; en çok yüzde 100."),
        new("/time", "{hour} {minute}", "Sets the time of day.", "Günün saatini ayarlar."),
        new("/count", "", "Tells how many players are in the game.", "Oyunda kaç oyuncu olduğunu söyler."),
        new("/notice", "{text}", "Shows a notice to all players.", "Bütün oyunculara bir duyuru gösterir."),
        new("/arrest", "{name}", "Sends a player to prison.", "Bir oyuncuyu hapse gönderir."),
        new("/forbidconnect", "{name}", "Ends a player's connection and refuses the next ones.", "Bir oyuncunun bağlantısını keser ve yenilerini reddeder."),
        new("/forbidchat", "{name}", "Takes the right to chat from a player.", "Bir oyuncunun sohbet hakkını alır."),
        new("/permitchat", "{name}", "Gives a player back the right to chat.", "Bir oyuncuya sohbet hakkını geri verir."),
    ];
}
