/*
 * Gives keys the numbers under which DirectInput reports them, so that a number means a place and
 * not the letter that the user's layout prints there: DIK_Q types A on a French keyboard. The
 * numbers are constants below 256, the count of key states. DigitOf compares a key with the ends
 * of four runs, the upper row and three rows of the number block, and so depends on the order of
 * the values. It does not look at NumLock.
 */
namespace Velquor.Core;

/// <summary>Keys by their place on the keyboard: the index into the 256 key states.</summary>
public static class DInput
{
    public const int DIK_ESCAPE = 1;

    /// <summary>
    /// DigitOf takes the ten keys from here to DIK_0 as one run: 2 - 2 + 1 gives 1, and DIK_0 at
    /// its end gives 11 - 2 + 1 = 10, which the remainder by 10 turns into 0.
    /// </summary>
    public const int DIK_1 = 2;
    public const int DIK_2 = 3;
    public const int DIK_3 = 4;
    public const int DIK_4 = 5;
    public const int DIK_5 = 6;
    public const int DIK_6 = 7;
    public const int DIK_7 = 8;
    public const int DIK_8 = 9;
    public const int DIK_9 = 10;
    public const int DIK_0 = 11;

    public const int DIK_MINUS = 12;
    public const int DIK_EQUALS = 13;
    public const int DIK_BACK = 14;
    public const int DIK_TAB = 15;

    public const int DIK_Q = 16;
    public const int DIK_W = 17;
    public const int DIK_E = 18;
    public const int DIK_R = 19;
    public const int DIK_T = 20;
    public const int DIK_Y = 21;
    public const int DIK_U = 22;
    public const int DIK_I = 23;
    public const int DIK_O = 24;
    public const int DIK_P = 25;

    public const int DIK_LBRACKET = 26;
    public const int DIK_RBRACKET = 27;
    public const int DIK_RETURN = 28;
    public const int DIK_LCONTROL = 29;

    public const int DIK_A = 30;
    public const int DIK_S = 31;
    public const int DIK_D = 32;
    public const int DIK_F = 33;
    public const int DIK_G = 34;
    public const int DIK_H = 35;
    public const int DIK_J = 36;
    public const int DIK_K = 37;
    public const int DIK_L = 38;

    public const int DIK_SEMICOLON = 39;
    public const int DIK_APOSTROPHE = 40;
    public const int DIK_GRAVE = 41;
    public const int DIK_LSHIFT = 42;
    public const int DIK_BACKSLASH = 43;

    public const int DIK_Z = 44;
    public const int DIK_X = 45;
    public const int DIK_C = 46;
    public const int DIK_V = 47;
    public const int DIK_B = 48;
    public const int DIK_N = 49;
    public const int DIK_M = 50;

    public const int DIK_COMMA = 51;
    public const int DIK_PERIOD = 52;
    public const int DIK_SLASH = 53;
    public const int DIK_RSHIFT = 54;
    public const int DIK_MULTIPLY = 55;
    public const int DIK_LMENU = 56;
    public const int DIK_SPACE = 57;
    public const int DIK_CAPITAL = 58;

    public const int DIK_F1 = 59;
    public const int DIK_F2 = 60;
    public const int DIK_F3 = 61;
    public const int DIK_F4 = 62;
    public const int DIK_F5 = 63;
    public const int DIK_F6 = 64;
    public const int DIK_F7 = 65;
    public const int DIK_F8 = 66;
    public const int DIK_F9 = 67;
    public const int DIK_F10 = 68;

    public const int DIK_NUMLOCK = 69;
    public const int DIK_SCROLL = 70;

    /// <summary>
    /// The block needs three runs in DigitOf because minus, 74, and plus, 78, stand between its
    /// rows; this key gives 72 - 71 + 7 = 8.
    /// </summary>
    public const int DIK_NUMPAD7 = 71;
    public const int DIK_NUMPAD8 = 72;
    public const int DIK_NUMPAD9 = 73;
    public const int DIK_NUMPADMINUS = 74;
    public const int DIK_NUMPAD4 = 75;
    public const int DIK_NUMPAD5 = 76;
    public const int DIK_NUMPAD6 = 77;
    public const int DIK_NUMPADPLUS = 78;

    public const int DIK_NUMPAD1 = 79;
    public const int DIK_NUMPAD2 = 80;
    public const int DIK_NUMPAD3 = 81;
    public const int DIK_NUMPAD0 = 82;
    public const int DIK_NUMPADPERIOD = 83;

    public const int DIK_OEM_102 = 86;
    /// <summary>
    /// Does not follow F10, which is 68: a range from F1 to F12 would take in NumLock and the
    /// number block.
    /// </summary>
    public const int DIK_F11 = 87;
    public const int DIK_F12 = 88;

    /// <summary>
    /// The second Enter key has the code of the first plus 128, 28 + 128 = 156; right Control and
    /// right Alt relate to the left ones in the same way.
    /// </summary>
    public const int DIK_NUMPADENTER = 156;
    public const int DIK_RCONTROL = 157;
    public const int DIK_NUMPADSLASH = 181;
    public const int DIK_SYSRQ = 183;
    public const int DIK_RMENU = 184;
    public const int DIK_PAUSE = 197;

    /// <summary>
    /// Shares its code with the 7 of the number block but for the added 128: 71 + 128 = 199.
    /// DigitOf gives null here, since it knows no digit above 82.
    /// </summary>
    public const int DIK_HOME = 199;
    public const int DIK_UP = 200;
    public const int DIK_PRIOR = 201;
    public const int DIK_LEFT = 203;
    public const int DIK_RIGHT = 205;
    public const int DIK_END = 207;
    public const int DIK_DOWN = 208;
    public const int DIK_NEXT = 209;
    public const int DIK_INSERT = 210;
    public const int DIK_DELETE = 211;

    public const int DIK_LWIN = 219;
    public const int DIK_RWIN = 220;
    public const int DIK_APPS = 221;

    /// <summary>The digit on a key, of the row above the letters or of the number block; null for another key.</summary>
    public static int? DigitOf(int key) => key switch
    {
        >= DIK_1 and <= DIK_0 => (key - DIK_1 + 1) % 10,
        >= DIK_NUMPAD7 and <= DIK_NUMPAD9 => key - DIK_NUMPAD7 + 7,
        >= DIK_NUMPAD4 and <= DIK_NUMPAD6 => key - DIK_NUMPAD4 + 4,
        >= DIK_NUMPAD1 and <= DIK_NUMPAD3 => key - DIK_NUMPAD1 + 1,
        DIK_NUMPAD0 => 0,
        _ => null,
    };
}
