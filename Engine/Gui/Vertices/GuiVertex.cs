using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>A vertex as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GuiVertex
{
    internal Vector2 Position, Uv, Uv2;
    internal Color32 Color;
    internal int Spare;
}
