namespace Ombra;

/// <summary>A bus of the mixer.</summary>
public sealed class SoundGroup : EngineObject
{
    private readonly SoundGroup? parent;

    internal SoundGroup(SoundBus bus, SoundGroup? parent)
    {
        Path = bus.Path;
        Parameter = bus.Parameter;
        Decibels = bus.Decibels;
        this.parent = parent;
        Name = Assets.NameIn(bus.Path);
    }

    internal string Path { get; }

    internal string Parameter { get; }

    internal float Decibels { get; set; }

    /// <summary>What is left of a sound on its way through this group and those around it; 1 = all.</summary>
    internal float Gain => (Decibels <= SoundMixer.Silence ? 0 : MathF.Pow(10, Decibels / 20)) * (parent?.Gain ?? 1);
}
