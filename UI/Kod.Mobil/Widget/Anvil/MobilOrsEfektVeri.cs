namespace Velquor.UI.Mobil;

/// <summary>The pictures of the anvil's light, frame by frame. In English: "mobile anvil effect: data".</summary>
public static class MobilOrsEfektVeri
{
    /// <summary>In English: "number of frames".</summary>
    public const int KareSayisi = 31;

    /// <summary>The width and height of the window in which the places count. In English: "ground's width" and "height".</summary>
    public const float ZeminEn = 420, ZeminBoy = 672;

    // From this frame on the light stays, and the result begins to shine.
    private const int LastOfLight = 13;

    // What a frame adds. The numbers of a picture are those in its name: frame, part and sheet.
    private static readonly Parca[] s_drawn =
    [
        new(0, 89, 127, 10, 27, "0_0_2"), new(0, 89, 207, 9, 23, "0_1_2"),
        new(1, 88, 108, 11, 46, "1_1_2"), new(1, 89, 206, 9, 41, "1_0_2"),
        new(2, 89, 94, 9, 60, "2_0_2"), new(2, 89, 206, 9, 63, "2_1_2"),
        new(3, 89, 87, 26, 68, "3_1_2"), new(3, 89, 206, 24, 67, "3_0_2"),
        new(4, 88, 87, 64, 68, "4_0_2"), new(4, 89, 206, 60, 67, "4_1_2"),
        new(5, 88, 87, 103, 68, "5_0_2"), new(5, 89, 205, 97, 70, "5_1_2"),
        new(6, 87, 205, 151, 70, "6_1_2"), new(6, 88, 86, 149, 68, "6_0_2"),
        new(7, 88, 86, 183, 69, "7_0_2"), new(7, 88, 207, 184, 70, "7_1_2"),
        new(8, 88, 87, 229, 67, "8_0_2"), new(8, 89, 205, 223, 69, "8_1_2"),
        new(9, 88, 86, 245, 69, "9_0_2"), new(9, 89, 205, 244, 70, "9_1_2"),
        new(10, 88, 86, 246, 70, "10_0_2"), new(10, 88, 204, 246, 71, "10_1_2"),
        new(11, 88, 85, 246, 70, "11_1_1"), new(11, 90, 203, 244, 70, "11_0_1"),
        new(12, 88, 86, 247, 70, "12_0_1"), new(12, 88, 204, 247, 71, "12_1_1"),
        new(13, 89, 87, 246, 68, "13_1_1"), new(13, 89, 206, 245, 68, "13_0_1"),
        new(14, 301, 150, 32, 14, "14_2_1"), new(14, 326, 189, 32, 22, "14_3_1"),
        new(15, 299, 151, 39, 44, "15_2_1"), new(15, 326, 177, 33, 33, "15_3_1"),
        new(16, 299, 151, 61, 59, "16_2_1"),
        new(17, 300, 151, 60, 59, "17_2_1"),
        new(18, 300, 151, 60, 60, "18_2_1"),
        new(19, 300, 151, 59, 59, "19_2_1"),
        new(20, 300, 151, 59, 59, "20_2_1"),
        new(21, 300, 151, 59, 59, "21_2_1"),
        new(22, 300, 151, 59, 59, "22_2_1"),
        new(23, 300, 151, 59, 58, "23_2_1"),
        new(24, 300, 151, 59, 59, "22_2_1"),
        new(25, 300, 151, 59, 58, "23_2_1"),
        new(26, 300, 151, 59, 59, "22_2_1"),
        new(27, 300, 151, 59, 58, "23_2_1"),
        new(28, 300, 151, 59, 59, "22_2_1"),
        new(29, 300, 151, 59, 59, "29_2_1"),
        new(30, 300, 151, 59, 59, "30_2_1"),
    ];

    /// <summary>In English: "pieces"; of one frame the later ones lie above.</summary>
    public static readonly Parca[] Parcalar =
    [
        .. from frame in Enumerable.Range(0, KareSayisi)
           from piece in s_drawn
           where piece.Kare == frame || frame > LastOfLight && piece.Kare == LastOfLight
           select piece with { Kare = frame, Deri = NameOf(piece.Deri) },
    ];

    private static string NameOf(string numbers) =>
        numbers.Split('_') is [var frame, var part, var sheet] ? $"group_img_load_{frame}_resim{part}__re_itemupgrade0{sheet}" : numbers;

    /// <summary>A picture in a frame. In English: "piece".</summary>
    /// <param name="Kare">In English: "frame".</param>
    /// <param name="X">From the window's left edge.</param>
    /// <param name="Y">From its top.</param>
    /// <param name="W">Its width.</param>
    /// <param name="H">Its height.</param>
    /// <param name="Deri">Its name in the common atlas. In English: "skin".</param>
    public readonly record struct Parca(int Kare, float X, float Y, float W, float H, string Deri);
}
