namespace Velquor.Core;

// What is known of the server's events, by the names that it sends.
public sealed partial class CUIMobilEtkinlik25
{
    // In English: "information".
    private static readonly Dictionary<string, (EtkBilgi En, EtkBilgi Tr)> s_Bilgi = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Border Defense War"] = (
            new("Border Defense War", "Border Defense War", "Lv. 35+", "8 vs 8 team battle; registration opens on the hour, the winning team gets NP and a chest."),
            new("Sınır Savunması", "Sınır Savunması", "Sv. 35+", "8'e 8 takım savaşı; kayıt saat başı açılır, kazanan takıma NP ve sandık.")),
        ["Sabrunt Mountain"] = (
            new("Sabrunt Mountain", "Sabrunt Mountain", "Lv. 35+", "The team that collects the pieces on the mountain wins; registration on the hour."),
            new("Sabrunt Dağı", "Sabrunt Dağı", "Sv. 35+", "Dağdaki parçaları toplayan takım kazanır; kayıt saat başı.")),
        ["Chaos Dungeon"] = (
            new("Chaos Dungeon", "Chaos Dungeon", "Lv. 10+", "Free for all; rewards by kill count."),
            new("Kaos Zindanı", "Kaos Zindanı", "Sv. 10+", "Herkes herkese karşı; öldürme sayısına göre ödül.")),
        ["Lorven Temple"] = (
            new("Lorven Temple", "Lorven Temple", "Lv. 60+", "Party battle against the temple monsters."),
            new("Lorven Tapınağı", "Lorven Tapınağı", "Sv. 60+", "Tapınak canavarlarına karşı parti savaşı.")),
        ["Torvek's Tower"] = (
            new("Torvek's Tower", "Torvek's Tower", "Lv. 70+", "Reward for the party that clears the tower floors."),
            new("Torvek Kulesi", "Torvek Kulesi", "Sv. 70+", "Kulenin katlarını temizleyen partiye ödül.")),
        ["Lunar War"] = (
            new("Lunar War", "Ashcombe Valley", "Lv. 35+", "Nation war; the winning nation collects tax for a week."),
            new("Ay Savaşı", "Lunar Vadisi", "Sv. 35+", "Ulus savaşı; kazanan ulus bir hafta vergi alır.")),
        ["Castle Siege War"] = (
            new("Castle Siege War", "Mirvane", "Clan", "The clan holding Mirvane castle wins."),
            new("Kale Kuşatması", "Mirvane", "Klan", "Mirvane kalesini tutan klan kazanır.")),
        ["Monster Stone"] = (
            new("Monster Stone", "Dungeon", "Lv. 35+", "Waves of monsters in a dungeon opened with the stone."),
            new("Canavar Taşı", "Zindan", "Sv. 35+", "Taşla açılan zindanda dalga dalga canavar.")),
        ["Collection Race"] = (
            new("Collection Race", "Pellisar", "", "The first to collect the listed items wins."),
            new("Toplama Yarışı", "Pellisar", "", "Verilen eşyaları ilk toplayan kazanır.")),
        ["Kelvaret"] = (
            new("Kelvaret", "Kelvaret", "Lv. 70+", "Fragment collecting; entry to the victory zone."),
            new("Kelvaret", "Kelvaret", "Sv. 70+", "Parça toplama; zafer bölgesine giriş.")),
        ["Castle SiegeWar"] = (
            new("Castle SiegeWar", "Mirvane", "Clan", "The clan holding Mirvane castle wins."),
            new("Kale Kuşatması", "Mirvane", "Klan", "Mirvane kalesini tutan klan kazanır.")),
        ["Sylvast Island"] = (
            new("Sylvast Island", "Sylvast Island", "Lv. 35+", "Nation war; the winning nation collects tax for a week."),
            new("Ay Savaşı", "Sylvast Adası", "Sv. 35+", "Ulus savaşı; kazanan ulus bir hafta vergi alır.")),
        ["Beef Event"] = (
            new("Beef Event", "Kelvaret", "Lv. 65+", "Fragment collecting; entry to the victory zone."),
            new("Kelvaret", "Kelvaret", "Sv. 65+", "Parça toplama; zafer bölgesine giriş.")),
        ["Forgetten Temple"] = (
            new("Forgetten Temple", "Lorven Temple", "Lv. 60+", "Party battle against the temple monsters."),
            new("Lorven Tapınağı", "Lorven Tapınağı", "Sv. 60+", "Tapınak canavarlarına karşı parti savaşı.")),
        ["Under The Castle"] = (
            new("Under The Castle", "Under the Castle", "", "The dungeon under Mirvane castle; entered with a party."),
            new("Kale Altı", "Kale Altı", "", "Mirvane kalesinin altındaki zindan; parti ile girilir.")),
        ["Corrand Gorge"] = (
            new("Corrand Gorge", "Corrand Gorge", "Lv. 35+", "Nation war zone."),
            new("Corrand Geçidi", "Corrand Geçidi", "Sv. 35+", "Ulus savaşı bölgesi.")),
        ["Quorran Prairie"] = (
            new("Quorran Prairie", "Quorran Prairie", "Lv. 35+", "Nation war zone."),
            new("Quorran Çayırı", "Quorran Çayırı", "Sv. 35+", "Ulus savaşı bölgesi.")),
        ["Bruwen Triangle"] = (
            new("Bruwen Triangle", "Bruwen Triangle", "Lv. 35+", "Nation war zone."),
            new("Bruwen Üçgeni", "Bruwen Üçgeni", "Sv. 35+", "Ulus savaşı bölgesi.")),
        ["Snow War"] = (
            new("Snow War", "Snow War", "", "Snowball fight event."),
            new("Kar Savaşı", "Kar Savaşı", "", "Kar topu savaşı etkinliği.")),
    };

    /// <summary>What is told of an event. In English: "information on an event".</summary>
    /// <param name="Ad">Its name.</param>
    /// <param name="Bolge">Where it takes place.</param>
    /// <param name="Sart">Who may take part.</param>
    /// <param name="Aciklama">What happens.</param>
    private sealed record EtkBilgi(string Ad, string Bolge, string Sart, string Aciklama);
}
