/*
 * Checks that shaders are compiled ahead of play and not during it. The count of compiled shaders
 * is taken after the warm-up and one drawn picture, and must be the same after a fight with skills
 * and an injury. The second test turns the warm-up off in the settings file.
 */
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class ShaderWarmupTests
{
    private const uint Ember = 203001, LastSkill = 203009;

    [Theory]
    [InlineData("cokdusuk")]
    [InlineData("ultra")]
    public void No_shader_is_compiled_in_a_first_fight(string preset)
    {
        using var field = new Field(Wizard, new ClientSetup { Size = (640, 480), WarmsShaders = true, Options = ["-graphics", preset] });
        field.Client.Until(() => VelquorShaderWarmup.Done); // a busy machine needs more frames
        Assert.Contains(field.Client.Logged, line => line.Contains("gölgelendirici ön ısıtma bitti"));
        Show(1); // what every frame needs comes with the first one
        var compiled = Shader.Compiled;
        var boar = field.Spawn(Boar, 6);
        // Not each number in this range need be a skill; one that is missing or cannot be used is
        // passed over.
        for (var skill = Ember; skill <= LastSkill; skill++)
        {
            if (CGameBase.s_pTbl_Skill.Find(skill) != null && field.Use(skill, boar))
                Show(10);
        }
        // The boar has to hit back, so that what a wound shows is drawn too.
        field.Client.Until(() => Me.m_InfoBase.iHP < Me.m_InfoBase.iHPMax);
        Show(5);
        Assert.Equal(compiled, Shader.Compiled);

        void Show(int pictures)
        {
            for (var i = 0; i < pictures; i++)
            {
                field.Client.Step(4);
                field.Client.Draw();
            }
        }
    }

    [Fact]
    public void A_player_who_wants_no_warm_up_has_none()
    {
        const string without = """{ "graphics": { "schema": 2, "shaderWarmup": false } }""";
        using var client = new WholeClient(new ClientSetup { WarmsShaders = true, Files = { ["settings.json"] = without } }).Start();
        var compiled = Shader.Compiled;
        client.Step(5);
        // Done is true here although nothing was warmed, so waiting for it still ends.
        Assert.Equal((true, compiled), (VelquorShaderWarmup.Done, Shader.Compiled));
    }
}
