/*
 * Loot and Skill each call LoadOnce before they look at an option, work out a picture and a
 * caption, and leave the rest to Spawn. Spawn appends a floater to s_Loot or s_Skill, and Tick
 * ages and lifts the floaters of both lists until their life is over. Images and texts are made
 * under one shared root, s_pRoot, which ResetForCharacter disposes when it empties the lists.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The icons that rise from the player's head when it loots an item or uses a skill.</summary>
public static partial class COffline2622FloatingIcons
{
    /// <summary>The pixels that every floater rises.</summary>
    public const int CLIMB = 110;

    private const int LootSize = 32, AboveHead = 30, StackStep = 18, SmallestFont = 8, SkillFont = 11;
    private const float PixelsPerSpeedStep = 6, YoungShare = 0.4f, EarliestFade = 0.05f;
    private const uint White = 0xFFFFFFFF;

    public static readonly List<COffline2622Floater> s_Loot = [], s_Skill = [];

    private static CQ7UIBase? s_pRoot;

    public static void Loot(uint itemId, int count)
    {
        LoadOnce();
        if (!LootOn || COfflineUI.Mobil25 || !COffline2622Window.ItemTables(itemId, out var basic, out var ext))
            return;
        var grade = ext?.byMagicOrRare ?? 0;
        CGameBase.MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var icon, out _, out _);
        var caption = COffline2622Window.ItemName(itemId) + (count > 1 ? $" x {count}" : "");
        // A grade that is switched off loses only its picture; the caption still rises.
        var picture = LootGrades[GradeIndex(grade)] ? icon : "";
        Spawn(s_Loot, picture, LootSize, caption, GradeColor(grade), LootFontSize, LootImageSpeed, LootTextRatio);
    }

    public static void Skill(uint skillId)
    {
        LoadOnce();
        if (SkillOn)
            Spawn(s_Skill, CGameBase.OfflineSkillIconFN(skillId), SkillSize, "", White, SkillFont, SkillSpeed, SkillRatio);
    }

    [EachFrame(235)]
    public static void Tick()
    {
        TickList(s_Loot, CQ7Base.s_fSecPerFrm);
        TickList(s_Skill, CQ7Base.s_fSecPerFrm);
    }

    // The entry of LootGrades that a grade belongs to.
    private static int GradeIndex(int grade) => grade switch
    {
        <= ITEM_ATTRIB_UPGRADE => grade,
        ITEM_ATTRIB_UPGRADE_REVERSE => ITEM_ATTRIB_UPGRADE,
        ITEM_ATTRIB_UNIQUE_REVERSE => ITEM_ATTRIB_UNIQUE,
        _ => ITEM_ATTRIB_GENERAL,
    };

    /// <summary>
    /// Goes through GradeIndex, so a reverse unique gets the colour of a unique, and a grade
    /// without an arm stays white.
    /// </summary>
    private static uint GradeColor(int grade) => GradeIndex(grade) switch
    {
        ITEM_ATTRIB_MAGIC => 0xFF8080FF,
        ITEM_ATTRIB_LAIR => 0xFFFFFF00,
        ITEM_ATTRIB_CRAFT => 0xFF00FF00,
        ITEM_ATTRIB_UNIQUE => 0xFFFFC000,
        ITEM_ATTRIB_UPGRADE => 0xFFFFFFE0,
        _ => White,
    };

    /// <summary>
    /// Null without a player, which makes Spawn give up. The point is lifted by a tenth of the
    /// player's height in the world, then by 30 pixels on the screen, where a smaller y is higher.
    /// </summary>
    private static _POINT? HeadPoint()
    {
        if (CGameBase.s_pPlayer is not { } me)
            return null;
        var camera = CQ7Base.s_CameraData;
        var head = me.HeadPosition() + new __Vector3(0, me.Height() / 10, 0);
        var point = MathUtils._Convert3D_To_2DCoordinate(head, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        return new _POINT(point.x, point.y - AboveHead);
    }

    private static void Spawn(
        List<COffline2622Floater> list, string picture, int size, string caption, uint color, int font, int speed, float fadeFrom)
    {
        if (HeadPoint() is not { } head || CUIClickThrough.Ground(ref s_pRoot) is not { } root)
            return;
        var floater = new COffline2622Floater { fX = head.x, fY = head.y, iW = size, iH = size, crText = color };
        // Floaters in the first 40% of their life push the new one 18 pixels above them: three in
        // one frame with the head at y 300 start at 300, 282 and 264. An older one has climbed at
        // least 44 of its 110 pixels and is passed over.
        foreach (var other in list)
        {
            if (other.fAge < YoungShare * other.fLife)
                floater.fY = Math.Min(floater.fY, other.fY - StackStep);
        }
        floater.fSpeed = Math.Max(1, speed) * PixelsPerSpeedStep;
        // Life follows from speed, so the climb is CLIMB at any setting: speed 10 gives 60 pixels
        // a second and about 1.83 seconds.
        floater.fLife = CLIMB / floater.fSpeed;
        floater.fFadeFrom = Math.Clamp(fadeFrom, EarliestFade, 1);
        // The list itself tells loot from skills, so callers must pass s_Loot for item icons to
        // get their own extent.
        var extent = list == s_Loot ? __IconItemSkill.IconExtent : 1;
        floater.pImage = picture.Length > 0 ? COffline2622Window.Image(root, picture, default, 0, 0, extent, extent) : null;
        floater.pText = caption.Length > 0 ? Caption(root, caption, font) : null;
        list.Add(floater);
        floater.Place();
    }

    private static CQ7UIString Caption(CQ7UIBase root, string caption, int font)
    {
        var text = new CQ7UIString();
        text.Init(root);
        text.SetFont("Verdana", Math.Max(SmallestFont, font), false, false);
        text.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNCENTER | UISTYLE_STRING_ALIGNVCENTER);
        text.SetSize(COffline2622Floater.CaptionWidth, COffline2622Floater.CaptionHeight);
        text.SetString(caption);
        return text;
    }

    private static void TickList(List<COffline2622Floater> list, float seconds)
    {
        // Backwards, because RemoveAt shifts only later entries, which are done by then.
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var floater = list[i];
            floater.fAge += seconds;
            floater.fY -= floater.fSpeed * seconds;
            if (floater.fAge < floater.fLife)
            {
                floater.Place();
                continue;
            }
            floater.Remove();
            list.RemoveAt(i);
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        // The lists go first, so that no later Tick places a floater whose root is disposed.
        s_Loot.Clear();
        s_Skill.Clear();
        s_pRoot?.Dispose();
        s_pRoot = null;
    }
}
