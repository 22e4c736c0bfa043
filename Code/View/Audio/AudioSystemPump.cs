namespace Velquor.View;

/// <summary>Lets the audio system go on in each frame.</summary>
public sealed class AudioSystemPump : Component
{
    protected override void OnUpdate()
    {
        if (AudioSystem.Instance is not { } audio)
            return;
        HangWatchdog.Mark("audio system pump");
        audio.Pump();
        HangWatchdog.Mark("audio system pump done");
    }
}
