/*
 * Style flags that combine bitwise: bold and italic together are 3.
 */
namespace Ombra;

[Flags]
public enum FontBits { None = 0, Bold = 1, Italic = 2 }
