/*
 * Gives members that do nothing: IsCloakPlug answers false for any name, null included, and the
 * others return without touching any state.
 */
namespace Velquor.View;

public sealed partial class CloakCloth
{
    public static void ApplySetting(int level)
    {
    }

    public static bool IsCloakPlug(string? fileName) => false;

    public void Bind(MeshRenderer renderer, Entity attach, Entity root, Entity? pelvis)
    {
    }

    public void Unbind()
    {
    }

    public void MeshChanged()
    {
    }

    public void Tick()
    {
    }
}
