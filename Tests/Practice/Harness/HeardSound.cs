namespace Velquor.Tests.Practice;

/// <summary>A sound that began.</summary>
/// <param name="second">When, counted from the start of the listening.</param>
/// <param name="file">Its name in the content, without folder and ending.</param>
internal sealed class HeardSound(float second, string file)
{
    public float Second => second;

    public string File => file;

    /// <summary>The second until which it was heard.</summary>
    public float End { get; set; }

    /// <summary>How loud its voice was for the ears, at its loudest: 1 for a clip as it was made.</summary>
    public float Loudness { get; set; }

    public override string ToString() => FormattableString.Invariant($"{Second,8:F2} {End - Second,7:F2} s  {Loudness:F3}  {File}");
}
