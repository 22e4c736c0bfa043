/*
 * Answers the sky's calls with constants: colours are opaque white whatever the light's index, the
 * sun's angle is 0, loading by name reports failure, and setting time or weather, ticking and
 * drawing do nothing.
 */
namespace Velquor.Core;

public sealed partial class CQ7SkyMng : CQ7BaseFileAccess
{
    public int m_iHourFix;

    public uint GetSkyColor() => 0xFFFFFFFF;

    public uint GetFogColor() => 0xFFFFFFFF;

    public uint GetLightDiffuseColor(int index) => 0xFFFFFFFF;

    public uint GetLightAmbientColor(int index) => 0xFFFFFFFF;

    public float GetSunAngleByRadin() => 0;

    public override bool LoadFromFile(string? name) => false;

    public void SetGameTime(int year, int month, int day, int hour, int min)
    {
    }

    public void SetWeather(int eWeather, int iPercentage)
    {
    }

    public void Tick()
    {
    }

    public void Render()
    {
    }

    public void RenderWeather()
    {
    }

    public void ReleaseSound()
    {
    }
}
