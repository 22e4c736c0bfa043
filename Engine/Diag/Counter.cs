namespace Ombra;

/// <summary>What the engine counts in each frame. The public names are these with a small first letter.</summary>
internal enum Counter
{
    /// <summary>Draw calls of one object.</summary>
    Standard,

    /// <summary>Draw calls of many objects at once.</summary>
    Instanced,

    /// <summary>Changes of shader or material between two draws.</summary>
    States,

    Triangles,
    ShadowCasters,

    /// <summary>Skinned meshes in sight.</summary>
    Skinned,

    /// <summary>Managed bytes that the main thread allocated.</summary>
    GcAlloc,

    /// <summary>Managed bytes in use.</summary>
    GcUsed,

    /// <summary>Bytes that the system counts for the process.</summary>
    SystemUsed,

    /// <summary>Canvases that were packed again.</summary>
    GuiRebuilds,

    GuiQuads,

    /// <summary>Vertices of canvases that were handed to the graphics card.</summary>
    GuiVertices,

    /// <summary>Texts that were laid out.</summary>
    TextLayouts,

    /// <summary>Texts that were split and measured anew.</summary>
    TextMeasures,

    /// <summary>Pictures of glyphs that were made.</summary>
    Glyphs,

    /// <summary>Setters that were given another value than they had.</summary>
    SetterWrites,
}
