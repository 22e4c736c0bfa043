/*
 * Holds the factor that scales the rates of rain and snow.
 */
namespace Velquor.View;

public sealed partial class WeatherSystem
{
    public static float RateScale = 1;
}
