namespace Velquor.View;

/// <summary>Answers what the game's core asks of its host: pictures for its textures, measures for its texts, the clock and the screen.</summary>
public static partial class OmbraHostHooks
{
    /// <summary>Where the wording of the windows' texts lies.</summary>
    private const string UifTextMapKey = "loc/uif_text";

    /// <summary>Becomes the core's host. A second call changes nothing.</summary>
    public static void Install()
    {
        UifTextMap.HostLoad = LoadUifTextMap;
        UifTextMap.HostWarn = static message => EngineLog.Warn("Velquor: " + message);
        CQ7Texture.HostCreateFromRgba = CreateFromRgba;
        CQ7Texture.HostCreateFromCompressed = CreateFromCompressed;
        CQ7Texture.HostDecodeImage = DecodeImage;
        IDirect3DTexture9.HostUpload = Upload;
        IDirect3DTexture9.HostRelease = ReleaseTex;
        OfflineUI.HostRegister = UiIcons.Register;
        CDFont.HostGetFontAtlas = GetFontAtlas;
        CDFont.HostClearFontCache = s_Fonts.Clear;
        CQ7Base.HostClock = Utilities.TimeGet;
        Utilities.HostRealTime = static () => Clock.Live;
        Utilities.HostUnscaledTime = static () => Clock.Unscaled;
        Utilities.HostFrameCount = static () => Clock.Frame;
        CQ7Eng.HostGetClientRect = static () => new _RECT(0, 0, VirtualScreen.VirtualW, VirtualScreen.VirtualH);
    }

    private static byte[]? LoadUifTextMap() =>
        Assets.Has<DataAsset>(UifTextMapKey) ? ContentLoader.Load<DataAsset>(UifTextMapKey)?.Bytes.ToArray() : null;
}
