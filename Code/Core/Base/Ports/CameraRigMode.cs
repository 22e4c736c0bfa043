namespace Velquor.Core;

/// <summary>Which scene a camera belongs to.</summary>
public enum CameraRigMode
{
    Gameplay = 0,
    Select = 1,
    Create = 2,
    Cutscene = 3,
}
