namespace Velquor.Core;

public static partial class GameDef
{
    // The parts that a body is made of
    public const sbyte PART_POS_UNKNOWN = -1;
    public const sbyte PART_POS_UPPER = 0;
    public const sbyte PART_POS_LOWER = 1;
    public const sbyte PART_POS_FACE = 2;
    public const sbyte PART_POS_HANDS = 3;
    public const sbyte PART_POS_FEET = 4;
    public const sbyte PART_POS_HAIR_HELMET = 5;
    public const sbyte PART_POS_COUNT = 6;

    // Where models hang on a body
    public const sbyte PLUG_POS_UNKNOWN = -1;
    public const sbyte PLUG_POS_RIGHTHAND = 0;
    public const sbyte PLUG_POS_LEFTHAND = 1;
    public const sbyte PLUG_POS_BACK = 2;
    public const sbyte PLUG_POS_KNIGHTS_GRADE = 3;
    public const sbyte PLUG_POS_COUNT = 4;
}
