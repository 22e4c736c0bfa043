namespace Velquor.Core;

/// <summary>Where <see cref="CLocalInput"/> gets its keys from.</summary>
public interface IInput
{
    /// <summary>Fills the 256 key states, by scan code: not 0 while the key is down. False when there is no answer in this frame.</summary>
    bool GetKeyboardState(byte[] keys);

    /// <summary>Whether a virtual key or mouse button is down.</summary>
    bool IsVkDown(int virtualKey);

    /// <summary>How far the wheel has turned in this frame, forward above 0.</summary>
    float ReadWheel();
}
