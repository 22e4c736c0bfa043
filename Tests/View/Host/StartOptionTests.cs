namespace Velquor.Tests.View;

public sealed class StartOptionTests
{
    [Theory]
    [InlineData("16000", "game", "-CENTRALPORT", "16000")]
    [InlineData("1", "game", "-centralPort", "1", "-centralPort", "2")]
    [InlineData("", "game", "-centralPort", "")]
    [InlineData("env", "game", "-centralPort")]
    [InlineData("env", "-centralPort", "16000")]
    [InlineData("env", "game", "centralPort", "16000")]
    public void An_option_comes_from_the_command_line_else_from_the_environment(string value, params string[] commandLine) =>
        Assert.Equal(value, TessunGame.CommandArg("centralPort", commandLine, name => name == "VELQUOR_centralPort" ? "env" : null));

    [Fact]
    public void An_empty_variable_is_none() => Assert.Null(TessunGame.CommandArg("centralPort", [], _ => ""));

    [Theory]
    [InlineData("two", "-equiv", "one", "-equiv", "two")]
    [InlineData("env", "game", "-equiv")]
    [InlineData("env", "game", "-EQUIV", "one")]
    public void The_last_name_of_a_record_counts(string name, params string[] commandLine) =>
        Assert.Equal(name, EquivalenceRecorder.NameFrom(commandLine, _ => "env"));
}
