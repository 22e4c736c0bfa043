namespace Velquor.View;

/// <summary>Marks an object whose images are cut to a circle. In English: "mobile reference: circle".</summary>
public sealed class MobilRefDaire : Component
{
    /// <summary>What cuts them.</summary>
    public Material? material;

    // In English: "apply".
    public void Uygula(GuiImage? img)
    {
        if (img && material)
            img.Material = material;
    }
}
