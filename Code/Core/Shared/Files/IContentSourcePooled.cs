namespace Velquor.Core;

/// <summary>A content source that can read into the buffers of <see cref="FileIO"/>.</summary>
public interface IContentSourcePooled
{
    /// <summary>Reads a file into a rented buffer, which the caller gives back.</summary>
    bool ReadPooled(string path, out byte[] buffer, out int length);
}
