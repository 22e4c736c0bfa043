namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method that takes an <see cref="ItemShuffle"/> and ends what a feature has half done, before both sides are
/// compared.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ShuffleRestAttribute : Attribute;
