/*
 * Keeps one particle scale, shared through a static field and starting at 1.
 */
namespace Velquor.Core;

public partial class CQ7FXPartParticles
{
    public static float s_fParticleScale25 = 1;
}
