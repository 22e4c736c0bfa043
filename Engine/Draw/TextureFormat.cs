/*
 * Lists the choices for storing, wrapping and filtering a texture's pixels.
 */
namespace Ombra;

public enum TextureFormat { Rgba8, R8, Bc1, Bc3, Bc7, Rgba16F }

public enum TextureWrap { Repeat, Clamp }

public enum TextureFilter { Point, Linear }
