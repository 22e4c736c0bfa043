namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method that takes two visitors after the world and tells whether something binds them that nobody can begin alone.
/// The <see cref="PeopleShuffle"/> watches that one of them has said yes to a question that named the other.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PeopleBondAttribute : Attribute;
