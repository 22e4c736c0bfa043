namespace Velquor.Core;

/// <summary>The options that the engine layer reads.</summary>
public sealed class __Options
{
    /// <summary>Not 0: characters have shadows.</summary>
    public int iUseShadow;

    // How many sizes smaller textures are loaded
    public int iTexLOD_Chr;
    public int iTexLOD_Shape;
    public int iTexLOD_Terrain;

    public int iViewWidth;
    public int iViewHeight;
    public int iViewColorDepth;
    public int iViewDist;
    public int iEffectSndDist;

    public bool bSndEnable;
    public bool bSndBgmEnable;
    public bool bSndEffectEnable;
    public bool bWindowCursor;
    public bool bWindowMode;
    public bool bVSyncEnabled;
}
