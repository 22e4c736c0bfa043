namespace Velquor.Core;

/// <summary>Poses the models of a batch. No two items write the same memory, so any thread may run any of them.</summary>
public sealed unsafe class JointJob25
{
    internal JointItem25* Items;

    internal JointJob25()
    {
    }

    /// <summary>The joints of all items together.</summary>
    public int Joints { get; internal set; }

    public void Execute(int index) => JointKernel25.Run(Items[index]);
}
