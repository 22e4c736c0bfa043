namespace Velquor.Core;

/// <summary>Where a draw operation belongs: with the control that recorded it, or above everything.</summary>
public enum UiOpLayer : byte
{
    Owner = 0,
    Top = 1,
}
