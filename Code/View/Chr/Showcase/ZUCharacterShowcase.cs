namespace Velquor.View;

/// <summary>Steps all <see cref="ZUCharacterAnimator"/>s of the scene: N next, P previous, space switches going on by itself.</summary>
public sealed class ZUCharacterShowcase : Component
{
    // Notes of the tool that built the scene.
    public string categoryOrder = "";
    public int characterCount;

    protected override void OnUpdate()
    {
        if (Keyboard.Current is not { } keys)
            return;
        if (keys[Key.N].WentDown)
            ShowcaseKeys.ForAll<ZUCharacterAnimator>(static animator => animator.Next());
        if (keys[Key.P].WentDown)
            ShowcaseKeys.ForAll<ZUCharacterAnimator>(static animator => animator.Previous());
        if (keys[Key.Space].WentDown)
            ShowcaseKeys.ForAll<ZUCharacterAnimator>(static animator => animator.cycle = !animator.cycle);
    }
}
