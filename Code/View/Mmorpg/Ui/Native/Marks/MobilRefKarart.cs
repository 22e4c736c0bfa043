namespace Velquor.View;

/// <summary>Darkens what lies below it. In English: "mobile reference: dim".</summary>
public sealed class MobilRefKarart : Component
{
    /// <summary>How much; 1 is black. In English: "ratio".</summary>
    public float Oran = 0.45f;

    /// <summary>Whether what is dark still takes touches. In English: "touch is on".</summary>
    public bool DokunusAcik;

    /// <summary>Another number tells that one was switched on or off. In English: "version".</summary>
    public static int Surum { get; private set; }

    protected override void OnEnable() => Surum++;

    protected override void OnDisable() => Surum++;
}
