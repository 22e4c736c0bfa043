namespace Velquor.Core;

/// <summary>All that the kernel needs to pose one model.</summary>
internal unsafe struct JointItem25
{
    // The skeleton, which is only read.
    public JointDesc25* Desc;
    public KeyDesc25* Tracks;
    public VectorLanes* KeysV;
    public RotationKey* KeysQ;

    // The model's block: State is read, Res is written.
    public JointState25* State, Res;
    public __Matrix44* StateMtx, ResMtx;

    /// <summary>The number of joints.</summary>
    public int N;

    /// <summary>1 while the upper body plays an animation of its own.</summary>
    public int Upper;

    /// <summary>The first and last joint of the lower (0) and the upper (1) body.</summary>
    public int S0, E0, S1, E1;

    /// <summary>Frame, blend frame, blend time and blend time so far of the whole body.</summary>
    public float Cur0, Blend0, BT0, BTC0;

    /// <summary>The same of the upper body.</summary>
    public float Cur1, Blend1, BT1, BTC1;
}
