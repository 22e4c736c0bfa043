using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>A button that stands over somebody or something in the world.</summary>
internal sealed class WorldButton
{
    public const int Free = -1;

    private const float SmallestText = 18, LargestText = 30;

    // As large as the design has the text, before the player's wish.
    private readonly float _designedText;

    public WorldButton(Entity node, Action<WorldButton> pressed)
    {
        Rect = node.Rect!;
        Group = node.GetOrAdd<GuiGroup>();
        Label = MobilPencereDuzen.Yazi(node);
        // What it says and how large is settled here.
        MobilYaziSerbest.Kur(node);
        if (Label)
        {
            Label.Entity.Get<GuiLocalized>()?.Destroy();
            var trace = Label.Entity.GetOrAdd<UiYaziIz>();
            _designedText = trace.orj > 0 ? trace.orj : Label.Size;
            trace.muaf = true;
            Label.AutoMin = SmallestText;
            Label.AutoSize = true;
            Label.Wrap = false;
        }
        node.Get<GuiButton>()?.Clicked.Add(() => pressed(this));
    }

    public RectNode Rect { get; }

    public GuiGroup Group { get; }

    public GuiText? Label { get; }

    /// <summary>For whom it stands: the server's number of a character, from -2 down an object; or <see cref="Free"/>.</summary>
    public int Id { get; set; } = Free;

    /// <summary>What a press uses, for an object.</summary>
    public CQ7Shape? Shape { get; set; }

    /// <summary>Where it belongs. It moves there when that has been settled for all.</summary>
    public Vector2 At { get; set; }

    /// <summary>How far it has unfolded, 0 to 1.</summary>
    public float Unfolded { get; set; }

    /// <summary>The last search has found whom it stands for.</summary>
    public bool IsWanted { get; set; }

    /// <summary>The HUD leaves no room for it.</summary>
    public bool IsBlocked { get; set; }

    public bool IsShown => Id != Free && Rect && Rect.Entity.Active;

    /// <summary>Its box, as if it had unfolded.</summary>
    public RectF Box => RectF.From(At - Rect.Rect.Size * Rect.Pivot, Rect.Rect.Size);

    public void Show(bool on)
    {
        if (on && Label)
            Label.AutoMax = Math.Max(UiYaziStandardi.Hedef(_designedText, 1, Rect.Size.Y), LargestText);
        if (Rect.Entity.Active != on)
            Rect.Entity.Active = on;
    }
}
