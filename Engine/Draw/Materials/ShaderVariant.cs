namespace Ombra;

/// <summary>What the engine adds to a shader's own keywords for one draw. Each is a word that the shader's text finds defined.</summary>
[Flags]
internal enum ShaderVariant : byte
{
    Plain = 0,
    Skinned = 1,

    /// <summary>Draws into the shadow map.</summary>
    Caster = 2,

    Shadows = 4,
    SoftShadows = 8,
    CornerLamps = 16,
    PixelLamps = 32,

    /// <summary>A <see cref="MaterialBlock"/> lies over the material; all other draws can skip what only blocks switch on.</summary>
    OwnValues = 64,

    /// <summary>What falls on a thing from around.</summary>
    Lights = Shadows | SoftShadows | CornerLamps | PixelLamps,

    /// <summary>Those that only shaders with light are compiled for.</summary>
    LitOnly = Lights | OwnValues,
}
