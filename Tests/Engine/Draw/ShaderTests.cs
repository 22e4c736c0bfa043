namespace Velquor.Tests.Engine.Drawing;

public class ShaderTests : DrawingTest
{
    [Fact]
    public void The_driver_takes_every_shader_with_every_keyword()
    {
        foreach (var shader in Shader.All)
        {
            for (uint keywords = 0; keywords < 1u << shader.Source.Keywords.Count; keywords++)
                shader.Expect(keywords);
        }
        var steps = 0;
        while (!Shader.WarmUp(4))
            steps++;
        Assert.InRange(steps, 2, 100);
    }
}
