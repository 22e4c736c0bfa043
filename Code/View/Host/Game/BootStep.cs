namespace Velquor.View;

/// <summary>A step of the game's start. False from <paramref name="Run"/> ends the start.</summary>
internal sealed record BootStep(string Name, Func<bool> Run)
{
    public BootStep(string name, Action run) : this(name, () =>
    {
        run();
        return true;
    })
    {
    }
}
