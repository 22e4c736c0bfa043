namespace Velquor.View;

/// <summary>The font of controls that no layout describes.</summary>
public static class UiFonts
{
    public static FontFace Default => FontFace.Default;
}
