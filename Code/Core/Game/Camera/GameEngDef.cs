namespace Velquor.Core;

/// <summary>The view points of the game's camera.</summary>
public static class GameEngDef
{
    public const sbyte VP_UNKNOWN = -1;

    /// <summary>Behind the character, looking where it looks.</summary>
    public const sbyte VP_BACKWARD = 0;

    public const sbyte VP_FIRST_PERSON = 1;

    /// <summary>In front of the character, looking back at it.</summary>
    public const sbyte VP_FOWARD = 2;

    /// <summary>On an orbit of its own, however the character turns.</summary>
    public const sbyte VP_THIRD_PERSON = 3;
}
