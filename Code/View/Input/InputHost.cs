namespace Velquor.View;

/// <summary>Gives the game its keyboard and mouse.</summary>
public static class InputHost
{
    private static InputAdapter? s_RawOnly;

    /// <summary>The adapter with the player's keys; null while the content has no actions.</summary>
    public static InputAdapter? Adapter { get; private set; }

    /// <summary>While it is set the game gets no input.</summary>
    public static bool SuspendGame { get; set; }

    /// <summary>Whether the game gets its keys by actions.</summary>
    public static bool UsingActions => Adapter != null && ReferenceEquals(CLocalInput.s_Input, Adapter);

    /// <summary>Becomes the source of the game's input.</summary>
    public static void Install()
    {
        Adapter ??= InputAdapter.Create(true);
        if (Adapter == null)
            EngineLog.Error("Velquor: eylem haritası yüklenemedi (settings/input) — girdi ham katmandan (yeniden eşleme etkisiz)");
        CQ7UIBase.HostTooltip = KeyHints.WithOwnKey;
        KeyTexts.HostOwnKey = KeyHints.OwnKey;
        CLocalInput.InstallInput(Adapter ?? (s_RawOnly ??= new InputAdapter(new ActionAsset { Name = "VelquorInputRawOnly" })));
        EngineLog.Info("Velquor: girdi " + (Adapter == null ? "ham katman (eylem haritası yok)" : "eylem haritası"));
    }

    /// <summary>How far the wheel turned in this frame, forward above 0.</summary>
    public static float ReadWheel() => CLocalInput.s_Input?.ReadWheel() ?? 0;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_RawOnly = Adapter = null;
        SuspendGame = false;
    }
}
