namespace Velquor.Practice.Builder;

/// <summary>The joint that moves a corner, or the two that share it. Without any, the root does.</summary>
internal readonly record struct Binding(string? Joint, string? Second = null, float SecondShare = 0)
{
    /// <summary>Reads "@a", "@a+b" (half of each) or "@a+b*.3".</summary>
    public static Binding Parse(string word, KitLine line) => word[1..].Split('+', '*') switch
    {
        [var joint] => new Binding(joint),
        [var joint, var second] => new Binding(joint, second, .5f),
        [var joint, var second, var share] => new Binding(joint, second, line.ToNumber(share)),
        _ => throw line.Fault($"\"{word}\" names more than two joints"),
    };

    /// <summary>The like joint on the other side of the body.</summary>
    public static string OtherSide(string joint) => joint switch
    {
        [.. var name, 'R'] => name + "L",
        [.. var name, 'L'] => name + "R",
        _ => joint,
    };

    public Binding Mirrored() => new(Joint == null ? null : OtherSide(Joint), Second == null ? null : OtherSide(Second), SecondShare);
}
