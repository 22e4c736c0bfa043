/*
 * Encrypts and decrypts byte arrays with the Windows data protection functions, bound to the
 * current user and to the entropy given. Both public methods go through one call that pins the
 * arrays, picks the native function and copies its result into a managed array. Bytes can be
 * unprotected only with the same entropy they were protected with.
 */
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>Windows' own protection of a user's data.</summary>
internal static partial class DataProtection
{
    /// <summary>
    /// With this flag a call that would need a prompt fails instead, and the caller gets null.
    /// </summary>
    private const int CRYPTPROTECT_UI_FORBIDDEN = 1;

    /// <summary>The protected bytes; null when the system refuses.</summary>
    public static byte[]? Protect(byte[] data, byte[] entropy) => Call(data, entropy, protect: true);

    /// <summary>The bytes behind protected ones; null when the system refuses.</summary>
    public static byte[]? Unprotect(byte[] data, byte[] entropy) => Call(data, entropy, protect: false);

    private static unsafe byte[]? Call(byte[] data, byte[] entropy, bool protect)
    {
        // Blob holds raw pointers, so both arrays must stay pinned until the native call returns.
        fixed (byte* pData = data, pEntropy = entropy)
        {
            var input = new Blob { Size = data.Length, Bytes = pData };
            var mixed = new Blob { Size = entropy.Length, Bytes = pEntropy };
            var done = protect
                ? CryptProtectData(&input, "Velquor", &mixed, 0, 0, CRYPTPROTECT_UI_FORBIDDEN, out var output)
                : CryptUnprotectData(&input, 0, &mixed, 0, 0, CRYPTPROTECT_UI_FORBIDDEN, out output);
            if (!done)
                return null;
            // The system allocated the output: it is copied first, then freed even if the copy
            // throws.
            try
            {
                return new ReadOnlySpan<byte>(output.Bytes, output.Size).ToArray();
            }
            finally
            {
                LocalFree((nint)output.Bytes);
            }
        }
    }

    [LibraryImport("crypt32", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static unsafe partial bool CryptProtectData(Blob* input, string description, Blob* entropy, nint reserved, nint prompt, int flags, out Blob output);

    [LibraryImport("crypt32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static unsafe partial bool CryptUnprotectData(Blob* input, nint description, Blob* entropy, nint reserved, nint prompt, int flags, out Blob output);

    [LibraryImport("kernel32")]
    private static partial nint LocalFree(nint memory);

    /// <summary>
    /// Read by native code through its address, so the 32-bit size must stay before the pointer.
    /// </summary>
    private unsafe struct Blob
    {
        public int Size;
        public byte* Bytes;
    }
}
