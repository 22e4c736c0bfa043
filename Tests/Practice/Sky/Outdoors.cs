using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A player in the world, whose hour, weather and place a test chooses.</summary>
internal sealed class Outdoors : IDisposable
{
    public const int Flats = 210, Wood = 710;

    public Outdoors(string? preset = null, (int, int)? size = null)
    {
        Client = new WholeClient(new ClientSetup { Size = size ?? (1280, 720) }).Start();
        Client.EnterWorld();
        if (preset != null)
        {
            VelquorGraphics.SetPreset(preset);
            VelquorGraphics.Apply(true);
        }
        UntilScene();
    }

    public static CGameEng Eng => CGameProcedure.s_pEng!;

    public static CQ7TerrainManager Land => (CQ7TerrainManager)CGameBase.ACT_WORLD!;

    public static CPlayerMySelf Own => CGameBase.s_pPlayer!;

    public WholeClient Client { get; }

    private GameWorld Server => Client.Server.World;

    private Visitor Visitor => Server.Players.InWorld.Single();

    /// <summary>Puts the player's character somewhere, facing as the camera does; the angles are degrees.</summary>
    public void Stand(float x, float z, float yaw, float pitch = 25, float distance = 7)
    {
        Server.Travel.Put(Visitor, new Spot(x, z)); // or it would take the leap for a cheat, and put the character back
        Own.PositionSet(x, Math.Max(Land.GetHeightWithTerrain(x, z), Land.GetHeightWithShape(x, z)), z, true);
        Own.RotateTo(float.DegreesToRadians(yaw), true);
        Eng.m_fRotYawVPGod = float.DegreesToRadians(yaw);
        Eng.m_fRotPitchThirdFirson = float.DegreesToRadians(pitch);
        Eng.m_fOffsetVPGod = distance;
        Client.Wait(2);
    }

    public void SetTime(int hour, int minute)
    {
        var sky = Land.m_pSky!;
        Server.Sky.SetTime(hour, minute);
        Client.Until(() => sky.m_dwCheckGameTime == Q7SkyMngDef.CONVERT_SEC(hour, minute, 0));
        Client.Wait(.5f);
    }

    public void SetWeather(byte kind, short percent)
    {
        Sky.SetWeather(Visitor.Zone!, new Weather(kind, percent));
        Client.Until(() => Land.m_pSky!.m_eWeather == kind);
        Client.Wait(12);
    }

    /// <summary>Changes the client's zone, of which the server hears nothing: it is silent from then on, and nobody lives there.</summary>
    public void Travel(int zone, float x, float z)
    {
        Client.IsServerSilent = true;
        CGameProcedure.s_pProcMain!.InitZone(zone, x, 0, z);
        UntilScene();
    }

    public void Dispose() => Client.Dispose();

    private void UntilScene()
    {
        Client.Until(() => TessunGame.Instance!.ZoneSceneActive);
        Client.Step(2);
    }
}
