/*
 * Gives zones their names in English or Turkish. ZoneDisplay25 knows only the built-in table and
 * answers with an empty text for other zones. ZoneName25 asks it first and otherwise tidies the
 * name from the content's row, and ZoneTitle25 puts that result on the minimap. An empty text
 * means "no name" all the way through, so callers test its length and not for null.
 */
namespace Velquor.Core;

// What all windows call the zones.
public sealed partial class CUIStateBar
{
    // Bolge: zone; ad: name
    private static readonly Dictionary<int, (string En, string Tr)> s_BolgeAd25 = new()
    {
        [1] = ("Hadrovin Castle", "Hadrovin Kalesi"),
        [2] = ("Vantiel Castle", "Vantiel Kalesi"),
        [5] = ("Hadrovin Castle II", "Hadrovin Kalesi II"),
        [6] = ("Hadrovin Castle III", "Hadrovin Kalesi III"),
        [7] = ("Vantiel Castle II", "Vantiel Kalesi II"),
        [8] = ("Vantiel Castle III", "Vantiel Kalesi III"),
        [11] = ("Dorvask Quellmar", "Dorvask Quellmar"),
        [12] = ("Vantiel Quellmar", "Vantiel Quellmar"),
        [13] = ("Dorvask Quellmar II", "Dorvask Quellmar II"),
        [14] = ("Dorvask Quellmar III", "Dorvask Quellmar III"),
        [15] = ("Vantiel Quellmar II", "Vantiel Quellmar II"),
        [16] = ("Vantiel Quellmar III", "Vantiel Quellmar III"),
        [18] = ("Old Dorvask", "Eski Dorvask"),
        [21] = ("Pellisar", "Pellisar"),
        [22] = ("Pellisar II", "Pellisar II"),
        [23] = ("Pellisar III", "Pellisar III"),
        [24] = ("Pellisar IV", "Pellisar IV"),
        [25] = ("Pellisar V", "Pellisar V"),
        [28] = ("Old Human", "Eski Vantiel"),
        [29] = ("Old Pellisar", "Eski Pellisar"),
        [30] = ("Mirvane", "Mirvane"),
        [31] = ("Kelvaret", "Kelvaret"),
        [32] = ("Zovuzozazod Uvure", "Umutsuzluk Uçurumu"),
        [33] = ("Ruvi Zivuv", "Cehennem Uçurumu"),
        [34] = ("Oskaveth Lair", "Oskaveth İni"),
        [35] = ("Mirvane Basement", "Mirvane Bodrumu"),
        [36] = ("Flag War", "Bayrak Savaşı"),
        [48] = ("Battle Arena", "Savaş Arenası"),
        [51] = ("Orc Prisoner Quest", "Ork Esiri Görevi"),
        [52] = ("Ruskel Quest", "Ruskel Görevi"),
        [53] = ("Goblin Quest", "Goblin Görevi"),
        [54] = ("Cape Quest", "Pelerin Görevi"),
        [55] = ("Lorven Temple", "Lorven Tapınağı"),
        [61] = ("Corwent Gorge", "Corwent Geçidi"),
        [62] = ("Quorran Prairie", "Quorran Çayırı"),
        [63] = ("Tavrin Triangle", "Tavrin Üçgeni"),
        [64] = ("Lumbrith Island", "Lumbrith Adası"),
        [65] = ("Pellisar War", "Pellisar Savaşı"),
        [66] = ("Fenwyrd", "Fenwyrd"),
        [69] = ("Snow War", "Kar Savaşı"),
        [71] = ("Sorvell Zone", "Koloni Bölgesi"),
        [72] = ("Selvaris", "Selvaris"),
        [73] = ("Thessmoor Land Base", "Thessmoor Land Üssü"),
        [75] = ("Gethrin Dominion", "Gethrin Domion"),
        [76] = ("Tirnavel Royale", "Tirnavel Royale"),
        [77] = ("Clan War Selvaris", "Klan Savaşı Selvaris"),
        [78] = ("Clan War Thessmoor Land", "Klan Savaşı Thessmoor Land"),
        [81] = ("Monster Stone", "Canavar Taşı"),
        [82] = ("Monster Stone II", "Canavar Taşı II"),
        [83] = ("Monster Stone III", "Canavar Taşı III"),
        [84] = ("Border Defence War", "Sınır Savunma Savaşı"),
        [85] = ("Chaos Dungeon", "Kaos Zindanı"),
        [86] = ("Under The Castle", "Kale Altı"),
        [87] = ("Sabrunt Mountain", "Sabrunt Dağı"),
        [88] = ("LK War", "LK Savaşı"),
        [89] = ("Dungeon Defence", "Zindan Savunması"),
        [92] = ("Prison", "Hapishane"),
        [93] = ("Garvenne Lair", "Garvenne İni"),
        [94] = ("Oskaveth Lair", "Oskaveth İni"),
        [95] = ("Torveks Tower", "Torveks Kulesi"),
        [96] = ("Party War 1", "Parti Savaşı 1"),
        [97] = ("Party War 2", "Parti Savaşı 2"),
        [98] = ("Party War 3", "Parti Savaşı 3"),
        [99] = ("Party War 4", "Parti Savaşı 4"),
    };

    /// <summary>The built-in name of a zone; empty when it has none.</summary>
    public static string ZoneDisplay25(int iZone)
    {
        var server = ZoneNumber.ToServer(iZone);
        // The table's keys end at 99. A number from 100 up is looked up by its server number, but
        // only if that number leads back to the same client number; if not, it stays the key
        // itself and finds nothing. Numbers below 100 are used as they are, whatever ToServer
        // makes of them.
        var key = iZone >= 100 && ZoneNumber.ToClient(server) == iZone ? server : iZone;
        // The language is chosen at each call, so a change of language shows the next time a name
        // is asked for.
        return s_BolgeAd25.TryGetValue(key, out var name) ? Q7Lang.L(name.En, name.Tr) : "";
    }

    /// <summary>The built-in name of a zone, or else that of its row made readable: "salt_marsh02" is "Salt marsh".</summary>
    public static string ZoneName25(int iZone)
    {
        // The built-in name wins over the row's, even where the content has one.
        if (ZoneDisplay25(iZone) is { Length: > 0 } builtIn)
            return builtIn;
        // The order matters. "salt_marsh_02" becomes "salt marsh 02", loses its digits and leaves
        // "salt marsh " with a blank at the end, which the last Trim removes. Digits go only from
        // the end: "arena2b" keeps its 2.
        var name = ContentText.ZoneName((uint)iZone).Trim().Replace('_', ' ').AsSpan().TrimEnd("0123456789").Trim();
        // A row name made of digits alone, such as "02", is empty by now, and name[0] would fail
        // on it. Only the first letter is raised, by the invariant rules, so that an "i" becomes
        // "I" on a Turkish system as well.
        return name.IsEmpty ? "" : $"{char.ToUpperInvariant(name[0])}{name[1..]}";
    }

    /// <summary>Writes the zone's name over the minimap.</summary>
    public void ZoneTitle25(int iZone)
    {
        // A zone without a name leaves the title as it was.
        if (ZoneName25(iZone) is { Length: > 0 } name)
            COffline2622Window.Str(m_pMiniMap25, "str_zoneid")?.SetLine(name + ":");
    }
}
