namespace Velquor.View;

/// <summary>The imported clips of one file of animations. The lists have one entry for each clip.</summary>
public sealed class ZUCharacterAnimSet : Record
{
    public string sourceAnimFile = "";
    public bool fromFallbackClient;
    public List<Clip> clips = [];
    public List<string> names = [];
    public List<float> frameStart = [], frameEnd = [];
}
