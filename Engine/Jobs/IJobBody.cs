namespace Ombra;

/// <summary>Work on a range of items. One object is reused for every frame.</summary>
public interface IJobBody
{
    /// <summary>Works on the items from <paramref name="from"/> up to but not including <paramref name="to"/>, on any thread.</summary>
    void Run(int from, int to);
}
