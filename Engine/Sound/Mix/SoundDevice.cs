using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>The system's loudspeakers. Their thread asks the mixer for samples.</summary>
internal static unsafe class SoundDevice
{
    private static SDL_AudioStream* stream;

    // As text it would be allocated for each look.
    private static bool IsAlsa => MemoryMarshal.CreateReadOnlySpanFromNullTerminated(SDL3.Unsafe_SDL_GetCurrentAudioDriver()).SequenceEqual("alsa"u8);

    /// <summary>False when there is none, for the reason given.</summary>
    internal static bool TryOpen(out string? why)
    {
        why = null;
        if (SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            if (IsAlsa && !Directory.Exists("/proc/asound"))
            {
                // It would say so itself, in many lines on the console.
                why = "The system has no sound cards";
                Close();
                return false;
            }
            var format = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = SoundMix.Rate };
            stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
            if (stream != null && SDL3.SDL_ResumeAudioStreamDevice(stream))
                return true;
        }
        why = SDL3.SDL_GetError();
        Close();
        return false;
    }

    internal static void Close()
    {
        if (stream != null)
            SDL3.SDL_DestroyAudioStream(stream); // and no call comes any more
        stream = null;
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint data, SDL_AudioStream* to, int needed, int total)
    {
        try
        {
            for (var left = needed; left > 0;)
            {
                var block = SoundMix.Next((left + 7) / 8);
                fixed (float* samples = block)
                    SDL3.SDL_PutAudioStreamData(to, (nint)samples, block.Length * sizeof(float));
                left -= block.Length * sizeof(float);
            }
        }
        catch (Exception e)
        {
            Faults.Report(e, null, "The sound mixer");
        }
    }
}
