using System.Collections.Frozen;

namespace Velquor.Core;

/// <summary>What the client knows of destinations beyond what the server tells. In English: "warp data".</summary>
public static class Isinlanma25Veri
{
    /// <summary>By the destination's id (kimlik).</summary>
    public static readonly FrozenDictionary<int, Hedef> Kimlik = new (Hedef Data, int[] Ids)[]
    {
        (new(1, 83, "pellisar"),
            [111, 211, 3014, 3024, 3034, 3044, 6612, 6622, 6912, 6922, 7114, 7124, 7214, 7224, 7314, 7324, 8111, 8121, 8211, 8221, 8311, 8321]),
        (new(35, 83, "vessary"), [112, 131, 141, 151, 172]),
        (new(35, 83, "ka_hestrow"), [113, 133]),
        (new(35, 83, "vittamcamp"), [114, 123, 132]),
        (new(35, 83, "ka_quellmar_entrance"), [115]),
        (new(35, 59, "cultivation_middlelv"), [116, 124, 135, 143, 154, 162, 174, 216, 224, 235, 243, 254, 262, 274, 2116, 2126]),
        (new(45, 69, "thessmoor_base"), [117, 125, 136, 144, 155, 163, 175, 217, 225, 236, 244, 255, 263, 275, 2117, 2127]),
        (new(70, 83, "cultivation"), [118, 126, 137, 145, 156, 164, 176, 218, 226, 237, 245, 256, 264, 276, 2118, 2128]),
        (new(35, 83, "hadrovin"), [121, 171, 2113, 6111, 6211, 6311, 6321, 6411, 6431, 6451, 6611, 6911, 7111, 7211, 7311]),
        (new(35, 83, "geldros"), [122, 142, 152, 161, 173]),
        (new(35, 83, "ka_infiltration_gate"), [134, 2114]),
        (new(60, 83, "ka_quellmar"), [153]),
        (new(35, 83, "wendsor"), [212, 231, 241, 251, 272]),
        (new(35, 83, "fennickcamp"), [213, 223, 232]),
        (new(35, 83, "el_hestrow"), [214, 233]),
        (new(35, 83, "el_quellmar_entrance"), [215]),
        (new(35, 83, "vantiel"), [221, 271, 2123, 6121, 6221, 6331, 6341, 6421, 6441, 6461, 6621, 6921, 7121, 7221, 7321]),
        (new(35, 83, "cressa"), [222, 242, 252, 261, 273]),
        (new(35, 83, "el_infiltration_gate"), [234, 2124]),
        (new(60, 83, "el_quellmar"), [253]),
        (new(1, 83, "fork_village"), [2111, 2121]),
        (new(1, 83, "tail_village"), [2112, 2122]),
        (new(1, 83, "mirvane"), [2115, 2119, 2125, 2129]),
        (new(1, 83, "abyss_of_despair"), [3055]),
        (new(1, 83, "war_d_south"), [6412, 6413, 6422, 6423, 6432, 6442, 6452, 6462]),
    }.SelectMany(place => place.Ids, (place, id) => KeyValuePair.Create(id, place.Data)).ToFrozenDictionary();

    /// <summary>By the destination's name (ad), in any case.</summary>
    public static readonly FrozenDictionary<string, Hedef> Ad = new Dictionary<string, Hedef>
    {
        ["Pellisar"] = new(1, 83, "pellisar"),
        ["Vessary Village"] = new(35, 83, "vessary"),
        ["Hestrow Valley"] = new(35, 83, "ka_hestrow"),
        ["Vittam Camp"] = new(35, 83, "vittamcamp"),
        ["Quellmar entrance"] = new(35, 83, "ka_quellmar_entrance"),
        ["Selvaris"] = new(35, 59, "cultivation_middlelv"),
        ["Thessmoor Land Base"] = new(45, 69, "thessmoor_base"),
        ["Thessmoor Land"] = new(70, 83, "cultivation"),
        ["Hadrovin Castle"] = new(35, 83, "hadrovin"),
        ["Geldros Village"] = new(35, 83, "geldros"),
        ["Ashcombe Valley"] = new(1, 83, "ka_infiltration_gate"),
        ["Quellmar"] = new(60, 83, "ka_quellmar"),
        ["Wendsor Village"] = new(35, 83, "wendsor"),
        ["Fennick Camp"] = new(35, 83, "fennickcamp"),
        ["Hestrow Valley Entrance"] = new(35, 83, "el_hestrow"),
        ["Vantiel Castle"] = new(35, 83, "vantiel"),
        ["Cressa Village"] = new(35, 83, "cressa"),
        ["Folk Village"] = new(1, 83, "fork_village"),
        ["Tale Village"] = new(1, 83, "tail_village"),
        ["Mirvane"] = new(1, 83, "mirvane"),
        ["Battlezone"] = new(1, 83, "mirvane"),
        ["Abyss dungeon"] = new(1, 83, "abyss_of_despair"),
        ["Tavrosh Southeast Fort"] = new(1, 83, "war_d_south"),
        ["Tavrosh Northwest Fort"] = new(1, 83, "war_d_south"),
    }.ToFrozenDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>A destination: its lowest level (en az), its highest (en çok) and the key of its picture (resim).</summary>
    public readonly record struct Hedef(int EnAz, int EnCok, string Resim);
}
