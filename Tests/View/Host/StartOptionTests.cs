/*
 * Checks how the start options are found and what they mean: CommandArg looks in the command line
 * and then in the environment, and Servers turns address, port and site into the addresses to
 * connect to, with a boot configuration filling gaps. NameFrom and LegacyUserFilesDir are tested
 * alike, the latter on real folders. The words and the variable belong to the whole process, so
 * each test sets what it needs.
 */
namespace Velquor.Tests.View;

public sealed class StartOptionTests : IDisposable
{
    /// <summary>
    /// CommandArg puts VELQUOR_ before the option's name to get the variable.
    /// </summary>
    private const string Variable = "VELQUOR_centralPort";

    private readonly string[] _words = CommandLine.Words;

    public StartOptionTests() => Environment.SetEnvironmentVariable(Variable, "env");

    public void Dispose() => Environment.SetEnvironmentVariable(Variable, null);

    [Theory]
    [InlineData("16000", "game", "-CENTRALPORT", "16000")]
    [InlineData("1", "game", "-centralPort", "1", "-centralPort", "2")]
    [InlineData("", "game", "-centralPort", "")]
    [InlineData("env", "game", "-centralPort")]
    [InlineData("env", "-centralPort", "16000")]
    [InlineData("env", "game", "centralPort", "16000")]
    public void An_option_comes_from_the_command_line_else_from_the_environment(string value, params string[] words)
    {
        CommandLine.Words = words;
        // The first word is the program and is skipped, so an option there does not count. Of two
        // equal options the first wins, and an empty value is still a value; only an option
        // without any falls back to the variable.
        Assert.Equal(value, TessunGame.CommandArg("centralPort"));
    }

    [Fact]
    public void An_empty_variable_is_none()
    {
        Environment.SetEnvironmentVariable(Variable, "");
        // An empty variable gives null, while an empty word on the command line gives an empty
        // text.
        Assert.Null(TessunGame.CommandArg("centralPort"));
    }

    [Theory]
    [InlineData("", "", "", "127.0.0.1", 0, "https://127.0.0.1")]
    [InlineData(" orla ", "0", "https://sedge.example// ", "orla", 0, "https://sedge.example")]
    [InlineData("orla", "-5", "", "orla", 0, "https://orla")]
    [InlineData("orla", "http", "", "orla", 0, "https://orla")]
    [InlineData("orla", "7", "", "orla", 7, "https://orla")]
    public void The_options_name_the_servers(string address, string port, string site, string host, int gatePort, string siteUrl) =>
        Assert.Equal((host, gatePort, siteUrl), Servers(address, port, site, null));

    [Theory]
    [InlineData("", "", "", "", 9, "https://boot.example")]
    [InlineData("orla", "7", "https://sedge.example", "orla", 7, "https://sedge.example")]
    public void The_boot_configuration_gives_what_the_options_do_not(string address, string port, string site, string host, int gatePort, string siteUrl) =>
        Assert.Equal((host, gatePort, siteUrl), Servers(address, port, site, new MobileBootConfig("https://boot.example/", gateHost: "", gatePort: 9)));

    /// <summary>
    /// Here the last one counts, the case matters, and a switch without a name leaves it to the
    /// variable.
    /// </summary>
    [Theory]
    [InlineData("two", "-equiv", "one", "-equiv", "two")]
    [InlineData("env", "game", "-equiv")]
    [InlineData("env", "game", "-EQUIV", "one")]
    public void The_last_name_of_a_record_counts(string name, params string[] words) =>
        Assert.Equal(name, EquivalenceRecorder.NameFrom(words, _ => "env"));

    [Fact]
    public void The_files_of_an_older_installation_lie_in_the_programs_folder_or_beside_it()
    {
        using var folder = new TempFolder();
        var program = Directory.CreateDirectory(folder["game"]).FullName;
        Assert.Null(TessunGame.LegacyUserFilesDir(program));
        // The folder beside the program is made first, so that the last step shows the inner one
        // taking precedence over it.
        var beside = Directory.CreateDirectory(folder["ZUData/2525"]).FullName;
        Assert.Equal(beside, TessunGame.LegacyUserFilesDir(program));
        var inside = Directory.CreateDirectory(folder["game/ZUData/2525"]).FullName;
        Assert.Equal(inside, TessunGame.LegacyUserFilesDir(program));
    }

    /// <summary>
    /// A lookup function replaces the command line and environment, so these tests touch no process
    /// state.
    /// </summary>
    private static (string, int, string) Servers(string address, string port, string site, MobileBootConfig? boot) =>
        TessunGame.Servers(name => name switch { "centralAddress" => address, "centralPort" => port, "siteUrl" => site, _ => null }, boot);
}
