namespace Velquor.Core;

/// <summary>A joint's place in its parent's space: 14 floats.</summary>
internal struct JointState25
{
    public __Vector3 Pos;
    public __Quaternion Rot;
    public __Vector3 Scale;
    public __Quaternion Orient;
}
