namespace Velquor.Core;

/// <summary>Where the keys of one track lie among those of the skeleton.</summary>
internal struct KeyDesc25
{
    public int Offset;
    public int Count;

    /// <summary>1 when the track has keys of its type.</summary>
    public int Ok;

    /// <summary>Keys in a second.</summary>
    public float Rate;
}
