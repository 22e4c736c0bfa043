namespace Velquor.View;

/// <summary>Steps all <see cref="CharacterShowcase"/>s of the scene: N next, P previous, C switches going on by itself.</summary>
public sealed class ShowcaseKeys : Component
{
    protected override void OnUpdate()
    {
        if (Keyboard.Current is not { } keys)
            return;
        if (keys[Key.N].WentDown)
            ForAll<CharacterShowcase>(static showcase => showcase.Next());
        if (keys[Key.P].WentDown)
            ForAll<CharacterShowcase>(static showcase => showcase.Previous());
        if (keys[Key.C].WentDown)
            ForAll<CharacterShowcase>(static showcase => showcase.cycle = !showcase.cycle);
    }

    internal static void ForAll<T>(Action<T> action) where T : Component
    {
        List<T> found = [];
        World.Find(found, inactive: false);
        found.ForEach(action);
    }
}
