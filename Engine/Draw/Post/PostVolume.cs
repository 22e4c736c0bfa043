namespace Ombra;

/// <summary>
/// The effects on the picture of every camera with <see cref="Camera.PostFx"/>. Of the volumes that run, the one of the highest priority
/// counts; it is read when the camera draws, so a change shows in the same frame.
/// </summary>
public sealed class PostVolume : Component
{
    [Stored] public int Priority { get; set; }

    [Stored] public PostBloom Bloom { get; set; } = new();
    [Stored] public PostTone Tone { get; set; } = new();
    [Stored] public PostColor Color { get; set; } = new();
    [Stored] public PostVignette Vignette { get; set; } = new();

    internal static PostVolume? Current
    {
        get
        {
            PostVolume? best = null;
            var living = ComponentType<PostVolume>.Info.Living;
            for (var i = 0; i < living.Count; i++)
                if (living.Items[i] is PostVolume { Running: true } volume && (best is null || volume.Priority > best.Priority))
                    best = volume;
            return best;
        }
    }

    internal bool AnyActive => Bloom.Active || Tone.Active || Color.Active || Vignette.Active;
}
