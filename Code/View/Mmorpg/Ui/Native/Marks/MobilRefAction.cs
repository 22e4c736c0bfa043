using System.Numerics;

namespace Velquor.View;

/// <summary>What a press on an object of a mobile layout does, and how the object looks selected and not.</summary>
public sealed class MobilRefAction : Component
{
    /// <summary>A command, with its argument after the first colon.</summary>
    public string act = "";

    /// <summary>The spoken label, in Turkish.</summary>
    public string aria = "";

    /// <summary>The button exists in the mobile layout alone, and mirrors no control. In English: "synthetic".</summary>
    public bool sentetik = true;

    /// <summary>The names of the objects that a press shows and hides. In English: "show".</summary>
    public string[] goster = [], gizle = [];

    public Sprite? normalSprite, seciliSprite;

    /// <summary>The object starts selected. In English: "start selected".</summary>
    public bool seciliBasla;

    /// <summary>The label has a colour for each look. In English: "text colour".</summary>
    public bool yaziRengi;

    public Color seciliYazi = Color.White, normalYazi = Color.White; // In English: "selected text".

    public string Prefix => act.IndexOf(':') is >= 0 and var colon ? act[..colon] : act;

    public string Arg => act.IndexOf(':') is >= 0 and var colon ? act[(colon + 1)..] : "";

    public bool HasToggle => goster.Length > 0 || gizle.Length > 0;

    /// <summary>Shows the selected look or the normal one. In English: "tab look".</summary>
    public void SekmeGorunum(bool secili)
    {
        if (Entity.Get<GuiButton>()?.Target is GuiImage image)
        {
            var sprite = secili ? seciliSprite : normalSprite;
            if (sprite)
            {
                image.Sprite = sprite;
                if (image.Override != null && image.Override != sprite)
                    image.Override = null;
                image.Enabled = true;
            }
            else if (normalSprite == null && seciliSprite != null)
            {
                image.Enabled = false;
            }
        }
        if (!yaziRengi || Entity.Down<GuiText>(inactive: true) is not { } label)
            return;
        var color = secili ? seciliYazi : normalYazi;
        if (Vector4.DistanceSquared(label.Color.ToVector(), color.ToVector()) >= 1e-10f)
            label.Color = color;
    }
}
