namespace Velquor.Core;

public sealed partial class CUIOption
{
    /// <summary>How a row lets the player choose.</summary>
    public enum Kind
    {
        Header,
        Check,
        Select,
        Slider,
    }

    /// <summary>A line of the window: an option with its controls, or the header of those below it.</summary>
    /// <param name="Restart">Whether a change counts from the next start on.</param>
    public sealed record Row(Kind Kind, string Key, string En, string Tr, bool Restart)
    {
        public CQ7UIString? Label, Value;
        public CQ7UIButton? Check, Left, Right;
        public CQ7UITrackBar? Slider;
    }
}
