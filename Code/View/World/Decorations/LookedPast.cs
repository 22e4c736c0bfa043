/*
 * Fades a thing of the scene while the camera is close to its bounding box. The start collects the
 * renderers and their common box; each frame then compares the camera with that box and moves the
 * fade towards its goal at a steady rate. Only a changed value reaches the materials, which are
 * private copies, so other things with the same look stay solid.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>A house, or whatever else the camera keeps out of. It thins out while the eye is so near that it would fill the picture.</summary>
public sealed class LookedPast : Component
{
    private const float Near = 0.6f, MostThinned = 0.5f, SecondsToThin = 0.3f;

    private static readonly int s_thinned = Shader.Id("_Thinned");

    private readonly List<Renderer> _parts = [];
    private Material[] _usual = [], _thin = [];
    private Box _box;
    private float _thinned;

    protected override void OnStart()
    {
        Entity.All(_parts);
        // Parts without a material go, which the copying in Thin relies on, and so do those
        // already blended.
        _parts.RemoveAll(static part => part.Shared is not { } look || look.IsOn("_ZU_BLENDED"));
        _box = _parts.Select(static part => part.WorldBox).Aggregate(Box.Around);
    }

    protected override void OnUpdate()
    {
        if (Camera.Main is not { Alive: true } camera)
            return;
        // The distance to the box on each axis, zero within its extent; 0.5 away on one axis gives
        // 0.25, below 0.36, and counts as near.
        var outside = Vector3.Max(Vector3.Abs(camera.Entity.Position - _box.Center) - _box.Half, default);
        var isNear = outside.LengthSquared() < Near * Near && !HeroSight.IsThroughOwnEyes;
        // The whole change takes 0.3 seconds: a frame of 0.03 seconds moves it by 0.05.
        var step = Clock.Delta * MostThinned / SecondsToThin;
        var thinned = Math.Clamp(isNear ? MostThinned : 0, _thinned - step, _thinned + step);
        if (!thinned.Equals(_thinned))
            Thin(thinned);
    }

    protected override void OnDestroy() => Array.ForEach(_thin, static look => look.Destroy());

    private void Thin(float thinned)
    {
        if (_thin.Length == 0)
        {
            _usual = [.. _parts.Select(static part => part.Shared!)];
            _thin = Array.ConvertAll(_usual, static look => look.Copy());
            Array.ForEach(_thin, static look => look.Keyword("_ZU_LOOSE", true));
        }
        // Materials are swapped only when the fade leaves or reaches zero, so _thinned must still
        // hold the old value here.
        if (thinned <= 0 || _thinned <= 0)
        {
            for (var i = 0; i < _parts.Count; i++)
                _parts[i].Shared = (thinned > 0 ? _thin : _usual)[i];
        }
        foreach (var look in _thin)
            look.SetFloat(s_thinned, thinned);
        _thinned = thinned;
    }
}
