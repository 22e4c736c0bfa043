namespace Velquor.Core;

/// <summary>One effect of a <see cref="CQ7FXGroup"/>.</summary>
public sealed class __FXBInfo
{
    public string FXBName = "";
    public int joint = -1;

    /// <summary>Not 0 when the effect repeats.</summary>
    public int IsLooping;

    internal void Transfer(FxRecord record)
    {
        record.FileName(ref FXBName);
        record.Field(ref joint);
        record.Field(ref IsLooping);
    }
}
