namespace Ombra;

/// <summary>One flag for the row, one for the column. Middle centres the height of the lines, midline the visible ink.</summary>
[Flags]
public enum TextAlign
{
    Left = 1, Center = 2, Right = 4, Justified = 8, Flush = 16, Geometry = 32,
    Top = 256, Middle = 512, Bottom = 1024, Baseline = 2048, Midline = 4096, Capline = 8192,
}
