using System.Numerics;

namespace Velquor.View;

/// <summary>Switches between the engine's lights, for the world, and the eight of the game's device, for characters in windows and on the stages.</summary>
public sealed class OmbraDeviceLights : Component
{
    public const int MaxLights = D3D9.MaxLights;

    /// <summary>On while the game runs.</summary>
    public const string QrpKeyword = "_VELQUOR_QRP_LIGHTING";

    /// <summary>On while shaders are to use the device's lights.</summary>
    public const string DeviceKeyword = "_ZU_D3DLIGHTS";

    private const float EndlessRange = 1000000;
    private const float NightSun = 0.5f; // the green of the sun's light, below which it is night

    private static readonly int s_pos = Shader.Id("_ZULightPos"), s_color = Shader.Id("_ZULightColor"), s_ambient = Shader.Id("_ZULightAmbient");
    private static readonly int s_att = Shader.Id("_ZULightAtt"), s_spotDir = Shader.Id("_ZULightSpotDir"), s_spot = Shader.Id("_ZULightSpot");

    private static readonly int s_globalAmbient = Shader.Id("_ZUAmbient");

    private readonly Vector4[][] _captured = [.. Enumerable.Range(0, 6).Select(_ => new Vector4[MaxLights])];
    private bool _on, _qrpOn;

    /// <summary>The red, green and blue of 0xAARRGGBB, opaque.</summary>
    public static Vector4 ColorOf(uint color) => Opaque(new __ColorValue(color));

    /// <summary>Writes the device's lights as the shaders read them.</summary>
    public static void Capture(
        IDirect3DDevice9 device, Vector4[] pos, Vector4[] color, Vector4[] ambient, Vector4[] att, Vector4[] spotDir, Vector4[] spot)
    {
        for (var i = 0; i < MaxLights; i++)
        {
            pos[i] = color[i] = ambient[i] = default;
            device.GetLightEnable(i, out var on);
            if (!on)
                continue;
            device.GetLight(i, out var light);
            var place = light.Type == D3D9.D3DLIGHT_DIRECTIONAL ? light.Direction : light.Position;
            var type = light.Type is D3D9.D3DLIGHT_DIRECTIONAL or D3D9.D3DLIGHT_SPOT ? light.Type : D3D9.D3DLIGHT_POINT;
            pos[i] = new Vector4(place.x, place.y, place.z, type);
            (color[i], ambient[i]) = (Opaque(light.Diffuse), Opaque(light.Ambient));
            att[i] = new Vector4(light.Attenuation0, light.Attenuation1, light.Attenuation2, light.Range > 0 ? light.Range : EndlessRange);
            spotDir[i] = new Vector4(light.Direction.x, light.Direction.y, light.Direction.z, 0);
            spot[i] = new Vector4(MathF.Cos(light.Theta / 2), MathF.Cos(light.Phi / 2), light.Falloff, 0);
        }
    }

    public static void Upload(Vector4[] pos, Vector4[] color, Vector4[] ambient, Vector4[] att, Vector4[] spotDir, Vector4[] spot)
    {
        Globals.Set(s_pos, pos);
        Globals.Set(s_color, color);
        Globals.Set(s_ambient, ambient);
        Globals.Set(s_att, att);
        Globals.Set(s_spotDir, spotDir);
        Globals.Set(s_spot, spot);
    }

    public void Apply() => Switch(TessunGame.Instance is { Running: true } && CQ7Base.s_lpD3DDev != null);

    /// <summary>Goes back to the world's lights at once.</summary>
    public void ForceApply()
    {
        _on = true;
        Apply();
    }

    protected override void OnLateUpdate()
    {
        HangWatchdog.Mark("device lights");
        Apply();
        HangWatchdog.Mark("device lights done");
    }

    protected override void OnDisable() => Switch(false);

    private static Vector4 Opaque(in __ColorValue color) => new(color.r, color.g, color.b, 1);

    // The engine's lights come from the sky: they would leave the room with the chairs black, and the scene without its lamps at night.
    private static bool IsStageDark() => CGameProcedure.s_pProcPrev switch
    {
        CGameProcCharacterSelect when !CGameProcCharacterSelect.Offline2720Active => true,
        CGameProcCharacterSelect or CGameProcCharacterCreate =>
            CGameProcedure.s_pProcCharacterSelect?.m_pOffline2720Sky is { } sky && ColorOf(sky.GetLightDiffuseColor(0)).Y < NightSun,
        _ => false,
    };

    private void Switch(bool running)
    {
        if (running != _qrpOn)
            Globals.Keyword(QrpKeyword, _qrpOn = running);
        var onStage = running && IsStageDark();
        if (onStage)
            UploadPresent(CQ7Base.s_lpD3DDev!);
        if (_on || onStage)
            Globals.Keyword(DeviceKeyword, _on = onStage);
    }

    private void UploadPresent(IDirect3DDevice9 device)
    {
        Capture(device, _captured[0], _captured[1], _captured[2], _captured[3], _captured[4], _captured[5]);
        Upload(_captured[0], _captured[1], _captured[2], _captured[3], _captured[4], _captured[5]);
        device.GetRenderState(D3D9.D3DRS_AMBIENT, out uint ambient);
        Globals.Set(s_globalAmbient, ColorOf(ambient));
    }
}
