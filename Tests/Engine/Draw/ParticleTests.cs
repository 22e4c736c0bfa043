/*
 * Runs particle systems for a set time and checks their count, their pixels and their end. A test
 * sets up a Particles component, calls Play, lets time go by with Pass and then draws with Shot.
 * Two of the tests compare with a picture taken before the particles existed, so nothing else in
 * the scene may change in between.
 */
namespace Velquor.Tests.Engine.Drawing;

public class ParticleTests : StageTest
{
    [Theory]
    [InlineData("rain", 2600, 1.1f, 22, 0.06f, 0.4f)]
    [InlineData("snow", 900, 3, 3, 0.12f, 0.02f)]
    public void Weather_fills_the_view_at_its_rate_and_dies_out_when_stopped(
        string name, int rate, float lifetime, float speed, float size, float gravity)
    {
        var clear = Shot();
        var weather = new Entity(name) { LocalPosition = Camera.Entity.Position + new Vector3(0, 4, 0) }.Add<Particles>();
        weather.World = true;
        weather.Most = 6000;
        weather.Rate = rate;
        weather.Lifetime = lifetime;
        weather.Speed = speed;
        weather.Size = size;
        weather.Gravity = gravity;
        weather.ShapeSize = new Vector3(36, 0.5f, 36);
        weather.ShapeAngles = new Vector3(90, 0, 0);
        weather.Stretched = name == "rain";
        weather.VelocityScale = 0.035f;
        weather.LengthScale = 1.5f;
        (weather.Noise, weather.Shared) = (name == "snow" ? 0.6f : 0, new Material(Shader.Find("Particle")));
        weather.Play();
        // After more than one lifetime births and deaths balance, so the count settles at rate
        // times lifetime: 2600 * 1.1 = 2860 for rain and 2700 for snow, both below the limit of
        // 6000.
        Pass(lifetime + 0.2f);

        var picture = Shot(name);

        // The tolerance is two steps' worth of births at 60 steps a second.
        Assert.Equal(rate * lifetime, weather.Count, rate / 30f);
        Assert.InRange(Enumerable.Range(0, clear.Pixels.Length).Count(i => picture.Pixels[i] > clear.Pixels[i] + 30), 600, 60_000);
        weather.StopEmitting();
        // The youngest particle is then 0.1 seconds from its end, and the second Pass goes 0.1
        // seconds beyond it.
        Pass(lifetime - 0.1f);
        Assert.True(weather.AnyAlive);
        Pass(0.2f);
        Assert.False(weather.AnyAlive);
        Assert.Equal(clear.Pixels, Shot().Pixels);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 3)]
    public void A_short_effect_ends_by_itself_and_follows_its_entity_unless_it_is_in_the_world(bool world, float x)
    {
        var puff = new Entity("puff") { LocalPosition = Vector3.UnitY }.Add<Particles>();
        puff.World = world;
        puff.Looping = false;
        puff.Duration = 0.2f;
        puff.Rate = 100;
        // A rate of 100 over 0.2 seconds would give 20 particles, so the count of 5 shows that the
        // limit holds.
        puff.Most = 5;
        (puff.Speed, puff.Color) = (0, new Color(1, 0, 0));
        puff.Play();
        Pass(0.3f);
        // The entity moves after the particles are born: those in the world stay at x = 0, the
        // others go along to x = 3.
        puff.Entity.LocalPosition += new Vector3(3, 0, 0);

        Assert.Equal(new Color32(255, 0, 0), Seen(Shot(), x, 1, 0));
        Assert.Equal((false, 5), (puff.Playing, puff.Count));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(9, true)]
    public void A_falling_drop_is_out_of_sight_right_before_the_eye(float away, bool shows)
    {
        var clear = Shot();
        var place = Camera.Entity.LocalPosition + away * Camera.Entity.Forward;
        var drop = new Entity("drop") { LocalPosition = place }.Add<Particles>();
        (drop.Rate, drop.Most, drop.Speed, drop.Size) = (100, 1, 0, 0.5f);
        drop.Shared = new Material(Shader.Find("Particle"));
        drop.Shared.SetFloat(Shader.Id("_Streak"), 1);
        drop.Play();
        Pass(0.1f);
        // The single drop stands still on the line of sight, so a changed pixel means that it is
        // drawn. One unit from the camera it must leave no trace, at nine units it must show.
        Assert.Equal(shows, Seen(Shot(), place.X, place.Y, place.Z) != Seen(clear, place.X, place.Y, place.Z));
    }

    /// <summary>
    /// Steps the loop 60 times for each second, cut to a whole number, so 0.1 seconds are 6 steps.
    /// The camera is off meanwhile and comes back on for the next Shot.
    /// </summary>
    private void Pass(float seconds)
    {
        Camera.Enabled = false;
        Ombra.Loop.Step((int)(seconds * 60));
        Camera.Enabled = true;
    }
}
