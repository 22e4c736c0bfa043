/*
 * Names the base class that holds for every partial declaration of CQ7Chr; the methods here change
 * no state.
 */
namespace Velquor.Core;

/// <summary>The models of characters.</summary>
public sealed partial class CQ7Chr : CQ7BaseFileAccess
{
    public void AniCurSet(int animation)
    {
    }

    public void Tick(float frame)
    {
    }

    public void Render()
    {
    }

    public static void BeginJointBatch25()
    {
    }

    public static void EndJointBatch25()
    {
    }
}
