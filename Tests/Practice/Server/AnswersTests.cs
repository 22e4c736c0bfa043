/*
 * Hands the Take methods of the nested classes, found by reflection, to Messages.TableOf and
 * compares the whole text of the exception that it must throw.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What a developer hears at the start of the server when the marks of its features do not fit together.</summary>
public sealed class AnswersTests
{
    [Theory]
    [InlineData("Both One.Take and Other.Take answer the message 0x45, sub-code 1.", typeof(One), typeof(Other))]
    [InlineData("The world has no Loner. Let it join with [JoinsWorld].", typeof(One), typeof(Loner))]
    public void The_error_names_who_has_to_change(string error, params Type[] features)
    {
        using var server = new ServerHost();
        var methods = features.Select(feature => feature.GetMethod(nameof(One.Take))!);
        Assert.Equal(error, Assert.Throws<InvalidOperationException>(() => Messages.TableOf(server.World, methods)).Message);
    }

    /// <summary>
    /// Its two marks get along, one for sub-code 1 and one without a sub-code: in the second row
    /// the error is about Loner alone.
    /// </summary>
    private static class One
    {
        [Answers(Packets.WIZ_WAREHOUSE, 1, Stage.Playing)]
        [Answers(Packets.WIZ_WAREHOUSE, Stage.Playing)]
        public static void Take(Visitor visitor, Packet packet)
        {
        }
    }

    /// <summary>
    /// Clashes with One by message and sub-code, although the stages differ.
    /// </summary>
    private static class Other
    {
        [Answers(Packets.WIZ_WAREHOUSE, 1, Stage.Any)]
        public static void Take(Visitor visitor, Packet packet)
        {
        }
    }

    /// <summary>
    /// Take is an instance method here, so the table needs an object of this class from the world.
    /// </summary>
    private sealed class Loner
    {
        [Answers(Packets.WIZ_MOVE, Stage.Playing)]
        public void Take(Visitor visitor, Packet packet) => Assert.Fail("Nobody has made it.");
    }
}
