namespace Ombra;

public abstract partial class Component
{
    /// <summary>The methods behind the hooks, by name, so that a class can be asked which of them it overrides.</summary>
    internal static readonly (Hooks Hook, string Method)[] HookMethods =
    [
        (Hooks.Create, nameof(OnCreate)), (Hooks.Enable, nameof(OnEnable)), (Hooks.Start, nameof(OnStart)),
        (Hooks.Update, nameof(OnUpdate)), (Hooks.LateUpdate, nameof(OnLateUpdate)), (Hooks.Disable, nameof(OnDisable)),
        (Hooks.Destroy, nameof(OnDestroy)), (Hooks.RectChanged, nameof(OnRectChanged)), (Hooks.Focus, nameof(OnFocus)),
        (Hooks.Pause, nameof(OnPause)), (Hooks.Quit, nameof(OnQuit)),
    ];

    // The two that run in every frame; their callers catch for many at once.
    internal void CallStart() => OnStart();
    internal void CallUpdate() => OnUpdate();
    internal void CallLateUpdate() => OnLateUpdate();

    /// <summary>Runs a hook when the class overrides it. An exception is reported and goes no further.</summary>
    internal void Call(Hooks hook, bool on = false)
    {
        if (Type.Has(hook))
            CallNow(hook, on); // most have none, so this much is worth inlining
    }

    private void CallNow(Hooks hook, bool on)
    {
        try
        {
            switch (hook)
            {
                case Hooks.Create: OnCreate(); break;
                case Hooks.Enable: OnEnable(); break;
                case Hooks.Disable: OnDisable(); break;
                case Hooks.Destroy: OnDestroy(); break;
                case Hooks.RectChanged: OnRectChanged(); break;
                case Hooks.Focus: OnFocus(on); break;
                case Hooks.Pause: OnPause(on); break;
                case Hooks.Quit: OnQuit(); break;
                default: throw new ArgumentOutOfRangeException(nameof(hook), hook, null);
            }
        }
        catch (Exception e)
        {
            Faults.Report(e, this, $"Hook {hook}");
        }
    }
}
