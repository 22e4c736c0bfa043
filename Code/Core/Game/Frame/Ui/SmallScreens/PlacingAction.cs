/*
 * Tells what IPlacingWindow.ActionOf offers for an icon; None differs from null.
 */
namespace Velquor.Core;

public enum PlacingAction { None, Place, TakeBack }
