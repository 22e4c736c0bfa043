namespace Ombra;

/// <summary>Base of everything that draws letters.</summary>
public abstract class GuiLetters : GuiGraphic
{
    // Letters that are shown larger or smaller than they were made, up to this factor, wait until their canvas is at rest.
    private const float Patience = 2;

    private static readonly List<GuiLetters> Waiting = [];

    // What the letters were made for.
    private float pixels, upright;

    // What they are shown for, and the frame in which that changed; 0 = they do not wait.
    private float shown;
    private int changed;

    /// <summary>The pictures of the letters.</summary>
    public sealed override Texture? Texture { get => GlyphSheet.Texture; set { } }

    internal sealed override Material Standard => GlyphSheet.Material;

    internal sealed override bool Suits(float pixels)
    {
        if (upright != Upright || pixels > this.pixels * Patience || pixels * Patience < this.pixels)
            return false;
        shown = pixels;
        if (Sharp)
            return true;
        if (changed == 0)
            Waiting.Add(this);
        changed = Clock.Frame;
        return true;
    }

    /// <summary>Has the letters of canvases that came to rest made anew at their size.</summary>
    internal static void Settle()
    {
        for (var i = Waiting.Count - 1; i >= 0; i--)
        {
            var letters = Waiting[i];
            if (letters)
            {
                if (letters.changed >= Clock.Frame - 1)
                    continue;
                letters.changed = 0;
                if (!letters.Sharp)
                    letters.Dirty();
            }
            Waiting[i] = Waiting[^1];
            Waiting.RemoveAt(Waiting.Count - 1);
        }
    }

    /// <summary>Has all texts look for their letters again.</summary>
    internal static void DirtyAll()
    {
        DirtyAll(ComponentType<GuiText>.Info);
        DirtyAll(ComponentType<GuiLabel>.Info);

        static void DirtyAll(ComponentType type)
        {
            for (var i = 0; i < type.Living.Count; i++)
                (type.Living.Items[i] as GuiLetters)?.Dirty();
        }
    }

    /// <summary>The text as it is now, and where and how it is drawn.</summary>
    private protected abstract TextRun Lay(out TextPen pen);

    protected sealed override void Build(VertexBuilder into)
    {
        var run = Lay(out var pen);
        var toWorld = Entity.ToWorld;
        pixels = shown = new Vector2(toWorld.M21, toWorld.M22).Length();
        upright = Upright;
        run.Draw(into, pen with { Pixels = pixels, Upright = upright });
    }

    private bool Sharp => MathF.Abs(shown - pixels) <= pixels * 1e-4f;

    private float Upright => Scope.ToCanvas is { M11: > 0, M12: 0, M21: 0 } m ? Math.Max(0, m.M22) : 0;
}
