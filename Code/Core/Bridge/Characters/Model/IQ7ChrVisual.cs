namespace Velquor.Core;

/// <summary>How the host shows one model.</summary>
public interface IQ7ChrVisual : IDisposable
{
    /// <summary>The model's parts changed.</summary>
    void SetParts(CQ7Chr model);

    /// <summary>The model's plugs changed.</summary>
    void SetPlugs(CQ7Chr model);

    /// <summary>The pose of this frame: the joints' matrices are in the model's space, in the order of their numbers.</summary>
    void UpdatePose(CQ7Chr model, in __Matrix44 world, List<__Matrix44> joints);

    void SetVisible(bool visible);
}
