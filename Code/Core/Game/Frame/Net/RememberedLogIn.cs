namespace Velquor.Core;

/// <summary>The remembered account and password, for the log-in procedures. The host installs it; without it nothing is remembered.</summary>
public static class RememberedLogIn
{
    /// <summary>Hands the remembered account, and the password if there is one, to two setters.</summary>
    public static Action<Action<string>, Action<string>>? Fill;

    /// <summary>Remembers an account and password after a log-in, as far as the player allows.</summary>
    public static Action<string, string>? Remember;

    /// <summary>Forgets the password of an account, for which the server refused one.</summary>
    public static Action<string>? ForgetPassword;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Fill = null;
        Remember = null;
        ForgetPassword = null;
    }
}
