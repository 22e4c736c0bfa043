namespace Velquor.Core;

/// <summary>The numbers of the character selection.</summary>
public static class GameProcCharacterSelectDef
{
    public const int Slots = 4, Chairs = 3;

    // Places: the slot plus one
    public const byte POS_CENTER = 1, POS_LEFT = 2, POS_RIGHT = 3, POS_OFFLINE_SLOT4 = 4;

    // The view moves, it rests, or the server has accepted the character
    public const byte PROCESS_ROTATEING = 1, PROCESS_PRESELECT = 2, PROCESS_SELECTED = 3, PROCESS_COMPLETE = 4;

    // Animations on a chair: under the pointer, accepted, left alone
    public const int SELECT_ANIM_PRE_SELECT = 0, SELECT_ANIM_SELECTED = 1, SELECT_ANIM_DUMMY = 2;

    // The cone of a chair's spot light: at its widest, and its growth in a frame
    public const float DORVASK_THETA_MAX = 0.5f, VANTIEL_THERA_MAX = 0.38f;
    public const float DORVASK_INCRESE_OFFSET = 0.02f, VANTIEL_INCRESE_OFFSET = 0.015f;
}
