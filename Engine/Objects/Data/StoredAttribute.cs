namespace Ombra;

/// <summary>
/// Marks a property as data of its component: assets fill it and clones copy it, as they do with public fields.
/// On a plain class it says that its public fields are data too.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Class)]
public sealed class StoredAttribute : Attribute;

/// <summary>Keeps a public field out of assets and clones.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;
