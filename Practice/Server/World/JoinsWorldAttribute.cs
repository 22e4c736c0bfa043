namespace Velquor.Practice.Server;

/// <summary>
/// Marks a feature whose object no other one needs. Each <see cref="GameWorld"/> makes one, with the constructor that takes the world, when all
/// that it has in properties is there. The order is not promised: what needs the others who join waits for <see cref="GameWorld.Opened"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class JoinsWorldAttribute : Attribute;
