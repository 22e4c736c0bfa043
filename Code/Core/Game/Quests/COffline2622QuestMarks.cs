using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Signs that bob over the NPCs who have a quest, or wait for one. They lie behind all windows and take no input.</summary>
public sealed class COffline2622QuestMarks : CQ7UIBase
{
    public const int SIZE = 26;
    public const float MAX_DIST = 48;
    public const string TEX_AVAILABLE = @"ui\quest_mini_tip_complete.dxt", TEX_CLAIM = @"ui\question.dxt";

    private const int KindClaim = 2, AboveHead = 50;
    private const float BobHeight = 3, BobSpeed = 3;

    public static COffline2622QuestMarks? s_pInstance;

    private readonly Dictionary<int, CQ7UIImage> m_Imgs = [];
    private readonly Dictionary<int, int> m_Kinds = [];
    private float m_fBob;

    // Names are twice as high on phones, and would lie over smaller signs.
    private static int Scale => UiSets.Current == UiSet.Mobil ? 2 : 1;

    public static COffline2622QuestMarks? Get()
    {
        if (s_pInstance != null || CGameProcedure.s_pUIMgr is not { } manager)
            return s_pInstance;
        s_pInstance = new COffline2622QuestMarks();
        s_pInstance.Init(manager);
        s_pInstance.SetRegion(new _RECT(0, 0, 1, 1));
        s_pInstance.SetStyle(UISTYLE_HIDE_UNABLE | UISTYLE_FOCUS_UNABLE);
        s_pInstance.SetVisibleWithNoSound(true);
        return s_pInstance;
    }

    /// <param name="marks">The kind of mark by the id of its NPC.</param>
    public static void Tick(Dictionary<int, int> marks)
    {
        // The layer is made with the first mark.
        if ((marks.Count > 0 ? Get() : s_pInstance) is not { } layer)
            return;
        layer.StayBehind();
        layer.m_fBob += s_fSecPerFrm;
        layer.RemoveStale(marks);
        var offset = (int)(BobHeight * MathF.Sin(BobSpeed * layer.m_fBob));
        foreach (var (id, kind) in marks)
        {
            if (kind > 0 && NpcOf(id) is { } npc)
                Place(layer.ImageOf(id, kind), npc, offset);
        }
    }

    public override bool OnKeyPress(int key) => false;

    public override int MouseProc(int flags, _POINT current, _POINT previous) => UI_MOUSEPROC_NONE;

    private static CPlayerNPC? NpcOf(int id) => CGameBase.s_pOPMgr?.NPCGetByID(id, false);

    // What the NPC says, and a name in larger letters, stand where the sign would lie over them.
    private static int RoomForWords(CPlayerNPC npc) =>
        Math.Max(0, (npc.m_fTimeBalloon > 0 ? npc.RoomWhileSpeaking : npc.LabelRoom) - (AboveHead - SIZE) * Scale);

    // The sign keeps to the name, also where that makes way for others, and those behind stay clear of both.
    private static int RiseWithName(int id, int x, int top)
    {
        if (CWorldOverlay.s_View is not { } view)
            return 0;
        view.KeepFree(id, new _RECT(x - SIZE * Scale / 2, top - (int)BobHeight * Scale, x + SIZE * Scale / 2, top + (SIZE + (int)BobHeight) * Scale));
        return view.RiseOf(id);
    }

    private static void Place(CQ7UIImage image, CPlayerNPC npc, int offset)
    {
        var camera = s_CameraData;
        var above = npc.HeadPosition() + new __Vector3(0, npc.Height() / 10, 0);
        var way = above - camera.vEye;
        var at = MathUtils._Convert3D_To_2DCoordinate(above, camera.mtxView, camera.mtxProjection, camera.vp.Width, camera.vp.Height);
        var side = SIZE * Scale;
        var (x, top) = (at.x, at.y - AboveHead * Scale - RoomForWords(npc));
        var y = top + offset * Scale;
        var shows = !npc.IsDead() && way.Magnitude() <= MAX_DIST && way.Dot(camera.vAt - camera.vEye) > 0
            && x >= -side && x <= camera.vp.Width + side && y >= -side && y <= camera.vp.Height + side;
        if (shows)
        {
            y -= RiseWithName(npc.IDNumber(), x, top);
            image.SetRegion(new _RECT(x - side / 2, y, x + side / 2, y + side));
        }
        if (shows != image.m_bVisible)
            image.SetVisible(shows);
    }

    private void StayBehind()
    {
        if (m_pParent is not { } manager || manager.GetChildByIndex(manager.GetChildrenCount() - 1) == this)
            return;
        manager.RemoveChild(this);
        manager.AddChildBack25(this);
    }

    private void RemoveStale(Dictionary<int, int> marks)
    {
        foreach (var (id, image) in m_Imgs)
        {
            if (marks.GetValueOrDefault(id) > 0 && NpcOf(id) != null)
                continue;
            image.Dispose();
            m_Imgs.Remove(id);
            m_Kinds.Remove(id);
        }
    }

    private CQ7UIImage ImageOf(int id, int kind)
    {
        var texture = kind == KindClaim ? TEX_CLAIM : TEX_AVAILABLE;
        if (!m_Imgs.TryGetValue(id, out var image))
            m_Imgs[id] = image = COffline2622Window.Image(this, texture, default, 0, 0, 1, 1);
        else if (m_Kinds[id] != kind)
            image.SetTex(texture);
        m_Kinds[id] = kind;
        return image;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
