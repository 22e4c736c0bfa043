namespace Velquor.Core;

/// <summary>The joints of one model in native memory: the current pose, and the one that the kernel works out.</summary>
internal sealed unsafe class JointBlock25
{
    public JointSkel25? Skel;
    public readonly int N;

    /// <summary>Holds all four arrays; null once it is freed.</summary>
    public void* Mem;

    public JointState25* State, Res;
    public __Matrix44* StateMtx, ResMtx;

    public JointBlock25(JointSkel25 skeleton)
    {
        (Skel, N) = (skeleton, skeleton.N);
        var groups = JointState25.GroupsOf(N);
        Mem = JointMem25.Alloc(2L * (groups * sizeof(JointState25) + N * sizeof(__Matrix44)));
        State = (JointState25*)Mem; // beside its matrices, as the two are used together
        StateMtx = (__Matrix44*)(State + groups);
        Res = (JointState25*)(StateMtx + N);
        ResMtx = (__Matrix44*)(Res + groups);
    }

    /// <summary>Makes the kernel's result the current pose. The arrays change places, which spares copying them.</summary>
    public void Commit()
    {
        var state = State;
        State = Res;
        Res = state;
        var matrices = StateMtx;
        StateMtx = ResMtx;
        ResMtx = matrices;
    }

    public void Free()
    {
        JointMem25.Free(Mem);
        Mem = null;
        Skel = null;
    }
}
