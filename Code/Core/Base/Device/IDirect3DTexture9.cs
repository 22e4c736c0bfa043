namespace Velquor.Core;

/// <summary>A recorded texture; the host attaches the picture that it draws.</summary>
public sealed class IDirect3DTexture9(int width, int height, int levels, int format)
{
    /// <summary>Makes or renews the host's picture from <see cref="Bits"/>; false when it cannot.</summary>
    public static Func<IDirect3DTexture9, bool>? HostUpload;

    /// <summary>Takes back a picture that the host made.</summary>
    public static Action<object>? HostRelease;

    public int Width = width;
    public int Height = height;
    public int Levels = levels;

    /// <summary>A D3DFMT_ number of <see cref="D3D9"/>.</summary>
    public int Format = format;

    /// <summary>The host's picture, or null until it was uploaded.</summary>
    public object? HostTexture;

    /// <summary>The name of the file that the texture came from.</summary>
    public string DebugName = "";

    /// <summary>The pixels of the largest level, once it was locked.</summary>
    public byte[]? Bits;

    /// <summary>Whether the pixels changed since the host took them.</summary>
    public bool Dirty;

    /// <summary>Whether <see cref="HostTexture"/> belongs to somebody else, who is told by <see cref="OwnerRelease"/>.</summary>
    public bool HostShared;

    /// <summary>Gives a borrowed picture back to its owner.</summary>
    public Action? OwnerRelease;

    /// <summary>Hands out the pixels of the largest level for writing, row by row; negative for other levels and for compressed formats.</summary>
    public int LockRect(int level, out byte[]? bits)
    {
        var size = Format switch
        {
            D3D9.D3DFMT_A8R8G8B8 or D3D9.D3DFMT_X8R8G8B8 => 4,
            >= D3D9.D3DFMT_R5G6B5 and <= D3D9.D3DFMT_A4R4G4B4 => 2,
            _ => 0,
        };
        bits = level == 0 && size != 0 ? Bits ??= new byte[Width * Height * size] : null;
        return bits == null ? -1 : 0;
    }

    /// <summary>Ends the writing and hands the pixels to the host.</summary>
    public int UnlockRect(int level)
    {
        if (level != 0)
            return 0;
        Dirty = true;
        HostUpload?.Invoke(this);
        return 0;
    }

    /// <summary>Gives the host's picture back and drops the pixels.</summary>
    public int Release()
    {
        if (HostShared)
            DetachShared();
        else if (HostTexture != null)
            HostRelease?.Invoke(HostTexture);
        HostTexture = null;
        Bits = null;
        return 0;
    }

    /// <summary>Lets go of a borrowed picture.</summary>
    public void DetachShared()
    {
        var release = OwnerRelease;
        OwnerRelease = null;
        HostTexture = null;
        HostShared = false;
        release?.Invoke();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostUpload = null;
        HostRelease = null;
    }
}
