using System.Runtime.CompilerServices;
using Velquor.UI.Mobil;

namespace Velquor.Client;

/// <summary>What joins the game to the engine, in the order in which it happens. <see cref="TessunGame"/> then starts the game itself.</summary>
internal static class GameStart
{
    /// <summary>Before the first scene.</summary>
    public static void BeforeScene()
    {
        AppWindow.SmallestSize = (1024, 720);
        UiSets.Override = string.Equals(TessunGame.CommandArg("ui-set"), "mobil", StringComparison.OrdinalIgnoreCase) ? UiSet.Mobil : UiSet.PC;
        MobileBoot.TouchPlatform = Platform.Touch;
        ComponentTypes.Register(typeof(TessunGame).Assembly);
        if (UiSets.Current == UiSet.Mobil)
            JoinTouchLayer();
        ContentHost.Install();
        DiagHost.Install();
        HangLoopMarks.Install();
        VelquorGraphics.Hooks();
        FxHalfRes.Install();
        VelquorSettings.AutoApply();
        SignedCatalogProvider.AutoStart();
    }

    /// <summary>The first scene: the host, and the camera of the world.</summary>
    public static TessunGame Scene()
    {
        var camera = new Entity("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, new Color(0.05f, 0.06f, 0.06f));
        return new Entity("Velquor").Add<TessunGame>();
    }

    /// <summary>Once the first scene stands.</summary>
    public static void AfterScene()
    {
        ContentUpdateScreen.Install();
        VelquorLoadPhase.Install();
        TessunK25GSelfTest.Boot();
        TourRun.Boot();
    }

    // In a method of its own, for the runtime loads what a method names when it first runs: nobody else needs the touch layer.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void JoinTouchLayer() => MobilKatman.Install();

    /// <summary>Once the engine has ended: takes back all that the start has joined.</summary>
    public static void AfterEnd() => StaticState.End(Lifetime.Host);
}
