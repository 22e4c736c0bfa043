/*
 * Tells which mouse button a gesture belongs to; Left is the default.
 */
namespace Ombra;

public enum PointerButton { Left, Right, Middle }
