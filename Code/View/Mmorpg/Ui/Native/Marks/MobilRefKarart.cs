namespace Velquor.View;

/// <summary>Darkens what lies below it.</summary>
public sealed class MobilRefKarart : Component
{
    /// <summary>How much; 1 is black.</summary>
    public float Oran = 0.45f;

    /// <summary>Whether what is dark still takes touches.</summary>
    public bool DokunusAcik;

    /// <summary>Another number tells that one was switched on or off.</summary>
    public static int Surum { get; private set; }

    protected override void OnEnable() => Surum++;

    protected override void OnDisable() => Surum++;
}
