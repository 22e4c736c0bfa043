namespace Ombra;

/// <summary>The hooks that a component class overrides.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Create = 1,
    Enable = 2,
    Start = 4,
    Update = 8,
    LateUpdate = 16,
    Disable = 32,
    Destroy = 64,
    RectChanged = 128,
    Focus = 256,
    Pause = 512,
    Quit = 1024,
}
