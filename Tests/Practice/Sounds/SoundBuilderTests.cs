/*
 * Plays the sounds built from the content folder and small scores written in the tests, and
 * measures the 16-bit samples that come out. The tests cut off the bytes ahead of the samples,
 * read the rest as shorts and check loudness, seams, evenness and pitch. Scores of the tests go
 * through Play, which knows a single instrument, so its faults can be provoked one by one.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Tests.Practice;

public class SoundBuilderTests
{
    /// <summary>
    /// Bytes ahead of the first sample; without this offset they would be measured as sound.
    /// </summary>
    private const int Header = 44;

    [Fact]
    public void All_sounds_of_the_realm_can_be_heard_and_music_goes_round_without_a_click()
    {
        var sounds = new SoundBuilder(Path.Combine(ContentSources.Folder, "sounds")).Sounds;
        foreach (var sound in sounds)
        {
            var samples = MemoryMarshal.Cast<byte, short>(sound.Play().AsSpan(Header));
            var loudest = 0;
            // The cast to int matters: Math.Abs of the short -32768 throws, whereas the int gives
            // 32768, which fails the upper bound below.
            foreach (var sample in samples)
                loudest = Math.Max(loudest, Math.Abs((int)sample));
            Assert.True(loudest is > 2000 and < short.MaxValue, $"{sound.Address}: the loudest sample is {loudest}");
            // A sound that goes round jumps from its end to its beginning, and a large step there
            // is heard as a click.
            var seam = samples[0] - samples[sound.IsMusic ? ^2 : ^1];
            Assert.True(Math.Abs(seam) < 1500, $"{sound.Address} begins {seam} above its end");
        }
    }

    [Fact]
    public void Rain_falls_evenly()
    {
        const int part = Recording.Rate / 4;
        var rain = new SoundBuilder(Path.Combine(ContentSources.Folder, "sounds")).Sounds.Single(sound => sound.Address.EndsWith("/rain", StringComparison.Ordinal));
        var samples = MemoryMarshal.Cast<byte, short>(rain.Play().AsSpan(Header)).ToArray();
        // Its changes from sample to sample, since the drops in it are low
        var rustle = samples.Zip(samples.Skip(1), (one, next) => MathF.Abs(next - one)).Chunk(part).Where(chunk => chunk.Length == part).Select(chunk => chunk.Average()).ToArray();
        // The quietest quarter of a second must reach nine tenths of the loudest: 95 beside 100
        // passes, 85 does not.
        Assert.True(rustle.Min() > .9f * rustle.Max(), string.Join(' ', rustle));
    }

    [Fact]
    public void A_note_has_its_pitch_and_its_place()
    {
        var samples = Play("""{ "tempo": 60, "sine": "./2 A4" }""");
        Assert.Equal(Recording.Rate, samples.Length);
        Assert.All(samples[..(Recording.Rate / 2)], sample => Assert.Equal(0, sample));
        // A4 is 440 Hz, so half a second holds about 220 waves, counted where they rise from below
        // zero; the silent half is 0 and adds none.
        var waves = samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);
        Assert.InRange(waves, 218, 221);
    }

    [Theory]
    [InlineData("a.json(2): \"H4\" is no note.", "\"sine\": \"A4 H4\"")]
    [InlineData("a.json(2): \"A4*x\" has no length.", "\"sine\": \"A4*x\"")]
    [InlineData("a.json(2): there is no instrument \"saw\".", "\"saw\": \"A4\"")]
    [InlineData("a.json(2): \"tempo\" cannot be 0.", "\"tempo\": 0")]
    [InlineData("a.json(1): nobody plays.", "\"sine\": \"\"")]
    public void Mistakes_are_told_with_their_line(string fault, string member) =>
        Assert.Equal(fault, Assert.Throws<SourceFault>(() => Play("{\n" + member + "\n}")).Message);

    private static short[] Play(string score)
    {
        var sine = new Instrument(SourceValue.Parse("", """{ "tail": 0 }"""u8));
        var music = new Score(SourceValue.Parse("a.json", Encoding.UTF8.GetBytes(score)), new Dictionary<string, Instrument> { ["sine"] = sine }, 60);
        return MemoryMarshal.Cast<byte, short>(music.Play(1).AsSpan(Header)).ToArray();
    }
}
