namespace Velquor.Core;

/// <summary>The numbers that controls and windows share: kinds, messages, mouse flags, states and styles.</summary>
public static class Q7UIDef
{
    public const UiNodeType UI_TYPE_ICON = UiNodeType.Icon;
    public const UiNodeType UI_TYPE_ICON_MANAGER = UiNodeType.IconManager;

    // What a control reports to its parent
    public const uint UIMSG_BUTTON_CLICK = 0x1;
    public const uint UIMSG_TRACKBAR_POS = 0x10;
    public const uint UIMSG_SCROLLBAR_POS = 0x100;
    public const uint UIMSG_EDIT_RETURN = 0x1000;
    public const uint UIMSG_ICON_DOWN_FIRST = 0x10000;
    public const uint UIMSG_ICON_DOWN = 0x20000;
    public const uint UIMSG_ICON_UP = 0x40000;
    public const uint UIMSG_ICON_DBLCLK = 0x80000;
    public const uint UIMSG_LIST_SELCHANGE = 0x200000;
    public const uint UIMSG_LIST_DBLCLK = 0x400000;
    public const uint UIMSG_ICON_RDOWN_FIRST = 0x1000000;
    public const uint UIMSG_ICON_RDOWN = 0x2000000;
    public const uint UIMSG_ICON_RUP = 0x4000000;
    public const uint UIMSG_STRING_LCLICK = 0x10000000;
    public const uint UIMSG_STRING_LDCLICK = 0x20000000;

    // The mouse in this frame: CLICK went down, CLICKED went up, DOWN is held
    public const int UI_MOUSE_LBCLICK = 0x1;
    public const int UI_MOUSE_LBCLICKED = 0x2;
    public const int UI_MOUSE_LBDOWN = 0x4;
    public const int UI_MOUSE_MBCLICK = 0x8;
    public const int UI_MOUSE_MBCLICKED = 0x10;
    public const int UI_MOUSE_MBDOWN = 0x20;
    public const int UI_MOUSE_RBCLICK = 0x40;
    public const int UI_MOUSE_RBCLICKED = 0x80;
    public const int UI_MOUSE_RBDOWN = 0x100;
    public const int UI_MOUSE_LBDBLCLK = 0x200;
    public const int UI_MOUSE_MBDBLCLK = 0x400;
    public const int UI_MOUSE_RBDBLCLK = 0x800;

    // What a mouse step answers
    public const int UI_MOUSEPROC_NONE = 0;
    public const int UI_MOUSEPROC_DONESOMETHING = 1;
    public const int UI_MOUSEPROC_CHILDDONESOMETHING = 2;
    /// <summary>The pointer lies inside.</summary>
    public const int UI_MOUSEPROC_INREGION = 4;
    /// <summary>The pointer lay inside one frame before.</summary>
    public const int UI_MOUSEPROC_PREVINREGION = 8;

    // States
    public const byte UI_STATE_COMMON_NONE = 0;
    /// <summary>The window follows the pointer.</summary>
    public const byte UI_STATE_COMMON_MOVE = 1;
    public const byte UI_STATE_BUTTON_NORMAL = 2;
    public const byte UI_STATE_BUTTON_DOWN = 3;
    /// <summary>Down, on the way to checked.</summary>
    public const byte UI_STATE_BUTTON_DOWN_2CHECKDOWN = 4;
    /// <summary>Down, on the way to unchecked.</summary>
    public const byte UI_STATE_BUTTON_DOWN_2CHECKUP = 5;
    /// <summary>Under the pointer.</summary>
    public const byte UI_STATE_BUTTON_ON = 6;
    public const byte UI_STATE_BUTTON_DISABLE = 7;
    public const byte UI_STATE_LIST_ENABLE = 10;
    public const byte UI_STATE_LIST_DISABLE = 11;
    /// <summary>The window's icon follows the pointer.</summary>
    public const byte UI_STATE_ICON_MOVING = 12;

    // Styles of windows
    public const uint UISTYLE_NONE = 0;
    public const uint UISTYLE_ALWAYSTOP = 0x1;
    public const uint UISTYLE_MODAL = 0x2;
    public const uint UISTYLE_FOCUS_UNABLE = 0x4;
    public const uint UISTYLE_SHOW_ME_ALONE = 0x8;
    public const uint UISTYLE_HIDE_UNABLE = 0x10;
    public const uint UISTYLE_USER_MOVE_HIDE = 0x20;
    public const uint UISTYLE_POS_LEFT = 0x40;
    public const uint UISTYLE_POS_RIGHT = 0x80;

    // Styles of icons
    public const uint UISTYLE_ICON_ITEM = 0x10;
    public const uint UISTYLE_ICON_SKILL = 0x20;
    public const uint UISTYLE_ICON_CERTIFICATION_NEED = 0x100;
    public const uint UISTYLE_ICON_HIGHLIGHT = 0x1000;
    public const uint UISTYLE_DURABILITY_EXHAUST = 0x2000;
    public const uint UISTYLE_DISABLE_SKILL = 0x4000;

    // Styles of buttons and edits
    public const uint UISTYLE_BTN_CHECK = 0x20000;
    public const uint UISTYLE_EDIT_PASSWORD = 0x10000000;

    // Styles of strings
    public const uint UISTYLE_STRING_MULTILINE = 0;
    public const uint UISTYLE_STRING_SINGLELINE = 0x100000;
    public const uint UISTYLE_STRING_ALIGNLEFT = 0x200000;
    public const uint UISTYLE_STRING_ALIGNRIGHT = 0x400000;
    public const uint UISTYLE_STRING_ALIGNCENTER = 0x800000;
    public const uint UISTYLE_STRING_ALIGNTOP = 0x1000000;
    public const uint UISTYLE_STRING_ALIGNBOTTOM = 0x2000000;
    public const uint UISTYLE_STRING_ALIGNVCENTER = 0x4000000;

    // The groups of string styles that can be replaced one by one
    public const int UI_STR_TYPE_LINE = 0;
    public const int UI_STR_TYPE_HALIGN = 1;
    public const int UI_STR_TYPE_VALIGN = 2;

    // What an area stands for
    public const int UI_AREA_TYPE_SLOT = 1;
    public const int UI_AREA_TYPE_INV = 2;
    public const int UI_AREA_TYPE_TRADE_NPC = 3;
    public const int UI_AREA_TYPE_PER_TRADE_MY = 4;
    public const int UI_AREA_TYPE_PER_TRADE_OTHER = 5;
    public const int UI_AREA_TYPE_DROP_ITEM = 6;
    public const int UI_AREA_TYPE_SKILL_TREE = 7;
    public const int UI_AREA_TYPE_SKILL_HOTKEY = 8;
    public const int UI_AREA_TYPE_TRADE_MY = 11;
    public const int UI_AREA_TYPE_PER_TRADE_INV = 12;
    public const int UI_AREA_TYPE_COS_SLOT = 17;
    public const int UI_AREA_TYPE_MAGIC_BAG = 18;
    public const int UI_AREA_TYPE_TRADE_CART25 = 20;

    // Which buttons a message box has
    public const int MB_OK = 0;
    public const int MB_YESNO = 4;
    /// <summary>Cancel alone.</summary>
    public const int MB_CANCEL = 6;
}
