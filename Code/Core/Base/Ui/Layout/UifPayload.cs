namespace Velquor.Core;

/// <summary>What a layout file says of one kind of control alone.</summary>
public abstract record UifPayload;

/// <summary>How a text is written; of a list, its rows.</summary>
/// <param name="Face">The font's name.</param>
/// <param name="Height">The height in points.</param>
/// <param name="Flags">1 bold, 2 italic.</param>
/// <param name="Color">0xAARRGGBB.</param>
public sealed record UifFont(string Face, short Height, byte Flags, uint Color) : UifPayload;

/// <summary>Of a string.</summary>
/// <param name="Text">The English text.</param>
/// <param name="Font">How it is written.</param>
public sealed record UifText(string Text, UifFont Font) : UifPayload;

/// <summary>Of an image or an icon.</summary>
/// <param name="Texture">The texture's file name.</param>
/// <param name="Uv">The part of the texture, in fractions.</param>
/// <param name="Color">What the texture is multiplied with, 0xAARRGGBB.</param>
/// <param name="FramesPerSecond">How fast the children follow each other as frames.</param>
public sealed record UifImage(string Texture, __FLOAT_RECT Uv, uint Color, float FramesPerSecond) : UifPayload;

/// <summary>Of a button.</summary>
/// <param name="OverSound">Played when the pointer comes over it.</param>
/// <param name="ClickSound">Played when it is clicked.</param>
public sealed record UifButton(string OverSound, string ClickSound) : UifPayload;

/// <summary>Of an edit.</summary>
/// <param name="Maximum">The most characters it takes; 0 for any number.</param>
public sealed record UifEdit(int Maximum) : UifPayload;

/// <summary>Of an area.</summary>
/// <param name="AreaType">One of the UI_AREA_TYPE_ constants.</param>
public sealed record UifArea(int AreaType) : UifPayload;

/// <summary>Of a progress, track or scroll bar.</summary>
/// <param name="Minimum">The lowest position.</param>
/// <param name="Maximum">The highest position.</param>
/// <param name="Position">The position at the start.</param>
/// <param name="Line">The step of the arrows and the wheel.</param>
/// <param name="Page">The step of a click beside the thumb.</param>
public sealed record UifRange(int Minimum, int Maximum, int Position, int Line, int Page) : UifPayload;
