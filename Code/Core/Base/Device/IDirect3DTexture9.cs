namespace Velquor.Core;

/// <summary>A recorded texture; the host attaches the picture that it draws.</summary>
public sealed partial class IDirect3DTexture9
{
    /// <summary>The host's picture, or null until it was uploaded.</summary>
    public object? HostTexture;
}
