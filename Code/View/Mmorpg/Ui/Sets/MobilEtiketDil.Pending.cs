namespace Velquor.View;

/// <summary>Translates the labels of a window for small screens.</summary>
public static partial class MobilEtiketDil
{
    public static void Attach(Entity root)
    {
    }
}
