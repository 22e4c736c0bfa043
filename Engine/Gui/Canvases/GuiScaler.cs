namespace Ombra;

/// <summary>Beside a root canvas, it says how many window pixels a unit has.</summary>
public class GuiScaler : Component
{
    public virtual float Factor() => 1;
}
