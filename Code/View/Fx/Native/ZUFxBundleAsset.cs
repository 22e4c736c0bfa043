using Velquor.Content.Formats;

namespace Velquor.View;

/// <summary>An effect of the game, converted for <see cref="ZUFxPlayer"/>s.</summary>
public sealed class ZUFxBundleAsset : Record
{
    private const float UnlimitedPart = 3, Afterglow = 2, ShortestDuration = 0.5f;

    public string bundleName = "";

    /// <summary>The file that it was converted from, and its version.</summary>
    public string sourcePath = "";
    public int version;

    /// <summary>Seconds until the whole effect ends; 0 for as long as its parts live.</summary>
    public float life0;

    /// <summary>Units a second, for players that move along their direction.</summary>
    public float velocity;

    /// <summary>Whether the parts grow with the player's target.</summary>
    public bool dependScale;

    public bool isStatic;

    /// <summary>The effect's row in the game's table and its sound, for tools; -1 for none.</summary>
    public int fxTableId = -1, soundId = -1;

    public List<ZUFxPartAsset> parts = [];

    private bool? _playable;

    /// <summary>Seconds after which there is nothing more to see; a guess for parts that live until they are stopped.</summary>
    public float EstimatedDuration
    {
        get
        {
            var end = parts.Select(static part => part.startTime + part.fadeIn + (part.life > 0 ? part.life : UnlimitedPart) + part.fadeOut
                + (part.type == FxPartType.Particle ? part.lifeMax : 0)).DefaultIfEmpty().Max();
            return Math.Max(life0 > 0 ? Math.Min(end, life0 + Afterglow) : end, ShortestDuration);
        }
    }

    /// <summary>False for a damaged effect. The log is told of it once, however many players have it.</summary>
    internal bool Playable
    {
        get
        {
            if (_playable is { } known)
                return known;
            var fault = ZUFxAssetCheck.FaultOf(this);
            if (fault != null)
                EngineLog.Warn($"The effect \"{Name}\" is damaged and does not play: {fault}.");
            return (_playable = fault == null).Value;
        }
    }
}
