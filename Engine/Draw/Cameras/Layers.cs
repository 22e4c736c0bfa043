namespace Ombra;

/// <summary>The layers that are fixed, and all of them by name.</summary>
public static class Layers
{
    public const int World = 0, Effects = 1, Gui = 5, WorldSmall = 8, WorldMedium = 9, WorldLarge = 10, EffectTour = 28, Previews = 31;

    /// <summary>The number of a layer; -1 when there is none of this name.</summary>
    public static int Find(string name) => name switch
    {
        "World" => World,
        "Effects" => Effects,
        "UI" => Gui,
        "World_Small" => WorldSmall,
        "World_Medium" => WorldMedium,
        "World_Large" => WorldLarge,
        "EffectTour" => EffectTour,
        "Previews" => Previews,
        _ => -1,
    };
}
