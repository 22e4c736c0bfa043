namespace Velquor.Practice.Builder;

/// <summary>
/// Turns notes into samples. "partials" are the strengths of the tone and its overtones, "noise" that of a rustle as bright as the note is high.
/// "attack" seconds pass until the tone is full, it halves every "half" seconds (0 = it holds, and its overtones fade twice as fast) and dies away
/// in "tail" seconds after its end. "bend" is how many semitones it has moved by then, "waver" how many it trembles.
/// "volume" counts beside the other instruments, "side" is from -1 (left) to 1.
/// </summary>
internal sealed class Instrument
{
    private const int Steps = 2048; // of one vibration, a power of two
    private const double WaversASecond = 5;

    private static readonly float[] s_sine = Wave([1]);

    private readonly float[] _tone = s_sine, _overtones = new float[Steps];
    private readonly double _noise, _half, _bend, _waver;
    private readonly double _attack = 0.002, _tail = 0.01, _volume = 1;

    /// <exception cref="SourceFault">It has something that no instrument has.</exception>
    public Instrument(SourceValue source)
    {
        foreach (var (key, value) in source.Members ?? throw source.Fault("an instrument is an object"))
        {
            switch (key)
            {
                case "partials":
                    var partials = (value.Items ?? throw value.Fault($"\"partials\" are a list, not {value}")).Select(Number).ToArray();
                    (_tone, _overtones) = (Wave([.. partials.Take(1)]), Wave([0, .. partials.Skip(1)]));
                    break;
                case "noise": _noise = Number(value); break;
                case "attack": _attack = Number(value); break;
                case "half": _half = Number(value); break;
                case "tail": _tail = Number(value); break;
                case "bend": _bend = Number(value); break;
                case "waver": _waver = Number(value); break;
                case "volume": _volume = Number(value); break;
                case "side": Side = Math.Clamp(Number(value), -1, 1); break;
                default: throw value.Fault($"an instrument has no \"{key}\"");
            }
        }
    }

    public double Side { get; }

    /// <summary>Plays a note.</summary>
    /// <param name="pitch">Vibrations a second.</param>
    /// <param name="seconds">How long it is held.</param>
    /// <param name="rate">Samples a second.</param>
    public float[] Play(double pitch, double seconds, int rate)
    {
        var samples = new float[(int)((seconds + _tail) * rate)];
        double held = seconds * rate, attack = Math.Max(1, _attack * rate), tail = Math.Max(1, _tail * rate);
        var fade = _half > 0 ? Math.Pow(0.5, 1 / (_half * rate)) : 1;
        double bend = Math.Pow(2, _bend / 12 / held), waver = Math.Pow(2, _waver / 12) - 1;
        double at = 0, step = pitch / rate, level = _volume, brightness = 1;
        for (var i = 0; i < samples.Length; i++)
        {
            var value = Read(_tone, at) + brightness * Read(_overtones, at);
            if (_noise > 0)
                value += _noise * Rustle(at * 8);
            samples[i] = (float)(value * level * Math.Min(1, i / attack) * Math.Clamp(1 - (i - held) / tail, 0, 1));
            at += waver == 0 ? step : step * (1 + waver * Read(s_sine, i * WaversASecond / rate));
            step *= bend;
            level *= fade;
            brightness *= fade;
        }
        return samples;
    }

    private static double Number(SourceValue value) => value.Number ?? throw value.Fault($"{value} is no number");

    private static float[] Wave(double[] partials)
    {
        var wave = new float[Steps];
        for (var i = 0; i < Steps; i++)
        {
            for (var p = 0; p < partials.Length; p++)
                wave[i] += (float)(partials[p] * Math.Sin(Math.Tau * (p + 1) * i / Steps));
        }
        return wave;
    }

    private static double Read(float[] wave, double at)
    {
        var place = at * Steps;
        var i = (int)place;
        return wave[i & Steps - 1] + (place - i) * (wave[i + 1 & Steps - 1] - wave[i & Steps - 1]);
    }

    // Chance values joined by straight lines, the same in each build.
    private static double Rustle(double at)
    {
        var i = (uint)at;
        return Chance(i) + (at - i) * (Chance(i + 1) - Chance(i));

        static double Chance(uint i)
        {
            i = (i ^ 0x5EED) * 0x9E3779B9;
            i = (i ^ i >> 15) * 0x85EBCA6B;
            return (i ^ i >> 13) / (double)uint.MaxValue * 2 - 1;
        }
    }
}
