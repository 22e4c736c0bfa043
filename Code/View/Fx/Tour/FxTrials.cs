namespace Velquor.View;

/// <summary>What the tour of the effects and the brightness probe share: which effects there are, and how one plays before the player.</summary>
internal static class FxTrials
{
    private const int NoJoint = -1;
    private const float Distance = 3, NoDirection = 0.0001f, LowestGround = -1000;

    /// <summary>The effects of all skills, as the table has them.</summary>
    public static IEnumerable<int> OfSkills() =>
        CGameBase.s_pTbl_Skill.SelectMany(static row => (int[])[row.Value.iSelfFX1, row.Value.iTargetFX, row.Value.iSelfFX2]);

    /// <summary>Those whose file the content has; of several with one file the first.</summary>
    public static List<(int Id, string File)> WithFile(IEnumerable<int> ids)
    {
        var files = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        return
        [
            .. from id in ids
               where id > 0
               let file = FxCatalog.FileOf(id)
               where !string.IsNullOrEmpty(file) && !files.Contains(file) && FileIO.Exists(file) && files.Add(file)
               select (id, file),
        ];
    }

    /// <summary>So many of them, evenly spread; all when there are no more.</summary>
    public static List<T> Spread<T>(List<T> all, int count) =>
        count >= all.Count ? all : [.. Enumerable.Range(0, count).Select(i => all[i * all.Count / count])];

    /// <summary>The ground three metres away from the player, where the camera looks.</summary>
    /// <param name="player">The player's character.</param>
    /// <param name="otherwise">The way to go when the camera looks straight down.</param>
    public static __Vector3 Ahead(CPlayerBase player, __Vector3 otherwise)
    {
        var way = CQ7Base.s_CameraData.vAt - CQ7Base.s_CameraData.vEye;
        way.y = 0;
        if (way.Magnitude() > NoDirection)
            way.Normalize();
        else
            way = otherwise;
        var place = player.Position();
        var (x, z) = (place.x + Distance * way.x, place.z + Distance * way.z);
        return new __Vector3(x, CGameBase.ACT_WORLD?.GetHeightWithTerrain(x, z) is > LowestGround and var ground ? ground : place.y, z);
    }

    /// <summary>Plays an effect of the player's character at a place.</summary>
    public static void Play(int id, __Vector3 place) =>
        CGameProcedure.s_pFX?.TriggerBundle(CGameBase.s_pPlayer!.IDNumber(), NoJoint, id, place, 0, Q7FXDef.FX_BUNDLE_MOVE_NONE);

    /// <summary>Draws with or without bloom, colours and dark corners. The player's settings stay as they are.</summary>
    public static void ShowPostFx(bool on)
    {
        if (VelquorGraphics.G is { } graphics)
            OmbraPostFx.Apply(graphics with { bloom = on ? Math.Max(graphics.bloom, 1) : 0, toneColor = on, vignette = on });
    }

    /// <summary>Draws as the player's settings say.</summary>
    public static void PutPostFxBack()
    {
        if (VelquorGraphics.G is { } graphics)
            OmbraPostFx.Apply(graphics);
    }
}
