/*
 * Holds display, detail and sound settings as plain public fields with starting values; nothing
 * here checks a value or reacts to a change, so whoever writes a field must keep it in range and
 * put it to use.
 */
namespace Velquor.Core;

/// <summary>What the options dialog edits: the game's settings in Option.ini.</summary>
public sealed class __GameOption
{
    public int iUseShadow = 1;

    // 0 = high, 1 = low
    public int iTexLOD_Chr;
    public int iTexLOD_Shape;
    public int iTexLOD_Terrain;

    public int iViewDist = 512;
    public int iViewWidth = 1024;
    public int iViewHeight = 768;
    public int iViewColorDepth = 16;
    public int iEffectSndDist = 48;
    public int iEffectCount = 2000;

    public bool bSndDuplicated = true;
    public bool bSoundBgm = true;
    public bool bSoundEffect = true;
    public bool bWindowCursor = true;
    public bool bWindowMode;
    public bool bEffectVisible = true;
    public bool bVSyncEnabled = true;
}
