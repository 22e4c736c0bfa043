namespace Velquor.View;

/// <summary>Gives each window a canvas of its own, so that a change in one leaves the others alone.</summary>
public static class UiSubCanvas
{
    /// <summary>Whether windows get one; the start option "ui-subcanvas 0" forbids it.</summary>
    public static readonly bool Enabled = TessunGame.CommandArg("ui-subcanvas") != "0";

    /// <summary>How many there were.</summary>
    public static int Count { get; private set; }

    /// <summary>Adds a canvas that is like the outermost one around the window.</summary>
    public static void Ensure(Entity? window)
    {
        if (!Enabled || !window || window.Get<GuiCanvas>() || window.Parent?.Up<GuiCanvas>()?.Root is not { } root)
            return;
        var canvas = window.Add<GuiCanvas>();
        (canvas.ExtraChannels, canvas.GammaColors) = (root.ExtraChannels, root.GammaColors);
        if (root.Entity.Get<GuiHits>() is { } outer)
        {
            var hits = window.Add<GuiHits>();
            hits.IgnoreReversed = outer.IgnoreReversed;
            hits.Blocking = outer.Blocking;
            hits.BlockMask = outer.BlockMask;
        }
        Count++;
    }
}
