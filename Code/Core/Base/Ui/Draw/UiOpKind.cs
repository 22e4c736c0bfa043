namespace Velquor.Core;

/// <summary>What a recorded draw operation draws.</summary>
public enum UiOpKind : byte
{
    Image = 0,

    /// <summary>A rectangle without a texture.</summary>
    ImageFlat = 1,

    /// <summary>The text of a string control.</summary>
    Text = 2,

    /// <summary>A font's text at a point of the screen.</summary>
    ScreenText = 3,

    Line = 4,

    /// <summary>The outline of a rectangle.</summary>
    Frame = 5,

    Fill = 6,
    TooltipFrame = 7,

    /// <summary>The pie over an icon that cannot be used yet.</summary>
    Cooldown = 8,

    /// <summary>The dots and the arrow of the minimap.</summary>
    Minimap = 9,

    RenderTexture = 10,
}
