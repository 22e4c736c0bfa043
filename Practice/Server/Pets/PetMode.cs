namespace Velquor.Practice.Server;

/// <summary>What a pet does by itself.</summary>
internal enum PetMode : byte
{
    /// <summary>It goes for whatever monster its owner looks at.</summary>
    Attack = 3,

    /// <summary>It goes for those that attack its owner.</summary>
    Defence = 4,

    /// <summary>It brings what monsters have left.</summary>
    Looting = 8,
}
