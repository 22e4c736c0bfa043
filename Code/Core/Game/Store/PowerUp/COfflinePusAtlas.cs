namespace Velquor.Core;

/// <summary>The pictures of the premium store: named pieces of nine sheets, and what it borrows from other windows' textures.</summary>
public static class COfflinePusAtlas
{
    /// <summary>The number of sheets, and the width and height of each.</summary>
    public const int PAGES = 9, PAGE_SIZE = 1024;

    /// <summary>How the name of a sheet with Turkish words ends, before the dot. Content may lack those.</summary>
    public const string TURKISH = "_tk";

    /// <summary>Each piece with its sheet, its place there in pixels, and by how much it is drawn beside the place that is asked for.</summary>
    public static readonly (string Name, int Page, int X, int Y, int W, int H, float OX, float OY)[] s_Data =
    [
        ("banner1", 3, 1, 591, 437, 127, 0, 0), ("banner2", 3, 440, 591, 437, 127, 0, 0), ("banner3", 3, 1, 720, 437, 127, 0, 0),
        ("btn_buy", 2, 865, 917, 42, 20, 0, 0), ("btn_cart", 2, 909, 917, 42, 20, 0, 0), ("btn_gift", 2, 953, 917, 42, 20, 0, 0),
        ("cart_bottom", 3, 1, 994, 673, 16, 0, 0), ("cart_buy", 2, 942, 591, 64, 20, 0, 0), ("cart_row", 3, 1, 849, 673, 44, 0, 0),
        ("cart_shopping", 2, 676, 917, 89, 20, 0, 0), ("cart_total", 2, 1, 917, 673, 60, 0, 0), ("check_off", 2, 863, 979, 12, 12, 0, 0),
        ("check_on", 2, 877, 979, 12, 12, 0, 0), ("combo_arrow", 1, 997, 1, 18, 22, 0, 0), ("combo_field_small", 0, 1019, 1, 4, 4, 0, 0),
        ("confirmMsgPopup", 2, 507, 591, 279, 134, 0, 0), ("errorMsgPopup", 3, 733, 1, 279, 134, 0, 0), ("item_hot", 1, 960, 1, 35, 35, 0, 0),
        ("item_new", 1, 923, 1, 35, 36, 0, 0), ("la_buyListTable", 3, 440, 720, 446, 31, 0, 0), ("la_listTable", 4, 373, 591, 370, 31, 0, 0),
        ("la_listTable_price", 4, 1, 591, 370, 31, 0, 0), ("list_detail", 2, 733, 1, 283, 481, 0, 0), ("list_empty", 0, 1, 974, 673, 44, 0, 0),
        ("list_head1", 3, 1, 895, 673, 31, 0, 0), ("list_head2", 3, 1, 928, 673, 31, 0, 0), ("list_head3", 3, 1, 961, 673, 31, 0, 0),
        ("list_next", 2, 816, 917, 47, 20, 0, 0), ("list_page", 2, 1, 1, 730, 588, 0, 0), ("list_prev", 2, 767, 917, 47, 20, 0, 0),
        ("list_sb_bar", 1, 749, 1, 16, 527, 0, 0), ("list_sb_bg", 0, 1001, 1, 16, 557, 0, 0), ("list_sb_down", 2, 748, 979, 16, 16, 0, 0),
        ("list_sb_line", 1, 1013, 592, 8, 17, 0, 0), ("list_sb_up", 2, 730, 979, 16, 16, 0, 0), ("main_banner_over", 2, 829, 979, 18, 15, 0, 0),
        ("main_banner_sel1", 2, 766, 979, 19, 15, 0, 0), ("main_banner_sel2", 2, 787, 979, 19, 15, 0, 0),
        ("main_banner_sel3", 2, 808, 979, 19, 15, 0, 0), ("main_bg", 1, 1, 1, 728, 589, 0, 0), ("main_content", 8, 1, 1, 696, 479, -2, 0),
        ("main_sb_bar", 1, 731, 1, 16, 527, 0, 0), ("main_sb_bg", 0, 983, 1, 16, 557, 0, 0), ("main_sb_down", 2, 712, 979, 16, 16, 0, 0),
        ("main_sb_line", 0, 1010, 974, 8, 17, 0, 0), ("main_sb_up", 2, 694, 979, 16, 16, 0, 0), ("main_shop", 4, 1, 624, 698, 30, 0, 0),
        ("page_eventShopPage", 7, 1, 1, 730, 588, 0, 0), ("page_myBasketPage", 3, 1, 1, 730, 588, 0, 0),
        ("page_recomShopPage", 6, 1, 1, 730, 588, 0, 0), ("page_searchPage", 4, 1, 1, 730, 588, 0, 0),
        ("page_todayItemPage", 5, 1, 1, 730, 588, 0, 0), ("pop_sb_bar", 1, 785, 1, 16, 141, 0, 0), ("pop_sb_bg", 1, 767, 1, 16, 169, 0, 0),
        ("pop_sb_down", 2, 676, 979, 16, 16, 0, 0), ("pop_sb_up", 2, 997, 917, 16, 16, 0, 0), ("popup_basketControl", 0, 514, 703, 504, 184, 0, 0),
        ("popup_buy", 1, 1, 592, 504, 420, 0, 0), ("popup_buyComplete", 0, 1, 703, 511, 269, 0, 0), ("popup_buySelect", 1, 507, 592, 504, 384, 0, 0),
        ("popup_itemDetailView", 2, 1, 591, 504, 324, 0, 0), ("radio_off", 2, 1008, 591, 12, 12, 0, 0), ("radio_on", 2, 849, 979, 12, 12, 0, 0),
        ("ribbon_best", 1, 863, 1, 58, 58, 0, 0), ("ribbon_best_s", 2, 820, 591, 30, 30, 0, 0), ("ribbon_new", 1, 803, 1, 58, 58, 0, 0),
        ("ribbon_new_s", 2, 788, 591, 30, 30, 0, 0), ("rowA", 2, 1, 979, 673, 44, 0, 0), ("rowBC", 0, 676, 974, 332, 44, 0, 0),
        ("shell", 0, 1, 1, 980, 700, 0, 0), ("tab_bg", 2, 852, 591, 88, 22, 0, 0), ("white", 1, 1, 1014, 8, 8, 0, 0),
    ];

    /// <summary>The frame around the store, from the back to the front: where each picture lies in the window, and its part of the texture.</summary>
    public static readonly (_RECT Place, __FLOAT_RECT UV)[] UIF_FRAME =
    [
        Cut(583, 9, 662, 25, 436, 386, 564, 418), Cut(384, 9, 460, 25, 316, 386, 456, 418), Cut(895, 5, 1041, 156, 546, 6, 838, 308),
        Cut(460, 9, 584, 25, 300, 16, 548, 48), Cut(266, 9, 390, 25, 316, 386, 564, 418), Cut(772, 9, 896, 25, 316, 386, 564, 418),
        Cut(3, 4, 149, 155, 8, 4, 300, 306), Cut(654, 9, 778, 25, 316, 386, 564, 418), Cut(149, 9, 273, 25, 316, 386, 564, 418),
        Cut(149, 20, 903, 36, 284, 36, 532, 68), Cut(9, 155, 35, 260, 20, 306, 72, 516), Cut(9, 260, 35, 365, 20, 306, 72, 516),
        Cut(9, 365, 35, 470, 20, 306, 72, 516), Cut(9, 470, 35, 575, 20, 306, 72, 516), Cut(890, 670, 1041, 757, 536, 638, 838, 810),
        Cut(149, 726, 299, 751, 298, 748, 550, 798), Cut(298, 726, 448, 751, 298, 748, 550, 798), Cut(448, 726, 598, 751, 298, 748, 550, 798),
        Cut(598, 726, 748, 751, 298, 748, 550, 798), Cut(747, 726, 897, 751, 298, 748, 550, 798), Cut(0, 671, 151, 756, 2, 638, 304, 808),
        Cut(9, 575, 35, 680, 20, 306, 72, 516), Cut(1003, 575, 1032, 680, 762, 306, 820, 516), Cut(1003, 155, 1032, 260, 762, 306, 820, 516),
        Cut(1003, 260, 1032, 365, 762, 306, 820, 516), Cut(1003, 365, 1032, 470, 762, 306, 820, 516), Cut(1003, 470, 1032, 575, 762, 306, 820, 516),
        Cut(1003, 575, 1032, 680, 762, 306, 820, 516),
    ];

    /// <summary>The close button: normal, down, under the pointer and disabled.</summary>
    public static readonly (_RECT Place, __FLOAT_RECT UV)[] UIF_CLOSE =
    [
        Cut(1001, 15, 1028, 41, 110, 946, 164, 998), Cut(1001, 15, 1028, 41, 166, 946, 220, 998),
        Cut(1001, 15, 1028, 41, 222, 946, 276, 998), Cut(1001, 15, 1028, 41, 278, 946, 332, 998),
    ];

    private static readonly Dictionary<string, Piece> s_Map = s_Data.ToDictionary(row => row.Name, row => new Piece(
        $@"UI\pus_flash_{row.Page}.dxt", Share(row.X), Share(row.Y), Share(row.X + row.W), Share(row.Y + row.H), row.W, row.H, row.OX, row.OY));

    /// <summary>Finds a piece by its name, whose case counts.</summary>
    public static bool TryGet(string name, out Piece piece) => s_Map.TryGetValue(name, out piece);

    private static float Share(int pixel) => pixel * (1f / PAGE_SIZE);

    private static (_RECT, __FLOAT_RECT) Cut(int left, int top, int right, int bottom, int texLeft, int texTop, int texRight, int texBottom) =>
        (new _RECT(left, top, right, bottom), new __FLOAT_RECT(Share(texLeft), Share(texTop), Share(texRight), Share(texBottom)));

    /// <summary>A part of a texture, its size, and the offset at which it is drawn in that size.</summary>
    public readonly record struct Piece(string Tex, float U0, float V0, float U1, float V1, int W, int H, float OX, float OY);
}
