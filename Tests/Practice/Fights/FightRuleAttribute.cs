namespace Velquor.Tests.Practice;

/// <summary>Marks a static method that takes a <see cref="GroupShuffle"/> and names what is wrong when all is quiet.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class FightRuleAttribute : Attribute;
