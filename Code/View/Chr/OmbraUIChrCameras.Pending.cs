/*
 * Keeps the supersampling factor, 2 until SetSupersample stores another as given.
 */
namespace Velquor.View;

public partial class OmbraUIChrCameras
{
    public static int Supersample { get; private set; } = 2;

    public static void SetSupersample(int factor) => Supersample = factor;
}
