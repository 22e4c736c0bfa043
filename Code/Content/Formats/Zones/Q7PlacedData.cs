namespace Velquor.Content.Formats;

/// <summary>The head of a shape or light of a zone.</summary>
public abstract class Q7PlacedData : Q7TransformData
{
    public Q7AnimKey PosKey { get => KeyPos; set => KeyPos = value; }

    public Q7AnimKey RotKey { get => KeyRot; set => KeyRot = value; }

    public Q7AnimKey ScaleKey { get => KeyScale; set => KeyScale = value; }
}
