using System.Security.Cryptography;
using System.Text;

namespace Velquor.View;

/// <summary>Protects a password where the system offers no protection: with AES, by a random secret in a private file of the user.</summary>
internal static class LoginSecret
{
    private const string AesPrefix = "a1:";
    private const int SecretSize = 32;
    private const int IvSize = 16;

    /// <summary>Whether a stored text is of this form.</summary>
    public static bool IsStoredForm(string text) => text.StartsWith(AesPrefix, StringComparison.Ordinal);

    /// <summary>The stored form; empty when the secret cannot be kept.</summary>
    public static string Protect(byte[] password, string keyPath, byte[] entropy)
    {
        if ((ReadSecret(keyPath) ?? NewSecret(keyPath)) is not { } secret)
            return "";
        using var aes = Aes.Create();
        aes.Key = Key(secret, entropy);
        var iv = RandomNumberGenerator.GetBytes(IvSize);
        return AesPrefix + Convert.ToBase64String([.. iv, .. aes.EncryptCbc(password, iv)]);
    }

    /// <summary>The password; null without the secret. A damaged text is a format or cryptographic error.</summary>
    public static byte[]? Unprotect(string text, string keyPath, byte[] entropy)
    {
        var bytes = Convert.FromBase64String(text[AesPrefix.Length..]);
        if (bytes.Length <= IvSize || ReadSecret(keyPath) is not { } secret)
            return null;
        using var aes = Aes.Create();
        aes.Key = Key(secret, entropy);
        return aes.DecryptCbc(bytes.AsSpan(IvSize), bytes.AsSpan(0, IvSize));
    }

    // The device takes part, so that copied files are of no use on another one.
    private static byte[] Key(byte[] secret, byte[] entropy) =>
        SHA256.HashData([.. secret, .. Encoding.UTF8.GetBytes(DeviceIdentity.UniqueId + "|"), .. entropy]);

    private static byte[]? ReadSecret(string path)
    {
        try
        {
            return File.ReadAllBytes(path) is { Length: SecretSize } secret ? secret : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static byte[]? NewSecret(string path)
    {
        var secret = RandomNumberGenerator.GetBytes(SecretSize);
        var half = path + ".tmp";
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            File.Delete(half);
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var file = new FileStream(half, options))
                file.Write(secret);
            File.Move(half, path, overwrite: true);
            return secret;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("[giris] {} could not be written, so the password is not remembered: {}", path, e.Message);
            return null;
        }
    }
}
