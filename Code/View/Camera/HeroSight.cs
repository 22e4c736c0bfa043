using System.Numerics;

namespace Velquor.View;

/// <summary>Tells the shaders where the hero stands in the picture, so that what hides him, or sits right before the eye, thins out.</summary>
public sealed class HeroSight : Component
{
    // Half the room that is kept clear around him, and where its middle lies, in units of the world
    private const float Room = 1.4f, Chest = 1.1f;

    // What lies lower than this above his feet is the floor on which he stands.
    private const float Floor = 0.3f;

    private static readonly int s_hero = Shader.Id("_VelquorHero"), s_feet = Shader.Id("_VelquorHeroFeet");

    private Camera? _camera;

    /// <summary>Whether the player looks through the eyes of his character.</summary>
    public static bool IsThroughOwnEyes => CGameProcedure.s_pProcActive is CGameProcMain { m_bLoadComplete: true }
        && CGameProcedure.s_pEng?.m_eViewPoint == GameEngDef.VP_FIRST_PERSON;

    public void Follow(Camera? camera) => _camera = camera;

    protected override void OnLateUpdate()
    {
        var place = InPicture();
        Globals.Set(s_hero, place);
        Globals.Set(s_feet, place.W > 0 ? CGameBase.s_pPlayer!.Position().y + Floor : float.MinValue);
    }

    protected override void OnDisable() => Globals.Set(s_hero, Vector4.Zero);

    // Where he is, from 0 to 1; how far away; and the room around him as a part of the picture's height. All 0 while nobody is followed, and
    // through his own eyes only how near characters are seen, below 0.
    private Vector4 InPicture()
    {
        if (IsThroughOwnEyes)
            return new Vector4(0, 0, 0, -CQ7Base.s_CameraData.fNP);
        if (!_camera || CGameBase.s_pPlayer is not { } hero || CGameProcedure.s_pProcActive is not CGameProcMain { m_bLoadComplete: true })
            return Vector4.Zero;
        var place = _camera.ToViewport(hero.Position().ToEngine() + new Vector3(0, Chest, 0));
        return place.Z > 0.1f ? new Vector4(place, Room * _camera.Projection.M22 / (2 * place.Z)) : Vector4.Zero;
    }
}
