namespace Velquor.View;

/// <summary>Dresses the plain controls of <see cref="SettingsUi"/> in the pictures of the game's windows, where the content has them.</summary>
internal static class SettingsLook
{
    private const string AtlasKey = UiAtlasBinder.AtlasPrefix + "ui_settings";

    // The pictures are drawn for the game's screen, whose pixels are larger than the units of the canvas.
    private const float PixelScale = 768 / VelquorCanvasScaler.RefH;

    private static readonly UiSoundFile s_click = new(@"Snd\click.wav");

    private static Atlas? s_atlas;

    /// <summary>The sound of all buttons.</summary>
    public static void PlayClick() => s_click.Play();

    /// <summary>Gives a rectangle a picture.</summary>
    public static void Dress(GuiImage image, string look)
    {
        if (Picture(look) is not { } sprite)
            return;
        image.Sprite = sprite;
        image.Mode = GuiDraw.Sliced;
        image.PixelScale = PixelScale;
        image.Color = Color.White;
    }

    /// <summary>Gives a button a picture for each of its states.</summary>
    public static void Dress(GuiButton button, string look)
    {
        if (Picture(look) == null)
            return;
        Dress((GuiImage)button.Target!, look);
        button.Look = GuiLook.Swap;
        button.OnPressed = Picture(look + "_down");
        button.OnHighlighted = Picture(look + "_on");
        button.OnDisabled = Picture(look + "_off");
    }

    /// <summary>Adds the band behind a window's title, a little wider than the window.</summary>
    public static void AddHead(Entity window, int layer)
    {
        if (Picture("head") == null)
            return;
        var head = SettingsUi.Panel(window, "head", Color.White, layer, false);
        SettingsUi.Stretch(head.Entity, 0, 1, 1, 1, -8, -62, 8, -6);
        Dress(head, "head");
    }

    private static Sprite? Picture(string look)
    {
        if (!s_atlas && Assets.Has<Atlas>(AtlasKey))
            s_atlas = ContentLoader.Load<Atlas>(AtlasKey);
        return s_atlas ? s_atlas.Get(look) : null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_atlas = null;
}
