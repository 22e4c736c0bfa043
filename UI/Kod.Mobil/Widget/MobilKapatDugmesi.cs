/*
 * Gives a window a close button in its upper right corner and runs the passed action when it is
 * tapped. Kur builds the button and asks Picture for an image in use elsewhere, whose sprite and
 * mode it copies; if there is none, the button is a plain coloured box. ClosePoints does this for
 * "mobil_char" as that window opens.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Gives a window without one a button that closes it. In English: "mobile close button".</summary>
public static class MobilKapatDugmesi
{
    private const string Close = "mobil_kapat", Beginning = "btn_close__normal", Best = "btn_close__normal__re_page_state";
    private const float Enlarged = 1.36f;

    private static readonly Color s_plain = new(0.6f, 0.2f, 0.1f);

    /// <summary>In English: "set up".</summary>
    /// <param name="w">The window.</param>
    /// <param name="kapat">What closes it.</param>
    public static void Kur(UiWindow? w, Action? kapat)
    {
        // The child's name marks a window that has its button, so a repeated call adds no second
        // one.
        if (!w || w.Entity.Child(Close) is not null)
            return;
        var rect = new Entity(Close, w.Entity, rect: true, w.Entity.Layer).Rect!;
        // With the pivot in the corner too, enlarging grows the button left and down: 55 by 53
        // becomes about 75 by 72.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.One;
        rect.Size = new Vector2(55, 53);
        rect.Pos = new Vector2(-20, -27);
        rect.Entity.LocalScale = new Vector3(Enlarged, Enlarged, 1);
        MobilYaziSerbest.Kur(rect.Entity);
        var image = rect.Entity.Add<GuiImage>();
        if (Picture() is { } like)
        {
            image.Sprite = like.Sprite;
            image.Mode = like.Mode;
        }
        else
        {
            image.Color = s_plain;
        }
        rect.Entity.Add<GuiButton>().Clicked.Add(() => kapat?.Invoke());
        rect.Entity.SiblingIndex = int.MaxValue;
    }

    [OnOpening("mobil_char")]
    private static void ClosePoints(UiWindow w) => Kur(w, CUIMobilStat25.Kapat25);

    // Another window's close button shows how they look.
    private static GuiImage? Picture()
    {
        var images = new List<GuiImage>();
        World.Find(images);
        // An image without a sprite gives null here, which is not true, so it goes too and the
        // search below can read Sprite.
        images.RemoveAll(static image => image.Sprite?.Name.StartsWith(Beginning, StringComparison.Ordinal) != true);
        return images.Find(static image => image.Sprite!.Name == Best) ?? images.LastOrDefault();
    }
}
