using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Whom the players of the <see cref="FightShuffle"/> choose.</summary>
internal static class TargetFights
{
    private const float InSight = 25;

    [FightAction(8)]
    public static void ChooseEnemy(Person person) => Press(person.Client, Key.Z, "btn_sonraki_hedef");

    [FightAction(8)]
    public static void ClickSomebody(Person person)
    {
        var others = CGameBase.s_pOPMgr!;
        CPlayerBase[] near = [.. others.m_UPCs.Values.Concat(others.m_NPCs.Values).Where(one => CGameBase.s_pPlayer!.Distance(one.Position()) < InSight)];
        if (near.Length > 0 && PlaceOf(person.Pick(near)) is var (x, y))
            person.Client.Click(x, y);
    }

    [FightAction(5)]
    public static void ChooseCompanion(Person person)
    {
        var party = person.Main.m_pUIPartyOrForce;
        if (party.MemberCount() > 0 && party.GetChildByPath($"Base_Party{person.Dice.Next(party.MemberCount())}", "area") is { } row)
            person.Client.Click(row);
    }

    [FightAction(3)]
    public static void ChooseNobody(Person person)
    {
        if (person.Client.Setup.Touch)
            person.Client.Tap(Thumbs.Part("btn_hedef_iptal"));
        else
            ClickGround(person);
    }

    /// <summary>Also chooses the place of a skill that is being aimed.</summary>
    [FightAction(4)]
    public static void ClickGround(Person person)
    {
        var (width, height) = ((int)CQ7Base.s_CameraData.vp.Width, (int)CQ7Base.s_CameraData.vp.Height);
        var (x, y) = (width / 3 + person.Dice.Next(width / 3), height / 3 + person.Dice.Next(height / 3));
        if (IsWorldAt(x, y))
            person.Client.Click(x, y);
    }

    /// <summary>Presses a key or, by finger, a part of the ring.</summary>
    public static void Press(WholeClient client, Key key, string part)
    {
        if (client.Setup.Touch)
            client.Tap(Thumbs.Part(part));
        else
            client.Strike(key);
    }

    /// <summary>Whether nothing stands between a player and a place, which the server does not know of trees.</summary>
    public static bool Sees(GroupShuffle shuffle, Visitor player, Spot place)
    {
        var (x, z) = (place.X, place.Z);
        return shuffle.See(player.Character.Name, _ =>
        {
            const float waistOfBoar = 0.575f; // from waist to waist, as skills are aimed: of a stall, every plank counts
            var from = CGameBase.s_pPlayer!.Position() + new __Vector3(0, CGameBase.s_pPlayer.Height() / 2, 0);
            var way = new __Vector3(x, CGameBase.ACT_WORLD!.GetHeightWithTerrain(x, z) + waistOfBoar, z) - from;
            var distance = way.Magnitude();
            way.Normalize();
            return !CGameBase.ACT_WORLD.CheckCollisionWithShape(from, way, distance);
        });
    }

    // Where on the screen somebody is seen, if nothing hides him.
    private static (int X, int Y)? PlaceOf(CPlayerBase one)
    {
        var camera = CQ7Base.s_CameraData;
        var at = MathUtils._Convert3D_To_2DCoordinate(one.Center(), camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        return IsWorldAt(at.x, at.y) && CGameBase.s_pOPMgr!.PickPrecisely(at.x, at.y, out _, out _) == one ? (at.x, at.y) : null;
    }

    private static bool IsWorldAt(int x, int y) => x > 0 && y > 0 && x < CQ7Base.s_CameraData.vp.Width && y < CQ7Base.s_CameraData.vp.Height
        && VirtualScreen.ClientToScreen(x, y) is var pixel && GuiEvents.Current!.Top(pixel) == null && TouchInput.Overlay?.Hit(pixel, out _) != true;
}
