using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// What all arrangements do with windows and their parts.
public static partial class MobilPencereDuzen
{
    // Above item cards and below the loading screen.
    private const int TopOrder = 30500;

    // The top that each object had at first.
    private static readonly ConditionalWeakTable<Entity, StrongBox<float>> s_Y0 = [];

    /// <summary>Gives a window another size, and places it anew. In English: "window's size".</summary>
    public static void PencereBoyut(UiWindow? w, float width, float height)
    {
        if (!w || w.Root is not { } root)
            return;
        var size = new Vector2(MathF.Round(width), MathF.Round(height));
        var now = w.Rect.Rect.Size;
        if (root.designSize != size || Math.Abs(now.X - size.X) > 1 || Math.Abs(now.Y - size.Y) > 1)
        {
            root.designSize = size;
            if (!MobilRefYerlesim.Place(w, keepTaller: false))
            {
                // One that was drawn for the desktop stands in the middle.
                w.Rect.Size = size;
                PlatformUi.For(UiSet.Mobil)?.OnWindowMoved(w);
            }
        }
        if (Bul(w.Entity, "once") is { Parent.Name: "Gorunum_alt" } backdrop)
            Kutu(backdrop, w.Entity, 0, 0, size.X, size.Y);
    }

    /// <summary>Shows or hides an object that goes on being laid out. In English: "make visible".</summary>
    public static void GorunurYap(Entity? node, bool visible)
    {
        if (!node)
            return;
        var group = node.Get<GuiGroup>();
        if (group == null && visible)
            return;
        group ??= node.Add<GuiGroup>();
        group.Alpha = visible ? 1 : 0;
        group.BlocksHits = group.Interactable = visible;
    }

    /// <summary>Lifts an object above all windows. In English: "on top".</summary>
    public static void Ustte(Entity? node)
    {
        if (!node)
            return;
        var card = node.Get<MobilKartUstte>();
        if (card == null)
        {
            card = node.Add<MobilKartUstte>();
            card.sira = TopOrder;
        }
        card.Uygula();
    }

    /// <summary>Lays a dark ground behind what an object holds, which keeps fingers from what is behind it. In English: "lower ground".</summary>
    public static void AltZemin(Entity? node)
    {
        if (!node)
            return;
        var ground = node.Child(Ground);
        if (ground == null)
        {
            ground = Stretched(node, Ground, 6, 6);
            ground.Add<GuiImage>().Color = s_ground;
        }
        ground.SiblingIndex = 0;
    }

    /// <summary>A loaded sprite by its name. In English: "find a sprite".</summary>
    public static Sprite? SpriteBul(string? name) => string.IsNullOrEmpty(name) ? null : World.SpriteNamed(name);

    /// <summary>Moves an object down from where it stood at first. In English: "shift y".</summary>
    public static void KayY(Entity? node, Entity around, float dy)
    {
        if (!node)
            return;
        var box = Yer(node, around);
        if (!s_Y0.TryGetValue(node, out var first))
            s_Y0.Add(node, first = new StrongBox<float>(box.Y));
        if (Math.Abs(box.Y - first.Value - dy) > 0.5f)
            Kutu(node, around, box.X, first.Value + dy, box.Width, box.Height);
    }

    // A new object over the whole of another one, but for its edges.
    internal static Entity Stretched(Entity parent, string name, float side, float ends)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.Fill(new Vector2(side, ends));
        return rect.Entity;
    }

    internal static void ToFront(Entity? node)
    {
        if (node)
            node.SiblingIndex = (node.Parent?.ChildCount ?? 1) - 1;
    }
}
