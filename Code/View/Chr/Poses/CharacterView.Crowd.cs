using System.Numerics;

namespace Velquor.View;

// What is decided among all characters: who is shown, and who casts a real shadow.
public sealed partial class CharacterView
{
    /// <summary>A simple shadow this near to a character with a real one is that character's.</summary>
    public const float BlobMatchRadius = 0.75f;

    private const double RankingSeconds = 0.25;
    private const int UsualCasters = 10;

    /// <summary>0 no shadows, 1 simple ones, 2 real ones for the nearest characters.</summary>
    public static int ShadowMode = 1;

    /// <summary>How many cast a real shadow; 0 for all.</summary>
    public static int ShadowMaxCasters = UsualCasters;

    private static readonly List<CharacterView> s_Runtime = [];
    private static readonly List<(float Distance, CharacterView View)> s_Sort = new(64);
    private static readonly List<Vector2> s_CastXZ = new(16);
    private static int s_HideFrame = -1, s_CastFrame = -1;
    private static double s_NextShadowGate;

    private int m_iPosedFrame = -1;
    private bool m_bHidden, m_bCasting;

    /// <summary>A model of the game poses the view, which is then shown only in frames with a pose.</summary>
    public bool RuntimeDriven
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
            {
                s_Runtime.Add(this);
                ZUWorldAnimDriver.Ensure();
                return;
            }
            s_Runtime.Remove(this);
            if (m_bHidden)
                SetRenderingOff(false);
        }
    }

    /// <summary>Hides who was not posed in this frame; once, after all updates.</summary>
    public static void HideUnposed()
    {
        if (s_HideFrame == Clock.Frame)
            return;
        s_HideFrame = Clock.Frame;
        s_Runtime.RemoveAll(static view => !view);
        foreach (var view in s_Runtime)
        {
            if (view.m_iPosedFrame != s_HideFrame && view.Entity.Active && (!view.m_bHidden || view.m_RenderersDirty))
                view.SetRenderingOff(true);
        }
    }

    /// <summary>Has the characters nearest to the camera cast real shadows; it looks four times a second.</summary>
    public static void UpdateShadowCasters(float x, float y, float z)
    {
        if (Clock.Unscaled < s_NextShadowGate)
            return;
        s_NextShadowGate = Clock.Unscaled + RankingSeconds;
        var camera = new Vector3(x, y, z);
        foreach (var view in s_Runtime)
        {
            if (ShadowMode > 1 && !view.m_bHidden && view.Entity.ActiveInTree)
                s_Sort.Add((Vector3.DistanceSquared(view.Entity.Position, camera), view));
            else
                view.SetCasting(false);
        }
        s_Sort.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        for (var i = 0; i < s_Sort.Count; i++)
            s_Sort[i].View.SetCasting(ShadowMaxCasters <= 0 || i < ShadowMaxCasters);
        s_Sort.Clear();
    }

    /// <summary>Whether a character with a real shadow stands here, and so needs no simple one.</summary>
    public static bool RealShadowAt25(float x, float z)
    {
        if (!SkyLighting.SunCasts)
            return false;
        if (s_CastFrame != Clock.Frame)
            CollectCasters();
        foreach (var caster in s_CastXZ)
        {
            if (Vector2.DistanceSquared(caster, new Vector2(x, z)) <= BlobMatchRadius * BlobMatchRadius)
                return true;
        }
        return false;
    }

    public void MarkPosed(int frame)
    {
        m_iPosedFrame = frame;
        if (m_bHidden)
            SetRenderingOff(false);
    }

    /// <summary>Switches the renderers and leaves the entities active, which is much cheaper.</summary>
    public void SetRenderingOff(bool off)
    {
        foreach (var renderer in Renderers)
            renderer.Off = off;
        m_bHidden = off;
    }

    /// <summary>Says that somebody added or removed renderers.</summary>
    public void RenderersChanged()
    {
        m_RenderersDirty = true;
        if (m_bHidden)
            SetRenderingOff(true);
    }

    private static void CollectCasters()
    {
        s_CastFrame = Clock.Frame;
        s_CastXZ.Clear();
        foreach (var view in s_Runtime)
        {
            if (view.m_bCasting && view.Entity.Position is var at)
                s_CastXZ.Add(new Vector2(at.X, at.Z));
        }
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_Runtime.Clear();
        ShadowMode = 1;
        ShadowMaxCasters = UsualCasters;
        s_HideFrame = -1;
        s_CastFrame = -1;
        s_NextShadowGate = 0;
    }

    private void SetCasting(bool on)
    {
        if (m_bCasting == on)
            return;
        foreach (var renderer in Renderers)
            renderer.Shadow = on ? Shadow.On : Shadow.Off;
        m_bCasting = on;
    }
}
