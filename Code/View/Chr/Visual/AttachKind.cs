namespace Velquor.View;

/// <summary>Where on a character an item hangs.</summary>
public enum AttachKind { Unknown = -1, RightHand, LeftHand, Back, Wings, Fairy, Cloak, HeadTop, Talisman, Emblem }
