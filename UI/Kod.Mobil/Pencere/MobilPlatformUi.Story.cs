using System.Numerics;

namespace Velquor.UI.Mobil;

// The story plays on a black screen, and a tap anywhere goes on.
public sealed partial class MobilPlatformUi
{
    internal const string StoryTouch = "mobil_hikaye_dokunus", StoryGround = "mobil_hikaye_zemini";

    /// <summary>A picture of one colour that covers the screen, wherever in it the window stands. In English: "full screen".</summary>
    public static RectNode TamEkran(UiWindow w, string name, Color color, bool takesTouches)
    {
        var cover = new Entity(name, w.Entity, rect: true);
        var rect = cover.Rect!;
        rect.AnchorMin = new Vector2(-10);
        rect.AnchorMax = new Vector2(11);
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
        var image = cover.Add<GuiImage>();
        image.Color = color;
        image.Hits = takesTouches;
        return rect;
    }

    // The game lays the window out itself.
    private static void SetUpStory(UiWindow w)
    {
        w.Entity.LocalScale = Vector3.One;
        MobilYaziSerbest.Kur(w.Entity);
        w.Entity.GetOrAdd<MobilHikaye>();
        var ground = w.Entity.Child(StoryGround) ?? TamEkran(w, StoryGround, Color.Black, false).Entity;
        var touch = w.Entity.Child(StoryTouch);
        if (touch is null)
        {
            touch = TamEkran(w, StoryTouch, Color.Clear, true).Entity;
            touch.Add<GuiButton>().Clicked.Add(COffline2622MainStory.MobilGec25);
        }
        ground.SiblingIndex = 0;
        touch.SiblingIndex = int.MaxValue;
    }
}
