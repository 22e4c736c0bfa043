namespace Velquor.Core;

/// <summary>The kind of a control, as layouts name it.</summary>
public enum UiNodeType
{
    Base = 0,
    Button = 1,
    Static = 2,
    Progress = 3,
    Image = 4,
    ScrollBar = 5,
    String = 6,
    TrackBar = 7,
    Edit = 8,
    Area = 9,
    Tooltip = 10,
    Icon = 11,

    /// <summary>A window that takes dropped icons.</summary>
    IconManager = 12,

    List = 14,
    Group15 = 15,
    Group16 = 16,
    Group17 = 17,
    Flash = 18,
    Unknown = 99,
}
